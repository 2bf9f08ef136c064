/**
 * Finds people to message, and keeps the details by which the screens label them. Each person is
 * asked for once, in one request with all others who are missing, and again only after a failure.
 */

import type { Action, StoreActionApi } from 'react-sweet-state';
import {
  createGqlActionsHook,
  createGqlHook,
  createGqlStore,
  type GqlState,
  requireGqlPost,
} from '../../../services/graphql/create_gql_store';
import type { GqlOperation } from '../../../services/graphql/gql_api';
import { GqlErrorType } from '../../../services/graphql/gql_error';
import type { RequestState } from '../../../services/request_state';
import { NOT_LOADING } from '../../../services/request_state';
import type { ApiResult } from '../../../services/rest/api_error';
import { readPayload } from '../../core/graphql/read_payload';
import { batchAliasOf } from './batch_query';
import { type Cancellable, makeCancellable } from './cancellable';
import { buildParentsQuery, buildPersonDetailsQuery, peopleSearchQuery } from './people_queries';
import type {
  PeopleSearchEntry,
  PersonCache,
  PersonCacheEntry,
  PersonDetails,
  RelatedUsers,
} from './people_records';
import { expandSearchResults } from './search_results';

interface SearchState {
  peopleSearchRequestState: RequestState;
  /**
   * Also the identity of the current search: one that no longer finds itself here must not publish
   * its results.
   */
  pendingSearchPromise?: Cancellable<unknown>;
  peopleSearchRelatedUsers: {
    /**
     * Kept so that resetSearchState can cancel them; it also empties the list.
     */
    peopleSearchRelatedUsersPromises: Cancellable<unknown>[];
    peopleSearchRelatedUsersMapping: PersonCache<RelatedUsers>;
  };
  peopleSearchResults: PeopleSearchEntry[];
}

interface PeopleState extends GqlState, SearchState {
  basicPeopleCache: PersonCache;
}

type Thunk<Result = void> = Action<PeopleState, void, Result>;

/** The payloads by alias. */
type BatchAnswer<Fields> = Record<string, PersonCacheEntry<Fields>['person']>;

interface SearchAnswer {
  peopleConnection?: { people?: PeopleSearchEntry[] };
}

/**
 * Has to name `pendingSearchPromise` even though it is undefined: state updates are merged, and a
 * key left out would keep its old value.
 */
const NO_SEARCH: SearchState = {
  peopleSearchRequestState: NOT_LOADING,
  pendingSearchPromise: undefined,
  peopleSearchRelatedUsers: {
    peopleSearchRelatedUsersPromises: [],
    peopleSearchRelatedUsersMapping: {},
  },
  peopleSearchResults: [],
};

function post<Result>(api: StoreActionApi<PeopleState>, operation: GqlOperation, raw = false) {
  // Batch queries carry the ids in their text and pass no variables, so an empty object is the
  // default, which the operation's own variables replace.
  const gqlPost = requireGqlPost(api.getState(), 'peopleCache');
  return gqlPost<Result>({ variables: {}, ...operation }, raw);
}

/**
 * An entry that is loading or loaded is skipped, and one with an error is taken again. For ['a',
 * 'a', 'b'] with b loaded, the result is ['a'].
 */
const idsToLoad = (ids: string[], cache: PersonCache<unknown>) =>
  [...new Set(ids)].filter((id) => !cache[id] || cache[id].requestState.error);

const isLoaded = (entry: PersonCacheEntry<unknown> | undefined) =>
  entry && !entry.requestState.isLoading && !entry.requestState.error;

/**
 * Copies the cache and replaces the entries of `ids`; the others keep their identity, so a
 * selector can tell that they did not change.
 */
function withEntries<Fields>(
  cache: PersonCache<Fields>,
  ids: string[],
  entryOf: (id: string) => PersonCacheEntry<Fields>,
): PersonCache<Fields> {
  return { ...cache, ...Object.fromEntries(ids.map((id) => [id, entryOf(id)])) };
}

function toPersonCacheEntries<Fields>(
  cache: PersonCache<Fields>,
  { result, error }: ApiResult<BatchAnswer<Fields>>,
  ids: string[],
): PersonCache<Fields> {
  return withEntries(cache, ids, (id) => {
    // One failed request marks everyone in it, which is what lets idsToLoad pick them up again.
    if (error) return { requestState: { isLoading: false, error } };
    const payload = readPayload(result[batchAliasOf(id)]);
    // A refusal is stored as a finished entry without a person and without an error. The server is
    // therefore not asked again for somebody the viewer may not see.
    const person = payload?.__typename === GqlErrorType.NotAllowed ? undefined : payload;
    return { requestState: NOT_LOADING, person };
  });
}

const updateBasicPeopleCache =
  (personIds: string[]): Thunk<Promise<void>> =>
  async (api) => {
    // Read afresh at each use. Other batches may write while this one waits, and merging into an
    // old snapshot would erase their entries.
    const cache = () => api.getState().basicPeopleCache;
    const ids = idsToLoad(personIds, cache());
    if (ids.length === 0) return;
    // One object for the whole batch, compared by identity after the answer. A new one must be
    // made for each call, or two batches could not be told apart.
    const loading = { requestState: { isLoading: true } };
    // Set before the first await, so a second call in the same tick already sees these people as
    // loading and does not ask twice.
    api.setState({ basicPeopleCache: withEntries(cache(), ids, () => loading) });
    const query = buildPersonDetailsQuery(ids);
    const answer = await post<BatchAnswer<PersonDetails>>(api, { query }, true);
    // After a change of person none is left: what the last one was allowed to see is dropped.
    const awaited = ids.filter((id) => cache()[id] === loading);
    api.setState({ basicPeopleCache: toPersonCacheEntries(cache(), answer, awaited) });
  };

/**
 * Asks again for whom an earlier search is still waiting: if its request stalls, only that search does.
 */
const fetchRelatedUsers =
  (personIds: string[]): Thunk<Promise<void>> =>
  async (api) => {
    const related = () => api.getState().peopleSearchRelatedUsers;
    const mapping = () => related().peopleSearchRelatedUsersMapping;
    // Unlike idsToLoad this takes people who are still loading as well. Their mark is replaced by
    // this call's own, so the older answer no longer matches and is ignored for them.
    const ids = [...new Set(personIds)].filter((id) => !isLoaded(mapping()[id]));
    if (ids.length === 0) return;
    const loading = { requestState: { isLoading: true } };
    const request = makeCancellable(
      post<BatchAnswer<RelatedUsers>>(api, { query: buildParentsQuery(ids) }, true),
    );
    api.setState({
      peopleSearchRelatedUsers: {
        peopleSearchRelatedUsersPromises: [...related().peopleSearchRelatedUsersPromises, request],
        peopleSearchRelatedUsersMapping: withEntries(mapping(), ids, () => loading),
      },
    });
    const answer = await request.promise;
    const awaited = ids.filter((id) => mapping()[id] === loading);
    const peopleSearchRelatedUsersMapping = toPersonCacheEntries(mapping(), answer, awaited);
    // Spreads the current state, since later searches may have added their requests during the
    // wait.
    api.setState({ peopleSearchRelatedUsers: { ...related(), peopleSearchRelatedUsersMapping } });
  };

/** Takes the place of a search that is still in progress. */
const searchPeople =
  (searchText: string): Thunk<Promise<void>> =>
  async (api) => {
    const { getState, setState, dispatch } = api;
    // Must come before the new search is stored, or the handle to the old one would be lost.
    getState().pendingSearchPromise?.cancel();
    const search = makeCancellable(
      post<SearchAnswer>(api, { query: peopleSearchQuery, variables: { searchText } }),
    );
    setState({ peopleSearchRequestState: { isLoading: true }, pendingSearchPromise: search });
    const { result, error } = await search.promise;
    const found = readPayload(result)?.peopleConnection?.people ?? [];

    // The results wait for the parents, because expandSearchResults lists them under each person
    // found. If the search failed, `found` is empty and this returns at once.
    await dispatch(fetchRelatedUsers(found.map(({ id }) => id)));
    // A newer search, a cancel or a reset may have come while the parents were loading. Each of
    // them changes `pendingSearchPromise`.
    if (getState().pendingSearchPromise !== search) return;

    const { peopleSearchRelatedUsersMapping } = getState().peopleSearchRelatedUsers;
    const peopleSearchResults = expandSearchResults(found, peopleSearchRelatedUsersMapping);
    // Runs the whole search again with the same text, parents included; those already loaded are
    // not requested again.
    const retry = () => dispatch(searchPeople(searchText));
    setState({
      peopleSearchResults,
      peopleSearchRequestState: { isLoading: false, error, retry },
      pendingSearchPromise: undefined,
    });
    // Not awaited: the list is shown first, and the labels follow when the details arrive.
    dispatch(updateBasicPeopleCache(peopleSearchResults.map(({ id }) => id)));
  };

const cancelCurrentSearch =
  (): Thunk =>
  ({ getState, setState }) => {
    getState().pendingSearchPromise?.cancel();
    // The results of the previous search stay in the list; resetSearchState is the one that clears
    // them.
    setState({ peopleSearchRequestState: NOT_LOADING, pendingSearchPromise: undefined });
  };

const resetSearchState =
  (): Thunk =>
  ({ getState, setState }) => {
    const { pendingSearchPromise, peopleSearchRelatedUsers } = getState();
    pendingSearchPromise?.cancel();
    // `cancel` is called on its own, without its object, so it must not depend on `this`.
    for (const { cancel } of peopleSearchRelatedUsers.peopleSearchRelatedUsersPromises) cancel();
    // Leaves `basicPeopleCache` alone, as other screens label people from it.
    setState(NO_SEARCH);
  };

const forgetEverybody =
  (_role?: string): Thunk =>
  ({ setState, dispatch }) => {
    // The search is reset first, so no pending one can publish people for the previous user.
    // Emptying the cache then removes the loading marks, and details still under way are dropped
    // on arrival.
    dispatch(resetSearchState());
    setState({ basicPeopleCache: {} });
  };

const initialState: PeopleState = { ...NO_SEARCH, basicPeopleCache: {} };

export const peopleCache = createGqlStore({
  name: 'peopleCache',
  initialState,
  actions: {
    searchPeople,
    fetchRelatedUsers,
    cancelCurrentSearch,
    resetSearchState,
    updateBasicPeopleCache,
    clearUserData: forgetEverybody,
    clearRoleData: forgetEverybody,
  },
});

export const usePeopleCache = createGqlHook(peopleCache);

export const usePeopleCacheActions = createGqlActionsHook(peopleCache);

/** The part of the cache for these people: a change for others causes no render. */
export const useCachedPeople = createGqlHook(peopleCache, {
  // People without an entry are left out, so a lookup gives undefined. Entries are passed on by
  // reference, which keeps the result shallowly equal while they stay the same.
  selector: ({ basicPeopleCache }, ids: string[]): PersonCache =>
    Object.fromEntries(
      ids.flatMap((id) => (basicPeopleCache[id] ? [[id, basicPeopleCache[id]]] : [])),
    ),
});
