/*
 * Mounts a still frame that catches the pointers and a layer inside it that holds the children,
 * and hands both to one `ZoomGestures`, which lasts as long as the component is mounted.
 * `trackGesture` feeds it the movements, the window's resizing makes it fit again, and the handle
 * lets a parent drive it.
 */
import {
  type CSSProperties,
  type ReactNode,
  type Ref,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
} from 'react';
import { listen } from '../../library/primitives/listen';
import type { Size } from '../page/picture_fit';
import { trackGesture } from './track_gesture';
import { ZoomGestures } from './zoom_gestures';

export type PanZoomHandle = Pick<ZoomGestures, 'toggle' | 'panBy' | 'reset'>;

interface PanZoomProps {
  ref?: Ref<PanZoomHandle>;
  /** The size of the picture in it, in whatever unit. */
  picture: Size | undefined;
  onZoomChange: (isZoomed: boolean) => void;
  children: ReactNode;
}

const FRAME: CSSProperties = {
  height: '100%',
  width: '100%',
  // What is merely hidden the browser scrolls to, once it has the focus.
  overflow: 'clip',
  touchAction: 'none',
  userSelect: 'none',
};
/**
 * The default origin is the middle: a layer 400 pixels wide, scaled by 2, would then also move its
 * left edge by -200. From the corner, scaling leaves that edge in place.
 */
const LAYER: CSSProperties = {
  height: '100%',
  width: '100%',
  transformOrigin: '0 0',
  willChange: 'transform',
};

/** Holds a screen that two fingers zoom. Its moves are never rendered by React. */
export function PanZoom({ ref, picture, onZoomChange, children }: PanZoomProps) {
  const frame = useRef<HTMLDivElement>(null);
  const layer = useRef<HTMLDivElement>(null);
  const gestures = useRef<ZoomGestures>(null);

  useLayoutEffect(() => {
    if (!frame.current || !layer.current) return;
    const made = new ZoomGestures(frame.current, layer.current);
    gestures.current = made;
    const stopTracking = trackGesture(frame.current, made);
    const stopListening = listen(window, { resize: () => made.fit() });
    return () => {
      stopTracking();
      stopListening();
    };
  }, []);
  // Without a dependency list this runs after every render, so the gestures see the latest props.
  // It must stand below the effect that creates them, or the first render's props would be missed.
  useLayoutEffect(() => {
    if (gestures.current) Object.assign(gestures.current, { picture, onZoomChange });
  });
  useImperativeHandle(
    ref,
    () => ({
      toggle: (about) => gestures.current?.toggle(about) ?? false,
      panBy: (dx, dy) => gestures.current?.panBy(dx, dy),
      reset: () => gestures.current?.reset(),
    }),
    [],
  );

  return (
    <div ref={frame} data-testid="pan-zoom-component" style={FRAME}>
      <div ref={layer} style={LAYER}>
        {children}
      </div>
    </div>
  );
}
