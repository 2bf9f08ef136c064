import { type Action, createHook, createStore } from 'react-sweet-state';
import { NOT_LOADING } from '../../services/request_state';
import { fetchPost, type PostView } from './post_lists';
import type { PostRecord } from './post_record';

/** A loaded post stands under its id, and under its short code if it has one. */
type StandalonePostsState = Record<string, PostView | undefined>;

type Thunk<Result = void> = Action<StandalonePostsState, unknown, Result>;

const NOT_ASKED_FOR: PostView = { requestState: NOT_LOADING };

/** A load that fails keeps the post that was held: cards may be showing it. */
const loadPost =
  (key: string): Thunk<Promise<void>> =>
  async ({ getState, setState, dispatch }) => {
    const { post: held, requestState } = getState()[key] ?? NOT_ASKED_FOR;
    if (requestState.isLoading) return;

    const running = { post: held, requestState: { isLoading: true } };
    setState({ [key]: running });
    const { result: post, error } = await fetchPost(key);
    // Another entry means that the store was cleared meanwhile, or was given a newer post.
    if (getState()[key] !== running) return;

    if (error) {
      const retry = () => dispatch(loadPost(key));
      setState({ [key]: { post: held, requestState: { isLoading: false, error, retry } } });
      return;
    }
    const loaded = { post, requestState: NOT_LOADING };
    setState({ [key]: loaded, [post.post_id]: loaded, [post.short_code || key]: loaded });
  };

/** The entry counts as loading from then on, so that no load writes over it. */
const storeUpdatedPost =
  (post: PostRecord): Thunk =>
  ({ setState }) => {
    setState({ [post.post_id]: { post, requestState: { isLoading: true } } });
  };

const clear =
  (_role?: string): Thunk =>
  ({ getState, setState }) => {
    setState(Object.fromEntries(Object.keys(getState()).map((key) => [key, undefined])));
  };

const initialState: StandalonePostsState = {};

const StandalonePostsStore = createStore({
  name: 'standalonePosts',
  initialState,
  actions: { loadPost, storeUpdatedPost, clearUserData: clear, clearRoleData: clear },
});

export const useStandalonePost = createHook(StandalonePostsStore, {
  selector: (state, postIdOrShortCode: string) => state[postIdOrShortCode] ?? NOT_ASKED_FOR,
});
