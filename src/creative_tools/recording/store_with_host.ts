import { DrawingCanvasBridge } from '../../bridge/drawing_canvas_bridge';
import { Alert } from '../../library/dialogs/alert';
import { getMobileWeviewLogger } from '../../services/containers/webview_logger';
import { withTimeout } from '../../services/with_timeout';
import { ALERT_HANDLED, logSaveFailure, type MediaName } from './recording_alerts';

/** A slow phone stores the longest video in less. Until then the user can't leave or finish. */
export const STORE_TIMEOUT_MS = 60_000;

const logging = getMobileWeviewLogger(DrawingCanvasBridge);

/**
 * Hands a recording or a photo to the phone app, and retries as often as the user asks for: it can't
 * be made a second time. If they give it up, rejects with the error that needs no further alert.
 */
export async function storeWithHost<Stored>(
  what: MediaName,
  store: () => Promise<Stored>,
): Promise<Stored> {
  const attempts: Promise<Stored>[] = [];
  do {
    const attempt = store();
    attempts.push(attempt);
    try {
      // The late answer to an attempt that timed out is as good as any.
      return await withTimeout(Promise.race([attempt, Promise.any(attempts)]), STORE_TIMEOUT_MS);
    } catch (error) {
      logSaveFailure(logging, error, what);
    }
  } while (await confirmRetry(what));
  throw new Error(ALERT_HANDLED);
}

/** An answer without an address is a failure like any other. */
export function requireAddress(address: unknown): string {
  if (typeof address !== 'string' || !address) throw new Error('The app gave no address');
  return address;
}

const confirmRetry = (what: MediaName) =>
  Alert.confirm(
    `${what} Not Saved`,
    `Sorry, we couldn't save your ${what.toLowerCase()}. Do you want to try again?`,
    { confirmLabel: 'Try Again', cancelLabel: `Delete ${what}` },
  );
