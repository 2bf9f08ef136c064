/*
 * Tries the Apollo clients at three levels: as `createClient` builds them, as the messaging store
 * holds them, and as `GqlProvider` shares them with a page. HTTP answers come from a replaced
 * `fetch`. Live connections go to a socket server opened by the test, or are only recorded where
 * just the order of calls matters.
 */
import { gql } from '@apollo/client';
import { useSubscription } from '@apollo/client/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { commands } from 'vitest/browser';
import { mount } from '../../../tests/mount';
import { createClient } from './gql_clients';
import { GqlProvider, subscriptionClient } from './gql_provider';
import { useMessagingGqlClients } from './messaging_gql_clients';

const ROLE = gql`query role { role }`;
const NEWS = gql`subscription news { news }`;

// With zero, `RetryLink` tries again without a pause, and the first pause of a live connection is
// 250 ms, half of its 500.
beforeEach(() => {
  // The pauses between tries are drawn from it.
  vi.spyOn(Math, 'random').mockReturnValue(0);
});

afterEach(() => {
  vi.restoreAllMocks();
});

const nothing = async () => undefined;

type MessagingClients = ReturnType<typeof useMessagingGqlClients>;

/**
 * Hands out what it reads at each render, so a test can also see states that lasted only briefly.
 */
function ClientsReader({ onRead }: { onRead(clients: MessagingClients): void }) {
  onRead(useMessagingGqlClients());
  return null;
}

function LiveScreen({ personId }: { personId: string }) {
  useSubscription(NEWS, { variables: { personId } });
  return null;
}

// `RetryLink` makes five tries at most, the first included. After four failures the fifth try
// still brings the answer; after five the error reaches the caller.
test.each([
  [3, 4],
  [4, 5],
  [5, 5],
])('of an operation that fails %i times, %i tries are made', async (failures, tries) => {
  const fetched = vi.spyOn(window, 'fetch').mockImplementation(async () => {
    // The running call is already counted: with 3 failures, calls 1 to 3 throw and call 4 answers.
    if (fetched.mock.calls.length <= failures) throw new TypeError('Failed to fetch');
    return Response.json({ data: { role: 'teacher' } });
  });
  const { gqlClient } = createClient('/ov2_gql', '/ws', nothing, nothing);
  const answer = gqlClient.query({ query: ROLE });
  if (failures < 5) expect(await answer).toMatchObject({ data: { role: 'teacher' } });
  else await expect(answer).rejects.toThrow('Failed to fetch');
  expect(fetched).toHaveBeenCalledTimes(tries);
});

test('queries go by HTTP and subscriptions live, each with the credentials that there are', async () => {
  const fetched = vi
    .spyOn(window, 'fetch')
    .mockImplementation(async () => Response.json({ data: { role: 'teacher' } }));
  const url = await commands.openLive();
  // The token is there for the first read only. The query gets it, while the live connection reads
  // again and finds none, so its first frame holds just the student id.
  const token = vi.fn<() => Promise<string | undefined>>(nothing).mockResolvedValueOnce('T1');
  const { gqlClient, subscriptionClient } = createClient('/ov2_gql', url, token, async () => 's1');

  await gqlClient.query({ query: ROLE, context: { headers: { 'x-reason': 'test' } } });
  expect(fetched.mock.calls[0]?.[1]?.headers).toMatchObject({
    'x-reason': 'test',
    authorization: 'Bearer T1',
    classcodestudentid: 's1',
  });

  const heard: unknown[] = [];
  const running = gqlClient.subscribe({ query: NEWS }).subscribe(({ data }) => heard.push(data));
  // Pushed again until a subscription takes it, because the subscription may still be on its way
  // to the server.
  await expect.poll(() => commands.pushLive(url, 'news', { news: 1 })).toBe(1);
  await expect.poll(() => heard).toEqual([{ news: 1 }]);
  const { connections } = await commands.seenLive(url);
  expect(connections[0]?.received[0]).toEqual({
    type: 'connection_init',
    payload: { classCodeStudentId: 's1' },
  });
  running.unsubscribe();
  subscriptionClient.close();
});

test('the store renews its clients only by force and hears only the connection that it holds', async () => {
  const url = await commands.openLive();
  const seen: MessagingClients[] = [];
  const { unmount } = mount(<ClientsReader onRead={(clients) => seen.push(clients)} />);
  const isConnected = () => seen.at(-1)?.[0].isSubscriptionClientConnected;
  const createClients = (force?: boolean) => seen[0]?.[1].createGqlClients('/ov2_gql', url, force);

  const first = createClients();
  expect(createClients()?.messagingGqlClient).toBe(first?.messagingGqlClient);
  await expect.poll(isConnected).toBe(true);
  first?.messagingGqlClient?.subscribe({ query: NEWS }).subscribe();
  await expect.poll(() => commands.pushLive(url, 'news', { news: 1 })).toBe(1);
  const readsBeforeDrop = seen.length;
  await commands.disturbLive(url, 'dropSockets');
  // The connection may be back before the next poll, so the latest state alone could miss the
  // loss. This looks through the reads since the drop.
  await expect
    .poll(() => seen.slice(readsBeforeDrop).map(([state]) => state.isSubscriptionClientConnected))
    .toContain(false);

  const second = createClients(true);
  expect(second?.messagingGqlClient).not.toBe(first?.messagingGqlClient);
  await expect.poll(isConnected).toBe(true);
  // The only subscription is still that of the first client. Once the push reaches it, its
  // connection is back, and the close below really ends an open socket.
  await expect.poll(() => commands.pushLive(url, 'news', { news: 2 })).toBe(1);
  first?.messagingSubscriptionClient?.close();
  await expect
    .poll(async () => (await commands.seenLive(url)).connections.at(-1)?.isOpen)
    .toBe(false);
  // A transport tells its listeners when it closes. The store must no longer listen to the one it
  // has replaced, or it would now count as disconnected.
  expect(isConnected()).toBe(true);
  unmount();
});

test('a new person’s subscriptions begin after the connection of the one before is closed', () => {
  const calls: string[] = [];
  vi.spyOn(subscriptionClient, 'close').mockImplementation(() => void calls.push('close'));
  vi.spyOn(subscriptionClient, 'subscribe').mockImplementation(({ variables }) => {
    calls.push(`${variables?.personId}`);
    return () => {};
  });
  const page = (personId: string) => (
    <GqlProvider user={{ person_id: personId }}>
      <LiveScreen personId={personId} />
    </GqlProvider>
  );
  const { update, unmount } = mount(page('p1'));
  update(page('p1'));
  update(page('p2'));
  // The first mount closes too, since no person is remembered yet. The second render with p1 adds
  // nothing. For p2 the close must come first, or it would end the new subscription as well.
  expect(calls).toEqual(['close', 'p1', 'close', 'p2']);
  unmount();
});
