import { clamp } from '../../../library/clamp';
import { delay } from '../../../library/delay';
import type { RequestState } from '../../../services/request_state';
import { conversationsOf, messageEdgesOf } from '../conversations';
import {
  conversationsQuery,
  existingConversationsQuery,
  newConversationsQuery,
} from '../graphql/queries';
import type { Conversation, DateTime, MessagingPerson, SearchPayload } from '../records';
import { renewConversation } from './one_conversation';
import { receive } from './receive';
import { listSettled, request, type StoreRequest } from './request';
import { restoreUnsentMessages } from './sending';
import {
  edgesOf,
  findConversation,
  type MessagingState,
  type StoreApi,
  setEdges,
  type Thunk,
} from './state';

/** How many messages of the open conversation are asked for when it is renewed. */
const FEWEST_RENEWED = 20;
const MOST_RENEWED = 200;
/** If its request stalls, the list goes ahead. */
const LONGEST_RENEWAL_MS = 10_000;

interface PersonPayload {
  person?: Omit<MessagingPerson, 'conversationsConnection'> & SearchPayload;
}

const hasList = ({ person }: PersonPayload) => person?.conversationsConnection;

/** The first page of the list, in place of what was loaded. */
export const loadConversations =
  (personId: string, onError?: (failure: RequestState) => void): Thunk<Promise<void>> =>
  async (api) => {
    const before = api.getState();
    if (before.requestState.isLoading) return;
    await requestList<PersonPayload>(api, {
      query: conversationsQuery,
      variables: { personId },
      isComplete: hasList,
      retry: () => api.dispatch(loadConversations(personId)),
      onError,
      onResult({ person }) {
        if (!person) return;
        storePerson(api, person);
        if (!before.person) api.dispatch(restoreUnsentMessages(person.id));
        const conversations = conversationsOf(person);
        replaceList(api, before, conversations, {
          keepOlderOf: edgesOf(before)[0]?.conversation.id,
        });
        api.setState({ pagedBackTo: datesOf(conversations)[0] });
      },
    });
  };

export const loadMoreConversations =
  (personId: string): Thunk<Promise<void>> =>
  async (api) => {
    const { requestState, person: held } = api.getState();
    const pageInfo = held?.conversationsConnection.pageInfo;
    if (requestState.isLoading || !pageInfo?.hasNextPage) return;
    await requestList<PersonPayload>(api, {
      query: conversationsQuery,
      variables: { personId, conversationsCursor: pageInfo.endCursor },
      isComplete: hasList,
      retry: () => api.dispatch(loadMoreConversations(personId)),
      onResult({ person }) {
        if (!person) return;
        storePerson(api, person);
        const conversations = conversationsOf(person);
        for (const conversation of conversations) {
          receive(api, conversation.id, { kind: 'newestPage', conversation, keepOlder: true });
        }
        api.setState({ pagedBackTo: datesOf(conversations)[0] ?? api.getState().pagedBackTo });
      },
    });
  };

interface RefreshOptions {
  afterDisconnect?: boolean;
  /** Keeps the messages that were paged in, so that its reader stays in place. */
  openId?: string;
}

/**
 * Catches up: every conversation as far back as the list was paged, each with its newest messages,
 * and the open one. A cheap probe for new messages comes first, except after a disconnect: a removal
 * or a change of settings that was missed moves no date, so the probe can't see it.
 */
export const refreshConversations =
  (personId: string, { afterDisconnect, openId }: RefreshOptions = {}): Thunk<Promise<void>> =>
  async (api) => {
    const { session } = api.getState();
    const retry = () => api.dispatch(refreshConversations(personId, { openId }));
    const retryLater = (failure: RequestState) => countFailure(api, failure);
    // A request that is in progress may have been answered before what we are to catch up on.
    if (!(await listSettled(api))) return;
    if (afterDisconnect) api.setState({ syncedUntil: undefined });

    const { syncedUntil } = api.getState();
    if (syncedUntil) {
      const probe = await request<SearchPayload>(api, {
        query: newConversationsQuery,
        variables: { updatedSince: syncedUntil },
        retry,
        onError(requestState) {
          if (!api.getState().requestState.isLoading) api.setState({ requestState });
          retryLater(requestState);
        },
      });
      if (!probe?.conversationsConnection?.edges.length) return;
    }

    // Before the list, whose few messages may not reach down to those that are being read.
    const open = findConversation(api.getState(), openId);
    if (open) {
      const loadedCount = messageEdgesOf(open).length;
      const renewal = api.dispatch(
        renewConversation(open.id, clamp(loadedCount, FEWEST_RENEWED, MOST_RENEWED)),
      );
      await Promise.race([renewal, delay(LONGEST_RENEWAL_MS)]);
      if (api.getState().session !== session) return;
    }
    while (api.getState().requestState.isLoading) if (!(await listSettled(api))) return;

    const before = api.getState();
    const { pagedBackTo } = before;
    // A list that never loaded says so, and offers a retry. An empty one can only miss something.
    if (!pagedBackTo) return api.dispatch(loadConversations(personId, before.person && retryLater));
    await requestList<SearchPayload>(api, {
      query: existingConversationsQuery,
      variables: { updatedSince: justBefore(pagedBackTo) },
      isComplete: ({ conversationsConnection }) => conversationsConnection,
      retry,
      onError: retryLater,
      onResult(found) {
        replaceList(api, before, conversationsOf(found), {
          keepOlderOf: openId,
          // An old one may have been opened by its address.
          isOutOfReach: ({ id, lastUpdated }) =>
            !lastUpdated || (id === openId && lastUpdated < pagedBackTo),
        });
      },
    });
  };

/** Only what trying again can mend is tried again. */
function countFailure(api: StoreApi, { error }: RequestState): void {
  const times = (api.getState().failedCatchUp?.times ?? 0) + 1;
  const failedCatchUp = error?.suggestedAction === 'retry' ? { error, times } : undefined;
  api.setState({ failedCatchUp });
}

function requestList<Result>(api: StoreApi, listRequest: StoreRequest<Result>) {
  const setRequestState = (requestState: RequestState) => api.setState({ requestState });
  const running = request(api, { ...listRequest, setRequestState });
  api.setState({ listRequest: running });
  return running;
}

/** Takes the block list and the page information. The conversations are merged one by one. */
function storePerson(api: StoreApi, person: NonNullable<PersonPayload['person']>): void {
  const edges = api.getState().person?.id === person.id ? edgesOf(api.getState()) : [];
  const pageInfo = person.conversationsConnection?.pageInfo;
  api.setState({ person: { ...person, conversationsConnection: { pageInfo, edges } } });
}

interface ReplaceOptions {
  keepOlderOf?: string;
  /** The server was not asked for such a conversation. */
  isOutOfReach?(conversation: Conversation): boolean;
}

/** What the server did not return leaves the list, unless it has changed since the request. */
function replaceList(
  api: StoreApi,
  before: MessagingState,
  returned: Conversation[],
  { keepOlderOf, isOutOfReach = () => false }: ReplaceOptions,
): void {
  const returnedIds = new Set(returned.map(({ id }) => id));
  const edgesBefore = new Set(edgesOf(before));
  const { pendingMessages } = api.getState();
  const staying = edgesOf(api.getState()).filter(
    (edge) =>
      returnedIds.has(edge.conversation.id) ||
      !edgesBefore.has(edge) ||
      isOutOfReach(edge.conversation) ||
      Object.keys(pendingMessages[edge.conversation.id] ?? {}).length > 0,
  );
  setEdges(api, staying);
  for (const conversation of returned) {
    const keepOlder = conversation.id === keepOlderOf;
    receive(api, conversation.id, { kind: 'newestPage', conversation, keepOlder });
  }
  api.setState({ syncedUntil: datesOf(returned).pop(), failedCatchUp: undefined });
}

/** Oldest first. */
const datesOf = (conversations: Conversation[]) =>
  conversations.flatMap(({ lastUpdated }) => lastUpdated ?? []).sort();

/** `updatedSince` is a strict bound. */
const justBefore = (date: DateTime): DateTime =>
  new Date(Date.parse(`${date}Z`) - 1).toISOString().slice(0, -1);
