import type { Action, StoreActionApi } from 'react-sweet-state';
import type { GqlState } from '../../../services/graphql/create_gql_store';
import type { RequestState } from '../../../services/request_state';
import { NOT_LOADING } from '../../../services/request_state';
import type { ApiError } from '../../../services/rest/api_error';
import type {
  ClassRecipient,
  Conversation,
  ConversationRecipientEdge,
  DateTime,
  Item,
  Message,
  MessagingPerson,
  Person,
} from '../records';

export type ById<Value> = Record<string, Value | undefined>;

/** The optimistic copy of a message, from Send until the server's copy is stored. */
export interface PendingMessage {
  content: string;
  requestState: RequestState;
  linkedConversationId?: string;
  linkedConversationSnippet?: string;
  /** Whole seconds since the epoch. */
  clientCreateDate: number;
  item?: Item;
  /** The newest message of the conversation at the time. The server's copy comes after it. */
  precedingMessageId?: string;
}

/** The conversation that is being composed, until the server has started it. */
export interface NewConversation {
  draftConversationPersonRecipients?: Person[];
  draftConversationGroupRecipients?: ClassRecipient[];
  draftConversationLabel?: string;
  draftLinkedConversationId?: string;
  draftLinkedConversationSnippet?: string;
}

export interface MessagingState extends GqlState, NewConversation {
  /** Counts the times that the store was cleared. An answer to an earlier session is dropped. */
  session: number;
  person?: MessagingPerson;
  /** Shared by loading, refreshing and paging the list. */
  requestState: RequestState;
  /** Settles when the latest of those requests has. */
  listRequest?: Promise<unknown>;
  /**
   * Up to here the list is known to be complete. Only list requests move it: a message that came by
   * itself says nothing of those that were missed before it.
   */
  syncedUntil?: DateTime;
  /** The latest catch-up failed, for so many times in a row. It is tried again by itself. */
  failedCatchUp?: { error: ApiError; times: number };
  /** The oldest activity in the pages of the list. What was opened by its address may be older. */
  pagedBackTo?: DateTime;
  conversationCreationRequestState: RequestState;
  conversationRequestStates: ById<RequestState>;
  conversationSettingsRequestStates: ById<{ updateReplies: RequestState }>;
  /** The user's read marker before its latest move: the "New" divider stands there. */
  conversationPreviousLastSeenMessageId: ById<string>;
  /** By conversation, then by temporary id. */
  pendingMessages: ById<Record<string, PendingMessage>>;
  /** By conversation: each settles when the server has answered. */
  latestSends: ById<Promise<unknown>>;
  /** Tombstones: an answer that left the server before a removal must not bring the text back. */
  removedMessages: ById<Message>;
  messageItemRequestStates: ById<RequestState>;
  messageIdItemMap: ById<Item>;
  messageRemovalRequestStates: ById<RequestState>;
  blockUserRequestStates: ById<RequestState>;
}

export type StoreApi = StoreActionApi<MessagingState>;
export type Thunk<Result = void> = Action<MessagingState, void, Result>;

export const NO_LINKED_CONVERSATION: NewConversation = {
  draftLinkedConversationId: undefined,
  draftLinkedConversationSnippet: undefined,
};

export const NO_NEW_CONVERSATION: NewConversation = {
  draftConversationPersonRecipients: undefined,
  draftConversationGroupRecipients: undefined,
  draftConversationLabel: undefined,
  ...NO_LINKED_CONVERSATION,
};

/** Names the absent fields too, so that writing it over a state removes them. */
export const initialState: MessagingState = {
  session: 0,
  person: undefined,
  requestState: NOT_LOADING,
  listRequest: undefined,
  syncedUntil: undefined,
  failedCatchUp: undefined,
  pagedBackTo: undefined,
  conversationCreationRequestState: NOT_LOADING,
  conversationRequestStates: {},
  conversationSettingsRequestStates: {},
  conversationPreviousLastSeenMessageId: {},
  pendingMessages: {},
  latestSends: {},
  removedMessages: {},
  messageItemRequestStates: {},
  messageIdItemMap: {},
  messageRemovalRequestStates: {},
  blockUserRequestStates: {},
  ...NO_NEW_CONVERSATION,
};

const NO_EDGES: ConversationRecipientEdge[] = [];

export const edgesOf = ({ person }: MessagingState) =>
  person?.conversationsConnection.edges ?? NO_EDGES;

export const findEdge = (state: MessagingState, conversationId: string | undefined) =>
  edgesOf(state).find(({ conversation }) => conversation.id === conversationId);

export const findConversation = (state: MessagingState, conversationId: string | undefined) =>
  findEdge(state, conversationId)?.conversation;

export const hasBlocked = ({ person }: MessagingState, personId: string | undefined) =>
  person?.blockUsersConnection?.edges.some((edge) => edge.blockedPersonId === personId) ?? false;

type MapName = {
  [Name in keyof MessagingState]-?: string extends keyof MessagingState[Name] ? Name : never;
}[keyof MessagingState];

/** Writes one entry of one of the state's maps. */
export function setEntry<Name extends MapName>(
  { getState, setState }: StoreApi,
  name: Name,
  id: string,
  value: MessagingState[Name][string],
): void {
  const map: ById<unknown> = getState()[name];
  if (map[id] !== value) setState({ [name]: { ...map, [id]: value } });
}

/** Latest activity first, and those without a date last. */
function byActivity(a: ConversationRecipientEdge, b: ConversationRecipientEdge): number {
  const [first, second] = [a.conversation.lastUpdated ?? '', b.conversation.lastUpdated ?? ''];
  return Number(first < second) - Number(first > second);
}

/** The only writer of the list, which therefore is always in order. */
export function setEdges({ getState, setState }: StoreApi, edges: ConversationRecipientEdge[]) {
  const { person } = getState();
  if (!person) return;
  const sorted = [...edges].sort(byActivity);
  const conversationsConnection = { ...person.conversationsConnection, edges: sorted };
  setState({ person: { ...person, conversationsConnection } });
}

/** Replaces or adds one conversation. Every other edge stays the same object. */
export function putConversation(api: StoreApi, conversation: Conversation): void {
  const edges = edgesOf(api.getState());
  const held = findEdge(api.getState(), conversation.id);
  if (held?.conversation === conversation) return;
  const edge = { conversation };
  setEdges(api, held ? edges.map((other) => (other === held ? edge : other)) : [edge, ...edges]);
}

/** Overlays fields of a conversation as it is now, if the store holds it. */
export function changeConversation(
  api: StoreApi,
  conversationId: string | undefined,
  change: (held: Conversation) => Partial<Conversation> | undefined,
): void {
  const held = findConversation(api.getState(), conversationId);
  const fields = held && change(held);
  if (fields) putConversation(api, { ...held, ...fields });
}
