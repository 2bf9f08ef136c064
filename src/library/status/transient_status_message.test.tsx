/*
 * Follows `TransientStatusMessage` on fake timers, through a change of text, a repeat of the same
 * text and an unmount.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { mount } from '../../../tests/mount';
import { TransientStatusMessage } from './transient_status_message';

afterEach(() => vi.useRealTimers());

it('calls back when it has faded out, and only a new text gives it more time', () => {
  vi.useFakeTimers();
  const onFadeOut = vi.fn();
  const pill = (text: string) => (
    <TransientStatusMessage
      statusMessage={{ text, duration: 2000 }}
      onFadeOutStatusMessage={onFadeOut}
    />
  );
  const { update, unmount } = mount(pill('Locked'));
  vi.advanceTimersByTime(2400);
  // The new text at 2400 ms starts the wait again, and the callback is due 2500 ms later.
  // Repeating that text after 2499 ms must not postpone it.
  update(pill('Unlocked'));
  vi.advanceTimersByTime(2499);
  update(pill('Unlocked'));
  expect(onFadeOut).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(onFadeOut).toHaveBeenCalledOnce();

  update(pill('Locked'));
  // Leaving the page cancels the wait, so the count stays at one.
  unmount();
  vi.runAllTimers();
  expect(onFadeOut).toHaveBeenCalledOnce();
});
