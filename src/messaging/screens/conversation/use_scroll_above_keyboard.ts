import { type RefObject, useEffect } from 'react';
import { useSettings } from '../../../bridge/settings';
import { useMobileKeyboard } from '../../../services/host_keyboard';

/** Up to this version of the phone's system, the page isn't scrolled when the keyboard opens. */
const LAST_SYSTEM_WITHOUT_SCROLL = 12;

/** Scrolls to the anchor once the phone's keyboard is up. */
export function useScrollAboveKeyboard(anchor: RefObject<HTMLElement | null>): void {
  const [{ mobileKeyboardHeight: height, mobileKeyboardAnimationDuration: seconds }] =
    useMobileKeyboard();
  const [{ nativeAppConfig }] = useSettings();
  const system = nativeAppConfig?.osMajorNumber;
  const mayScroll = !system || system > LAST_SYSTEM_WITHOUT_SCROLL;

  useEffect(() => {
    if (height <= 0 || !mayScroll) return;
    const timer = setTimeout(
      () => anchor.current?.scrollIntoView({ behavior: 'smooth', block: 'nearest' }),
      seconds * 1000,
    );
    return () => clearTimeout(timer);
  }, [anchor, height, seconds, mayScroll]);
}
