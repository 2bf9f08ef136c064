import { gql } from '@apollo/client';
import {
  ConversationFieldsFragment,
  MessagesConnectionFragment,
  WholeItemFragment,
} from './fragments';

/** One page of the conversation list, each conversation with its newest messages. */
export const conversationsQuery = gql`
  query conversations(
    $personId: PersonID!
    $messagesCursor: String
    $numMessages: Int = 10
    $conversationsCursor: String
  ) {
    person(input: { personId: $personId }) {
      __typename
      ... on Error { debugMessage }
      ... on PersonPayload {
        person {
          id
          blockUsersConnection(page: { first: 1000 }) {
            pageInfo { endCursor hasNextPage }
            edges { blockedPersonId }
          }
          conversationsConnection(page: { first: 15, after: $conversationsCursor }) {
            pageInfo { endCursor hasNextPage }
            edges {
              __typename
              ... on ConversationRecipientEdge {
                conversation { ...ConversationFieldsFragment ...MessagesConnectionFragment }
              }
            }
          }
        }
      }
    }
  }
  ${ConversationFieldsFragment}
  ${MessagesConnectionFragment}
`;

/** One conversation with one page of its messages. */
export const conversationQuery = gql`
  query conversation(
    $conversationId: ConversationID!
    $messagesCursor: String
    $numMessages: Int = 20
  ) {
    conversation(input: { conversationId: $conversationId }) {
      __typename
      ... on Error { debugMessage }
      ... on ConversationPayload {
        conversation { ...ConversationFieldsFragment ...MessagesConnectionFragment }
      }
    }
  }
  ${ConversationFieldsFragment}
  ${MessagesConnectionFragment}
`;

/** Every conversation that was updated after a time. */
export const existingConversationsQuery = gql`
  query existingConversations(
    $updatedSince: DateTime!
    $messagesCursor: String
    $numMessages: Int = 10
  ) {
    conversationsSearch(input: { page: { first: 1000 }, updatedSince: $updatedSince }) {
      __typename
      ... on Error { debugMessage }
      ... on ConversationsSearchPayload {
        conversationsConnection {
          edges {
            __typename
            ... on ConversationRecipientEdge {
              conversation { ...ConversationFieldsFragment ...MessagesConnectionFragment }
            }
          }
        }
      }
    }
  }
  ${ConversationFieldsFragment}
  ${MessagesConnectionFragment}
`;

/** The cheap question whether any conversation was updated after a time. */
export const newConversationsQuery = gql`
  query newConversations($updatedSince: DateTime!) {
    conversationsSearch(input: { page: { first: 1 }, updatedSince: $updatedSince }) {
      __typename
      ... on Error { debugMessage }
      ... on ConversationsSearchPayload {
        conversationsConnection {
          edges {
            __typename
            ... on ConversationRecipientEdge { conversationId }
          }
        }
      }
    }
  }
`;

/** The item of a message with all its pages. */
export const messageQuery = gql`
  query message($messageId: MessageID!) {
    message(input: { messageId: $messageId }) {
      __typename
      ... on Error { debugMessage }
      ... on MessagePayload { message { item { ...WholeItemFragment } } }
    }
  }
  ${WholeItemFragment}
`;

/** An item with all its pages, whether or not a message holds it. */
export const itemPagesQuery = gql`
  query itemPages($itemId: String!) {
    item(input: { itemId: $itemId }) {
      __typename
      ... on Error { debugMessage }
      ... on ItemPayload { item { ...WholeItemFragment } }
    }
  }
  ${WholeItemFragment}
`;
