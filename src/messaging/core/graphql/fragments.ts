/*
 * Defines the GraphQL field selections that the queries and mutations share. Small ones are nested
 * in larger ones: the item's fields in a message, the message's in a page of messages, and those
 * of persons, permissions and settings in a conversation. Conversation fields and message pages
 * stay apart, so a query that needs both spreads both.
 */
import { gql } from '@apollo/client';

// A document interpolates the fragments that it spreads. `gql` keeps each definition once.

export const BasicPersonFieldsFragment = gql`
  fragment BasicPersonFieldsFragment on Person { id displayName profilePhotoUrl }
`;

export const BasicClassFieldsFragment = gql`
  fragment BasicClassFieldsFragment on Class { id className }
`;

export const BasicOrgFieldsFragment = gql`
  fragment BasicOrgFieldsFragment on Organization { id name }
`;

export const ConversationPermissionsFragment = gql`
  fragment ConversationPermissionsFragment on Conversation {
    permissions { canAccessInfoDrawer canTurnOffReplies canReply }
  }
`;

/**
 * updateConversationRepliesMutation also spreads this, to get back just the changed settings with
 * the conversation's id.
 */
export const ConversationSettingsFragment = gql`
  fragment ConversationSettingsFragment on Conversation {
    settings { repliesEnabled }
  }
`;

/**
 * readStoredItem rebuilds an item field by field from the same selection. A field that is added
 * here but not there is absent from a restored item.
 */
export const ItemFieldsFragment = gql`
  fragment ItemFieldsFragment on Item {
    id
    text
    primaryType
    pageIds
    firstPageCompositeImageMapJson
    compositeImageUrl
    compositeImageResizableUrl
    audioCaptionUrl
    videoUrl
    attachment { url sourceUrl }
    compositeImageSize { height width }
    version
  }
`;

/**
 * Messages in lists carry only the pageIds of their item; the pages themselves come with this
 * larger selection, which messageQuery and itemPagesQuery use.
 */
export const WholeItemFragment = gql`
  fragment WholeItemFragment on Item {
    ...ItemFieldsFragment
    createDate
    pages {
      id
      linkRefId
      compositeImageUrl
      compositeImageResizableUrl
      compositeImageMapJson
      compositeImageSize { width height }
      caption
      audioCaptionUrl
      videoUrl
    }
  }
  ${ItemFieldsFragment}
`;

/**
 * The id has to stay selected, because readPayload skips an edge whose message has none.
 * findSentReply also compares authorId, createDate, content and the item's id to recognise a reply
 * that has already arrived.
 */
export const MessageFieldsFragment = gql`
  fragment MessageFieldsFragment on Message {
    id
    content
    createDate
    authorId
    isRemoved
    linkedConversationEdge { linkedConversationSnippet conversationId }
    item { ...ItemFieldsFragment }
    permissions { canRemove }
    removedBy { id displayName }
  }
  ${ItemFieldsFragment}
`;

/** The operation that spreads it declares `$numMessages` and `$messagesCursor`. */
export const MessagesConnectionFragment = gql`
  fragment MessagesConnectionFragment on Conversation {
    messagesConnection(page: { first: $numMessages, after: $messagesCursor }) {
      pageInfo { endCursor hasNextPage }
      edges { message { ...MessageFieldsFragment } }
    }
  }
  ${MessageFieldsFragment}
`;

/**
 * Messages are not included, so this selection needs no variables of its own. The three
 * connections ask for the first 100 edges at most. The conversation list derives syncedUntil and
 * pagedBackTo from lastUpdated, so catching up depends on that field.
 */
export const ConversationFieldsFragment = gql`
  fragment ConversationFieldsFragment on Conversation {
    id
    isClosedToGroup
    lastUpdated
    messageCount
    authorId
    author { ...BasicPersonFieldsFragment }
    readStatus { lastSeenMessageId unreadCount }
    label
    ...ConversationPermissionsFragment
    ...ConversationSettingsFragment
    peopleConnection(page: { first: 100 }) {
      edges {
        __typename
        personId
        person { ...BasicPersonFieldsFragment canBlockUser }
        lastSeenMessageId
      }
    }
    readConnection(page: { first: 100 }) {
      edges {
        __typename
        personId
        person { ...BasicPersonFieldsFragment }
        lastSeenMessageId
      }
    }
    classesConnection(page: { first: 100 }) {
      edges {
        classId
        class { className iconUrl familyIds studentIds teacherIds }
        roles
      }
    }
  }
  ${BasicPersonFieldsFragment}
  ${ConversationPermissionsFragment}
  ${ConversationSettingsFragment}
`;
