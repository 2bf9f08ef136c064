/*
 * Answers what a signed-in person asks to read, in payloads of the schema. A query finds its
 * records, refuses where one is missing or not open to this person, and has a view shape the rest
 * for them. The count of unread messages is shared with the subscriptions, so both tell the same
 * number.
 */
import { type ClassRecipient, type Conversation, lastUpdated } from '../school/conversations.ts';
import { allow, found, ownConversation, ownMessage } from './refusals.ts';
import {
  classView,
  conversationsView,
  conversationView,
  itemView,
  messageView,
  type PageInput,
  paginate,
  personView,
  type Viewer,
} from './views.ts';

/**
 * These are two separate ways to search: where updatedSince is given, the recipients are not
 * looked at.
 */
interface ConversationsSearch {
  page?: PageInput;
  updatedSince?: string;
  personRecipients?: string[];
  classRecipients?: ClassRecipient[];
}

export const QUERIES = {
  // Without an id, it is the viewer. The view of an unknown person is null, which becomes a
  // refusal here.
  person: (viewer: Viewer, { personId = viewer.me.id }: { personId?: string }) => ({
    __typename: 'PersonPayload',
    person: found(personView(viewer, personId), personId),
  }),

  class: (viewer: Viewer, { classId }: { classId: string }) => ({
    __typename: 'ClassPayload',
    class: classView(viewer, found(viewer.school.classes.get(classId), classId)),
  }),

  organization(viewer: Viewer, { orgId }: { orgId: string }) {
    const { school, me } = viewer;
    const organization = found(school.organizations.get(orgId), orgId);
    // The lookup comes before the right, so an unknown id is NotFound and an organization run by
    // others is NotAllowed.
    allow(school.orgIdsOf(me).admin.includes(orgId), `${me.id} doesn't administer ${orgId}`);
    const classes = [...school.classes.values()].filter((entry) => entry.orgId === orgId);
    // A function with its own input, as the page is an argument of this field and not of the
    // query.
    const classesConnection = ({ page }: { page?: PageInput }) => ({
      classes: paginate(classes, page).shown.map((entry) => classView(viewer, entry)),
    });
    return { __typename: 'OrganizationPayload', org: { ...organization, classesConnection } };
  },

  conversation: (viewer: Viewer, { conversationId }: { conversationId: string }) => ({
    __typename: 'ConversationPayload',
    conversation: conversationView(viewer, ownConversation(viewer, conversationId)),
  }),

  conversationsSearch: (viewer: Viewer, search: ConversationsSearch) => ({
    __typename: 'ConversationsSearchPayload',
    conversationsConnection: searchConversations(viewer, search),
  }),

  message: (viewer: Viewer, { messageId }: { messageId: string }) => ({
    __typename: 'MessagePayload',
    message: messageView(viewer, ...ownMessage(viewer, messageId)),
  }),

  item: ({ items }: Viewer, { itemId }: { itemId: string }) => ({
    __typename: 'ItemPayload',
    item: itemView(found(items.get(itemId), itemId)),
  }),

  peopleSearch(viewer: Viewer, { searchText }: { searchText: string }) {
    // A blank text is part of every name, so it finds everybody except the viewer.
    const wanted = searchText.trim().toLowerCase();
    const people = [...viewer.school.people.values()]
      .filter((person) => person !== viewer.me && person.name.toLowerCase().includes(wanted))
      .map(({ id }) => personView(viewer, id));
    return { __typename: 'PeopleSearchPayload', peopleConnection: { pageInfo: {}, people } };
  },

  getCount: (viewer: Viewer) => unreadCountView(viewer),
};

/**
 * Adds up the unread messages of the viewer's conversations: 2, 0 and 3 make 5, and no
 * conversations make 0.
 */
export function unreadCountView({ conversations, me }: Viewer) {
  const count = conversations
    .of(me.id)
    .reduce((sum, conversation) => sum + conversations.unreadCount(conversation, me.id), 0);
  return { __typename: 'CountPayload', count };
}

function searchConversations(viewer: Viewer, search: ConversationsSearch) {
  const { page, updatedSince, personRecipients = [], classRecipients = [] } = search;
  const mine = viewer.conversations.of(viewer.me.id);
  if (updatedSince) {
    // The time comes in UTC without a zone, and Date.parse would take a date with a time for local
    // without the Z. A text that it can't read gives NaN, and nothing is newer than that.
    const since = Date.parse(`${updatedSince}Z`);
    const newer = mine.filter((conversation) => (lastUpdated(conversation) ?? 0) > since);
    return conversationsView(viewer, newer, page);
  }
  // The viewer is put among the people because the comparison is with the conversation's whole
  // list. One recipient more or less is no match.
  const wanted = describeRecipients([viewer.me.id, ...personRecipients], classRecipients);
  const shared = mine.filter(
    ({ personIds, classes }) => describeRecipients(personIds, classes) === wanted,
  );
  return conversationsView(viewer, shared, page, ({ classes }: Conversation) =>
    classes.length > 0 ? 'ConversationClassesEdge' : 'ConversationPeopleEdge',
  );
}

/** The same text for the same recipients, in whatever order they were named. */
function describeRecipients(personIds: string[], classes: ClassRecipient[]): string {
  // A class counts once for each role, so the same class with other roles is another group of
  // recipients.
  const groups = classes.flatMap(({ classId, roles }) => roles.map((role) => `${classId} ${role}`));
  // People p1 and p2 with class c1 as STUDENT and FAMILY become "c1 FAMILY,c1 STUDENT,p1,p2". The
  // set drops a recipient named twice, such as a viewer who names themselves.
  return [...new Set([...personIds, ...groups])].sort().join();
}
