import { useContext, useEffect, useEffectEvent } from 'react';
import { LayerContext, layersFromTop, type OwnLayer } from './layers';

/**
 * The phone's back key closes what lies on top, one thing a press. Each page's entry hands the host's
 * presses to `pressBackKey`, and goes one screen back itself when nothing took them.
 */

interface BackKeyTaker {
  layer: OwnLayer;
  take(mayLeaveApp: boolean): void;
}

/** The newest is the last. */
const takers: BackKeyTaker[] = [];

/**
 * Takes the presses of the back key while it is active and no layer covers the component: for a menu,
 * a popover or a playing video. Dialogs and sheets do it by themselves.
 */
export function useBackKey(
  onBack: (mayLeaveApp: boolean) => void,
  isActive = true,
  ownLayer?: OwnLayer,
): void {
  const around = useContext(LayerContext);
  const layer = ownLayer ?? around;
  const take = useEffectEvent(onBack);
  useEffect(() => {
    if (!isActive) return;
    const taker = { layer, take: (mayLeaveApp: boolean) => take(mayLeaveApp) };
    takers.push(taker);
    return () => {
      takers.splice(takers.indexOf(taker), 1);
    };
  }, [isActive, layer]);
}

/** Returns whether anything took the press. */
export function pressBackKey(mayLeaveApp = true): boolean {
  for (const layer of [...layersFromTop(), document.body]) {
    const taker = takers
      .filter((one) => layer.contains(one.layer?.current ?? document.body))
      .at(-1);
    if (taker) {
      taker.take(mayLeaveApp);
      return true;
    }
    // A dialog that nobody may close is part of what it stands on, which gets the key.
    if (layer.matches('.MuiDialog-root')) continue;
    if (layer === document.body) break;
    // Menus and drawers of MUI know this key only.
    layer.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
    return true;
  }
  return false;
}
