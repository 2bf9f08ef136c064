import { REPLY_CONVERSATION_ID } from '../../core/conversations';
import type { Conversation } from '../../core/records';

export const canReplyTo = ({ id, permissions }: Conversation) =>
  id === REPLY_CONVERSATION_ID || Boolean(permissions?.canReply);

/** Whether the user got a closed conversation, and so can answer only privately, in another one. */
export const isClosedRecipient = ({ isClosedToGroup, authorId }: Conversation, userId: string) =>
  Boolean(isClosedToGroup) && authorId !== userId;

export function otherPartyName({ peopleConnection, author }: Conversation, userId: string) {
  const other = peopleConnection?.edges.find(({ personId }) => personId !== userId);
  return (other?.person ?? author)?.displayName;
}
