/*
 * Plays the host by hand: what the channels send lands in `posted`, and the tests answer through
 * `nativeBridge` with the ids found there. So a test has to send before it can respond. Pending
 * messages and registered callbacks live in the modules and carry over from test to test; only
 * `posted` and the host objects on the window are set up and cleared around each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { BridgeMessage } from './bridge_message';
import { DrawingCanvasBridge } from './drawing_canvas_bridge';
import { onBoundaryError, stringifyError } from './error_reports';
import { Mobile1upBridge } from './mobile_1up_bridge';

const { nativeBridge } = Mobile1upBridge;
let posted: { way: string; message: BridgeMessage }[];
const idOf = (index: number) => posted[index]?.message.messageId ?? '';

/** Host functions that, like real ones, work only as methods of the host's object. */
const android = {
  processDrawingCanvasMessage(text: string) {
    // A channel that pulled the function off its object before calling it would throw here, and
    // the message's promise would reject.
    if (this !== android) throw new TypeError('Illegal invocation');
    posted.push({ way: 'canvas', message: JSON.parse(text) });
  },
  processMobile1upMessage(text: string) {
    if (this !== android) throw new TypeError('Illegal invocation');
    posted.push({ way: 'viewer', message: JSON.parse(text) });
  },
};

beforeEach(() => {
  posted = [];
  window.androidBridge = android;
});

afterEach(() => {
  vi.restoreAllMocks();
  delete window.androidBridge;
  delete window.webkit;
});

test('one page global answers the messages of both channels, each its own', async () => {
  const canvas = DrawingCanvasBridge.helpers.send(null, 'okAlertRequested', {
    alertTitle: 'Saved',
  });
  const viewer = Mobile1upBridge.helpers.send(null, 'requestOneUpData', null);
  expect(posted.map(({ way }) => way)).toEqual(['canvas', 'viewer']);
  expect(window).toHaveProperty('nativeBridge', nativeBridge);
  nativeBridge.respond('never sent', 'x');
  nativeBridge.respond(idOf(1), { item: 1 });
  // The first answer took the message off the pending ones, so this second one can't turn success
  // into failure.
  nativeBridge.respond(idOf(1), null);
  await expect(viewer).resolves.toEqual({ item: 1 });
  // A settled promise would win the race, as it stands first. Getting "pending" shows that the
  // viewer's answer didn't settle the canvas's message.
  expect(await Promise.race([canvas, 'pending'])).toBe('pending');
  nativeBridge.respond(idOf(0), 'read');
  await expect(canvas).resolves.toBe('read');
});

test.each([
  [null, ''],
  [0, ''],
  [{ type: 'error', code: 'alertHandled' }, 'alertHandled'],
])('the answer %j is a failure', async (result, message) => {
  const answer = DrawingCanvasBridge.helpers.send(null, 'takeCanvasPhoto', null);
  // Any falsy result rejects, so 0 fails just as null does, with an error that has no message.
  nativeBridge.respond(idOf(0), result);
  await expect(answer).rejects.toEqual(new Error(message));
});

test('a report that the host fails to take is not a fault of its own', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const report = onBoundaryError(Mobile1upBridge, new Error('x'), '\n    at Page');
  // The empty answer would reject any other message. "reactError" is among the reports, whose
  // rejection `send` turns into undefined.
  nativeBridge.respond(idOf(0), null);
  await expect(report).resolves.toBeUndefined();
  expect(posted[0]?.message).toMatchObject({
    action: 'reactError',
    parameters: {
      jsError: expect.stringMatching(/^Error:x:\nIn Components:\n\n {4}at Page\nIn Functions:\n/),
    },
  });
});

test('Android takes the place of iOS, and an embedding page that of both', async () => {
  const parameters = { pages: [Number.POSITIVE_INFINITY] };
  const send = () => void DrawingCanvasBridge.helpers.send(null, 'autosavePagesData', parameters);
  const bridgeCall = {
    postMessage: (message: BridgeMessage) => posted.push({ way: 'ios', message }),
  };
  window.webkit = { messageHandlers: { bridgeCall } };
  // Module tests run in a frame, whose parent is a page of the same origin.
  const embeddingPage = window.parent;
  embeddingPage.processDrawingCanvasMessage = (message) =>
    posted.push({ way: 'embedder', message });
  send();
  // The hosts go one by one in order of precedence, with a send after each.
  delete embeddingPage.processDrawingCanvasMessage;
  send();
  delete window.androidBridge;
  send();
  delete window.webkit;
  send();
  // Four sends leave three entries, since the last found no host. The embedding page gets the
  // parameters as they are; the infinity becomes null in Android's text and `Number.MAX_VALUE` for
  // iOS.
  expect(posted.map(({ way, message }) => [way, message.parameters])).toEqual([
    ['embedder', parameters],
    ['canvas', { pages: [null] }],
    ['ios', { pages: [Number.MAX_VALUE] }],
  ]);
});

test('the host’s commands reach the callback registered last', () => {
  const heard: unknown[] = [];
  // Nothing is registered for this command yet, so 0.1 is dropped rather than kept for later.
  nativeBridge.onShowAssetUploadsProgress(0.1);
  DrawingCanvasBridge.registerCallback('onShowAssetUploadsProgress', () => heard.push('old'));
  DrawingCanvasBridge.registerCallback('onShowAssetUploadsProgress', (part) => heard.push(part));
  DrawingCanvasBridge.registerCallback('onLoadCanvasInitiated', (json) => heard.push(json));
  nativeBridge.onShowAssetUploadsProgress(0.5);
  nativeBridge.onLoadCanvasInitiated('{"objects":[]}');
  expect(() => nativeBridge.onLoadCanvasInitiated('{')).toThrow(SyntaxError);
  expect(heard).toEqual([0.5, { objects: [] }]);
});

test('the text form of an error holds what the error tells', () => {
  const windowError = new ErrorEvent('error', {
    message: 'x',
    filename: 'a.js',
    lineno: 3,
    colno: 0,
  });
  // The column is written whenever there is a line, so column 0 still shows.
  expect(stringifyError(windowError)).toBe('x:\nIn file a.js\nOn line 3, column 0');
  expect(stringifyError(undefined)).toBe('');
});
