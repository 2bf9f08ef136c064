/*
 * Carries out the changes that a signed-in person asks for: to conversations, messages and blocks.
 * A mutation first finds its records and checks the person's rights, and throws a refusal before
 * anything is stored. Then it changes the conversations and answers with a payload made for this
 * person. The code that calls these fields turns a refusal into one of the schema's error types.
 */
import type { ClassRecipient, NewMessage } from '../school/conversations.ts';
import { mayBlock, mayMessage, mayModerate, mayRemove, mayReply } from '../school/rights.ts';
import { allow, FieldRefusal, found, ownConversation, ownMessage } from './refusals.ts';
import { conversationView, messageView, seenEdgeView, type Viewer } from './views.ts';

type Quotation = Pick<NewMessage, 'linkedConversationId' | 'linkedConversationSnippet'>;

interface StartConversation extends Quotation {
  isClosedToGroup: boolean;
  personRecipients?: string[];
  classRecipients?: ClassRecipient[];
  label?: string;
  initialMessageContent?: string;
  initialMessageItemId?: string;
  initialMessageTempId?: string;
}

/**
 * The tempId comes back unchanged in the payload, so the sender can tell which of their messages
 * was stored.
 */
interface SendMessage extends Quotation {
  conversationId: string;
  content: string;
  tempId: string;
  itemId?: string;
}

export const MUTATIONS = {
  // Makes a conversation together with its first message. The message fields are optional in the
  // input, yet there has to be content or an item, or the whole start is refused.
  startConversation(viewer: Viewer, input: StartConversation) {
    const { conversations, me } = viewer;
    const { personRecipients: personIds = [], classRecipients: classes = [] } = input;
    // Both checks come before the conversation is added, as a refusal after that would leave a
    // conversation without its message.
    checkRecipients(viewer, personIds, classes);
    const message = checkMessage(viewer, {
      content: input.initialMessageContent ?? '',
      itemId: input.initialMessageItemId,
      linkedConversationId: input.linkedConversationId,
      linkedConversationSnippet: input.linkedConversationSnippet,
    });
    const { label, isClosedToGroup, initialMessageTempId: tempId } = input;
    const { id } = conversations.add({
      authorId: me.id,
      personIds,
      classes,
      label,
      isClosedToGroup,
    });
    conversations.send(id, message, tempId);
    return { __typename: 'StartConversationPayload', conversationId: id, tempId };
  },

  // Refuses in turn a person who is not in the conversation, one who may not reply and, where it
  // is closed to the group, one who is not its author.
  sendMessage(viewer: Viewer, { conversationId, tempId, ...fields }: SendMessage) {
    const { conversations, me } = viewer;
    const conversation = ownConversation(viewer, conversationId);
    allow(mayReply(conversations, conversation, me), 'Replies are off');
    allow(
      !conversation.isClosedToGroup || conversation.authorId === me.id,
      'Only its author writes',
    );
    // The check is an argument of the sending and so runs before it: an empty message is refused
    // with nothing stored.
    const message = conversations.send(conversationId, checkMessage(viewer, fields), tempId);
    return {
      __typename: 'SendMessagePayload',
      messageId: message.id,
      message: messageView(viewer, conversation, message),
      tempId,
    };
  },

  removeMessage(viewer: Viewer, { messageId }: { messageId: string }) {
    const { school, conversations, me } = viewer;
    const [conversation, message] = ownMessage(viewer, messageId);
    allow(mayRemove(school, conversation, message, me), `${me.id} may not remove ${messageId}`);
    conversations.remove(message, me.id);
    // The view has to be made after the removal, because it reads at once whether the message is
    // removed.
    return {
      __typename: 'RemoveMessagePayload',
      message: messageView(viewer, conversation, message),
    };
  },

  // Blocks and unblocks alike: both need the same right, and isBlocked tells which it is.
  updateUserBlockStatus(
    { school, conversations, me }: Viewer,
    { userId, isBlocked }: { userId: string; isBlocked: boolean },
  ) {
    const other = found(school.people.get(userId), userId);
    allow(mayBlock(school, me, other), `${me.id} may not block ${userId}`);
    conversations.setBlocked(me.id, userId, isBlocked);
    const blockUserEdge = { personId: me.id, blockedPersonId: userId, isBlocking: isBlocked };
    return { __typename: 'BlockUserPayload', isBlocked, blockUserEdge };
  },

  updateConversationReadStatus(
    viewer: Viewer,
    { conversationId, lastSeenMessageId }: { conversationId: string; lastSeenMessageId: string },
  ) {
    // The conversation is reached through the message and then compared with the id in the input.
    // A message from another of the person's conversations is refused rather than marked as seen
    // here.
    const [conversation] = ownMessage(viewer, lastSeenMessageId);
    if (conversation.id !== conversationId) {
      throw new FieldRefusal('InvalidArgument', `${lastSeenMessageId} is not in ${conversationId}`);
    }
    viewer.conversations.markSeen(conversation, viewer.me.id, lastSeenMessageId);
    return {
      __typename: 'UpdateConversationReadStatusPayload',
      readStatusEdge: seenEdgeView(viewer, conversation, viewer.me.id),
    };
  },

  updateConversationReplies(
    viewer: Viewer,
    { conversationId, repliesEnabled }: { conversationId: string; repliesEnabled: boolean },
  ) {
    const conversation = ownConversation(viewer, conversationId);
    // Being in the conversation is not enough here. The view shows this same right as
    // canTurnOffReplies.
    allow(
      mayModerate(viewer.school, conversation, viewer.me),
      'Only its teacher turns replies off',
    );
    viewer.conversations.setReplies(conversation, repliesEnabled);
    return {
      __typename: 'UpdateConversationRepliesPayload',
      conversation: conversationView(viewer, conversation),
    };
  },
};

/**
 * Throws at the first recipient that is unknown or out of reach, so one of them refuses the whole
 * list. People and classes are counted together: one empty list is fine, two are not.
 */
function checkRecipients({ school, me }: Viewer, personIds: string[], classes: ClassRecipient[]) {
  if (personIds.length + classes.length === 0) {
    throw new FieldRefusal('InvalidArgument', 'A conversation needs a recipient');
  }
  for (const id of personIds) {
    const recipient = found(school.people.get(id), id);
    allow(mayMessage(school, me, recipient), `${me.id} may not write to ${id}`);
  }
  for (const { classId } of classes) {
    const { teacherIds, orgId = '' } = found(school.classes.get(classId), classId);
    // A class can be written to by its own teachers and by the admins of its organization.
    const isOwn = teacherIds.includes(me.id) || school.orgIdsOf(me).admin.includes(orgId);
    allow(isOwn, `${me.id} may not write to ${classId}`);
  }
}

/**
 * Text alone will do, and so will an item alone, but the item has to exist. A conversation that is
 * linked to has to be one the author is in.
 */
function checkMessage(viewer: Viewer, fields: Omit<NewMessage, 'authorId'>): NewMessage {
  const { content, itemId, linkedConversationId } = fields;
  if (!content && !itemId) throw new FieldRefusal('InvalidArgument', 'The message is empty');
  if (itemId) found(viewer.items.get(itemId), itemId);
  if (linkedConversationId) ownConversation(viewer, linkedConversationId);
  // The author is set last, over the other fields, and comes from the viewer, not from the input.
  return { ...fields, authorId: viewer.me.id };
}
