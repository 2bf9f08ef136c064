import type { RequestState } from '../../../services/request_state';
import { ApiError } from '../../../services/rest/api_error';
import { withTimeout } from '../../../services/with_timeout';
import { holdsMessage, newestMessageOf } from '../conversations';
import { clearDraftFields } from '../drafts/draft_storage';
import { sendMessageMutation } from '../graphql/mutations';
import { conversationQuery } from '../graphql/queries';
import type { ConversationPayload, Item, NewMessagePayload } from '../records';
import { storeNewMessage } from './live_updates';
import { addPending, findPending, type PendingId, putPending, readOutbox } from './outbox';
import { receive } from './receive';
import { request } from './request';
import {
  findConversation,
  NO_LINKED_CONVERSATION,
  type StoreApi,
  setEntry,
  type Thunk,
} from './state';

/** So long a message waits for the one before it, whose request may have stalled. */
const LONGEST_WAIT_MS = 3000;

let lastTempId = 0;

/** The time in milliseconds, but never the same twice and never running backwards. */
function nextTempId(): number {
  lastTempId = Math.max(Date.now(), lastTempId + 1);
  return lastTempId;
}

/** Shows the message as pending at once, and uses up the conversation's drafts and the quotation. */
export const sendMessage =
  (conversationId: string, content: string, tempId?: number, item?: Item): Thunk<Promise<void>> =>
  (api) => {
    const state = api.getState();
    if (state.person) clearDraftFields(state.person.id, conversationId);
    const id = { conversationId, tempId: String(tempId ?? nextTempId()) };
    addPending(api, id, {
      content,
      item,
      requestState: { isLoading: true },
      linkedConversationId: state.draftLinkedConversationId,
      linkedConversationSnippet: state.draftLinkedConversationSnippet,
      clientCreateDate: Math.floor(Date.now() / 1000),
      precedingMessageId: newestMessageOf(findConversation(state, conversationId))?.id,
    });
    api.setState(NO_LINKED_CONVERSATION);
    return postPending(api, id);
  };

/**
 * What an earlier page left unconfirmed comes back as failed, and is sent only if the user asks.
 * Those that had arrived after all go as soon as their conversation's messages are received.
 */
export const restoreUnsentMessages =
  (personId: string): Thunk =>
  (api) => {
    const error = new ApiError('The page was closed before the server had answered');
    for (const { conversationId, tempId, ...message } of readOutbox(personId)) {
      const id = { conversationId, tempId };
      const requestState = { isLoading: false, error, retry: () => retryPending(api, id) };
      putPending(api, id, { ...message, requestState });
    }
  };

/** Posts a pending message as it stands, and touches no draft. */
async function postPending(api: StoreApi, id: PendingId, send = requestSend): Promise<void> {
  const answer = await inOrder(api, id.conversationId, () => send(api, id));
  const { person } = api.getState();
  if (!answer?.message || !person) return;
  // Whatever the answer leaves out, it is known whose message this is and where it belongs.
  const conversationEdge = { conversation: { id: id.conversationId } };
  const message = { ...answer.message, authorId: person.id, conversationEdge };
  await api.dispatch(storeNewMessage({ message, tempId: id.tempId }, person.id));
}

/** Two messages on their way together could reach the server in the wrong order. */
function inOrder<Result>(
  api: StoreApi,
  conversationId: string,
  send: () => Promise<Result>,
): Promise<Result> {
  const earlier = api.getState().latestSends[conversationId];
  const sent = earlier ? withTimeout(earlier, LONGEST_WAIT_MS).then(send, send) : send();
  setEntry(api, 'latestSends', conversationId, sent);
  return sent;
}

async function requestSend(api: StoreApi, id: PendingId): Promise<NewMessagePayload | undefined> {
  const pending = findPending(api, id);
  // It may have waited, and its person have left meanwhile.
  if (!pending?.requestState.isLoading) return undefined;
  const { content, linkedConversationId, linkedConversationSnippet, item } = pending;
  return request<NewMessagePayload>(api, {
    query: sendMessageMutation,
    variables: {
      ...id,
      content,
      linkedConversationId,
      linkedConversationSnippet,
      itemId: item?.id,
    },
    isComplete: ({ message }) => message,
    ...showingFailure(api, id),
  });
}

/** A failure may be only that of the answer, so the server is asked first whether it has the message. */
async function retryPending(api: StoreApi, id: PendingId): Promise<void> {
  if (!findPending(api, id)?.requestState.error) return;
  setRequestState(api, id, { isLoading: true });
  // In one piece with the send, or a later message whose question is answered first overtakes it.
  await postPending(api, id, async () =>
    (await receiveMessagesSince(api, id)) ? requestSend(api, id) : undefined,
  );
}

/** Pages back to where the pending message would stand, which settles it if it is there. */
async function receiveMessagesSince(api: StoreApi, id: PendingId): Promise<boolean> {
  const { conversationId } = id;
  const pending = findPending(api, id);
  // While it waited for its turn, it may have arrived or its person have left.
  if (!pending?.requestState.isLoading) return false;
  let cursor: string | undefined;
  do {
    const answer = await request<ConversationPayload>(api, {
      query: conversationQuery,
      variables: { conversationId, messagesCursor: cursor },
      isComplete: ({ conversation }) => conversation?.messagesConnection,
      ...showingFailure(api, id),
    });
    const conversation = answer?.conversation;
    if (!conversation) return false;
    receive(
      api,
      conversationId,
      cursor
        ? { kind: 'olderPage', conversation, cursor }
        : { kind: 'newestPage', conversation, keepOlder: true },
    );

    const held = findConversation(api.getState(), conversationId);
    const { hasNextPage, endCursor } = held?.messagesConnection?.pageInfo ?? {};
    cursor = hasNextPage && !holdsMessage(held, pending.precedingMessageId) ? endCursor : undefined;
  } while (cursor && findPending(api, id));
  return true;
}

const showingFailure = (api: StoreApi, id: PendingId) => ({
  retry: () => retryPending(api, id),
  onError: (failure: RequestState) => setRequestState(api, id, failure),
});

/** Nothing happens once the message is stored: its event can come although its answer fails. */
function setRequestState(api: StoreApi, id: PendingId, requestState: RequestState): void {
  const pending = findPending(api, id);
  if (pending) putPending(api, id, { ...pending, requestState });
}
