import { type KeyboardEvent, useLayoutEffect, useRef } from 'react';
import type { ObjectContextMenuMode } from '../../../canvas/view/selection/interaction_store';
import { useBackKey } from '../../../library/back_key';
import type { ViewProps } from '../../../library/primitives/view';

const CONTROLS = 'input, [tabindex]:not([aria-disabled])';

const ARROW_STEPS: Record<string, number> = {
  ArrowDown: 1,
  ArrowRight: 1,
  ArrowUp: -1,
  ArrowLeft: -1,
};

const SUBMENUS: ObjectContextMenuMode[] = ['style_open', 'order_open', 'lock_open'];

const controlsIn = (layer: Element | null) => [
  ...(layer?.querySelectorAll<HTMLElement>(CONTROLS) ?? []),
];

/**
 * Each mode of the menu has controls of its own, and the focus follows from one to the next. In an open
 * menu Tab and the arrows go round, and Escape and the phone's back key go one step back. Returns props for
 * the menu's layer.
 */
export function useMenuKeyboard(
  mode: ObjectContextMenuMode,
  setMode: (mode: ObjectContextMenuMode) => void,
  isLoading: boolean,
): ViewProps {
  const layer = useRef<HTMLDivElement>(null);
  // React tells of no blur when it removes the focused control, so this outlasts that.
  const hasFocus = useRef(false);
  // The voice editor takes the focus also from a finger, which has no use for a focus ring afterwards.
  const isByFinger = useRef(false);
  const modeBefore = useRef(mode);
  const controlsBefore = useRef<HTMLElement[]>([]);
  const submenuOpener = useRef<string>(undefined);
  // The voice editor is a dialog with keys of its own.
  const hasKeys = mode !== 'collapsed' && mode !== 'audio_open';
  const goBack = () => setMode(SUBMENUS.includes(mode) ? 'open' : 'collapsed');
  useBackKey(goBack, hasKeys);

  useLayoutEffect(() => {
    const controls = controlsIn(layer.current);
    const before = controlsBefore.current;
    controlsBefore.current = controls;
    // Only the shortcut opens the editor without the menu: the keys that follow are the address.
    const isByShortcut = mode === 'link_insert' && modeBefore.current === 'collapsed';
    modeBefore.current = mode;
    const isFollowed = hasFocus.current && !isByFinger.current;
    if (isLoading || !(isFollowed || isByShortcut)) return;
    const opener = controls.find(({ dataset }) => dataset.testid === submenuOpener.current);
    const next =
      opener && mode === 'open' ? opener : controls.find((each) => !before.includes(each));
    if (mode === 'collapsed') submenuOpener.current = undefined;
    next?.focus({ preventScroll: true });
  }, [mode, isLoading]);

  function onKeyDownCapture(event: KeyboardEvent<HTMLElement>) {
    const target = event.target as HTMLElement;
    isByFinger.current = false;
    if (!hasKeys) return;
    if (mode === 'open') submenuOpener.current = target.dataset.testid;
    const step = stepOf(event);
    if (step) {
      const controls = controlsIn(layer.current);
      controls.at((controls.indexOf(target) + step) % controls.length)?.focus();
    } else if (event.key === 'Escape') {
      goBack();
    } else {
      return;
    }
    // The same keys would move or deselect the object.
    event.preventDefault();
    event.stopPropagation();
  }

  return {
    ref: layer,
    onKeyDownCapture,
    onTouchStartCapture() {
      isByFinger.current = true;
    },
    onFocus() {
      hasFocus.current = true;
    },
    onBlur() {
      hasFocus.current = false;
    },
  };
}

function stepOf({
  key,
  shiftKey,
  ctrlKey,
  metaKey,
  altKey,
  target,
}: KeyboardEvent): number | undefined {
  if (ctrlKey || metaKey || altKey) return undefined;
  if (key === 'Tab') return shiftKey ? -1 : 1;
  return target instanceof HTMLInputElement ? undefined : ARROW_STEPS[key];
}
