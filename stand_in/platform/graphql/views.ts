/**
 * The school's records in the types of the schema, as one person sees them. A field that is a
 * function is worked out only when a document asks for it.
 */

import type { PlatformState } from '../platform_state.ts';
import { type Conversation, lastUpdated, type Message } from '../school/conversations.ts';
import type { Item } from '../school/items.ts';
import {
  mayBlock,
  mayKnowOf,
  mayMessage,
  mayModerate,
  mayRemove,
  mayReply,
} from '../school/rights.ts';
import { type ClassRole, idOf, type Person, type SchoolClass } from '../school/school.ts';

/**
 * The person for whom the answer is made, with the records it is made from. The person has to be
 * the very object that the school holds, as views and searches compare it by identity. A
 * subscription swaps it for the person listened for.
 */
export interface Viewer extends Pick<PlatformState, 'school' | 'conversations' | 'items'> {
  me: Person;
}

/**
 * To go on, after takes the endCursor of the page before; without first, the rest of the list
 * comes at once.
 */
export interface PageInput {
  first?: number;
  after?: string;
}

type Paged = { page?: PageInput };

/** In UTC, without a zone. */
const toDateTime = (time?: number) =>
  time === undefined ? null : new Date(time).toISOString().slice(0, -1);

/** A cursor is the id of the last entry that was sent. */
export function paginate<Entry extends { id: string }>(entries: Entry[], page: PageInput = {}) {
  // An entry that isn't found has the index -1, so a missing or unknown cursor starts at 0. Of a,
  // b, c and d, the page after b with first 1 starts at 2 and shows c; as 2 + 1 is less than 4,
  // there is a next page.
  const start = entries.findIndex(({ id }) => id === page.after) + 1;
  const shown = entries.slice(start, start + (page.first ?? entries.length));
  const hasNextPage = start + shown.length < entries.length;
  return {
    shown,
    pageInfo: { startCursor: shown[0]?.id, endCursor: shown.at(-1)?.id, hasNextPage },
  };
}

/**
 * A person as the viewer sees them. Where there is no such person it gives null and no refusal, so
 * a caller that needs one has to check.
 */
export function personView(viewer: Viewer, personId = ''): object | null {
  const { school, conversations, me } = viewer;
  const person = school.people.get(personId);
  if (!person) return null;
  const classes = (list: SchoolClass[]) => list.map((entry) => classView(viewer, entry));
  // Gives a function and not the ids, so the school is asked only if the document wants them. The
  // organizations are looked up from the same function.
  const orgIds = (reason: keyof ReturnType<typeof school.orgIdsOf>) => () =>
    school.orgIdsOf(person)[reason];
  const orgs = (ids: () => string[]) => () => ids().map((id) => school.organizations.get(id));
  // Blocked people and conversations are private: in the view of somebody else both are null.
  const isMe = person === me;
  return {
    id: person.id,
    displayName: person.name,
    canBlockUser: () => mayBlock(school, me, person),
    canMessageUser: () => mayMessage(school, me, person),
    // Parents and children have to stay functions. Worked out at once, a child would lead to its
    // parent, the parent back to the child, and so on without end.
    parents: () => school.parentsOf(person.id).map(({ id }) => personView(viewer, id)),
    children: () => (person.childIds ?? []).map((id) => personView(viewer, id)),
    attendsIds: () => school.attendedBy(person).map(idOf),
    attends: () => classes(school.attendedBy(person)),
    teachesIds: () => school.taughtBy(person).map(idOf),
    teaches: () => classes(school.taughtBy(person)),
    childrenAttendsIds: () => school.attendedByChildrenOf(person).map(idOf),
    orgAdminOrgIds: orgIds('admin'),
    orgAdminOrgs: orgs(orgIds('admin')),
    orgFamilyOrgIds: orgIds('family'),
    orgFamilyOrgs: orgs(orgIds('family')),
    orgTeachesOrgIds: orgIds('teacher'),
    orgTeachesOrgs: orgs(orgIds('teacher')),
    studentActiveOrgIds: orgIds('student'),
    studentActiveOrgs: orgs(orgIds('student')),
    blockUsersConnection: isMe ? () => blockedView(conversations.blockedBy(me.id), me) : null,
    conversationsConnection: isMe
      ? ({ page }: Paged) => conversationsView(viewer, conversations.of(me.id), page)
      : null,
  };
}

/**
 * The list is sent whole, which is why there is no next page.
 */
function blockedView(blockedIds: string[], { id }: Person) {
  return {
    pageInfo: { hasNextPage: false },
    edges: blockedIds.map((blockedPersonId) => ({
      personId: id,
      blockedPersonId,
      isBlocking: true,
    })),
  };
}

/**
 * The viewer's rights play no part here: the members are those of the whole class. A conversation
 * puts its own narrower lists over them.
 */
export function classView({ school }: Viewer, schoolClass: SchoolClass) {
  const { id, name, gradeLevel, icon, orgId, studentIds, teacherIds } = schoolClass;
  const iconUrl = icon && `/media/${icon}`;
  const familyIds = () => school.memberIds(schoolClass, 'FAMILY');
  return {
    id,
    className: name,
    gradeLevel,
    iconUrl,
    org: orgId,
    studentIds,
    teacherIds,
    familyIds,
  };
}

/**
 * The kind of edge is left to the caller, since a search by recipients tells classes from people
 * and other lists don't.
 */
export function conversationsView(
  viewer: Viewer,
  list: Conversation[],
  page?: PageInput,
  edgeType = (_conversation: Conversation) => 'ConversationRecipientEdge',
) {
  const { shown, pageInfo } = paginate(list, page);
  const edges = shown.map((conversation) => ({
    __typename: edgeType(conversation),
    conversationId: conversation.id,
    // Put off until asked for, as a conversation leads to its author, whose view can lead back to
    // conversations.
    conversation: () => conversationView(viewer, conversation),
  }));
  return { pageInfo, edges };
}

/**
 * A conversation as the viewer sees it, with unread count, permissions and known members worked
 * out for them.
 */
export function conversationView(viewer: Viewer, conversation: Conversation): object {
  const { school, conversations, me } = viewer;
  const { id, authorId, personIds, classes, messages, lastSeen, isClosedToGroup } = conversation;
  // Keeps the ids of people that the viewer may know of. The connections below pass their ids
  // through it, so a hidden member is missing there without notice.
  const known = (ids: string[]) => ids.filter((personId) => mayKnowOf(conversation, me, personId));
  const edgeOf = (personId: string) => seenEdgeView(viewer, conversation, personId);
  // A conversation's creation date is the time of its first message, and null while it has none.
  return {
    id,
    authorId,
    isClosedToGroup,
    label: conversation.label,
    createDate: toDateTime(messages[0]?.time),
    lastUpdated: toDateTime(lastUpdated(conversation)),
    messageCount: messages.length,
    author: () => personView(viewer, authorId),
    readStatus: () => ({
      lastSeenMessageId: lastSeen.get(me.id),
      unreadCount: conversations.unreadCount(conversation, me.id),
    }),
    permissions: () => ({
      canAccessInfoDrawer: !school.isPupil(me),
      canTurnOffReplies: mayModerate(school, conversation, me),
      canReply: mayReply(conversations, conversation, me),
    }),
    settings: { repliesEnabled: conversation.repliesEnabled },
    peopleConnection: () => ({ edges: known(personIds).map(edgeOf) }),
    // Holds the readers who weren't named one by one, as those are in peopleConnection already.
    // With p1 and p2 named, and p1 and p3 having read, p3 is left.
    readConnection: () => ({
      edges: known([...lastSeen.keys()])
        .filter((personId) => !personIds.includes(personId))
        .map(edgeOf),
    }),
    classesConnection: () => ({
      edges: classes.map(({ classId, roles }) => {
        const schoolClass = school.classes.get(classId);
        // A class that the school doesn't hold still gets an edge, with its id and roles but no
        // class.
        if (!schoolClass) return { classId, roles };
        const ids = (role: ClassRole) => () => known(school.memberIds(schoolClass, role));
        const members = {
          familyIds: ids('FAMILY'),
          studentIds: ids('STUDENT'),
          teacherIds: ids('TEACHER'),
        };
        // The members come last to replace the full lists of the class view with those the viewer
        // may know of.
        return { classId, roles, class: { ...classView(viewer, schoolClass), ...members } };
      }),
    }),
    messagesConnection: ({ page }: Paged) => {
      // Newest first. The copy is needed because reverse turns an array round in place, which
      // would upset the stored order. Of m1, m2 and m3, a first page of two shows m3 and m2, and
      // the page after m2 shows m1, even if m4 has come in between.
      const { shown, pageInfo } = paginate([...messages].reverse(), page);
      const edges = shown.map((message) => ({
        message: messageView(viewer, conversation, message),
      }));
      return { pageInfo, edges };
    },
  };
}

/**
 * Tells how far one person has read. Somebody who has seen nothing yet gets an edge without a
 * lastSeenMessageId.
 */
export function seenEdgeView(viewer: Viewer, { id, lastSeen }: Conversation, personId: string) {
  return {
    conversationId: id,
    personId,
    person: () => personView(viewer, personId),
    lastSeenMessageId: lastSeen.get(personId),
  };
}

/**
 * A message as the viewer sees it. Its way back to the conversation is a function, since the
 * conversation shows its messages through this same view.
 */
export function messageView(viewer: Viewer, conversation: Conversation, message: Message) {
  const { id, content, authorId, removedById, linkedConversationId } = message;
  // An item sent in a message takes on the message's date in place of its own.
  const item = viewer.items.get(message.itemId);
  return {
    id,
    content,
    authorId,
    createDate: toDateTime(message.time),
    isRemoved: Boolean(removedById),
    removedBy: () => personView(viewer, removedById),
    // The rule is the one that removeMessage applies, so what is offered here and what is allowed
    // there agree.
    permissions: () => ({ canRemove: mayRemove(viewer.school, conversation, message, viewer.me) }),
    item: item && { ...itemView(item), createDate: toDateTime(message.time) },
    linkedConversationEdge: linkedConversationId && {
      conversationId: linkedConversationId,
      linkedConversationSnippet: message.linkedConversationSnippet,
    },
    conversationEdge: { conversation: () => conversationView(viewer, conversation) },
  };
}

/** An item repeats what its first page shows. */
export function itemView(item: Item) {
  // An item may have no pages, so first can be undefined and what is taken from it is then left
  // out. The item's own text and audio caption go before those of the page.
  const [first] = item.pages;
  return {
    ...item,
    text: item.text ?? first?.caption,
    pageIds: item.pages.map(idOf),
    pages: item.pages.map((page) => ({
      ...page,
      compositeImageResizableUrl: page.compositeImageUrl,
    })),
    firstPageCompositeImageMapJson: first?.compositeImageMapJson,
    compositeImageUrl: first?.compositeImageUrl,
    compositeImageResizableUrl: first?.compositeImageUrl,
    compositeImageSize: first?.compositeImageSize,
    audioCaptionUrl: item.audioCaptionUrl ?? first?.audioCaptionUrl,
    videoUrl: first?.videoUrl,
  };
}
