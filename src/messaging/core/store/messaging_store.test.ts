/*
 * Drives the messaging store through its actions, with answers, failures and live events arriving
 * in chosen orders, and checks the conversations, pending messages and drafts that result. A
 * request that an action sends is parked in `waiting` under its operation name until the test
 * calls `answer` or `fail`, which hand back the variables it was sent with. The tests share one
 * store instance from the registry, so requests, user data and storage are reset before each of
 * them. Actions whose promise depends on a parked request must not be awaited before that request
 * is settled.
 */
import { getOperationAST } from 'graphql';
import { defaultRegistry } from 'react-sweet-state';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { GqlPost } from '../../../services/graphql/gql_api';
import { ApiError, type ApiResult } from '../../../services/rest/api_error';
import { messageEdgesOf } from '../conversations';
import { DraftStorageKey, readDraftField, saveDraftTextLater } from '../drafts/draft_storage';
import type { Conversation, Message } from '../records';
import { messagingStore } from './messaging_store';
import { edgesOf, findConversation } from './state';

const ME = 'me';
const { storeState, actions } = defaultRegistry.getStore(messagingStore);
const state = () => storeState.getState();

/** The requests that wait for the test to answer them. */
let waiting: { name?: string; variables: unknown; settle(answer: ApiResult): void }[] = [];

/**
 * Polls until a request of that name is parked, because some are sent only after other answers
 * have been worked through. With several of the same name the oldest is taken. If none turns up,
 * the wait times out and the test fails.
 */
async function settle(name: string, outcome: ApiResult) {
  const request = await vi.waitUntil(() => waiting.find((other) => other.name === name));
  // Taken out before it is answered, so that `waiting` holds just the unanswered requests and a
  // follow-up of the same name can't be mistaken for this one.
  waiting = waiting.filter((other) => other !== request);
  request.settle(outcome);
  await idle();
  return request.variables;
}
/**
 * A timer fires after the promise callbacks already queued, so the store has worked through an
 * answer before the test looks at it.
 */
const idle = () => new Promise((resolve) => setTimeout(resolve));
const answer = (name: string, result: unknown) => settle(name, { result });
/**
 * A failure resolves with an `error` field. The promise of the request doesn't reject.
 */
const fail = (name: string) => settle(name, { error: new ApiError('down') });

/**
 * Counts down with both ends included, the newest first as pages need it: `range(30, 21)` gives
 * the ten numbers 30 to 21.
 */
const range = (from: number, to: number) =>
  Array.from({ length: from - to + 1 }, (_, index) => from - index);
/**
 * The padding lets dates compare as strings, and `numbers` read an id back: 2 becomes '02', then
 * 'm20', then 2 again. The number also serves as the seconds of a date, so it has to stay below
 * 60.
 */
const digitsOf = (number: number) => String(number).padStart(2, '0');
/** Read backwards, so that the ids tell no order. */
const idOf = (number: number) => `m${[...digitsOf(number)].reverse().join('')}`;

/** The message of that number was sent in that second. */
const message = (number: number, conversationId = 'a', fields?: Partial<Message>): Message => ({
  id: idOf(number),
  content: `text ${number}`,
  authorId: 'other',
  createDate: `2024-01-01T10:00:${digitsOf(number)}`,
  conversationEdge: { conversation: { id: conversationId } },
  ...fields,
});

/** A conversation with these messages, newest first. It begins with message 1. */
function page(id: string, entries: (number | Message)[]): Conversation {
  // A bare number stands for a message from someone else. To set the author, the text or a
  // removal, pass a whole message.
  const messages = entries.map((entry) => (typeof entry === 'number' ? message(entry, id) : entry));
  // An empty page has no oldest message: its cursor is undefined, and `hasNextPage` is true
  // because undefined differs from the id of message 1.
  const oldestId = messages.at(-1)?.id;
  return {
    id,
    lastUpdated: messages[0]?.createDate,
    messageCount: messages.length,
    readStatus: { lastSeenMessageId: messages[0]?.id, unreadCount: 0 },
    messagesConnection: {
      edges: messages.map((message) => ({ message })),
      pageInfo: { endCursor: oldestId, hasNextPage: oldestId !== idOf(1) },
    },
  };
}

const found = (...conversations: Conversation[]) => ({
  conversationsConnection: {
    pageInfo: { hasNextPage: true, endCursor: 'next' },
    edges: conversations.map((conversation) => ({ conversation })),
  },
});
const list = (...conversations: Conversation[]) => ({
  person: { id: ME, ...found(...conversations) },
});

/**
 * The action isn't awaited, as its request waits for the answer given right after.
 */
function load(...conversations: Conversation[]) {
  actions.loadConversations(ME);
  return answer('conversations', list(...conversations));
}

const held = (id = 'a') => findConversation(state(), id);
const numbers = (id = 'a') =>
  messageEdgesOf(held(id)).map(({ message: { id } }) => Number(`${id[2]}${id[1]}`));
const order = () => edgesOf(state()).map(({ conversation }) => conversation.id);
const pending = () => Object.values(state().pendingMessages.a ?? {});

// The function set here never settles a request by itself. Those that a test leaves open are
// forgotten when `waiting` is replaced.
beforeEach(() => {
  waiting = [];
  actions.clearUserData();
  localStorage.clear();
  actions._setGqlPostFunction(
    (({ query, variables }) =>
      new Promise<ApiResult>((settle) => {
        // Without an operation name, `getOperationAST` finds the operation only in a document that
        // has exactly one.
        waiting.push({ name: getOperationAST(query)?.name?.value, variables, settle });
      })) as GqlPost,
  );
});

// The server has the message in all these orders. A failure therefore means that its answer was
// lost, and the event or the refresh proves that it arrived.
it.each([
  'answer event refresh',
  'event answer staleRefresh',
  'refresh event answer',
  'refresh answer',
  'answer staleRefresh event event',
  'event failure',
  'failure event',
  'failure refresh',
  'refresh failure',
])('holds a sent message once, and no pending one, after: %s', async (steps) => {
  await load(page('a', [1]));
  const sent = message(2, 'a', { authorId: ME, content: 'Hello' });
  actions.sendMessage('a', 'Hello', 77);
  // Sent before the first step, so that `staleRefresh` can answer it with a list from before the
  // message. Orders without a refresh leave this request open.
  actions.refreshConversations(ME, { afterDisconnect: true });
  const run: Record<string, () => Promise<unknown>> = {
    answer: () => answer('sendMessage', { message: sent, tempId: '77' }),
    failure: () => fail('sendMessage'),
    event: () => actions.storeNewMessage({ message: sent, tempId: '77' }, ME),
    // The page carries no `tempId`, so after 'failure refresh' the pending message has to be
    // matched without one.
    refresh: () => answer('existingConversations', found(page('a', [sent, 1]))),
    staleRefresh: () => answer('existingConversations', found(page('a', [1]))),
  };
  // A misspelt step would be skipped silently by the optional call.
  for (const step of steps.split(' ')) await run[step]?.();

  expect(numbers()).toEqual([2, 1]);
  // The first page counts one message and `insert` adds one for a message that the page lacks.
  // When the refresh comes first, its page already counts two, and the later event finds the
  // message held and adds nothing.
  expect(held()).toMatchObject({ messageCount: 2, lastUpdated: sent.createDate });
  expect(pending()).toEqual([]);
});

it('sends the messages of one conversation one after the other', async () => {
  await load(page('a', [1]), page('b', [1]));
  for (const id of ['a', 'a', 'b']) actions.sendMessage(id, 'Hello');
  // Three sends give two requests: the second message to 'a' waits until the first is settled,
  // while 'b' is not held up.
  expect(waiting.map(({ variables }) => variables)).toMatchObject([
    { conversationId: 'a' },
    { conversationId: 'b' },
  ]);
  await fail('sendMessage');
  expect(waiting).toMatchObject([
    { variables: { conversationId: 'b' } },
    { variables: { conversationId: 'a' } },
  ]);

  // `settle` replaces the array instead of changing it, so this loop still runs over the two
  // requests it began with.
  for (const _ of waiting) await fail('sendMessage');
  for (const { requestState } of pending()) requestState.retry?.();
  await answer('conversation', { conversation: page('a', [1]) });
  // Both failed messages were retried, yet one request is out: retries queue within a conversation
  // as well.
  expect(waiting).toMatchObject([{ name: 'sendMessage' }]);
});

it('retries a message as it was, once, and leaves the next draft alone', async () => {
  await load(page('a', [1]));
  actions.updateLinkedConversationParameters('closed', 'Trip on Friday');
  actions.sendMessage('a', 'Yes');
  const first = await fail('sendMessage');
  expect(first).toMatchObject({ linkedConversationId: 'closed' });

  saveDraftTextLater('next', ME, 'a');
  const { retry } = pending()[0]?.requestState ?? {};
  retry?.();
  retry?.();
  // A retry first asks for the conversation, to see whether the message has arrived after all.
  // This page lacks it, so it is sent again.
  await answer('conversation', { conversation: page('a', [1]) });
  expect(await fail('sendMessage')).toEqual(first);
  // The second call of `retry` has led to no request of its own.
  expect(waiting).toEqual([]);
  expect(readDraftField(DraftStorageKey.DRAFT_TEXT, ME, 'a')).toBe('next');
});

/** What a reload leaves: the storage, and no answer. */
function reload(...conversations: Conversation[]) {
  actions.clearRoleData();
  // The requests of the closed page are never answered, so the stored entries are all that is left
  // of those messages.
  waiting = [];
  return load(...conversations);
}

it('brings unconfirmed messages back as failed after a reload, but not those that arrived', async () => {
  await load(page('a', [1]));
  actions.updateLinkedConversationParameters('closed', 'Trip on Friday');
  actions.sendMessage('a', 'Lost', undefined, { id: 'item' });
  const lost = await fail('sendMessage');
  for (const text of ['ok', 'ok', 'ok']) actions.sendMessage('a', text);

  // Three messages say 'ok' and the server shows two of them. Each arrival accounts for one
  // pending message, so one 'ok' has to remain.
  const arrived = [3, 2].map((number) => message(number, 'a', { authorId: ME, content: 'ok' }));
  await reload(page('a', [...arrived, 1]));
  expect(pending().map(({ content }) => content)).toEqual(['Lost', 'ok']);
  // Messages brought back from storage are not sent until someone retries them.
  expect(waiting).toEqual([]);

  pending()[0]?.requestState.retry?.();
  await answer('conversation', { conversation: page('a', [...arrived, 1]) });
  const sent = message(4, 'a', { authorId: ME, content: 'Lost' });
  expect(await answer('sendMessage', { message: sent })).toEqual(lost);
  // Message 4 is here one from someone else with another text, so it can't account for 'Lost'.
  // That 'Lost' stays away shows that the answer to its send has also cleared it from storage.
  await reload(page('a', [4]));
  expect(pending().map(({ content }) => content)).toEqual(['ok']);
});

it('does not send again what the server has, however far back it stands', async () => {
  await load(page('a', [1]));
  actions.sendMessage('a', 'Hello');
  await reload(page('a', range(30, 21)));

  pending()[0]?.requestState.retry?.();
  // A failed lookup doesn't tell whether the message arrived, so nothing is sent and the message
  // stays open to another retry.
  await fail('conversation');
  pending()[0]?.requestState.retry?.();
  await answer('conversation', { conversation: page('a', range(30, 11)) });
  const arrived = message(2, 'a', { authorId: ME, content: 'Hello' });
  // The first page ends at 11 without the text, so the search goes on to the page behind it and
  // finds the message at 2. The pending message and its stored entry then go without a send.
  await answer('conversation', { conversation: page('a', [...range(10, 3), arrived, 1]) });
  expect([pending(), waiting, localStorage.length]).toEqual([[], [], 0]);
});

it.each([
  { lacking: 'the message', sent: undefined, failed: 1 },
  { lacking: 'author and conversation', sent: { id: idOf(2) }, failed: 0 },
])('leaves no message sending after an answer without $lacking', async ({ sent, failed }) => {
  await load(page('a', [1]));
  actions.sendMessage('a', 'Hello');
  await answer('sendMessage', { message: sent ?? null });
  expect(pending().map(({ requestState }) => requestState.isLoading)).toEqual(
    Array(failed).fill(false),
  );
  expect(numbers()).toEqual(failed ? [1] : [2, 1]);
});

describe('a start whose answer is lost', () => {
  const first = (number: number, content = 'Hello') =>
    message(number, 'new', { authorId: ME, content });
  // The reply 7 stands above the opening message 6, so a match has to look at the oldest message
  // and not at the newest.
  const begun = (fields?: Partial<Conversation>): Conversation => ({
    id: 'new',
    authorId: ME,
    peopleConnection: { edges: [{ personId: 'x' }, { personId: ME }] },
    messagesConnection: { edges: [{ message: message(7) }, { message: first(6) }] },
    ...fields,
  });
  const beginningWith = (message: Message) => ({ messagesConnection: { edges: [{ message }] } });
  const onStarted = vi.fn();
  function start() {
    actions.createDraftConversation([{ id: 'x' }]);
    actions.startConversationFromDraft('Hello', undefined, false, onStarted, { personId: ME });
  }

  // An answer with a null id counts as lost. The list dates from second 5: the conversation begun
  // at second 6 can be the lost one, while the case that begins at second 5 must not be taken for
  // it.
  beforeEach(async () => {
    onStarted.mockClear();
    await load(page('a', [5]));
    start();
    await answer('startConversation', { conversationId: null });
  });

  it('is found again, also after a reload and a search that fails', async () => {
    await reload({ ...begun(), lastUpdated: message(7).createDate });
    start();
    await fail('existingConversations');
    state().conversationCreationRequestState.retry?.();
    await answer('existingConversations', found(begun()));
    await fail('conversation');
    // The callback has run once, with the id that was found, and no second start is waiting. The
    // failed load of the conversation's messages doesn't undo this.
    expect([onStarted.mock.calls, waiting]).toEqual([[['new']], []]);
  });

  // Each case changes one thing about a conversation that would match. A wrong match would put the
  // text into a different conversation, so a new start has to be sent instead.
  it.each<[string, Partial<Conversation>]>([
    ['an earlier one', beginningWith(first(5))],
    ['another text', beginningWith(first(6, 'Bye'))],
    ['another attachment', beginningWith({ ...first(6), item: { id: 'item' } })],
    ['other people', { peopleConnection: { edges: [{ personId: 'y' }, { personId: ME }] } }],
    ['a class too', { classesConnection: { edges: [{ classId: 'c', roles: ['FAMILY'] }] } }],
    ['another reply mode', { isClosedToGroup: true }],
  ])('is not taken for %s', async (_, difference) => {
    start();
    await answer('existingConversations', found(begun(difference)));
    expect(waiting).toMatchObject([{ name: 'startConversation' }]);
  });
});

it('skips what is damaged or too old in the outbox', async () => {
  const entry = { conversationId: 'a', clientCreateDate: Date.now() / 1000, content: 'Kept' };
  // Skipped in turn: no entry at all, one dated 1970, as dates here count in seconds, and one
  // without a `tempId`.
  const stored = [null, { ...entry, tempId: '1', clientCreateDate: 5 }, entry];
  const kept = {
    ...entry,
    tempId: '2',
    item: { id: 'item', text: {}, pageIds: 7 },
    linkedConversationSnippet: {},
  };
  localStorage.setItem(`messaging:outbox:${ME}`, JSON.stringify([...stored, kept]));
  await load(page('a', [1]));
  expect(pending()).toMatchObject([
    {
      content: 'Kept',
      item: { id: 'item', text: undefined, pageIds: [] },
      linkedConversationSnippet: undefined,
    },
  ]);
});

it('keeps a failed message although an earlier one says the same', async () => {
  const earlier = message(2, 'a', { authorId: ME, content: 'ok' });
  await load(page('a', [3]));
  actions.sendMessage('a', 'ok');
  await fail('sendMessage');
  // Message 2 says the same but is older than message 3, which was already listed when the text
  // was sent, so it can't be that send.
  await load(page('a', [3, earlier, 1]));
  expect(pending()).toHaveLength(1);
});

it('lets no late answer bring back a removed text or an unread count', async () => {
  const stale = {
    ...page('a', [2, 1]),
    readStatus: { lastSeenMessageId: idOf(1), unreadCount: 1 },
  };
  await load(stale);
  // This request is out before the three changes below, and its answer still shows the state from
  // before them.
  actions.loadConversations(ME);
  actions.updateMessage({ message: message(1, 'a', { isRemoved: true, content: '' }) });
  actions.updateConvReadStatus(ME, 'a');
  await actions.storeNewMessage({ message: message(3) }, ME);
  await answer('conversations', list(stale));

  expect(messageEdgesOf(held()).map((edge) => edge.message.content)).toEqual([
    'text 3',
    'text 2',
    '',
  ]);
  // The late page says read up to 1. Message 3 is put back on top of it, then the marker held at 2
  // wins as it is further on, which leaves message 3 as the one unread.
  expect(held()?.readStatus).toEqual({ lastSeenMessageId: idOf(2), unreadCount: 1 });
});

// Page 22 to 13 shares 20 to 13 with the held messages, so 12 to 5 follow on and the held cursor
// stays. Page 40 to 31 shares none: 30 to 21 may be missing, so the held messages go.
it.each([
  { returned: range(22, 13), kept: range(22, 5), cursor: idOf(5) },
  { returned: range(40, 31), kept: range(40, 31), cursor: idOf(31) },
])('keeps older messages behind a reloaded page only without a gap: $cursor', async (given) => {
  await load(page('a', range(20, 5)));
  await load(page('a', given.returned));
  expect(numbers()).toEqual(given.kept);
  expect(held()?.messagesConnection?.pageInfo?.endCursor).toBe(given.cursor);
});

it('asks for the page when a date leaves the place of a message in doubt', async () => {
  await load(page('a', [3, 1]));
  // Not awaited, as it ends with a request for the page. With the person and the conversation
  // already held, the message is stored before the call returns, so the order can be checked at
  // once.
  actions.storeNewMessage({ message: message(2) }, ME);
  expect(numbers()).toEqual([2, 3, 1]);
  await answer('conversation', { conversation: page('a', [3, 2, 1]) });
  expect(numbers()).toEqual([3, 2, 1]);
});

it('asks for the page when the answer to a send has overtaken the event before it', async () => {
  await load(page('a', [1]));
  actions.sendMessage('a', 'Hello');
  const sent = message(2, 'a', { authorId: ME });
  await answer('sendMessage', { message: sent });
  // Its server's clock is ahead.
  actions.storeNewMessage({ message: message(3) }, ME);
  // Message 3 now stands above 2 by its date, but its event came first. The event of a message
  // that came alone, with someone else's above it, makes the store ask for the page.
  actions.storeNewMessage({ message: sent }, ME);
  await answer('conversation', { conversation: page('a', [sent, 3, 1]) });
  expect(numbers()).toEqual([2, 3, 1]);
});

it('drops a page that a later one has overtaken', async () => {
  await load(page('a', range(10, 1)));
  actions.loadConversation('a');
  actions.refreshConversations(ME, { afterDisconnect: true });
  await answer('existingConversations', found(page('a', range(40, 31))));
  // Shares nothing with 40 to 31, and its newest message, 12, is older than 40. Taking it would
  // throw away the newer messages.
  await answer('conversation', { conversation: page('a', range(12, 3)) });
  expect(numbers()).toEqual(range(40, 31));
});

it('drops an older page that no longer joins the messages after a refresh', async () => {
  await load(page('a', range(30, 11)));
  actions.loadMoreConversation('a');
  actions.refreshConversations(ME, { afterDisconnect: true });
  await answer('existingConversations', found(page('a', range(30, 21))));
  // Asked for with the cursor at 11, but the refresh has cut the messages back to 21. Appending
  // this page would hide the gap from 20 to 11.
  await answer('conversation', { conversation: page('a', range(10, 1)) });
  expect(numbers()).toEqual(range(30, 21));
});

it('catches up from the last complete list, after the request that is running', async () => {
  await load(page('c', []), page('b', [7]), page('a', [9]));
  await actions.storeNewMessage({ message: message(20, 'b') }, ME);
  actions.loadMoreConversations(ME);
  actions.refreshConversations(ME);
  await answer('conversations', list(page('b', [20, 7]), page('d', [5])));

  // Second 9 is the newest date of the first list. The event of second 20 must not move this
  // point, since changes between the two may have been missed.
  expect(await answer('newConversations', found(page('a', [])))).toEqual({
    updatedSince: '2024-01-01T10:00:09',
  });
  const fresh = found(page('b', [20, 7]), page('a', [15, 9]), page('d', [5]));
  // One millisecond before second 5, the date of 'd', which is the oldest in the paged list.
  expect(await answer('existingConversations', fresh)).toEqual({
    updatedSince: '2024-01-01T10:00:04.999',
  });
  expect(order()).toEqual(['b', 'a', 'd', 'c']);
  expect(numbers()).toEqual([15, 9]);
});

it('keeps a refresh to the paged list, and the open conversation as far back as it was read', async () => {
  await load(page('b', [30]), page('a', range(29, 20)));
  actions.loadConversation('old');
  await answer('conversation', { conversation: page('old', range(12, 7)) });
  actions.loadMoreConversation('old');
  await answer('conversation', { conversation: page('old', range(6, 2)) });

  actions.refreshConversations(ME, { afterDisconnect: true, openId: 'old' });
  const removed = message(7, 'old', { isRemoved: true });
  const renewed = { conversation: page('old', [...range(12, 8), removed]) };
  expect(await answer('conversation', renewed)).toMatchObject({ conversationId: 'old' });
  const asked = await answer('existingConversations', found(page('b', [30]), page('a', [29])));
  // Reaches back to 'a' at second 29. The open conversation was loaded by itself and dates from
  // second 12, so it must not stretch the refresh that far.
  expect(asked).toEqual({ updatedSince: '2024-01-01T10:00:28.999' });
  expect(order()).toEqual(['b', 'a', 'old']);
  expect(numbers('old')).toEqual(range(12, 2));
  expect(messageEdgesOf(held('old'))[5]?.message.isRemoved).toBe(true);
});

it('keeps what is being read when a catch-up brings more new messages than the list shows', async () => {
  await load(page('a', range(30, 21)));
  actions.loadMoreConversation('a');
  await answer('conversation', { conversation: page('a', range(20, 11)) });
  actions.refreshConversations(ME, { afterDisconnect: true, openId: 'a' });
  // This longer page reaches down to 26 and so joins the held 30 to 11. The list's page, 45 to 36,
  // would share nothing with them if it were merged first.
  await answer('conversation', { conversation: page('a', range(45, 26)) });
  await answer('existingConversations', found(page('a', range(45, 36))));
  expect(numbers()).toEqual(range(45, 11));
});

it('lists an unknown conversation once, with messages that came before the list did', async () => {
  actions.loadConversations(ME);
  actions.storeNewMessage({ message: message(8, 'new') }, ME);
  actions.storeNewMessage({ message: message(9, 'new') }, ME);
  await answer('conversations', list(page('a', [1])));
  await fail('conversation');
  // The lookup has failed, so nothing is known of what lies before these messages. The
  // conversation has to say that there may be more, or the older ones could not be paged in.
  expect(held('new')?.messagesConnection?.pageInfo?.hasNextPage).toBe(true);
  await answer('conversation', { conversation: page('new', [9, 8, 7]) });

  expect(order()).toEqual(['new', 'a']);
  expect(numbers('new')).toEqual([9, 8, 7]);
});

it('loses no more to a damaged answer than what is damaged', async () => {
  const { messagesConnection } = page('a', [2]);
  // Three unusable edges before a good one: the bad ones are to be dropped one by one, not the
  // whole list.
  const edges = [5, { message: 'x' }, { message: {} }, ...(messagesConnection?.edges ?? [])];
  const people = [{ personId: 'x', person: { id: 'x', displayName: { first: 'Eva' } } }];
  const damaged = {
    ...page('a', []),
    authorId: 7,
    label: { text: 'Garden' },
    peopleConnection: { edges: people },
    readConnection: { edges: 'none' },
    classesConnection: 7,
    settings: 'on',
    messagesConnection: { pageInfo: 3, edges },
  };
  const answered = { person: { id: ME, blockUsersConnection: 0, ...found(page('b', [1])) } };
  // The second copy has a number for its id and is dropped entirely, while the first loses just
  // its damaged fields.
  for (const conversation of [damaged, { ...damaged, id: 7 }]) {
    answered.person.conversationsConnection.edges.push({
      conversation: conversation as unknown as Conversation,
    });
  }
  actions.loadConversations(ME);
  await answer('conversations', answered);
  expect(order()).toEqual(['b', 'a']);
  expect(numbers()).toEqual([2]);
  const { authorId, label, classesConnection, settings, peopleConnection } = held() ?? {};
  // `toEqual` treats undefined fields as absent, so this asserts that the four others are
  // undefined and that the person stays without the damaged name.
  expect({ authorId, label, classesConnection, settings, peopleConnection }).toEqual({
    peopleConnection: { edges: [{ personId: 'x', person: { id: 'x' } }] },
  });
  expect(held()?.readConnection).toEqual({ edges: [] });
});

it('gives the next person nothing that was on its way to the last', async () => {
  await load(page('a', [1]));
  actions.sendMessage('a', 'Private');
  actions.storeNewMessage({ message: message(5, 'b') }, ME);
  actions.loadMoreConversations(ME);
  saveDraftTextLater('Private too', ME, 'a');
  actions.clearUserData();
  actions.loadConversations('next');
  // `settle` takes the oldest request, so this answers the first person's paging. The answer after
  // it belongs to the next person.
  await answer('conversations', list(page('c', [3])));
  await answer('conversations', { person: { id: 'next', ...found() } });
  await answer('conversation', { conversation: page('b', [5]) });
  await fail('sendMessage');
  // The event is for a person who is no longer held, so `storeNewMessage` returns before it stores
  // anything.
  await actions.storeNewMessage({ message: message(6) }, ME);

  expect(state()).toMatchObject({ person: { id: 'next' }, pendingMessages: {} });
  expect([order(), waiting]).toEqual([[], []]);
  expect(readDraftField(DraftStorageKey.DRAFT_TEXT, ME, 'a')).toBeNull();
});

it('takes the right to reply only where the blocker began or the two are alone', async () => {
  const between = (id: string, authorId: string, ...others: string[]): Conversation => ({
    id,
    authorId,
    permissions: { canReply: true },
    settings: { repliesEnabled: id !== 'direct' },
    peopleConnection: { edges: [ME, ...others].map((id) => ({ personId: id, person: { id } })) },
  });
  await load(
    between('theirs', 'x', 'x', 'y'),
    between('direct', ME, 'x'),
    between('group', 'y', 'x', 'y'),
  );
  const rightsWhen = (isBlocked: boolean) => {
    actions.updateBlockUser(ME, {
      isBlocked,
      blockUserEdge: { personId: 'x', blockedPersonId: ME },
    });
    return ['theirs', 'direct', 'group'].map((id) => held(id)?.permissions?.canReply);
  };
  expect(rightsWhen(true)).toEqual([false, false, true]);
  // Lifting the block doesn't simply grant the right again: 'direct' has replies switched off in
  // its settings and stays without it.
  expect(rightsWhen(false)).toEqual([true, false, true]);
});

it('rolls the replies switch and the read marker back when the server fails', async () => {
  const readStatus = { lastSeenMessageId: idOf(1), unreadCount: 1 };
  await load({ ...page('a', [2, 1]), readStatus, settings: { repliesEnabled: false } });
  actions.updateConversationReplies('a', true);
  actions.updateConvReadStatus(ME, 'a');
  // Both changes show before the server has answered, which is why a failure has to restore the
  // earlier values.
  expect(held()).toMatchObject({
    settings: { repliesEnabled: true },
    readStatus: { unreadCount: 0 },
  });
  await fail('updateConversationReplies');
  await fail('updateConvReadStatus');
  expect(held()).toMatchObject({
    settings: { repliesEnabled: false },
    readStatus: { lastSeenMessageId: idOf(1) },
  });

  const replaced = actions.updateConversationReplies('a', true);
  const latest = actions.updateConversationReplies('a', false);
  await fail('updateConversationReplies');
  // The first change was replaced before its request failed, so it resolves to undefined and
  // leaves the later choice alone. The error is reported to the latest call.
  expect(await replaced).toBeUndefined();
  expect(held()).toMatchObject({ settings: { repliesEnabled: false } });
  await fail('updateConversationReplies');
  expect(await latest).toHaveProperty('error');
});
