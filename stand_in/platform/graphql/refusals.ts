/*
 * Holds the refusal that ends a field early and the checks that throw it. The lookup comes before
 * the right: a record that is missing is NotFound, one that the viewer has no part in is
 * NotAllowed.
 */
import type { Conversation, Message } from '../school/conversations.ts';
import type { Viewer } from './views.ts';

/** Thrown by a field that answers with one of the schema's error types in place of its payload. */
export class FieldRefusal extends Error {
  /**
   * Goes out as the __typename of the answer, so it has to be the name of a type in the schema.
   */
  readonly type: string;

  constructor(type: 'NotFound' | 'NotAllowed' | 'InvalidArgument' | 'InvalidAuth', why: string) {
    super(why);
    this.type = type;
  }
}

export function found<Value>(value: Value | null | undefined, id: string): Value {
  if (!value) throw new FieldRefusal('NotFound', `There is no ${id}`);
  return value;
}

export function allow(isAllowed: boolean, why: string): void {
  if (!isAllowed) throw new FieldRefusal('NotAllowed', why);
}

export function ownConversation({ conversations, me }: Viewer, id: string): Conversation {
  const conversation = found(conversations.get(id), id);
  allow(conversations.memberIds(conversation).includes(me.id), `${me.id} is not in ${id}`);
  return conversation;
}

/**
 * What makes a message the viewer's own is its conversation, not its author.
 */
export function ownMessage(viewer: Viewer, id: string): [Conversation, Message] {
  const message = found(viewer.conversations.getMessage(id), id);
  return [ownConversation(viewer, message.conversationId), message];
}
