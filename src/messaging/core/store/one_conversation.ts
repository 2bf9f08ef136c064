import type { RequestState } from '../../../services/request_state';
import { conversationQuery, itemPagesQuery, messageQuery } from '../graphql/queries';
import type { ConversationPayload, Item, ItemPayload, MessagePayload } from '../records';
import { updateConvReadStatus } from './read_status';
import { receive } from './receive';
import { listSettled, request, type StoreRequest } from './request';
import { findConversation, type StoreApi, setEntry, type Thunk } from './state';

/** Puts a conversation into the list with its newest messages, and marks it read. */
export const loadConversation =
  (conversationId: string): Thunk<Promise<void>> =>
  async (api) => {
    if (api.getState().conversationRequestStates[conversationId]?.isLoading) return;
    if (!api.getState().person && !(await listSettled(api))) return;
    const retry = () => api.dispatch(loadConversation(conversationId));
    const loaded = await requestPage(api, conversationId, undefined, retry);
    const { person } = api.getState();
    // Not waited for: the conversation can be shown before the server knows that it was read.
    if (loaded && person) api.dispatch(updateConvReadStatus(person.id, conversationId));
  };

/** The next page of older messages. */
export const loadMoreConversation =
  (conversationId: string): Thunk<Promise<void>> =>
  async (api) => {
    const state = api.getState();
    const held = findConversation(state, conversationId);
    if (!held || state.conversationRequestStates[conversationId]?.isLoading) return;
    const retry = () => api.dispatch(loadMoreConversation(conversationId));
    await requestPage(api, conversationId, held.messagesConnection?.pageInfo?.endCursor, retry);
  };

/** Brings newer messages, and what has changed in the newest loaded ones. A failure shows nowhere. */
export const renewConversation =
  (conversationId: string, numMessages?: number): Thunk<Promise<void>> =>
  async (api) => {
    const answer = await request<ConversationPayload>(api, {
      query: conversationQuery,
      variables: { conversationId, numMessages },
    });
    const conversation = answer?.conversation;
    if (!conversation) return;
    receive(api, conversationId, { kind: 'newestPage', conversation, keepOlder: true });
  };

/** Renews a conversation of the list. Any other is loaded when it is opened. */
export const renewListedConversation =
  (conversationId: string): Thunk =>
  (api) => {
    if (findConversation(api.getState(), conversationId)) {
      api.dispatch(renewConversation(conversationId));
    }
  };

function requestPage(
  api: StoreApi,
  conversationId: string,
  cursor: string | undefined,
  retry: () => void,
) {
  return request<ConversationPayload>(api, {
    query: conversationQuery,
    variables: { conversationId, messagesCursor: cursor },
    isComplete: ({ conversation }) => conversation,
    setRequestState: (requestState: RequestState) =>
      setEntry(api, 'conversationRequestStates', conversationId, requestState),
    retry,
    onResult({ conversation }) {
      if (!conversation) return;
      if (!cursor) receive(api, conversationId, { kind: 'newestPage', conversation });
      else if (findConversation(api.getState(), conversationId)) {
        receive(api, conversationId, { kind: 'olderPage', conversation, cursor });
      }
    },
  });
}

/** The item of a message with all its pages. Nothing if that fails, or is in progress already. */
export const loadMessageItem = (messageId: string) =>
  loadWholeItem<MessagePayload>(
    messageId,
    { query: messageQuery, variables: { messageId } },
    ({ message }) => message?.item,
  );

/** The same for a pending message. As that has no id yet, the item is kept under its own. */
export const loadPendingItem = (itemId: string) =>
  loadWholeItem<ItemPayload>(
    itemId,
    { query: itemPagesQuery, variables: { itemId } },
    ({ item }) => item,
  );

function loadWholeItem<Result>(
  key: string,
  operation: StoreRequest<Result>,
  itemOf: (result: Result) => Item | undefined,
): Thunk<Promise<Item | undefined>> {
  return async (api) => {
    if (api.getState().messageItemRequestStates[key]?.isLoading) return undefined;
    const result = await request<Result>(api, {
      ...operation,
      isComplete: (answer) => itemOf(answer)?.pages,
      setRequestState: (state) => setEntry(api, 'messageItemRequestStates', key, state),
      retry: () => api.dispatch(loadWholeItem(key, operation, itemOf)),
      onResult: (answer) => setEntry(api, 'messageIdItemMap', key, itemOf(answer)),
    });
    return result && itemOf(result);
  };
}
