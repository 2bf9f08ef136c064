/*
 * Checks the pauses after which a failed catch-up is repeated, and that a pending repeat is
 * dropped when the store is cleared or the hook unmounts. Failures are written straight into the
 * store, and the clock is then moved to just before and exactly onto the end of each pause.
 */
import { defaultRegistry } from 'react-sweet-state';
import { afterEach, expect, test, vi } from 'vitest';
import { mountHook } from '../../../../tests/mount_hook';
import { until } from '../../../../tests/page_input';
import { ApiError } from '../../../services/rest/api_error';
import { messagingStore } from '../../core/store/messaging_store';
import { useCatchUp } from './use_catch_up';

const { storeState, actions } = defaultRegistry.getStore(messagingStore);

afterEach(() => {
  actions.clearUserData();
  vi.useRealTimers();
});

test('a failed catch-up is tried again after growing pauses, and for nobody who left', async () => {
  // Has to precede the mount, or the hook's timers would be real and not counted.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const catchUp = vi.fn();
  const { unmount } = mountHook(() => useCatchUp(catchUp));
  // The hook holds its calls back until the window has focus.
  window.dispatchEvent(new Event('focus'));
  const untilWaiting = (timers: number) => until(() => vi.getTimerCount() === timers);
  const fail = (times: number) => {
    const failedCatchUp = { error: new ApiError('down'), times };
    storeState.setState({ ...storeState.getState(), failedCatchUp });
    return untilWaiting(1);
  };

  // The pause doubles from 1000 ms: 1000 * 2 ** 1 gives 2000 for the second failure. For the
  // twentieth the doubling far exceeds the limit, so 15,000 applies.
  for (const [times, pause] of [
    [1, 1000],
    [2, 2000],
    [20, 15_000],
  ] as const) {
    await fail(times);
    vi.advanceTimersByTime(pause - 1);
    expect(vi.getTimerCount()).toBe(1);
    vi.advanceTimersByTime(1);
    await until(() => catchUp.mock.calls.length > 0);
    catchUp.mockClear();
  }

  await fail(1);
  actions.clearUserData();
  await untilWaiting(0);
  await fail(1);
  unmount();
  await untilWaiting(0);
  expect(catchUp).not.toHaveBeenCalled();
});
