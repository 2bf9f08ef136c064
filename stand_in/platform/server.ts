import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { json } from 'node:stream/consumers';
import { LiveEndpoint } from './live.ts';
import { type PlannedFailure, PlannedFailures } from './planned_failures.ts';
import type { PlatformData } from './platform_data.ts';
import { type ReceivedRequest, RequestLog } from './request_log.ts';
import { answerServiceCall, isServicePath, type PlatformState, sendJson } from './services.ts';
import { Uploads } from './uploads.ts';

export type PageHandler = (request: IncomingMessage, response: ServerResponse) => void;

export interface Platform {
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

/**
 * Plays the platform's servers and serves the pages from the same origin, as the real ones do.
 * Whatever is not a service's address is left to `pages`. The answers are those of the folder
 * "data", with `data` over them.
 */
export async function startPlatform({
  pages,
  port = 0,
  server = createServer(),
  data = {},
}: {
  pages: PageHandler;
  port?: number;
  /** Given when others listen on it too. */
  server?: Server;
  data?: Partial<PlatformData>;
}): Promise<Platform> {
  const state: PlatformState = {
    data,
    requests: new RequestLog(),
    failures: new PlannedFailures(),
    uploads: new Uploads(),
  };
  const live = new LiveEndpoint(server);
  server.on('request', async (request, response) => {
    const { pathname, searchParams } = new URL(request.url ?? '/', 'http://localhost');
    try {
      if (isServicePath(pathname)) {
        await answerServiceCall(state, request, response);
      } else if (pathname === '/stand_in/requests') {
        sendJson(response, state.requests.after(Number(searchParams.get('after'))));
      } else if (pathname === '/stand_in/failures') {
        state.failures.add((await json(request)) as PlannedFailure);
        sendJson(response, {});
      } else {
        pages(request, response);
      }
    } catch (error) {
      failLoudly(response, error);
    }
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, 'localhost', resolve);
  });
  return {
    origin: `http://localhost:${(server.address() as AddressInfo).port}`,
    requests: (after) => state.requests.after(after),
    failNext: (failure) => state.failures.add(failure),
    live,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        live.dropSockets();
        server.closeAllConnections();
      }),
  };
}

/** A fault of the stand-in or of its data must not look like one of the page. */
function failLoudly(response: ServerResponse, error: unknown): void {
  console.error('The platform stand-in failed:', error);
  if (!response.headersSent) response.writeHead(500);
  response.end(String(error));
}
