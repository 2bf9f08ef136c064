import { FocusTrap } from 'focus-trap-react';
import { cloneElement, type ReactElement, useContext, useEffect, useRef, useState } from 'react';
import { useBackKey } from '../back_key';
import { useHotkey } from '../input/hotkeys';
import { LAYER_CLASS, LayerContext, topLayer } from '../layers';
import { listen } from '../primitives/listen';
import type { ViewProps } from '../primitives/view';

export interface FocusHolderProps {
  /** The view whose controls the Tab key goes round in. */
  children: ReactElement<ViewProps>;
  isActive?: boolean;
  /** Called only while no other layer covers this one. */
  onEscape?: (event: KeyboardEvent) => void;
  /** For the phone's back key, which else does what Escape does. */
  onBack?: () => void;
}

/** Makes a view a layer: it takes the keyboard focus, keeps it while it is on top, and gives it back when it goes. */
export function FocusHolder({ children, isActive = true, onEscape, onBack }: FocusHolderProps) {
  const view = useRef<HTMLDivElement>(null);
  const around = useContext(LayerContext);
  const trap = useRef<{ pause(): void; unpause(): void }>(null);
  // The browser rings what a script focuses. On a phone that looks like a choice already made, so it waits for the
  // first sign of a keyboard.
  const [hidesRing, setHidesRing] = useState(
    () => !document.activeElement?.matches(':focus-visible:not(.orvane-hidden-focus *)'),
  );

  useHotkey('Escape', (event) => {
    if (topLayer() === view.current) onEscape?.(event);
  });
  useBackKey(
    onBack ?? (() => onEscape?.(new KeyboardEvent('keydown', { key: 'Escape' }))),
    isActive,
    view,
  );

  useEffect(
    () =>
      listen(window, {
        focusin: ({ target, relatedTarget: from }) => {
          const isInside = (node: EventTarget | null) =>
            view.current?.contains(node as Node | null);
          if (!isInside(target)) {
            // Two layers that both insist would take the focus from each other without end.
            if (topLayer() !== view.current) trap.current?.pause();
          } else if (!isInside(from)) trap.current?.unpause();
        },
      }),
    [],
  );

  return (
    <LayerContext value={isActive ? view : around}>
      <FocusTrap
        active={isActive}
        focusTrapOptions={{
          // A view without a control takes the focus itself.
          fallbackFocus: () => view.current as HTMLElement,
          // After Escape the focus may leave. It is given back only when the view goes.
          escapeDeactivates: () => {
            trap.current?.pause();
            return false;
          },
          onActivate: (activation) => {
            trap.current = activation.trap;
          },
        }}
      >
        {cloneElement(children, {
          ref: view,
          tabIndex: -1,
          className: [isActive && LAYER_CLASS, hidesRing && 'orvane-hidden-focus']
            .filter(Boolean)
            .join(' '),
          onKeyDownCapture: ({ key }) => {
            if (key === 'Tab') setHidesRing(false);
          },
        })}
      </FocusTrap>
    </LayerContext>
  );
}
