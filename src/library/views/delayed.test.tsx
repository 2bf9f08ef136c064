/*
 * Checks on a faked clock when the delayed content appears.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { mount } from '../../../tests/mount';
import { Delayed } from './delayed';

afterEach(() => vi.useRealTimers());

it('shows its content after the delay, counted anew when that changes', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const page = mount(<Delayed delay={100}>late</Delayed>);
  vi.advanceTimersByTime(99);
  // The first timer has 1 ms to go; the new delay drops it and waits a full 150 ms from here.
  page.update(<Delayed delay={150}>late</Delayed>);
  vi.advanceTimersByTime(149);
  expect(page.host.textContent).toBe('');
  vi.advanceTimersByTime(1);
  await expect.poll(() => page.host.textContent).toBe('late');
  // Content that is already shown stays, even under a longer delay.
  page.update(<Delayed delay={1000}>late</Delayed>);
  expect(page.host.textContent).toBe('late');
  page.unmount();
});
