/*
 * Drives the listener hook with host broadcasts and reads the resulting height and duration
 * through a second hook on the same store.
 */
import { expect, test } from 'vitest';
import { mountHook } from '../../tests/mount_hook';
import { nativeBridgeMessageHandler as host } from '../bridge/native_bridge';
import { useMobileKeyboard, useMobileKeyboardListener } from './host_keyboard';

test('the page knows how much of it the phone’s keyboard covers', async () => {
  mountHook(useMobileKeyboardListener);
  const keyboard = mountHook(() => useMobileKeyboard()[0]);
  const height = () => keyboard.latest().mobileKeyboardHeight;
  const duration = () => keyboard.latest().mobileKeyboardAnimationDuration;
  const change = { type: 'keyboardHeightChanged', keyboardHeight: 300 };

  host.broadcast('keyboard', { ...change, keyboardAnimationDuration: 0.25 });
  // Has to be ignored for its type: taking it would turn the height to 1.
  host.broadcast('keyboard', { type: 'keyboardShown', keyboardHeight: 1 });
  await expect.poll(() => [height(), duration()]).toEqual([300, 0.25]);
  // Carries no duration, so 0.25 falls back to 0.
  host.broadcast('keyboard', change);
  await expect.poll(() => [height(), duration()]).toEqual([300, 0]);
});
