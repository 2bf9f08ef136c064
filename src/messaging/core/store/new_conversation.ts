/** The conversation that is being composed, until the server has started it. */

import { NOT_LOADING, type RequestState } from '../../../services/request_state';
import { conversationsOf, isGroupConversation } from '../conversations';
import { clearSentDraft } from '../drafts/draft_places';
import type { DraftOwner } from '../drafts/draft_storage';
import { startConversationMutation } from '../graphql/mutations';
import { existingConversationsQuery } from '../graphql/queries';
import type { ClassRecipient, Conversation, Item, Person, SearchPayload } from '../records';
import { loadConversation } from './one_conversation';
import { request } from './request';
import {
  edgesOf,
  type MessagingState,
  NO_LINKED_CONVERSATION,
  NO_NEW_CONVERSATION,
  type Thunk,
} from './state';
import { isStartedBy, noteUnconfirmedStart, readUnconfirmedStart } from './unconfirmed_start';

/** So far back the first message of a conversation is looked for, behind the replies to it. */
const MOST_MESSAGES_SEARCHED = 100;

export const createDraftConversation =
  (
    personRecipients?: Person[],
    groupRecipients?: ClassRecipient[],
    label?: string,
    linkedConversationId?: string,
    linkedConversationSnippet?: string,
  ): Thunk =>
  ({ setState }) =>
    setState({
      draftConversationPersonRecipients: personRecipients,
      draftConversationGroupRecipients: groupRecipients,
      draftConversationLabel: label,
      draftLinkedConversationId: linkedConversationId,
      draftLinkedConversationSnippet: linkedConversationSnippet,
      conversationCreationRequestState: NOT_LOADING,
    });

export const setDraftPersonRecipients =
  (draftConversationPersonRecipients: Person[]): Thunk =>
  ({ setState }) =>
    setState({ draftConversationPersonRecipients });

export const updateLinkedConversationParameters =
  (draftLinkedConversationId: string, draftLinkedConversationSnippet?: string): Thunk =>
  ({ setState }) =>
    setState({ draftLinkedConversationId, draftLinkedConversationSnippet });

export const removeLinkedConversationParameters =
  (): Thunk =>
  ({ setState }) =>
    setState(NO_LINKED_CONVERSATION);

export const deleteDraftConversation =
  (): Thunk =>
  ({ setState }) =>
    setState(NO_NEW_CONVERSATION);

/**
 * Resolves with the state after the attempt, whose `conversationCreationRequestState` tells of a
 * failure. The recipients then stay chosen. `onStarted` is called once the conversation is in the
 * list, and the stored draft of `owner` is cleared.
 */
export const startConversationFromDraft =
  (
    initialMessageContent: string,
    item: Item | undefined,
    isClosedToGroup: boolean,
    onStarted: (conversationId: string) => void,
    owner: DraftOwner,
  ): Thunk<Promise<MessagingState>> =>
  (api) => {
    const composed = api.getState();
    // Read once: a retry goes to the same people, whomever the user has chosen since.
    const variables = {
      isClosedToGroup,
      personRecipients: composed.draftConversationPersonRecipients?.map(({ id }) => id),
      classRecipients: composed.draftConversationGroupRecipients,
      initialMessageContent,
      initialMessageItemId: item?.id,
      label: composed.draftConversationLabel,
      linkedConversationId: composed.draftLinkedConversationId,
      linkedConversationSnippet: composed.draftLinkedConversationSnippet,
    };
    const hasLeft = () => api.getState().session !== composed.session;
    const showingFailure = {
      retry: start,
      onError: (failure: RequestState) =>
        api.setState({ conversationCreationRequestState: failure }),
    };

    async function findOrStart(): Promise<string | undefined> {
      const since = readUnconfirmedStart(owner);
      if (since) {
        const found = await request<SearchPayload>(api, {
          query: existingConversationsQuery,
          variables: { updatedSince: since, numMessages: MOST_MESSAGES_SEARCHED },
          isComplete: ({ conversationsConnection }) => conversationsConnection,
          ...showingFailure,
        });
        if (!found) return undefined;
        const started = conversationsOf(found).find((conversation) =>
          isStartedBy(variables, conversation, { userId: owner.personId, since }),
        );
        if (started) return started.id;
      } else {
        noteUnconfirmedStart(api.getState(), owner);
      }
      const answer = await request<{ conversationId?: string }>(api, {
        query: startConversationMutation,
        variables,
        isComplete: ({ conversationId }) => conversationId,
        ...showingFailure,
      });
      return answer?.conversationId;
    }

    async function start(): Promise<MessagingState> {
      if (hasLeft()) return api.getState();
      api.setState({ conversationCreationRequestState: { isLoading: true } });
      const conversationId = await findOrStart();
      if (conversationId) await api.dispatch(loadConversation(conversationId));
      if (conversationId && !hasLeft()) {
        clearSentDraft(owner, conversationId, item?.id);
        onStarted(conversationId);
        // A conversation that was opened meanwhile has put its own recipients and quotation there.
        const isHeld =
          api.getState().draftConversationPersonRecipients ===
          composed.draftConversationPersonRecipients;
        api.setState({
          conversationCreationRequestState: NOT_LOADING,
          ...(isHeld && NO_NEW_CONVERSATION),
        });
      }
      return api.getState();
    }
    return start();
  };

/**
 * The first loaded conversation of just these two people. Null while no list is loaded. A closed one
 * never counts: its recipient is shown only the two of them, and can't write in it.
 */
export const retrieveEstablishedDirectConversation =
  (personIdA: string, personIdB: string): Thunk<Conversation | undefined | null> =>
  ({ getState }) => {
    if (!getState().person) return null;
    return edgesOf(getState())
      .map(({ conversation }) => conversation)
      .find((conversation) => {
        const ids = conversation.peopleConnection?.edges.map(({ person }) => person?.id) ?? [];
        const hasBoth = ids.includes(personIdA) && ids.includes(personIdB);
        return hasBoth && !isGroupConversation(conversation);
      });
  };
