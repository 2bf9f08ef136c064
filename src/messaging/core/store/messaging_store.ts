/*
 * Assembles one GraphQL-backed store from the thunks of the neighbouring modules, all working on
 * the same state, and adds two ways of emptying it.
 */
import { createGqlStore } from '../../../services/graphql/create_gql_store';
import { forgetDrafts } from '../drafts/draft_places';
import * as conversationList from './conversation_list';
import * as liveUpdates from './live_updates';
import * as moderation from './moderation';
import * as newConversation from './new_conversation';
import * as oneConversation from './one_conversation';
import * as readStatus from './read_status';
import * as sending from './sending';
import { initialState, type Thunk } from './state';

/**
 * Everything returns to its initial value except `session`, which goes up by one. Work begun
 * earlier, such as starting a conversation, compares it after waiting to notice the reset.
 */
const clearRoleData =
  (_role?: string): Thunk =>
  ({ getState, setState }) =>
    setState({ ...initialState, session: getState().session + 1 });

const clearUserData =
  (): Thunk =>
  ({ dispatch }) => {
    // Resetting the state doesn't call this, so `clearRoleData` alone leaves drafts out.
    forgetDrafts();
    dispatch(clearRoleData());
  };

/** Everything that the messaging screens show of the signed-in person's conversations. */
export const messagingStore = createGqlStore({
  name: 'messaging',
  initialState,
  actions: {
    ...conversationList,
    ...oneConversation,
    ...readStatus,
    ...sending,
    ...liveUpdates,
    ...moderation,
    ...newConversation,
    clearUserData,
    clearRoleData,
  },
});
