import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { json } from 'node:stream/consumers';
import { createState } from './create_state.ts';
import { LiveEndpoint } from './live.ts';
import { PHONE_FILES_PATH, PhoneFiles } from './phone_files.ts';
import type { PlannedFailure } from './planned_failures.ts';
import type { PlatformData } from './platform_data.ts';
import type { PlatformState } from './platform_state.ts';
import { LIBRARY_PATH, serveLibraryPage } from './posts/library_pages.ts';
import type { ReceivedRequest } from './request_log.ts';
import type { Item } from './school/items.ts';
import { serveFolder } from './serve_folder.ts';
import { answerServiceCall, isServicePath, sendJson } from './services.ts';

/** Answers requests for pages. A promise that it returns is awaited only to notice a failure. */
export type PageHandler = (request: IncomingMessage, response: ServerResponse) => unknown;

export interface Platform extends PlatformState {
  /** Where the pages and the services are, such as "http://localhost:7999". */
  origin: string;
  /** The calls that the pages made since the one of that number, or since the start. */
  requests(after?: number): ReceivedRequest[];
  /** Lets the next calls of one kind fail, or wait. */
  failNext(failure: PlannedFailure): void;
  /** The websocket of the live events. */
  live: LiveEndpoint;
  close(): Promise<void>;
}

/** A video, its captions and a voice recording, as "/media/bean.webm". */
const serveMedia = serveFolder(import.meta.dirname);

/**
 * Plays the platform's servers and serves the pages from the same origin, as the real ones do.
 * Whatever is not a service's address is left to `pages`. The school is that of the folder
 * "data", with `data` over it.
 */
export async function startPlatform({
  pages,
  port = 0,
  server = createServer(),
  data = {},
  phoneFolder,
}: {
  pages: PageHandler;
  port?: number;
  /** Given when others listen on it too. */
  server?: Server;
  data?: Partial<PlatformData>;
  /** Where the phone's files outlast this server. Without it they go when it closes. */
  phoneFolder?: string;
}): Promise<Platform> {
  const live = new LiveEndpoint(server);
  const state = createState(data, live);
  const phoneFiles = new PhoneFiles(phoneFolder);
  server.on('request', async (request, response) => {
    const { pathname, searchParams } = new URL(request.url ?? '/', 'http://localhost');
    try {
      if (isServicePath(pathname)) {
        await answerServiceCall(state, request, response);
      } else if (pathname === '/stand_in/requests') {
        sendJson(response, state.log.after(Number(searchParams.get('after'))));
      } else if (pathname === '/stand_in/failures') {
        state.failures.add((await json(request)) as PlannedFailure);
        sendJson(response, {});
      } else if (pathname === '/stand_in/items' && request.method === 'GET') {
        sendJson(response, state.items.get(searchParams.get('id') ?? '') ?? {});
      } else if (pathname === '/stand_in/items') {
        sendJson(response, state.items.save((await json(request)) as Partial<Item>));
      } else if (pathname.startsWith(PHONE_FILES_PATH)) {
        await phoneFiles.answer(request, response);
      } else if (pathname.startsWith(LIBRARY_PATH)) {
        serveLibraryPage(request, response);
      } else if (pathname.startsWith('/media/')) {
        await serveMedia(request, response);
      } else {
        request.url = pageOfDeepAddress(request, pathname) ?? request.url;
        await pages(request, response);
      }
    } catch (error) {
      if (!isAbortedByClient(error)) failLoudly(response, error);
    }
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, 'localhost', resolve);
  });
  return {
    ...state,
    origin: `http://localhost:${(server.address() as AddressInfo).port}`,
    requests: (after) => state.log.after(after),
    failNext: (failure) => state.failures.add(failure),
    live,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        live.dropSockets();
        phoneFiles.close();
        server.closeAllConnections();
      }),
  };
}

/**
 * Every page that a browser goes to is the messaging page, unless its path begins with the name of
 * another, as "/showcase/webapp.html/settings" does. Ids hold dots, so the path alone doesn't tell a page
 * from a file.
 */
function pageOfDeepAddress({ headers }: IncomingMessage, pathname: string): string | undefined {
  const isPage = ['document', 'iframe'].includes(String(headers['sec-fetch-dest']));
  if (!isPage || pathname.endsWith('.html')) return undefined;
  return /^(.*?\.html)\//.exec(pathname)?.[1] ?? '/messaging.html';
}

/** As when a page is closed in the middle of an upload. Nobody is left to answer. */
const isAbortedByClient = (error: unknown) =>
  error instanceof Error && 'code' in error && error.code === 'ECONNRESET';

/** A fault of the stand-in or of its data must not look like one of the page. */
function failLoudly(response: ServerResponse, error: unknown): void {
  console.error('The platform stand-in failed:', error);
  if (!response.headersSent) response.writeHead(500);
  response.end(String(error));
}
