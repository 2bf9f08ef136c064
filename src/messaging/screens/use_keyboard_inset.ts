import { type CSSProperties, type RefObject, useEffect } from 'react';
import { useSettings } from '../../bridge/settings';
import { useMobileKeyboard } from '../../services/host_keyboard';

/** Up to this version of the phone's system, the page isn't scrolled when the keyboard opens. */
const LAST_SYSTEM_WITHOUT_SCROLL = 12;

/** The style of a column that ends above the phone's keyboard. Once that is up, the anchor shows. */
export function useKeyboardInset(anchor?: RefObject<HTMLElement | null>): CSSProperties {
  const [{ mobileKeyboardHeight: height, mobileKeyboardAnimationDuration: seconds }] =
    useMobileKeyboard();
  const [{ nativeAppConfig }] = useSettings();
  const system = nativeAppConfig?.osMajorNumber;
  const mayScroll = !system || system > LAST_SYSTEM_WITHOUT_SCROLL;

  useEffect(() => {
    if (height <= 0 || !mayScroll) return;
    const timer = setTimeout(
      () => anchor?.current?.scrollIntoView({ behavior: 'smooth', block: 'nearest' }),
      seconds * 1000,
    );
    return () => clearTimeout(timer);
  }, [anchor, height, seconds, mayScroll]);

  return { height: `calc(100% - ${height}px)`, transition: `height ${seconds}s ease-out` };
}
