/*
 * Holds the responses to each parent post in a slot of its own, together with the state of the
 * requests for them. Loading and refreshing share one thunk, which marks the slot as loading, asks
 * the server and then stores the list or the failure. Changes to single posts go through
 * changeResponses, and all slot changes end in changeSlot, which finds the right key even when a
 * parent is known by two names. Each request recognises its own slot by the identity of the state
 * object it put there, so answers that arrive after a clear are dropped.
 */
import { useMemo } from 'react';
import { type Action, createHook, createStore } from 'react-sweet-state';
import type { RequestState } from '../../services/request_state';
import { NOT_LOADING } from '../../services/request_state';
import { get } from '../../services/rest/rest_client';
import type { ObjectList } from '../session/auth/records';
import type { PostType } from '../session/shared_enums';
import {
  fetchPost,
  findPost,
  type PostRequests,
  type PostView,
  replacePost,
  withoutRequest,
} from './post_lists';
import type { PostRecord } from './post_record';
import { readPosts } from './read_post';

export interface ResponsesInfo {
  /** Pupils' work and comments alike, in the server's order. */
  filtered_response_objs?: ObjectList<PostRecord>;
  total_finished_responses_count?: number;
  total_in_progress_responses_count?: number;
}

export interface ResponseSlot {
  requestState: RequestState;
  loadPostRequests: PostRequests;
  /** When the last request started. None after a failure, so that the next asks for everything. */
  lastRequestDate?: Date;
  /**
   * Undefined until a list has come. A later failure leaves it in place, so the old responses stay
   * visible.
   */
  responsesInfo?: ResponsesInfo;
}

interface ResponsesState {
  /** By the post id or short code under which the parent post was first asked for. */
  responseStates: Record<string, ResponseSlot | undefined>;
  /** From the id of a parent post to its short code, where that is the key. */
  idAliasMap: Record<string, string | undefined>;
}

/**
 * With responses_added false the held list stays as it is. The parent_post_id is compared with the
 * key that was asked for, to learn whether an alias is needed.
 */
interface ResponsesAnswer {
  responses_added: boolean;
  responses_info?: ResponsesInfo;
  parent_post_id: string;
}

type Thunk<Result = void> = Action<ResponsesState, unknown, Result>;

/** How often a screen that shows responses asks for new ones. */
export const RESPONSES_REFRESH_MS = 5000;

/**
 * One shared object for all parents without a slot, so that the selector returns the same
 * reference each time. It must not be mutated; changeSlot copies it.
 */
const EMPTY_SLOT: ResponseSlot = { requestState: NOT_LOADING, loadPostRequests: {} };

const initialState: ResponsesState = { responseStates: {}, idAliasMap: {} };

/**
 * If a parent was first asked for as "AB12CD" and the answer names the id "p7", the alias map
 * holds p7 → AB12CD, and both names lead to the same slot. A name without an alias is its own key.
 */
const keyOf = (state: ResponsesState, parent: string) => state.idAliasMap[parent] ?? parent;

const slotOf = (state: ResponsesState, parent: string) =>
  state.responseStates[keyOf(state, parent)] ?? EMPTY_SLOT;

/**
 * Undefined means that no list is held, which differs from an empty list: changeResponses and
 * loadResponse both depend on that.
 */
const responsesOf = (state: ResponsesState, parent: string) =>
  slotOf(state, parent).responsesInfo?.filtered_response_objs?.objects;

const changeSlot =
  (parent: string, change: Partial<ResponseSlot>): Thunk =>
  ({ getState, setState }) => {
    const state = getState();
    // The merge is shallow, and an explicit undefined in the change overwrites, which is how a
    // failure erases lastRequestDate.
    const slot = { ...slotOf(state, parent), ...change };
    setState({ responseStates: { ...state.responseStates, [keyOf(state, parent)]: slot } });
  };

/** Nothing changes while no list is held. */
const changeResponses =
  (parent: string, change: (responses: PostRecord[]) => PostRecord[]): Thunk =>
  ({ getState, dispatch }) => {
    const responses = responsesOf(getState(), parent);
    if (!responses) return;
    const { responsesInfo } = slotOf(getState(), parent);
    const filtered_response_objs = { objects: change(responses) };
    dispatch(changeSlot(parent, { responsesInfo: { ...responsesInfo, filtered_response_objs } }));
  };

const requestResponses =
  (isFull: boolean, parent: string): Thunk<Promise<void>> =>
  async ({ getState, setState, dispatch }) => {
    const key = keyOf(getState(), parent);
    const { requestState, lastRequestDate } = slotOf(getState(), key);
    // One list request at a time for a slot. A call made meanwhile is dropped, not queued, even a
    // full load during a refresh.
    if (requestState.isLoading) return;

    // Must be a new object for each request, because it is compared by reference after the await.
    const running = { isLoading: true };
    // The previous date was read above, before this overwrites it. Storing the start and not the
    // end lets the next refresh cover what was added while this request ran.
    dispatch(changeSlot(key, { requestState: running, lastRequestDate: new Date() }));
    const since = isFull ? undefined : lastRequestDate;
    const { result, error } = await get<ResponsesAnswer | null>('/api/falvendo/post/responses', {
      post_id: key,
      if_responses_added_since_timestamp: since && since.getTime() / 1000,
    });
    // Another request state means that the store was cleared meanwhile: these are someone else's.
    if (slotOf(getState(), key).requestState !== running) return;

    if (error) {
      const retry = () => dispatch(requestResponses(isFull, parent));
      const failed = { isLoading: false, error, retry };
      dispatch(changeSlot(key, { requestState: failed, lastRequestDate: undefined }));
    } else if (result?.responses_added) {
      const objects = readPosts(result.responses_info?.filtered_response_objs);
      const responsesInfo = { ...result.responses_info, filtered_response_objs: { objects } };
      dispatch(changeSlot(key, { requestState: NOT_LOADING, responsesInfo }));
      // Only a parent asked for by something other than its id needs an alias. It is set after the
      // slot is filled, so it leads to a list that is there.
      if (result.parent_post_id !== key) {
        setState({ idAliasMap: { ...getState().idAliasMap, [result.parent_post_id]: key } });
      }
    } else {
      dispatch(changeSlot(key, { requestState: NOT_LOADING }));
    }
  };

/** Loads all pages of one response. */
const loadResponse =
  (postId: string, parent: string): Thunk<Promise<void>> =>
  async ({ getState, dispatch }) => {
    if (!responsesOf(getState(), parent)) {
      throw new Error(
        "Asked to load a post from the PostResponses store, but the store hasn't loaded the requested post yet",
      );
    }
    // Read anew at each use, since requests for other posts may change the map during the await,
    // and a copy taken earlier would undo their entries.
    const requests = () => slotOf(getState(), parent).loadPostRequests;
    if (requests()[postId]?.isLoading) return;

    const running = { isLoading: true };
    dispatch(changeSlot(parent, { loadPostRequests: { ...requests(), [postId]: running } }));
    const { result, error } = await fetchPost(postId);
    if (requests()[postId] !== running) return;

    if (error) {
      const retry = () => dispatch(loadResponse(postId, parent));
      const failed = { isLoading: false, error, retry };
      dispatch(changeSlot(parent, { loadPostRequests: { ...requests(), [postId]: failed } }));
    } else {
      // The post goes in before its request is removed. The other way round, a view could find the
      // request ended and the pages still lacking.
      dispatch(storeUpdatedResponse(result, parent));
      dispatch(changeSlot(parent, { loadPostRequests: withoutRequest(requests(), postId) }));
    }
  };

const storeUpdatedResponse = (post: PostRecord, parent: string) =>
  changeResponses(parent, (responses) => replacePost(responses, post));

/** A refresh may have brought the post already. */
const insertNewResponse = (post: PostRecord, position: 'start' | 'end', parent: string) =>
  changeResponses(parent, (responses) => {
    // A post already held is replaced where it stands, and position counts only for a new one.
    if (findPost(responses, post.post_id)) return replacePost(responses, post);
    return position === 'start' ? [post, ...responses] : [...responses, post];
  });

const clear =
  (_role?: string): Thunk =>
  ({ setState }) => {
    // The state is merged, so only fields named in initialState are reset; a new field has to be
    // added there too.
    setState(initialState);
  };

/** Every action and hook takes the parent post by its id or by its short code. */
const PostResponsesStore = createStore({
  name: 'postResponses',
  initialState,
  actions: {
    loadResponses: (parent: string) => requestResponses(true, parent),
    /** Gets a list only if something was added since the last request. */
    refreshResponses: (parent: string) => requestResponses(false, parent),
    loadResponse,
    storeUpdatedResponse,
    insertNewResponse,
    clearUserData: clear,
    clearRoleData: clear,
  },
});

const useSlot = createHook(PostResponsesStore, { selector: slotOf });

function onlyOfType(info: ResponsesInfo, postType: PostType): ResponsesInfo {
  const all = info.filtered_response_objs?.objects ?? [];
  const objects = all.filter(({ post_type }) => post_type === postType);
  // The total covers all types, so the held responses of other types are subtracted. With a total
  // of 7 and 5 held, 3 of them of this type, 7 - (5 - 3) gives 5. The in-progress count stays
  // unfiltered.
  const finished = (info.total_finished_responses_count ?? 0) - (all.length - objects.length);
  return {
    ...info,
    filtered_response_objs: { objects },
    total_finished_responses_count: Math.max(0, finished),
  };
}

export function usePostResponses(parent: string, postType?: PostType) {
  const [slot, actions] = useSlot(parent);
  const { responsesInfo: all } = slot;
  // Filtering builds new objects, so without the memo consumers would get a new reference on each
  // render.
  const responsesInfo = useMemo(
    () => (all && postType ? onlyOfType(all, postType) : all),
    [all, postType],
  );
  return [{ ...slot, responsesInfo }, actions] as const;
}

/**
 * A request that succeeded has no entry any more and so reads as NOT_LOADING, just like one never
 * made.
 */
const usePostOfSlot = createHook(PostResponsesStore, {
  selector: (state, { postId, parent }: { postId: string; parent: string }): PostView => ({
    post: findPost(responsesOf(state, parent), postId),
    requestState: slotOf(state, parent).loadPostRequests[postId] ?? NOT_LOADING,
  }),
});

export const useResponsePost = (postId: string, parent = '') => usePostOfSlot({ postId, parent });
