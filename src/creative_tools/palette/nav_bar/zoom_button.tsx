/*
 * Lets the user toggle the mini-map through viewport events. A press only dispatches
 * 'viewport:show:toggle'; the button's own state changes when that same event comes back through
 * its listener. Page events take the same path with show set to false.
 */
import { memo, useEffect, useState } from 'react';
import {
  dispatchViewportEvent,
  useViewportEvent,
} from '../../../canvas/engine/page/viewport_events';
import { BasicButtonStyles } from '../../../library/buttons/basic_button_styles';
import type { ForegroundMotif } from '../../../library/buttons/nav_bar_button_styles';
import { listenToPageEvent } from '../../../library/event_dispatcher';
import { Images } from '../../../library/pictures/images';
import { NavBarButton } from './nav_bar_button';

const PAGE_EVENTS = [
  'drawing:page:added',
  'drawing:page:selected',
  'drawing:page:reordered',
  'drawing:page:duplicated',
  'drawing:page:deleted',
];

const ICONS = {
  dark: Images.Icons.zoom_in_nav_black,
  light: Images.Icons.zoom_in_nav_white,
  disabled: Images.Icons.zoom_in_nav_disabled,
};

const showMiniMap = (show: boolean) => dispatchViewportEvent('viewport:show:toggle', { show });

export interface ZoomButtonProps {
  isDisabled?: boolean;
  foregroundMotif?: ForegroundMotif;
}

/** Shows and hides the mini-map, and is marked while that shows. Any change of pages hides it. */
export const ZoomButton = memo(function ZoomButton({
  isDisabled,
  foregroundMotif,
}: ZoomButtonProps) {
  const [selected, setSelected] = useState(false);
  // Following the event instead of the press keeps the mark right when a page change, or other
  // code, sends the toggle.
  useViewportEvent('viewport:show:toggle', ({ show }) => setSelected(show));
  // The empty dependency list is enough because hide uses nothing from a render. Each subscription
  // returns its own remover, and all of them must run on unmount.
  useEffect(() => {
    const hide = () => showMiniMap(false);
    const removers = PAGE_EVENTS.map((name) => listenToPageEvent(name, hide));
    return () => {
      for (const remove of removers) remove();
    };
  }, []);

  // Applied only while the button is both selected and enabled.
  const mark = foregroundMotif === 'light' ? { borderWidth: 2 } : BasicButtonStyles.blueBorder;
  return (
    <NavBarButton
      testID=":zoom-button"
      accessibilityLabel="Zoom"
      aria-pressed={selected}
      icons={ICONS}
      foregroundMotif={foregroundMotif}
      isDisabled={isDisabled}
      onPress={() => showMiniMap(!selected)}
      style={selected && !isDisabled && mark}
    />
  );
});
