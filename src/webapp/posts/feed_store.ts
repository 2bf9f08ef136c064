import { type Action, createContainer, createHook, createStore } from 'react-sweet-state';
import type { RequestState } from '../../services/request_state';
import { NOT_LOADING } from '../../services/request_state';
import { get } from '../../services/rest/rest_client';
import type { ObjectList } from '../session/auth/records';
import { type FeedFilterParams, feedRequestParams } from './feed_filters';
import {
  fetchPost,
  findPost,
  type PostRequests,
  type PostView,
  replacePost,
  withoutRequest,
} from './post_lists';
import { hasAllPages, isWaitingForApproval, type PostRecord } from './post_record';
import { readPosts } from './read_post';

export interface FeedSlot {
  /** Of the first page. */
  requestState: RequestState;
  loadMoreRequest: RequestState;
  filterParams: FeedFilterParams;
  posts: PostRecord[];
  /** Present while there are further pages. */
  pagingKey?: string;
  /** When the first page last came, in seconds since the epoch. */
  lastLoadUnixTimestamp?: number;
  loadPostRequests: PostRequests;
}

/** The feeds by class id. Under "home" are the person's own feeds and those of the family. */
type FeedState = Record<string, FeedSlot | undefined>;

type Thunk<Result = void> = Action<FeedState, unknown, Result>;

interface FeedAnswer {
  posts?: ObjectList<PostRecord>;
  last_key?: string | null;
}

const HOME = 'home';

const EMPTY_SLOT: FeedSlot = {
  requestState: NOT_LOADING,
  loadMoreRequest: NOT_LOADING,
  filterParams: {},
  posts: [],
  loadPostRequests: {},
};

const slotOf = (state: FeedState, classId?: string) => state[classId || HOME] ?? EMPTY_SLOT;

const changeSlot =
  (classId: string | undefined, change: Partial<FeedSlot>): Thunk =>
  ({ getState, setState }) => {
    setState({ [classId || HOME]: { ...slotOf(getState(), classId), ...change } });
  };

const isSameFilter = (one: FeedFilterParams, other: FeedFilterParams) =>
  JSON.stringify(one) === JSON.stringify(other);

/** Naming a post that was just added asks for the same list again. */
const isSameList = (one: FeedFilterParams, other: FeedFilterParams) =>
  isSameFilter(
    { ...one, recently_added_post_id: undefined },
    { ...other, recently_added_post_id: undefined },
  );

const loadPage =
  (isFurther: boolean, filterParams: FeedFilterParams, classId?: string): Thunk<Promise<void>> =>
  async ({ getState, dispatch }) => {
    const requestName = isFurther ? 'loadMoreRequest' : 'requestState';
    const slot = slotOf(getState(), classId);
    const isSameRequest = isSameFilter(filterParams, slot.filterParams);
    if (slot[requestName].isLoading && isSameRequest) return;
    if (isFurther && !slot.pagingKey) return;

    const running = { isLoading: true };
    const pagingKey = isSameList(filterParams, slot.filterParams) ? slot.pagingKey : undefined;
    dispatch(
      changeSlot(classId, {
        filterParams,
        // The answers to other filters will be dropped, so nothing waits for them.
        ...(!isSameRequest && { requestState: NOT_LOADING, loadMoreRequest: NOT_LOADING }),
        ...(!isSameList(filterParams, slot.filterParams) && { posts: [], pagingKey }),
        [requestName]: running,
      }),
    );
    const { result, error } = await get<FeedAnswer>(
      '/api/falvendo/post/feed',
      feedRequestParams(filterParams, classId, isFurther ? pagingKey : undefined),
    );
    const { posts, [requestName]: current } = slotOf(getState(), classId);
    // Another request state means that the filters changed meanwhile, or that the store was cleared.
    if (current !== running) return;

    const retry = () => dispatch(loadPage(isFurther, filterParams, classId));
    const request = error ? { isLoading: false, error, retry } : NOT_LOADING;
    const arrived = readPosts(result?.posts);
    const nextKey = result?.last_key ?? undefined;
    const change: Partial<FeedSlot> = isFurther
      ? {
          loadMoreRequest: request,
          posts: [...posts, ...arrived.filter(({ post_id }) => !findPost(posts, post_id))],
          ...(!error && { pagingKey: nextKey }),
        }
      : {
          requestState: request,
          // A further page that is still in progress continues the list that this one replaces.
          loadMoreRequest: NOT_LOADING,
          posts: arrived,
          pagingKey: nextKey,
          lastLoadUnixTimestamp: Date.now() / 1000,
        };
    dispatch(changeSlot(classId, change));
  };

/** Loads all pages of a post that the feed holds. */
const loadPost =
  (postId: string, classId?: string): Thunk<Promise<void>> =>
  async ({ getState, dispatch }) => {
    const slot = slotOf(getState(), classId);
    const held = findPost(slot.posts, postId);
    if (!held || hasAllPages(held) || slot.loadPostRequests[postId]?.isLoading) return;

    const running = { isLoading: true };
    dispatch(
      changeSlot(classId, { loadPostRequests: { ...slot.loadPostRequests, [postId]: running } }),
    );
    const { result, error } = await fetchPost(postId);
    const { posts, loadPostRequests } = slotOf(getState(), classId);
    if (loadPostRequests[postId] !== running) return;

    const retry = () => dispatch(loadPost(postId, classId));
    const change = error
      ? { loadPostRequests: { ...loadPostRequests, [postId]: { isLoading: false, error, retry } } }
      : {
          posts: replacePost(posts, result),
          loadPostRequests: withoutRequest(loadPostRequests, postId),
        };
    dispatch(changeSlot(classId, change));
  };

/** A post that the list no longer holds is skipped: the list may have loaded again meanwhile. */
const storeUpdatedPost =
  (post: PostRecord, classId?: string): Thunk =>
  ({ getState, dispatch }) => {
    const { posts, filterParams } = slotOf(getState(), classId);
    if (!findPost(posts, post.post_id)) return;
    const isLeaving =
      filterParams.approval_filter === 'unapproved_posts_only' && !isWaitingForApproval(post);
    const changed = isLeaving
      ? posts.filter(({ post_id }) => post_id !== post.post_id)
      : replacePost(posts, post);
    dispatch(changeSlot(classId, { posts: changed }));
  };

const clear =
  (_role?: string): Thunk =>
  ({ getState, setState }) => {
    const keys = Object.keys(getState());
    setState({ ...Object.fromEntries(keys.map((key) => [key, undefined])), [HOME]: EMPTY_SLOT });
  };

const actions = {
  load: (filterParams: FeedFilterParams, classId?: string) =>
    loadPage(false, filterParams, classId),
  loadMore: (filterParams: FeedFilterParams, classId?: string) =>
    loadPage(true, filterParams, classId),
  loadPost,
  storeUpdatedPost,
  clearUserData: clear,
  clearRoleData: clear,
};

const initialState: FeedState = { [HOME]: EMPTY_SLOT };

const FeedStore = createStore({ name: 'feed', initialState, actions });

/** Gives what is inside it a feed store of its own. */
export const FeedContainer = createContainer(FeedStore);

export const useFeedForClass = createHook(FeedStore, {
  selector: (state, classId: string | undefined) => slotOf(state, classId),
});

interface FeedPostView extends PostView {
  /** Stands for the class in the actions on the post. */
  slotKey?: string;
}

/**
 * A post's own class needn't be that of its feed: a family has the posts of all classes in one, as has
 * a teacher their activities, and a response to a shared activity has no class.
 */
const usePostOfAnySlot = createHook(FeedStore, {
  selector: (state, { postId, classId }: { postId: string; classId?: string }): FeedPostView => {
    for (const slotKey of [classId, HOME, ...Object.keys(state)]) {
      const { posts, loadPostRequests } = slotOf(state, slotKey);
      const post = findPost(posts, postId);
      if (post) return { post, requestState: loadPostRequests[postId] ?? NOT_LOADING, slotKey };
    }
    return { requestState: NOT_LOADING };
  },
});

export const useFeedPost = (postId: string, classId?: string) =>
  usePostOfAnySlot({ postId, classId });
