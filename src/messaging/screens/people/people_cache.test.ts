/*
 * Runs the people cache against a platform opened for each test, whose next answers can be delayed
 * or made to fail. The tests call the store's actions directly and read its state, without a
 * screen. They cover overlapping searches, stalled and failed requests, and answers that come too
 * late. Counting the requests shows what was really sent.
 */
import { defaultRegistry } from 'react-sweet-state';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { commands } from 'vitest/browser';
import { tokenOf } from '../../../../stand_in/platform/school/tokens';
import { mountHook } from '../../../../tests/mount_hook';
import { ServiceSettings } from '../../../bridge/service_settings';
import { clearToken, storeToken } from '../../../bridge/token';
import { peopleCache, usePeopleCache } from './people_cache';

const [EVA, MIA] = ['person.parent-1', 'person.pupil-1'];

const { actions, storeState } = defaultRegistry.getStore(peopleCache);
const cached = (id: string) => storeState.getState().basicPeopleCache[id];
/**
 * Writes a parent as "parent of child", so the order and the grouping can be compared as plain
 * strings.
 */
const results = () =>
  storeState
    .getState()
    .peopleSearchResults.map(({ displayName, primaryUser }) =>
      primaryUser ? `${displayName} of ${primaryUser.displayName}` : displayName,
    );

let origin: string;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  origin = await commands.openPlatform();
  ServiceSettings.apiBase = origin;
  await storeToken(tokenOf('person.teacher-1'));
  mountHook(usePeopleCache).unmount();
  // The registry's store outlives a test, so what an earlier one cached has to go first.
  actions.clearUserData();
});

afterEach(async () => {
  vi.restoreAllMocks();
  await clearToken();
  await commands.closePlatform(origin);
});

test('a parent is listed under each child that was found, and the newest search wins', async () => {
  await commands.failNext(origin, { of: 'peopleSearch', waitMs: 100 });
  // Not awaited on purpose: its delayed answer is still due when the second search starts.
  actions.searchPeople('Chen');
  await actions.searchPeople('Novak');
  expect(results()).toEqual([
    'Mia Novak',
    'Eva Novak of Mia Novak',
    'Tom Novak',
    'Eva Novak of Tom Novak',
  ]);
  // The search does not wait for the details it asks for last, hence the poll.
  await expect.poll(() => cached(EVA)?.person?.person?.children).toHaveLength(2);

  actions.resetSearchState();
  expect(results()).toEqual([]);
  expect(cached(EVA)?.person).toBeDefined();
});

test('a request for parents that stalls holds up its own search only', async () => {
  await commands.failNext(origin, { of: 'peopleSearch', waitMs: 0 });
  await commands.failNext(origin, { of: '/ov2_gql', waitMs: 10_000 });
  actions.searchPeople('Novak');
  // The first search has now sent both its own request and the one for parents, which is the one
  // that stalls.
  await expect.poll(async () => (await commands.requestsTo(origin)).length).toBe(2);
  const answered = vi.fn();
  const { peopleSearchRelatedUsers } = storeState.getState();
  peopleSearchRelatedUsers.peopleSearchRelatedUsersPromises[0]?.promise.then(answered);
  await actions.searchPeople('Mia');
  expect(results()).toEqual(['Mia Novak', 'Eva Novak of Mia Novak']);
  expect(answered).not.toHaveBeenCalled();
});

test('details are asked for once, again after a failure, and an id cannot change the query', async () => {
  // The quote would end a string literal in the query text if it were put in unescaped.
  const hostile = 'x") { __typename } 1.2.3';
  await commands.failNext(origin, { of: '/ov2_gql', status: 500 });
  await actions.updateBasicPeopleCache([EVA]);
  expect(cached(EVA)?.requestState.error).toBeDefined();

  // Both calls start before any answer. The second finds Eva marked as loading and sends nothing.
  await Promise.all([
    actions.updateBasicPeopleCache([EVA, hostile, EVA]),
    actions.updateBasicPeopleCache([EVA]),
  ]);
  await actions.updateBasicPeopleCache([EVA, hostile]);
  expect(cached(EVA)?.person?.person?.displayName).toBe('Eva Novak');
  // One request failed and one fetched both people; the last call found everything cached.
  expect(await commands.requestsTo(origin)).toHaveLength(2);
});

test('details that arrive after a change of person are dropped', async () => {
  const loading = actions.updateBasicPeopleCache([MIA]);
  // Removes the loading mark, by which the answer would have found its place.
  actions.clearUserData();
  await loading;
  expect(cached(MIA)).toBeUndefined();
});
