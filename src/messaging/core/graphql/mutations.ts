/*
 * Defines the GraphQL operations that change messaging data on the server. Each passes its
 * variables on in a single input object and selects either the debugMessage of an Error or the
 * fields of its own payload type. A refusal can therefore arrive as ordinary data, and __typename
 * tells the two apart. Messages come back with the same fields as in the queries.
 */
import { gql } from '@apollo/client';
import { ConversationSettingsFragment, MessageFieldsFragment } from './fragments';

/**
 * Only isClosedToGroup is mandatory; people, classes, label and first message may each be left
 * out. The entries that generateClassRoleKeyApiPayload builds, a classId with its roles, have the
 * form of ClassRecipient. The answer holds just ids, so the new conversation itself has to be
 * fetched separately.
 */
export const startConversationMutation = gql`
  mutation startConversation(
    $isClosedToGroup: Boolean!
    $personRecipients: [PersonID!]
    $classRecipients: [ClassRecipient!]
    $label: String
    $initialMessageContent: String
    $initialMessageItemId: String
    $initialMessageTempId: String
    $linkedConversationId: ConversationID
    $linkedConversationSnippet: String
  ) {
    startConversation(
      input: {
        isClosedToGroup: $isClosedToGroup
        personRecipients: $personRecipients
        classRecipients: $classRecipients
        label: $label
        initialMessageContent: $initialMessageContent
        initialMessageItemId: $initialMessageItemId
        initialMessageTempId: $initialMessageTempId
        linkedConversationId: $linkedConversationId
        linkedConversationSnippet: $linkedConversationSnippet
      }
    ) {
      __typename
      ... on Error { debugMessage }
      ... on StartConversationPayload { conversationId tempId }
    }
  }
`;

/**
 * The content can't be null, so a message that consists of an item alone still needs a string
 * here. Unlike when starting a conversation, tempId is mandatory; it is selected again in the
 * answer, where it stands beside the messageId that the server gave.
 */
export const sendMessageMutation = gql`
  mutation sendMessage(
    $conversationId: ConversationID!
    $content: String!
    $tempId: String!
    $linkedConversationId: ConversationID
    $linkedConversationSnippet: String
    $itemId: String
  ) {
    sendMessage(
      input: {
        conversationId: $conversationId
        content: $content
        tempId: $tempId
        linkedConversationId: $linkedConversationId
        linkedConversationSnippet: $linkedConversationSnippet
        itemId: $itemId
      }
    ) {
      __typename
      ... on Error { debugMessage }
      ... on SendMessagePayload {
        messageId
        message { ...MessageFieldsFragment conversationEdge { conversation { id } } }
        tempId
      }
    }
  }
  ${MessageFieldsFragment}
`;

/**
 * Only the message's id goes in, so conversationEdge is selected to tell which conversation holds
 * it. The fragment brings isRemoved and removedBy, which show the message's state after the
 * removal.
 */
export const removeMessageMutation = gql`
  mutation removeMessage($messageId: MessageID!) {
    removeMessage(input: { messageId: $messageId }) {
      __typename
      ... on Error { debugMessage }
      ... on RemoveMessagePayload {
        message { ...MessageFieldsFragment conversationEdge { conversation { id } } }
      }
    }
  }
  ${MessageFieldsFragment}
`;

/**
 * Serves both directions: isBlocked is true to block the user and false to lift the block.
 */
export const updateUserBlockStatusMutation = gql`
  mutation updateUserBlockStatus($userId: PersonID!, $isBlocked: Boolean!) {
    updateUserBlockStatus(input: { userId: $userId, isBlocked: $isBlocked }) {
      __typename
      ... on Error { debugMessage }
      ... on BlockUserPayload { isBlocked blockUserEdge { personId blockedPersonId } }
    }
  }
`;

/**
 * The operation's name is shorter than that of the field it calls, so the answer lies under
 * updateConversationReadStatus. It names only the conversation and brings no new unreadCount.
 */
export const updateConvReadStatusMutation = gql`
  mutation updateConvReadStatus(
    $conversationId: ConversationID!
    $lastSeenMessageId: MessageID!
    $seenMessageCount: Int!
  ) {
    updateConversationReadStatus(
      input: {
        conversationId: $conversationId
        lastSeenMessageId: $lastSeenMessageId
        seenMessageCount: $seenMessageCount
      }
    ) {
      __typename
      ... on Error { debugMessage }
      ... on UpdateConversationReadStatusPayload { readStatusEdge { conversationId } }
    }
  }
`;

/**
 * The id is selected beside the settings so that the answer can be matched to its conversation.
 * Permissions are not part of it.
 */
export const updateConversationRepliesMutation = gql`
  mutation updateConversationReplies($conversationId: ConversationID!, $repliesEnabled: Boolean!) {
    updateConversationReplies(
      input: { conversationId: $conversationId, repliesEnabled: $repliesEnabled }
    ) {
      __typename
      ... on Error { debugMessage }
      ... on UpdateConversationRepliesPayload {
        conversation { id ...ConversationSettingsFragment }
      }
    }
  }
  ${ConversationSettingsFragment}
`;
