/*
 * Listens to four streams of one person's messaging events and passes what arrives to the store's
 * actions. New messages, message updates, conversation updates and block changes each have a
 * document of their own, and one hook starts them all with the same person id. Each document also
 * selects the type name and an error branch, so an error can be told from an event by its data.
 */
import { gql } from '@apollo/client';
import {
  ConversationPermissionsFragment,
  ConversationSettingsFragment,
  MessageFieldsFragment,
} from '../../core/graphql/fragments';
import { useLiveEvents } from '../../core/graphql/use_live_events';
import type { BlockUserEdge, NewMessagePayload } from '../../core/records';
import { useMessagingActions } from '../../core/use_messaging';

/**
 * `tempId` sits beside the message, not inside it, which is why the whole payload goes to the
 * store.
 */
const newMessages = gql`
  subscription newMessages($personId: PersonID!) {
    newMessages(input: { personId: $personId }) {
      __typename
      ... on Error { debugMessage }
      ... on NewMessage {
        message { ...MessageFieldsFragment conversationEdge { conversation { id } } }
        tempId
      }
    }
  }
  ${MessageFieldsFragment}
`;

const messageUpdates = gql`
  subscription messageUpdates($personId: PersonID!) {
    messageUpdates(input: { personId: $personId }) {
      __typename
      ... on Error { debugMessage }
      ... on MessageUpdate {
        message { ...MessageFieldsFragment conversationEdge { conversation { id } } }
      }
    }
  }
  ${MessageFieldsFragment}
`;

/**
 * The id is selected outside the fragments, so the conversation can be identified whatever they
 * contain.
 */
const conversationUpdates = gql`
  subscription conversationUpdates($personId: PersonID!) {
    conversationUpdates(input: { personId: $personId }) {
      __typename
      ... on Error { debugMessage }
      ... on ConversationUpdate {
        conversation { id ...ConversationSettingsFragment ...ConversationPermissionsFragment }
      }
    }
  }
  ${ConversationSettingsFragment}
  ${ConversationPermissionsFragment}
`;

/**
 * The whole payload is stored as the edge, so these fields have to match what readers of
 * `BlockUserEdge` expect.
 */
const blockStatus = gql`
  subscription blockStatus($personId: PersonID!) {
    blockStatus(input: { personId: $personId }) {
      __typename
      ... on Error { debugMessage }
      ... on BlockUserEdge { personId blockedPersonId isBlocking }
    }
  }
`;

/** Hands the store everything that happens in the person's conversations. */
export function useMessagingSubscriptions(personId: string): void {
  const { storeNewMessage, updateMessage, updateConversation, updateBlockUser } =
    useMessagingActions();
  // This action takes the person's id as well, hence the wrapper; the next two take the payload as
  // it comes.
  useLiveEvents<NewMessagePayload>(newMessages, { personId }, (payload) =>
    storeNewMessage(payload, personId),
  );
  useLiveEvents(messageUpdates, { personId }, updateMessage);
  useLiveEvents(conversationUpdates, { personId }, updateConversation);
  // Filed under the person who is blocked, not the one who blocks: an edge from A to B updates B.
  useLiveEvents<BlockUserEdge>(blockStatus, { personId }, (edge) =>
    updateBlockUser(edge.blockedPersonId, { isBlocked: edge.isBlocking, blockUserEdge: edge }),
  );
}
