/*
 * Shares one logger with the components of a page.
 */
import { type PropsWithChildren, useState } from 'react';
import { createSharedValue, createWrapper } from './shared_value';
import { NO_LOGGING, type WebviewLogger } from './webview_logger';

/**
 * Starting from `NO_LOGGING` rather than `undefined` lets readers call `warn` or `error` without a
 * check, even where no container is mounted.
 */
const logger = createSharedValue(NO_LOGGING);

/** Takes its logger once: a later one is not applied. */
export function LoggingContainer({
  logging,
  children,
}: PropsWithChildren<{ logging?: WebviewLogger }>) {
  const [first] = useState(() => logging ?? NO_LOGGING);
  logger.useSharing(first);
  return children;
}

export const useLogging = logger.useValue;

export const WithLogging = createWrapper('WithLogging', 'logging', logger.useValue);
