/*
 * Shows alerts by sending requests over the bridge to the host. The two questions wait for the
 * host's answer and turn it into true or false; the other two pass on what sending gives back.
 */
import { DrawingCanvasBridge } from '../bridge/drawing_canvas_bridge';
import type { AlertOptions, AlertService } from './alert_service';

const { send } = DrawingCanvasBridge.helpers;

const ask =
  (type: 'active' | 'destructive') =>
  async (alertTitle: string, alertMessage?: string, options?: AlertOptions) => {
    // The type comes last, so options cannot change it.
    const alertOptions = { ...options, type };
    const answer = await send(null, 'confirmAlertRequested', {
      alertTitle,
      alertMessage,
      alertOptions,
    });
    // Any other answer rejects the promise, so that it is not taken for a refusal.
    if (answer !== 'confirmed' && answer !== 'denied') throw new Error();
    return answer === 'confirmed';
  };

/** An error's message and stack are among the members that JSON passes over by itself. */
function withAllMembers(_key: string, value: unknown): unknown {
  if (!(value instanceof Error)) return value;
  // Own names include those that are not enumerable. An Error inside another, such as its `cause`,
  // comes through here again and is unfolded too.
  const names = Object.getOwnPropertyNames(value);
  return Object.fromEntries(names.map((name) => [name, Reflect.get(value, name)]));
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
      alertErrorObject: errorObject ? JSON.stringify(errorObject, withAllMembers) : null,
    }),
};
