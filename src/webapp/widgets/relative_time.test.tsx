/*
 * Runs RelativeTime on a faked clock and checks its wording and that no interval is left after
 * blur or unmount.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { mount } from '../../../tests/mount';
import { RelativeTime } from './relative_time';

afterEach(() => vi.useRealTimers());

test('a relative time is kept current only while the window has the focus', async () => {
  vi.useFakeTimers({
    now: Date.UTC(2024, 0, 1, 11, 56),
    toFake: ['Date', 'setInterval', 'clearInterval'],
  });
  const { host, unmount } = mount(<RelativeTime ts="2024-01-01T12:00:00.000" />);
  // The clock may be slow.
  expect(host.textContent).toBe('a few seconds ago');
  // From 11:56, nine minutes lead to 12:05, five past the given time.
  vi.advanceTimersByTime(9 * 60_000);
  await expect.poll(() => host.textContent).toBe('5 minutes ago');
  vi.advanceTimersByTime(60_000);
  await expect.poll(() => host.textContent).toBe('6 minutes ago');

  window.dispatchEvent(new Event('blur'));
  expect(vi.getTimerCount()).toBe(0);
  vi.advanceTimersByTime(3_600_000);
  // It is now 13:06. No interval ran in that hour, so the focus event itself must refresh the
  // text.
  window.dispatchEvent(new Event('focus'));
  await expect.poll(() => host.textContent).toBe('an hour ago');
  unmount();
  expect(vi.getTimerCount()).toBe(0);
});
