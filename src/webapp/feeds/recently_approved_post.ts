import { type Action, createHook, createStore } from 'react-sweet-state';

interface RecentlyApprovedState {
  recentlyApprovedPostId?: string;
}

const initialState: RecentlyApprovedState = {};

const setRecentlyApprovedPostId =
  (recentlyApprovedPostId: string): Action<RecentlyApprovedState> =>
  ({ setState }) => {
    setState({ recentlyApprovedPostId });
  };

/** Strips don't share a feed store. This is how the journal learns of a post approved in another. */
export const useRecentlyApprovedPost = createHook(
  createStore({
    name: 'recentlyApprovedPost',
    initialState,
    actions: { setRecentlyApprovedPostId },
  }),
);
