import { Alert } from '../../library/dialogs/alert';
import type { WebviewLogger } from '../../services/containers/webview_logger';
import {
  handleGetUserMediaError,
  type RequestedDevices,
} from './devices/user_media_error_handling';

/** The host's error code for a failure that the user has been told of already. */
export const ALERT_HANDLED = 'alertHandled';

const isAlertHandled = (error: unknown) =>
  error instanceof Error && error.message === ALERT_HANDLED;

/**
 * Makes an error ready for a log. Logs reach the phone app as JSON, in which an `Error` would be an
 * empty record.
 */
export const loggable = (error: unknown): unknown =>
  error instanceof Error ? { name: error.name, message: error.message } : error;

interface DeviceFailure {
  /** Names the screen in the log. */
  screen: string;
  devices: RequestedDevices;
  /** What the browser was asked for, where that is more than `devices`. */
  constraints?: MediaStreamConstraints;
}

/** Logs and explains a microphone or camera that did not start. Settles when the alert is closed. */
export async function reportDeviceFailure(
  logging: WebviewLogger,
  error: unknown,
  { screen, devices, constraints = devices }: DeviceFailure,
): Promise<void> {
  if (isAlertHandled(error)) return;
  logging.error(`GetUserMedia error: ${screen}`, { error: loggable(error), constraints });
  await handleGetUserMediaError(error, devices);
}

export type MediaName = 'Recording' | 'Photo';

export function logSaveFailure(logging: WebviewLogger, error: unknown, what: MediaName): void {
  logging.error(`${what} could not be saved`, { error: loggable(error) });
}

/** A recording or a photo that could not be finished is never lost in silence. */
export async function reportSaveFailure(
  logging: WebviewLogger,
  error: unknown,
  what: MediaName = 'Recording',
): Promise<void> {
  if (isAlertHandled(error)) return;
  logSaveFailure(logging, error, what);
  await Alert.error(
    `${what} Not Saved`,
    `Sorry, we couldn't save your ${what.toLowerCase()}. Please try again.`,
    error,
  );
}

/** The recording goes on behind the question, and may have ended by the time of the answer. */
export const confirmExitRecording = (): Promise<boolean> =>
  Alert.danger('Exit Recording?', 'Are you sure you want to exit recording?', {
    confirmLabel: 'Exit Recording',
  });
