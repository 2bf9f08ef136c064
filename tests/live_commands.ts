/*
 * Runs WebSocket endpoints in Node for module tests in the browser, which can't start a server
 * themselves. A test first calls openLive and gets an address; the other commands find the
 * endpoint by exactly that string.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { BrowserCommand } from 'vitest/node';
import { LiveEndpoint } from '../stand_in/platform/live.ts';

/** Live endpoints that module tests opened, by address. They end with the test run. */
const endpoints = new Map<string, LiveEndpoint>();

function endpointAt(url: string): LiveEndpoint {
  const endpoint = endpoints.get(url);
  if (!endpoint) throw new Error(`No live endpoint was opened at ${url}`);
  return endpoint;
}

const openLive: BrowserCommand<[]> = async () => {
  // Unreferenced, so an open server doesn't keep the process from ending.
  const server = createServer().unref();
  const endpoint = new LiveEndpoint(server);
  // Port 0 lets the system choose a free one, which is known only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const url = `ws://127.0.0.1:${(server.address() as AddressInfo).port}/ws`;
  endpoints.set(url, endpoint);
  return url;
};

type Push = [url: string, operationName: string, data: Record<string, unknown>];
const pushLive: BrowserCommand<Push> = (_, url, operationName, data) =>
  endpointAt(url).push(operationName, data);

/**
 * Each of these is the name of a method that disturbLive calls without arguments.
 */
type Disturbance = 'dropSockets' | 'fallSilent' | 'refuseNextConnection' | 'endSubscriptions';
const disturbLive: BrowserCommand<[url: string, how: Disturbance]> = (_, url, how) =>
  endpointAt(url)[how]();

const seenLive: BrowserCommand<[url: string]> = (_, url) => {
  const { connections, mostAtOnce } = endpointAt(url);
  return { connections, mostAtOnce };
};

/** Lets module tests, which run in the browser, play with a live endpoint that runs beside them. */
export const liveCommands = { openLive, pushLive, disturbLive, seenLive };

/**
 * Typed as the browser sees them: without the context, which Vitest passes first, and with a
 * promise as the result.
 */
declare module 'vitest/browser' {
  interface BrowserCommands {
    openLive: () => Promise<string>;
    pushLive: (...push: Push) => Promise<number>;
    disturbLive: (url: string, how: Disturbance) => Promise<void>;
    seenLive: (url: string) => Promise<Pick<LiveEndpoint, 'connections' | 'mostAtOnce'>>;
  }
}
