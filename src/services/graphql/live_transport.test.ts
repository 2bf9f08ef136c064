/*
 * Runs `LiveTransport` against a socket server that can drop, refuse or fall silent on demand; the
 * last test puts a socket of its own in the page instead. A connection's question for a token
 * stays open until the test answers it, which lets the test choose the moment of initialising.
 * `changes` gathers what the transport announces and `received` reads back what the server got.
 * Where time matters, the clock is faked and moved by hand.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { commands } from 'vitest/browser';
import { until } from '../../../tests/page_input';
import { LiveTransport } from './live_transport';

let url: string;
let transport: LiveTransport;
let changes: string[];
/** The host's open questions for a token. */
let questions: ((token: string) => void)[];

beforeEach(async () => {
  url = await commands.openLive();
  questions = [];
  changes = [];
  transport = new LiveTransport(url, async () => ({
    authToken: await new Promise((resolve) => questions.push(resolve)),
  }));
  transport.onConnectionChange((change) => changes.push(change));
});

// The transport closes first, while the clock that holds its timers is still in place.
afterEach(() => {
  transport.close();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * Takes the question away as it answers, so the next call waits for the question of the next
 * connection.
 */
async function answerWithToken(token: string) {
  await until(() => questions.length === 1);
  questions.pop()?.(token);
}

/**
 * The name serves as the operation's name, its field and the key of the pushed data. That is how
 * `received` can tell subscriptions apart by the second word of the query.
 */
function listenTo(name: string) {
  const heard: unknown[] = [];
  const end = transport.subscribe(
    { query: `subscription ${name} { ${name} }` },
    {
      next: ({ data }) => heard.push(data?.[name]),
      complete: () => heard.push('complete'),
    },
  );
  return { heard, end };
}

/** What the server received on each connection, in short. It must have found no fault with it. */
async function received() {
  const { connections } = await commands.seenLive(url);
  return connections.map(({ fault, received }) => {
    expect(fault).toBeUndefined();
    return received.map((frame) => {
      if (frame.type === 'connection_init') return `init ${frame.payload?.authToken}`;
      return frame.type === 'start' ? frame.payload.query.split(' ')[1] : frame.type;
    });
  });
}

test('subscriptions begun at any moment wait for the connection and outlive it', async () => {
  const first = listenTo('first');
  await expect.poll(() => questions.length).toBe(1);
  // Begun while the first still waits for the token, so it must not open a second socket. The
  // third begins in the pause before the reconnect.
  const second = listenTo('second');
  await answerWithToken('T1');
  await expect.poll(() => changes).toEqual(['connected']);
  await expect.poll(received).toEqual([['init T1', 'first', 'second']]);

  await commands.disturbLive(url, 'dropSockets');
  await expect.poll(() => changes).toEqual(['connected', 'disconnected']);
  const third = listenTo('third');
  await answerWithToken('T2');
  await expect.poll(() => changes).toEqual(['connected', 'disconnected', 'reconnected']);

  for (const name of ['first', 'second', 'third']) {
    // Exactly one taker for each name: after the reconnect no subscription is lost or runs twice.
    await expect.poll(() => commands.pushLive(url, name, { [name]: 1 })).toBe(1);
  }
  await expect.poll(() => [first.heard, second.heard, third.heard]).toEqual([[1], [1], [1]]);
  expect(await received()).toEqual([
    ['init T1', 'first', 'second'],
    ['init T2', 'first', 'second', 'third'],
  ]);
  expect(await commands.seenLive(url)).toMatchObject({ mostAtOnce: 1 });
});

test('half a minute without a sign of life counts as a lost connection', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const { heard } = listenTo('news');
  await answerWithToken('T1');
  await expect.poll(() => commands.pushLive(url, 'news', { news: 0 })).toBe(1);
  await until(() => heard.length > 0);
  await commands.disturbLive(url, 'fallSilent');
  vi.advanceTimersByTime(29_000);
  expect(changes).toEqual(['connected']);
  // The loss comes after 30 s of silence and the pause before the reconnect takes 250 to 500 ms.
  // So 31 s in all are enough for the new connection to ask for its token.
  vi.advanceTimersByTime(2_000);
  await answerWithToken('T2');
  await expect.poll(() => changes).toEqual(['connected', 'disconnected', 'reconnected']);
  await expect.poll(() => commands.pushLive(url, 'news', { news: 1 })).toBe(1);
  await expect.poll(() => heard).toEqual([0, 1]);
});

test('closing ends what runs, and the next subscription connects with the token of then', async () => {
  const old = listenTo('old');
  await answerWithToken('T1');
  await expect.poll(() => changes).toEqual(['connected']);
  transport.close();
  expect(old.heard).toEqual(['complete']);

  const { end } = listenTo('new');
  await answerWithToken('T2');
  // The last change is "connected" and not "reconnected", because `close` forgets that there was a
  // connection.
  await expect.poll(() => changes).toEqual(['connected', 'disconnected', 'connected']);
  // Ending one subscription sends only its "stop"; the connection stays open, so no
  // "connection_terminate" follows.
  end();
  await expect.poll(received).toEqual([
    ['init T1', 'old', 'connection_terminate'],
    ['init T2', 'new', 'stop'],
  ]);
});

test('what the server refuses or ends begins again, each by itself, and is told once it brings an event', async () => {
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  await commands.disturbLive(url, 'refuseNextConnection');
  const good = listenTo('good');
  const bad = listenTo('bad!');
  await answerWithToken('T1');
  await answerWithToken('T2');
  // Index 1 is the connection after the refused one. The second "bad!" is that subscription's own
  // new try, made while "good" runs on undisturbed. The list is cut because such tries go on.
  await expect
    .poll(async () => (await received())[1]?.slice(0, 4))
    .toEqual(['init T2', 'good', 'bad!', 'bad!']);
  const startsOfGood = async () => (await received())[1]?.filter((frame) => frame === 'good');
  // An error payload counts as a refusal: the observer doesn't hear it, and the subscription
  // starts a second time.
  await commands.pushLive(url, 'good', { good: { __typename: 'NotAllowed' } });
  await expect.poll(startsOfGood).toHaveLength(2);
  await commands.pushLive(url, 'good', { good: 1 });
  // The refused connection gives "disconnected" before there was any "connected". "resumed" waits
  // for the event that proves that "good" runs again.
  await expect.poll(() => changes).toEqual(['disconnected', 'connected', 'resumed']);
  await commands.disturbLive(url, 'endSubscriptions');
  await expect.poll(startsOfGood).toHaveLength(3);
  await commands.pushLive(url, 'good', { good: 2 });
  await expect.poll(() => changes.slice(3)).toEqual(['resumed']);
  await expect.poll(() => [good.heard, bad.heard]).toEqual([[1, 2], []]);
  expect(warn).toHaveBeenCalled();
});

test('a server that drops what it has just accepted is asked ever more rarely', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  // With 1 the jitter takes nothing off, so the pauses are exactly 500, 1000 and 2000 ms. `Date`
  // is faked too, since the backoff measures by it how long a connection lasted.
  vi.spyOn(Math, 'random').mockReturnValue(1);
  const { WebSocket } = window;
  const opened = vi.spyOn(window, 'WebSocket').mockImplementation(function open(address) {
    return new WebSocket(address);
  });
  listenTo('news');
  for (const [index, pause] of [500, 1000, 2000].entries()) {
    await answerWithToken('T1');
    await until(() => changes.length === 2 * index + 1);
    await commands.disturbLive(url, 'dropSockets');
    await until(() => changes.length === 2 * index + 2);
    // One millisecond before the pause is over there must be no new socket; the next one opens it.
    vi.advanceTimersByTime(pause - 1);
    expect(opened).toHaveBeenCalledTimes(index + 1);
    vi.advanceTimersByTime(1);
    expect(opened).toHaveBeenCalledTimes(index + 2);
  }
});

test.each([0.3, 1.2, 3, 8, 14])(
  'a server that refuses after %s s is asked ever more rarely, until it lets a subscription run',
  async (seconds) => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
    vi.spyOn(console, 'warn').mockReturnValue();
    let starts = 0;
    let isSlow = true;
    // A socket within the page answers without a real network, so ten minutes can pass in one
    // step. It sends no keep-alive frame, and after the "connection_ack" the transport has no
    // silence timer running.
    vi.spyOn(window, 'WebSocket').mockImplementation(function open() {
      const answer = (frame: object) =>
        socket.onmessage(new MessageEvent('message', { data: JSON.stringify(frame) }));
      const socket = {
        onopen() {},
        onmessage(_: MessageEvent) {},
        close() {},
        send(text: string) {
          const { type, id } = JSON.parse(text);
          if (type === 'connection_init') answer({ type: 'connection_ack' });
          if (type !== 'start') return;
          starts++;
          if (isSlow) setTimeout(() => answer({ type: 'error', id }), seconds * 1000);
        },
      };
      // Opens a moment later, because the transport sets `onopen` only after the constructor has
      // returned.
      setTimeout(() => socket.onopen());
      return socket as unknown as WebSocket;
    });
    listenTo('news');
    vi.advanceTimersByTime(0);
    await answerWithToken('T1');
    await until(() => starts === 1);
    vi.advanceTimersByTime(600_000);
    // The refusals come before the 15 s of probation are over, so no try counts as accepted and
    // the pauses grow to their limit. If a late refusal reset them, the tries would come far more
    // often.
    expect(starts).toBeLessThan(70);
    expect(changes).toEqual(['connected']);

    isSlow = false;
    // Long enough for the slowest case: up to 14 s until a refusal still under way, 15 s of pause
    // and 15 s of probation make 44 s. No event comes, so the probation alone brings "resumed".
    vi.advanceTimersByTime(60_000);
    expect(changes).toEqual(['connected', 'resumed']);
  },
);
