/*
 * Starts platforms in Node on behalf of module tests that run in the browser. A test can't hold
 * the `Platform` object itself, so `openPlatform` returns its address, and the other commands find
 * the platform again by that address.
 */
import type { BrowserCommand } from 'vitest/node';
import type { PlannedFailure } from '../stand_in/platform/planned_failures.ts';
import type { PlatformData } from '../stand_in/platform/platform_data.ts';
import type { ReceivedRequest } from '../stand_in/platform/request_log.ts';
import { type Platform, startPlatform } from '../stand_in/platform/server.ts';

/** Platforms that module tests opened, by address. They end with the test run. */
const platforms = new Map<string, Platform>();

/**
 * An unknown address throws, so the command fails in the test that made the mistake.
 */
function platformAt(origin: string): Platform {
  const platform = platforms.get(origin);
  if (!platform) throw new Error(`No platform was opened at ${origin}`);
  return platform;
}

const openPlatform: BrowserCommand<[data?: Partial<PlatformData>]> = async (_, data) => {
  const platform = await startPlatform({
    data,
    // Module tests bring their own page, so whatever is asked of the page handler is answered with
    // 404.
    pages: (_request, response) => response.writeHead(404).end(),
  });
  platforms.set(platform.origin, platform);
  return platform.origin;
};

const closePlatform: BrowserCommand<[origin: string]> = (_, origin) => platformAt(origin).close();

const requestsTo: BrowserCommand<[origin: string]> = (_, origin) => platformAt(origin).requests();

const failNext: BrowserCommand<[origin: string, failure: PlannedFailure]> = (_, origin, failure) =>
  platformAt(origin).failNext(failure);

/** Lets module tests, which run in the browser, play with a platform that runs beside them. */
export const platformCommands = { openPlatform, closePlatform, requestsTo, failNext };

/**
 * The browser's side of the commands: without the context argument, and with promises throughout,
 * because each call travels to Node. A command added to `platformCommands` needs its line here to
 * be known to the tests' types.
 */
declare module 'vitest/browser' {
  interface BrowserCommands {
    openPlatform: (data?: Partial<PlatformData>) => Promise<string>;
    closePlatform: (origin: string) => Promise<void>;
    requestsTo: (origin: string) => Promise<ReceivedRequest[]>;
    failNext: (origin: string, failure: PlannedFailure) => Promise<void>;
  }
}
