import type { RequestState } from '../../../services/request_state';
import { conversationsOf } from '../conversations';
import {
  conversationsQuery,
  existingConversationsQuery,
  newConversationsQuery,
} from '../graphql/queries';
import type { Conversation, DateTime, MessagingPerson, SearchPayload } from '../records';
import { receive } from './receive';
import { listSettled, request, type StoreRequest } from './request';
import { restoreUnsentMessages } from './sending';
import { edgesOf, type MessagingState, type StoreApi, setEdges, type Thunk } from './state';

interface PersonPayload {
  person?: Omit<MessagingPerson, 'conversationsConnection'> & SearchPayload;
}

const hasList = ({ person }: PersonPayload) => person?.conversationsConnection;

/** The first page of the list, in place of what was loaded. */
export const loadConversations =
  (personId: string): Thunk<Promise<void>> =>
  async (api) => {
    const before = api.getState();
    if (before.requestState.isLoading) return;
    await requestList<PersonPayload>(api, {
      query: conversationsQuery,
      variables: { personId },
      isComplete: hasList,
      retry: () => api.dispatch(loadConversations(personId)),
      onResult({ person }) {
        if (!person) return;
        storePerson(api, person);
        if (!before.person) api.dispatch(restoreUnsentMessages(person.id));
        replaceList(api, before, conversationsOf(person), edgesOf(before)[0]?.conversation.id);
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
        for (const conversation of conversationsOf(person)) {
          receive(api, conversation.id, { kind: 'newestPage', conversation, keepOlder: true });
        }
      },
    });
  };

/**
 * Catches up: every loaded conversation and all newer ones, each with its newest messages. A cheap
 * probe for new messages comes first, except after a disconnect: a removal or a change of settings
 * that was missed moves no date, so the probe can't see it.
 */
export const refreshConversations =
  (personId: string, { afterDisconnect = false } = {}): Thunk<Promise<void>> =>
  async (api) => {
    const retry = () => api.dispatch(refreshConversations(personId));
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
        },
      });
      if (!probe?.conversationsConnection?.edges.length) return;
    }
    while (api.getState().requestState.isLoading) if (!(await listSettled(api))) return;

    const before = api.getState();
    const oldest = datesOf(edgesOf(before).map(({ conversation }) => conversation))[0];
    if (!oldest) return api.dispatch(loadConversations(personId));
    await requestList<SearchPayload>(api, {
      query: existingConversationsQuery,
      variables: { updatedSince: justBefore(oldest) },
      retry,
      onResult(found) {
        if (!found.conversationsConnection) return;
        // No search by date finds those without one.
        const undated = edgesOf(api.getState()).filter((edge) => !edge.conversation.lastUpdated);
        const kept = undated.map(({ conversation }) => conversation);
        replaceList(api, before, [...kept, ...conversationsOf(found)]);
      },
    });
  };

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

/** What the server did not return leaves the list, unless it has changed since the request. */
function replaceList(
  api: StoreApi,
  before: MessagingState,
  returned: Conversation[],
  keepOlderOfId?: string,
): void {
  const returnedIds = new Set(returned.map(({ id }) => id));
  const edgesBefore = new Set(edgesOf(before));
  const { pendingMessages } = api.getState();
  const staying = edgesOf(api.getState()).filter(
    (edge) =>
      returnedIds.has(edge.conversation.id) ||
      !edgesBefore.has(edge) ||
      Object.keys(pendingMessages[edge.conversation.id] ?? {}).length > 0,
  );
  setEdges(api, staying);
  for (const conversation of returned) {
    const keepOlder = conversation.id === keepOlderOfId;
    receive(api, conversation.id, { kind: 'newestPage', conversation, keepOlder });
  }
  api.setState({ syncedUntil: datesOf(returned).pop() });
}

/** Oldest first. */
const datesOf = (conversations: Conversation[]) =>
  conversations.flatMap(({ lastUpdated }) => lastUpdated ?? []).sort();

/** `updatedSince` is a strict bound. */
const justBefore = (date: DateTime): DateTime =>
  new Date(Date.parse(`${date}Z`) - 1).toISOString().slice(0, -1);
