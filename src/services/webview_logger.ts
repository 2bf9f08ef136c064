type Log = (message: string, payload?: unknown) => void;

export interface WebviewLogger {
  info: Log;
  warn: Log;
  error: Log;
}

export const NO_LOGGING: WebviewLogger = { info() {}, warn() {}, error() {} };

interface HostChannel {
  helpers: {
    send(event: null, action: string, parameters: Record<string, unknown>): Promise<unknown>;
  };
}

/** Writes to the log of the phone app, through the channel of one of the Android pages. */
export function getMobileWeviewLogger(bridge: HostChannel): WebviewLogger {
  const logAt =
    (logLevel: keyof WebviewLogger): Log =>
    (logMessage, logPayload) => {
      const parameters = { logMessage, logPayload, logLevel };
      // Left unhandled, a line that the host refuses would be reported as an error of the page.
      bridge.helpers.send(null, 'logRequested', parameters).catch(() => {});
    };
  return { info: logAt('info'), warn: logAt('warn'), error: logAt('error') };
}
