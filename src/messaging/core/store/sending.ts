import { newestMessageOf } from '../conversations';
import { clearDraftFields } from '../drafts/draft_storage';
import { sendMessageMutation } from '../graphql/mutations';
import type { Item, NewMessagePayload } from '../records';
import { storeNewMessage } from './live_updates';
import { request } from './request';
import {
  findConversation,
  NO_DRAFT_LINK,
  type PendingMessage,
  type Step,
  type StoreApi,
  setEntry,
} from './state';

let lastTempId = 0;

/** The time in milliseconds, but never the same twice and never running backwards. */
function nextTempId(): number {
  lastTempId = Math.max(Date.now(), lastTempId + 1);
  return lastTempId;
}

/** Shows the message as pending at once, and uses up the conversation's drafts and the quotation. */
export const sendMessage =
  (conversationId: string, content: string, tempId?: number, item?: Item): Step<Promise<void>> =>
  (api) => {
    const state = api.getState();
    if (state.person) clearDraftFields(state.person.id, conversationId);
    const key = String(tempId ?? nextTempId());
    putPending(api, conversationId, key, {
      content,
      item,
      requestState: { isLoading: true },
      linkedConversationId: state.draftLinkedConversationId,
      linkedConversationSnippet: state.draftLinkedConversationSnippet,
      clientCreateDate: Math.floor(Date.now() / 1000),
      precedingMessageId: newestMessageOf(findConversation(state, conversationId))?.id,
    });
    api.setState(NO_DRAFT_LINK);
    return postPending(api, conversationId, key);
  };

/** Posts a pending message as it stands: a retry is the same call, and touches no draft. */
async function postPending(api: StoreApi, conversationId: string, tempId: string): Promise<void> {
  const findPending = () => api.getState().pendingMessages[conversationId]?.[tempId];
  const pending = findPending();
  if (!pending) return;
  const { content, linkedConversationId, linkedConversationSnippet, item } = pending;
  putPending(api, conversationId, tempId, { ...pending, requestState: { isLoading: true } });

  const answer = await request<NewMessagePayload>(api, {
    query: sendMessageMutation,
    variables: {
      conversationId,
      content,
      tempId,
      linkedConversationId,
      linkedConversationSnippet,
      itemId: item?.id,
    },
    retry() {
      if (findPending()?.requestState.error) postPending(api, conversationId, tempId);
    },
    onError(requestState) {
      // If its event has come, the message was delivered and only the answer was lost.
      if (findPending()) putPending(api, conversationId, tempId, { ...pending, requestState });
    },
  });
  const { person } = api.getState();
  if (answer && person) await api.dispatch(storeNewMessage({ ...answer, tempId }, person.id));
}

function putPending(
  api: StoreApi,
  conversationId: string,
  tempId: string,
  pending: PendingMessage,
): void {
  const held = api.getState().pendingMessages[conversationId];
  setEntry(api, 'pendingMessages', conversationId, { ...held, [tempId]: pending });
}
