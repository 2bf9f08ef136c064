/*
 * Plays both ends of the bridge: NativeBridge and the hooks act as the page, while host registers,
 * answers and broadcasts as the native side. Recording transports put on window catch what is
 * posted, so that an answer can quote the recorded messageId. The bridge keeps its supported
 * actions, sent messages and id counter at module level, where they carry over between tests, so
 * the set-up registers afresh before each one.
 */
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { BridgeMessage } from './bridge_message';
import {
  type ChannelHandler,
  nativeBridgeMessageHandler as host,
  NativeBridge,
  useChannel,
  useNativeAction,
} from './native_bridge';

const question = { namespace: 'auth', action: 'getRole' } as const;

/** A host object that, like a real one, works only when its function is called as a method. */
function recorder<Posted>() {
  const posted: Posted[] = [];
  const transport = {
    postMessage(message: Posted) {
      if (this !== transport) throw new TypeError('Illegal invocation');
      posted.push(message);
    },
  };
  return { posted, transport };
}

beforeEach(() => {
  // Must precede register, whose warnings would otherwise go uncounted.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  host.register({ auth: ['getRole'] });
});

afterEach(() => {
  vi.restoreAllMocks();
  // Each send looks at window anew and tries webkit first, so one left behind would take a later
  // test's messages.
  delete window.webkit;
  delete window.androidBridge_auth;
  delete window.webappBridge;
});

test('each registration replaces the one before and warns of every namespace left out', () => {
  // The set-up registers auth alone of 11 namespaces, which leaves 10 warnings.
  expect(vi.mocked(console.warn).mock.calls).toHaveLength(10);
  expect(NativeBridge.canSendMessage(question)).toBe(true);
  host.register({ alert: ['apiErrorAlert'] });
  expect(NativeBridge.canSendMessage(question)).toBe(false);
  // The support check runs before the promise is made, so this throws synchronously.
  expect(() => NativeBridge.sendMessage(question)).toThrow(
    'Attempt to send an unsupported native message getRole.Check that',
  );
});

test('the first way to the host that exists takes the message', async () => {
  const ios = recorder<BridgeMessage>();
  const android = recorder<string>();
  const embedder = recorder<BridgeMessage>();
  window.webkit = { messageHandlers: { auth: ios.transport } };
  window.androidBridge_auth = android.transport;
  window.webappBridge = { messageHandlers: { auth: embedder.transport } };

  // JSON.stringify alone would turn NaN into null; the 0 expected below shows that values are
  // sanitized before posting.
  const parameters = { ratio: Number.NaN } as never;
  NativeBridge.sendMessage({ ...question, parameters });
  delete window.webkit;
  NativeBridge.sendMessage({ ...question, parameters });
  delete window.androidBridge_auth;
  NativeBridge.sendMessage({ ...question });
  delete window.webappBridge;
  // The action is still supported, so this error arises inside the promise executor and becomes a
  // rejection.
  await expect(NativeBridge.sendMessage(question)).rejects.toThrow(
    'no handler for the namespace auth is available',
  );

  const messages = [
    ...ios.posted,
    ...android.posted.map((text) => JSON.parse(text)),
    ...embedder.posted,
  ];
  // Earlier tests may have used up ids, so the numbering is read from the first message and
  // counted on from there.
  const prefix = messages[0].messageId.split('_')[0];
  const first = Number(messages[0].messageId.split('_')[1]);
  expect(messages).toEqual([
    { action: 'getRole', messageId: `${prefix}_${first}`, parameters: { ratio: 0 } },
    { action: 'getRole', messageId: `${prefix}_${first + 1}`, parameters: { ratio: 0 } },
    { action: 'getRole', messageId: `${prefix}_${first + 2}`, parameters: {} },
  ]);
});

test('a press sends along the box of its target, unless another element is named', () => {
  const { posted, transport } = recorder<BridgeMessage>();
  window.webkit = { messageHandlers: { auth: transport } };
  const button = document.createElement('button');
  // A fixed position makes left and top viewport coordinates, whatever else the body holds.
  button.style.cssText = 'position: fixed; left: 10px; top: 20px; width: 30px; height: 40px';
  document.body.append(button);
  const hearsPress = vi.fn();
  document.body.addEventListener('click', hearsPress, { once: true });
  button.addEventListener('click', (event) => {
    NativeBridge.sendMessage({ ...question, event });
    NativeBridge.sendMessage({ ...question, event, boundingElement: document.body });
  });
  button.click();
  expect(posted[0]).toMatchObject({ x: 10, y: 20, width: 30, height: 40 });
  expect(posted[1]?.width).toBe(document.body.getBoundingClientRect().width);
  expect(hearsPress).not.toHaveBeenCalled();
  button.remove();
});

test('an answer settles its own message: only one of the kind "error" is a failure', async () => {
  const { posted, transport } = recorder<BridgeMessage>();
  window.webkit = { messageHandlers: { auth: transport } };
  const refused = NativeBridge.sendMessage(question);
  const empty = NativeBridge.sendMessage(question);
  const [first, second] = posted.map(({ messageId }) => messageId);
  const refusal = { kind: 'error', name: 'No', message: 'Not now' };

  // Answering in reverse order shows that ids, not positions, pair answers with messages. A
  // missing payload counts as success.
  host.respond(second ?? '');
  host.respond(first ?? '', refusal);
  await expect(empty).resolves.toBeUndefined();
  await expect(refused).rejects.toBe(refusal);
  // Answered messages keep their entry, so a repeated answer is found and the settled promise
  // ignores it.
  expect(() => host.respond(first ?? '', 'again')).not.toThrow();
  expect(() => host.respond('7')).toThrow('Attempt to respond to an unknown message id: 7');
});

const abilities: boolean[] = [];

function Listener({ handler }: { handler: ChannelHandler }) {
  useChannel('keyboard', handler);
  abilities.push(useNativeAction('auth', 'getRole').canDoAction);
  return null;
}

test('components hear a channel while they are shown, and ask once what the host can do', () => {
  const heard: string[] = [];
  const hearsAs =
    (name: string): ChannelHandler =>
    ({ type }) =>
      heard.push(`${name} ${type}`);
  const token = NativeBridge.subscribeToChannel('keyboard', hearsAs('first'));
  const root = createRoot(document.createElement('div'));
  // flushSync also runs the effect that subscribes, so the handler is in place before the
  // broadcast.
  flushSync(() => root.render(<Listener handler={hearsAs('old')} />));
  host.broadcast('keyboard', { type: 'a' });
  // The next render still reports true, because useNativeAction memoizes on namespace and action,
  // and neither changes.
  host.register({});
  // A changed handler reruns the effect: old is unsubscribed, new subscribed. With first removed
  // as well, b reaches new alone.
  flushSync(() => root.render(<Listener handler={hearsAs('new')} />));
  NativeBridge.unsubscribeFromChannel('keyboard', token);
  host.broadcast('keyboard', { type: 'b' });
  root.unmount();
  host.broadcast('keyboard', { type: 'c' });
  expect(heard).toEqual(['first a', 'old a', 'new b']);
  expect(abilities).toEqual([true, true]);
});

test('the host hears once that the page has finished loading', () => {
  const { posted, transport } = recorder<BridgeMessage>();
  window.webkit = { messageHandlers: { appDelegate: transport } };
  host.register({ appDelegate: ['finishedLoadingApp'] });
  NativeBridge.notifyFinishedLoadingScreen();
  // The flag behind this is never reset, so an earlier call in another test would leave nothing to
  // post here.
  NativeBridge.notifyFinishedLoadingScreen();
  expect(posted).toMatchObject([{ action: 'finishedLoadingApp' }]);
});
