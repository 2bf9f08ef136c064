/*
 * Checks what `mobile_alert.error` tells the host, by way of a fake bridge that notes each message
 * in `sent`. Nothing answers here, so the test doesn't await the alerts; it relies on the messages
 * being sent before the calls return.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import type { BridgeMessage } from '../../bridge/bridge_message';
import { mobile_alert } from './mobile_alert';

let sent: BridgeMessage[];
beforeEach(() => {
  sent = [];
  window.androidBridge = {
    processDrawingCanvasMessage: (text) => void sent.push(JSON.parse(text)),
  };
});
afterEach(() => {
  delete window.androidBridge;
});

it('tells the host all that an error holds', () => {
  const error = Object.assign(new TypeError('No such page'), { page: { id: 'p1' } });
  const holdsItself = new Error('Round and round');
  // An error that is its own cause can't be written out in full, which sends `toJson` to its
  // fallback.
  holdsItself.cause = holdsItself;
  mobile_alert.error('Sorry', undefined, error);
  mobile_alert.error('Sorry', undefined, new DOMException('Denied', 'NotAllowedError'));
  mobile_alert.error('Sorry', undefined, holdsItself);
  mobile_alert.error('Sorry', 'Try again');
  const [first, second, third, last] = sent.map(({ parameters }) => Object(parameters));
  expect(JSON.parse(first.alertErrorObject)).toEqual({
    name: 'TypeError',
    message: 'No such page',
    stack: expect.stringContaining('TypeError'),
    page: { id: 'p1' },
  });
  // A `DOMException` inherits these two from its prototype, so a list of its own properties would
  // miss them.
  expect(JSON.parse(second.alertErrorObject)).toMatchObject({
    name: 'NotAllowedError',
    message: 'Denied',
  });
  expect(third.alertErrorObject).toContain('Round and round');
  expect(last).toEqual({
    alertTitle: 'Sorry',
    alertMessage: 'Try again',
    alertErrorObject: null,
  });
});
