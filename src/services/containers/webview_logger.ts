import type { HostChannel } from '../../bridge/host_channel';

type Log = (message: string, payload?: unknown) => void;

export interface WebviewLogger {
  info: Log;
  warn: Log;
  error: Log;
}

export const NO_LOGGING: WebviewLogger = { info() {}, warn() {}, error() {} };

/** Writes to the log of the phone app, through the channel of one of the Android pages. */
export function getMobileWeviewLogger(bridge: HostChannel): WebviewLogger {
  const logAt =
    (logLevel: keyof WebviewLogger): Log =>
    (logMessage, logPayload) => {
      bridge.helpers.send(null, 'logRequested', { logMessage, logPayload, logLevel });
    };
  return { info: logAt('info'), warn: logAt('warn'), error: logAt('error') };
}
