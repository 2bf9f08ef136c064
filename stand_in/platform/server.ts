import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';

export type PageHandler = (request: IncomingMessage, response: ServerResponse) => void;

export interface Platform {
  /** Where the pages and the services are, such as "http://localhost:7999". */
  origin: string;
  close(): Promise<void>;
}

/**
 * Plays the platform's servers and serves the pages from the same origin, as the real ones do.
 * Whatever is not a service's address is left to `pages`.
 */
export async function startPlatform({
  pages,
  port = 0,
  server = createServer(),
}: {
  pages: PageHandler;
  port?: number;
  /** Given when others listen on it too. */
  server?: Server;
}): Promise<Platform> {
  server.on('request', (request, response) => {
    pages(request, response);
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, 'localhost', resolve);
  });
  return {
    origin: `http://localhost:${(server.address() as AddressInfo).port}`,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}
