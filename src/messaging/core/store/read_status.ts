import { newestMessageOf } from '../conversations';
import { updateConvReadStatusMutation } from '../graphql/mutations';
import type { PersonEdge } from '../records';
import { request } from './request';
import { changeConversation, findConversation, setEntry, type Thunk } from './state';

/** Takes the "New" divider of a conversation away. */
export const resetPreviousLastSeen =
  (conversationId: string): Thunk =>
  (api) =>
    setEntry(api, 'conversationPreviousLastSeenMessageId', conversationId, undefined);

/** Marks the newest loaded message as seen, optimistically. Posts nothing if it is so already. */
export const updateConvReadStatus =
  (userId: string, conversationId: string): Thunk<Promise<void>> =>
  async (api) => {
    const conversation = findConversation(api.getState(), conversationId);
    const newest = newestMessageOf(conversation);
    const previousId = conversation?.readStatus?.lastSeenMessageId;
    if (!conversation || !newest || newest.id === previousId) return;

    const lastSeenMessageId = newest.id;
    changeConversation(api, conversationId, () => ({
      readStatus: { lastSeenMessageId, unreadCount: 0 },
    }));
    const dividerId = newest.authorId === userId ? undefined : previousId;
    setEntry(api, 'conversationPreviousLastSeenMessageId', conversationId, dividerId);

    const seenMessageCount = conversation.messageCount ?? 0;
    await request(api, {
      query: updateConvReadStatusMutation,
      variables: { conversationId, lastSeenMessageId, seenMessageCount },
      // Rolled back so that the next call posts again, unless the marker has moved on since.
      onError: () =>
        changeConversation(api, conversationId, ({ readStatus }) =>
          readStatus?.lastSeenMessageId === lastSeenMessageId
            ? { readStatus: { lastSeenMessageId: previousId } }
            : undefined,
        ),
    });
  };

/** Somebody has read on: a participant, or else a reader, who may be a new one. */
export const _storeUpdatedConvSeenStatus =
  (conversationId: string, event: PersonEdge | undefined): Thunk =>
  (api) => {
    const personId = event?.person?.id;
    if (!event || !personId) return;
    const isTheirs = (edge: PersonEdge) => (edge.person?.id ?? edge.personId) === personId;
    const withEvent = (edges: PersonEdge[]) => ({
      edges: edges.some(isTheirs)
        ? edges.map((edge) => (isTheirs(edge) ? event : edge))
        : [...edges, event],
    });
    changeConversation(api, conversationId, ({ peopleConnection, readConnection }) =>
      peopleConnection?.edges.some(isTheirs)
        ? { peopleConnection: withEvent(peopleConnection.edges) }
        : { readConnection: withEvent(readConnection?.edges ?? []) },
    );
  };
