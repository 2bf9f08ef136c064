import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { listen } from '../primitives/listen';
import { type ElementSource, pageElement } from '../primitives/page_element';
import type { ViewProps } from '../primitives/view';
import { View } from '../views/view';

/** Marks an element, so that handlers elsewhere can tell what was pressed. */
export const TARGET_ATTRIBUTE_NAME = 'orvane-outside-click-target';

export interface OutsideClickHandlerProps extends Omit<ViewProps, 'ref'> {
  children: ReactNode;
  /** Called when a press both started and ended elsewhere, with the nearest marked target of its end. */
  onOutsideClick: (event: Event, targetName: string | null) => void;
  disabled?: boolean;
  /** Whether to handle presses before or after the elements that they meet. */
  useCapture?: boolean;
  /** A press that ends in one of these is not reported. */
  ignoreNodes?: ElementSource[];
}

/** Content that is portalled elsewhere in the page, such as a dialog, counts as outside. */
export function OutsideClickHandler({
  onOutsideClick,
  disabled = false,
  useCapture: capture = true,
  ignoreNodes = [],
  ...props
}: OutsideClickHandlerProps) {
  const content = useRef<HTMLDivElement>(null);

  const listenInPhase = useEffectEvent((listeners: Parameters<typeof listen>[1]) =>
    listen(document, listeners, capture),
  );
  const finish = useEffectEvent((event: Event) => {
    const isInside = [content, ...ignoreNodes].some((source) => holds(source, event));
    if (!isInside) onOutsideClick(event, nameOfTarget(event));
  });

  useEffect(() => {
    if (disabled) return;
    let stopWaiting = () => {};
    const start = (event: Event) => {
      if (holds(content, event)) return;
      stopWaiting();
      stopWaiting = listenInPhase({ mouseup: end, touchend: end });
    };
    const end = (event: Event) => {
      stopWaiting();
      finish(event);
    };
    const stop = listenInPhase({ mousedown: start, touchstart: start });
    return () => {
      stop();
      stopWaiting();
    };
  }, [disabled]);

  return <View {...props} ref={content} />;
}

function holds(source: ElementSource, { target }: Event): boolean {
  return target instanceof Node && (pageElement(source)?.contains(target) ?? false);
}

/** The nearest marked element around what an event happened to. */
function nameOfTarget({ target }: Event): string | null {
  const marked = `[${TARGET_ATTRIBUTE_NAME}]:not([${TARGET_ATTRIBUTE_NAME}=""])`;
  const element = target instanceof Element ? target.closest(marked) : null;
  return element?.getAttribute(TARGET_ATTRIBUTE_NAME) ?? null;
}

export interface OutsideClickTargetProps extends ViewProps {
  /** The name that handlers get. It stays the one given at first. */
  target: string;
}

export function OutsideClickTarget({ target, ...props }: OutsideClickTargetProps) {
  const [mark] = useState({ [TARGET_ATTRIBUTE_NAME]: target });
  return <View {...props} {...mark} />;
}
