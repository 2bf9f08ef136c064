import type { TriggeringEvent } from './bridge_message';
import type { HostChannel } from './host_channel';

/**
 * The fields of a thrown error or of a window's error event. Any can be missing: a promise can be
 * rejected with any value.
 */
interface ErrorFields {
  name?: string;
  message?: string;
  filename?: string;
  lineno?: number;
  colno?: number;
  stack?: string;
}

/** The text form in which the host gets an error. */
export function stringifyError(error: unknown, componentStack?: string | null): string {
  const { name, message, filename, lineno, colno, stack }: ErrorFields = Object(error);
  return [
    name && `${name}:`,
    message && `${message}:`,
    filename && `\nIn file ${filename}`,
    lineno && `\nOn line ${lineno}, column ${colno}`,
    componentStack && `\nIn Components:\n${componentStack}`,
    stack && `\nIn Functions:\n${stack}`,
  ]
    .filter(Boolean)
    .join('');
}

function asEvent(error: unknown): TriggeringEvent | null {
  return error instanceof Event ? error : null;
}

/** Tells the host of an error that an error boundary caught. */
export function onBoundaryError(
  channel: HostChannel,
  error: unknown,
  componentStack?: string | null,
): Promise<unknown> {
  console.error('An error was caught while rendering:', error, componentStack);
  const jsError = stringifyError(error, componentStack);
  return channel.helpers.send(asEvent(error), 'reactError', { jsError });
}

/** Tells the host of every error and rejection that nothing in the page handles. */
export function reportUnhandledErrors(channel: HostChannel): void {
  function onEventError(error: unknown) {
    console.error('JS error in event occurred:', error);
    channel.helpers.send(asEvent(error), 'jsEventError', { jsError: stringifyError(error) });
  }
  window.addEventListener('error', onEventError);
  window.addEventListener('unhandledrejection', ({ reason }) => onEventError(reason));
}
