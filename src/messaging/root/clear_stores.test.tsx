/*
 * Runs the feature flag hooks against a platform that answers the flags request with 20, and
 * follows one flag through loading, a failed reload and the clearing of stores. Both hooks read
 * the same store, so what one loads the other shows. The steps build on each other, each starting
 * from the flags that the last one left.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { commands } from 'vitest/browser';
import { mountHook } from '../../../tests/mount_hook';
import { ServiceSettings } from '../../bridge/service_settings';
import {
  useLoadedFeatureFlag,
  useLoadedFeatureFlags,
} from '../../services/feature_flags/feature_flags';
import { useClearStores } from './clear_stores';

const FLAGS = '/api/app/features';
const PAGES = 'max-pages-creative-tools';

let origin: string;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  origin = await commands.openPlatform({ rest: { [`GET ${FLAGS}`]: { [PAGES]: 20 } } });
  ServiceSettings.apiBase = origin;
});

afterEach(async () => {
  vi.restoreAllMocks();
  await commands.closePlatform(origin);
});

test('flags load once at a time, outlive a failed reload, and leave with their person', async () => {
  const flags = mountHook(useLoadedFeatureFlags);
  const pages = mountHook(() => useLoadedFeatureFlag(PAGES)[0]);
  const { clearUserData } = mountHook(useClearStores).latest();
  mountHook(useClearStores);
  const { load } = flags.latest()[1];
  expect([flags.latest()[0], pages.latest()]).toEqual([undefined, undefined]);

  // Two overlapping loads must share one request, hence the count of one below.
  await Promise.all([load(), load()]);
  await expect.poll(pages.latest).toBe(20);
  expect(await commands.requestsTo(origin)).toHaveLength(1);

  await commands.failNext(origin, { of: FLAGS, status: 500 });
  await load();
  pages.redraw();
  expect(pages.latest()).toBe(20);

  // Not awaited yet: the stores are cleared while the request is under way, and its late answer
  // must not bring the flags back.
  const overtaken = load();
  clearUserData();
  await overtaken;
  await expect.poll(() => flags.latest()[0]).toStrictEqual({ [PAGES]: undefined });
  await load();
  await expect.poll(pages.latest).toBe(20);
});
