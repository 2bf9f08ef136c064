import { DrawingCanvasBridge } from '../../bridge/drawing_canvas_bridge';
import { stringifyError } from '../../bridge/error_reports';
import type { AlertOptions, AlertService } from './alert_service';

const { send } = DrawingCanvasBridge.helpers;

const ask =
  (type: 'active' | 'destructive') =>
  async (alertTitle: string, alertMessage?: string, options?: AlertOptions) => {
    const alertOptions = { ...options, type };
    const answer = await send(null, 'confirmAlertRequested', {
      alertTitle,
      alertMessage,
      alertOptions,
    });
    if (answer !== 'confirmed' && answer !== 'denied') throw new Error();
    return answer === 'confirmed';
  };

/** Adds what `JSON.stringify` leaves out of an error, such as its message and stack. */
function withAllMembers(_key: string, value: unknown): unknown {
  if (!(value instanceof Error)) return value;
  const names = ['name', 'message', 'stack', ...Object.getOwnPropertyNames(value)];
  return Object.fromEntries(names.map((name) => [name, Reflect.get(value, name)]));
}

function toJson(error: unknown): string {
  try {
    return JSON.stringify(error, withAllMembers);
  } catch {
    // It holds itself. The user must see the alert all the same.
    return JSON.stringify(stringifyError(error));
  }
}

/** Alerts that the host shows. */
export const mobile_alert: AlertService = {
  confirm: ask('active'),
  danger: ask('destructive'),
  ok: (alertTitle, alertMessage) => send(null, 'okAlertRequested', { alertTitle, alertMessage }),
  error: (alertTitle, alertMessage, errorObject) =>
    send(null, 'errorAlertRequested', {
      alertTitle,
      alertMessage,
      alertErrorObject: errorObject ? toJson(errorObject) : null,
    }),
};
