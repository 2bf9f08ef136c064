import { type MouseEvent, type ReactNode, useEffect, useRef, useState } from 'react';
import { useBackKey } from '../../../../library/back_key';
import { useHotkey } from '../../../../library/input/hotkeys';
import { PanZoom, type PanZoomHandle } from '../../../../one_up/gestures/pan_zoom';
import type { Size } from '../../../../one_up/page/picture_fit';

const ZOOMED_FLAG_DELAY_MS = 100;
const KEY_PAN_PX = 80;

/** A double click on one of these controls presses it twice, and doesn't zoom. */
const CONTROLS = 'a, button, input, video, [role="button"], [role="slider"], .video-js';

interface ZoomWrapperProps {
  /** The shape of what fills it, if that is not its own: panning ends at the edges of this. */
  picture?: Size;
  children: ReactNode | ((isZoomed: boolean) => ReactNode);
}

/** Zooms its content by a pinch, a double click or the keys + and -. It fills its parent. */
export function ZoomWrapper({ picture, children }: ZoomWrapperProps) {
  const panZoom = useRef<PanZoomHandle>(null);
  const [isScaled, setIsScaled] = useState(false);
  // A little late, so that the end of the gesture that zoomed out turns no page.
  const [isZoomed, setIsZoomed] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsZoomed(isScaled), ZOOMED_FLAG_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isScaled]);

  const panBy = (x: number, y: number) => () =>
    isZoomed && panZoom.current?.panBy(x * KEY_PAN_PX, y * KEY_PAN_PX);
  useHotkey('+', () => isScaled || panZoom.current?.toggle());
  useHotkey('-', () => panZoom.current?.reset());
  useBackKey(() => panZoom.current?.reset(), isScaled);
  useHotkey('ArrowLeft', panBy(1, 0));
  useHotkey('ArrowRight', panBy(-1, 0));
  useHotkey('ArrowUp', panBy(0, 1));
  useHotkey('ArrowDown', panBy(0, -1));

  function toggleZoom({ target, clientX: x, clientY: y }: MouseEvent): void {
    if (target instanceof Element && !target.closest(CONTROLS)) panZoom.current?.toggle({ x, y });
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: keys do the same.
    <div style={{ height: '100%', width: '100%' }} onDoubleClick={toggleZoom}>
      <PanZoom ref={panZoom} picture={picture} onZoomChange={setIsScaled}>
        {typeof children === 'function' ? children(isZoomed) : children}
      </PanZoom>
    </div>
  );
}
