/*
 * Turns an event in the conversations into what one subscriber is told. A field that takes an id
 * first checks that the caller may listen, then whether the event is of its kind and concerns the
 * listener, and last builds the payload. That check has to stay first: it also runs when a
 * subscription begins without an event, where a null means that nothing was refused.
 */
import type { Conversation, MessagingEvent } from '../school/conversations.ts';
import { mayKnowOf } from '../school/rights.ts';
import type { Caller } from '../school/school.ts';
import { unreadCountView } from './queries.ts';
import { allow, found } from './refusals.ts';
import { conversationView, messageView, seenEdgeView, type Viewer } from './views.ts';

type ForPerson = { personId: string };

/**
 * What each subscription makes of an event: a payload, or null where the event is none of its
 * business. A subscription that begins is run without an event, to be refused at once if need be.
 */
export function subscriptionsFor(caller: Caller, event?: MessagingEvent) {
  /** A socket knows nothing of "view as": a teacher may listen for any of their pupils. */
  const listenAs = (viewer: Viewer, personId: string): Viewer => {
    // The right is judged by the caller, but what follows sees the school as the person listened
    // for.
    allow(viewer.school.mayActFor(caller, personId), `${viewer.me.id} is not ${personId}`);
    return { ...viewer, me: found(viewer.school.people.get(personId), personId) };
  };
  const isIn = ({ conversations, me }: Viewer, conversation: Conversation) =>
    conversations.memberIds(conversation).includes(me.id);

  return {
    // Membership is the test, so the author of a message hears of it too, with the tempId it was
    // sent under.
    newMessages(viewer: Viewer, { personId }: ForPerson) {
      const listener = listenAs(viewer, personId);
      if (event?.kind !== 'sent' || !isIn(listener, event.conversation)) return null;
      const message = messageView(listener, event.conversation, event.message);
      return { __typename: 'NewMessage', message, tempId: event.tempId };
    },

    messageUpdates(viewer: Viewer, { personId }: ForPerson) {
      const listener = listenAs(viewer, personId);
      if (event?.kind !== 'removed' || !isIn(listener, event.conversation)) return null;
      const message = messageView(listener, event.conversation, event.message);
      return { __typename: 'MessageUpdate', message };
    },

    conversationUpdates(viewer: Viewer, { personId }: ForPerson) {
      const listener = listenAs(viewer, personId);
      if (event?.kind !== 'replies' || !isIn(listener, event.conversation)) return null;
      const conversation = conversationView(listener, event.conversation);
      return { __typename: 'ConversationUpdate', conversation };
    },

    blockStatus(viewer: Viewer, { personId }: ForPerson) {
      const { me } = listenAs(viewer, personId);
      if (event?.kind !== 'blocked') return null;
      // Both sides are told, the one who blocks and the one who is blocked.
      const isConcerned = [event.personId, event.blockedPersonId].includes(me.id);
      return isConcerned ? { __typename: 'BlockUserEdge', ...event } : null;
    },

    conversationSeenStatus(viewer: Viewer, { conversationId }: { conversationId: string }) {
      const { school, conversations } = viewer;
      const conversation = found(conversations.get(conversationId), conversationId);
      // The input names a conversation and no person, so it is enough that the caller may act for
      // one of its members.
      const isMember = conversations
        .memberIds(conversation)
        .some((id) => school.mayActFor(caller, id));
      allow(isMember, `${viewer.me.id} is not in ${conversationId}`);
      // The two are compared as objects, so an event has to carry the stored conversation and not
      // a copy.
      if (event?.kind !== 'seen' || event.conversation !== conversation) return null;
      // Who has read is kept back from a viewer who may not know of that person.
      if (!mayKnowOf(conversation, viewer.me, event.personId)) return null;
      const edge = seenEdgeView(viewer, conversation, event.personId);
      return { __typename: 'ConversationReadStatusEdge', ...edge };
    },

    unreadMessagingCount(viewer: Viewer) {
      // A sent message matters to each member, its author included, but reading matters only when
      // the viewer did it. The count is then worked out anew instead of being raised or lowered.
      const hasChanged =
        (event?.kind === 'sent' && isIn(viewer, event.conversation)) ||
        (event?.kind === 'seen' && event.personId === viewer.me.id);
      return hasChanged ? unreadCountView(viewer) : null;
    },
  };
}
