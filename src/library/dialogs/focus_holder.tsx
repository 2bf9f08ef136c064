import { FocusTrap } from 'focus-trap-react';
import { cloneElement, type ReactElement, useEffect, useRef, useState } from 'react';
import { KIT_LAYERS } from '../input/hotkeys';
import { listen } from '../primitives/listen';
import type { ViewProps } from '../primitives/view';

export interface FocusHolderProps {
  /** The view whose controls the Tab key goes round in. */
  children: ReactElement<ViewProps>;
  isActive?: boolean;
}

/** Moves the keyboard focus into a view, keeps it there, and gives it back when the view goes. */
export function FocusHolder({ children, isActive = true }: FocusHolderProps) {
  const view = useRef<HTMLDivElement>(null);
  const trap = useRef<{ pause(): void; unpause(): void }>(null);
  // The browser rings what a script focuses. On a phone that looks like a choice already made, so it waits for the
  // first sign of a keyboard.
  const [hidesRing, setHidesRing] = useState(
    () => !document.activeElement?.matches(':focus-visible'),
  );

  useEffect(
    () =>
      listen(window, {
        focusin: ({ target, relatedTarget: from }) => {
          const isInside = (node: EventTarget | null) =>
            view.current?.contains(node as Node | null);
          if (!isInside(target)) {
            if (isInLaterKitLayer(target, view.current)) trap.current?.pause();
          } else if (!isInside(from)) trap.current?.unpause();
        },
      }),
    [],
  );

  return (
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
        className: hidesRing ? 'orvane-hidden-focus' : undefined,
        onKeyDownCapture: ({ key }) => {
          if (key === 'Tab') setHidesRing(false);
        },
      })}
    </FocusTrap>
  );
}

/**
 * The component kit's own dialogs hold the focus as well. One that opens over the view may have it: two that both
 * insist would take it from each other without end.
 */
function isInLaterKitLayer(target: EventTarget | null, view: Element | null): boolean {
  const layer = target instanceof Element ? target.closest(KIT_LAYERS) : null;
  if (!layer || !view) return false;
  return Boolean(view.compareDocumentPosition(layer) & Node.DOCUMENT_POSITION_FOLLOWING);
}
