/*
 * Draws a small picture of the page with a window over the visible part, and turns gestures on it
 * into pans and zooms of the canvas. Viewport events flow in and the callbacks flow out, so the
 * window follows what the canvas reports, not the gesture itself. Pans move the window by writing
 * its style, without a render; zooms render, because they change its size. The latest view is also
 * kept in a ref, which placing and gestures read.
 */
import type { TMat2D, TSize } from 'fabric';
import {
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { HIDE_TOOL_ON_DRAWING_DISTANCE_PIXELS, TO_THE_EDGE } from '../../../library/input/hit_slop';
import { TouchTracker, type TouchTrackerHandle } from '../../../library/input/touch_tracker';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { Image } from '../../../library/views/image';
import { View } from '../../../library/views/view';
import type { ScaledImageData } from '../page/page_picture';
import { useViewportEvent } from '../page/viewport_events';
import { type ViewportControls, ViewportGestures } from './viewport_gestures';
import { pictureSizeFor, windowPlace } from './viewport_layout';
import { ZoomButtons } from './viewport_zoom_buttons';

/** Below this height of the picture there is no room for large buttons. */
const HEIGHT_FOR_LARGE_BUTTONS = 70;

export interface ViewportHandle {
  /** The size of the picture of the page. */
  controlDimensions: TSize;
}

export interface ViewportProps {
  ref?: Ref<ViewportHandle>;
  canvasDimensions: TSize;
  /** In pixels of the canvas. */
  onPan: ViewportControls['onPan'];
  onZoomIn: () => void;
  /** `fully` asks for the whole page. */
  onZoomOut: (fully?: boolean) => void;
  /**
   * False takes the mini-map out of the layout. This is separate from the show event, which folds
   * it and also zooms out.
   */
  visible?: boolean;
}

/**
 * The window dims its surroundings with a shadow that spreads 500 pixels, and the picture box cuts
 * that shadow off at its own edge.
 */
const styles = StyleSheet.create({
  tracker: { position: 'relative' },
  gone: { display: 'none' },
  slider: { position: 'relative', transitionProperty: 'right', transitionDuration: '0.5s' },
  frame: {
    backgroundColor: Colors.white,
    borderBottomLeftRadius: 4,
    borderBottomRightRadius: 12,
    borderColor: Colors.white,
    borderTopLeftRadius: 4,
    borderTopRightRadius: 12,
    borderWidth: 2,
    flexDirection: 'row',
    margin: 10,
    overflow: 'hidden',
    shadowColor: Colors.transparentBlack20,
    shadowRadius: 6,
    transitionDuration: '0.3s',
    transitionProperty: 'opacity, height',
  },
  folded: { height: 0, opacity: 0 },
  pictureBox: {
    alignItems: 'center',
    backgroundColor: Colors.darkGray,
    borderRadius: 4,
    borderWidth: 1,
    cursor: 'move',
    justifyContent: 'center',
    overflow: 'hidden',
    touchAction: 'none',
    userSelect: 'none',
    WebkitUserSelect: 'none',
  },
  picture: { height: '100%' },
  window: {
    borderColor: Colors.white,
    borderRadius: 2,
    borderWidth: 1,
    boxShadow: '0 0 0 500px rgba(0, 0, 0, 0.6)',
    left: 0,
    position: 'absolute',
    top: 0,
  },
});

/** The mini-map: the whole page in small, with a window over the part that the canvas shows. */
export function Viewport({
  ref,
  canvasDimensions,
  onPan,
  onZoomIn,
  onZoomOut,
  visible = true,
}: ViewportProps) {
  const [{ zoom }, setView] = useState({ zoom: 1 });
  const [isShown, setShown] = useState(false);
  const [pictureAddress, setPictureAddress] = useState<string>();
  const picture = pictureSizeFor(canvasDimensions);
  useImperativeHandle(ref, () => ({ controlDimensions: picture }));

  const tracker = useRef<TouchTrackerHandle>(null);
  const pictureBox = useRef<HTMLDivElement>(null);
  const windowBox = useRef<HTMLDivElement>(null);
  // What the canvas shows by now, also when that isn't rendered here yet.
  const seen = useRef<{ zoom: number; viewport?: TMat2D }>({ zoom });

  // Does nothing until a first event has brought a viewport; until then the window keeps its place
  // at the top left.
  const placeWindow = useEffectEvent(() => {
    const { zoom: seenZoom, viewport } = seen.current;
    if (!viewport || !windowBox.current) return;
    const { left, top } = windowPlace(seenZoom, viewport, canvasDimensions, picture);
    Object.assign(windowBox.current.style, { left: `${left}px`, top: `${top}px` });
  });
  // Without a dependency list it follows each render of this component, before the browser paints,
  // so a new window size never shows at the old place.
  useLayoutEffect(() => placeWindow());
  useViewportEvent('viewport:pan:changed', (view) => {
    // Stored before placing, because `placeWindow` reads the view from the ref.
    seen.current = view;
    placeWindow();
  });
  useViewportEvent('viewport:zoom:changed', (view) => {
    // The ref is up to date at once, so a gesture that goes on before the render already reckons
    // with the new zoom.
    seen.current = view;
    setView(view);
  });
  useViewportEvent('viewport:show:toggle', ({ show }) => {
    setShown(show);
    // The mini-map's own controls are out of reach once it is folded, so the page goes back to
    // being shown whole.
    if (!show) onZoomOut(true);
  });

  // Guards against pictures that load out of order. If A is asked for, then B, and A finishes
  // last, the ref holds B and A is dropped. A picture that fails gives undefined, and the address
  // shown before remains.
  const newest = useRef<ScaledImageData>(undefined);
  useViewportEvent('drawing:thumbnail:changed', async ({ uncropped }) => {
    newest.current = uncropped;
    const image = await uncropped?.loadImage().catch(() => undefined);
    if (image && newest.current === uncropped) setPictureAddress(image.src);
  });

  // Called by the gestures whenever they need it, so they get the props of the latest render
  // though they were set up only once.
  const getControls = useEffectEvent((): ViewportControls => {
    const { zoom: seenZoom } = seen.current;
    return { zoom: seenZoom, canvas: canvasDimensions, picture, onPan, onZoomIn, onZoomOut };
  });
  // Set up once on mounting, so a render in the middle of a drag doesn't replace the listeners.
  // What `listenOn` returns serves as the clean-up.
  useEffect(() => {
    const area = tracker.current?.getNode();
    if (!pictureBox.current || !area) return;
    return new ViewportGestures(() => getControls()).listenOn(pictureBox.current, area);
  }, []);

  // Measured while it unfolds, the mini-map would seem smaller than it gets.
  useEffect(() => {
    tracker.current?.measureInWindow();
    // Keeps the measured position but replaces the size with the unfolded one: a picture of 152 x
    // 114 gives 202 x 134. It is repeated after each render, as the picture's size may have
    // changed.
    queueMicrotask(() => {
      const { x = 0, y = 0 } = tracker.current?.getNodeBounds() ?? {};
      tracker.current?.setNodeBounds({
        x,
        y,
        width: picture.width + 50,
        height: picture.height + 20,
      });
    });
  });

  return (
    <TouchTracker
      ref={tracker}
      hitSlopLeft={TO_THE_EDGE}
      hitSlopRight={HIDE_TOOL_ON_DRAWING_DISTANCE_PIXELS}
      hitSlopBottom={HIDE_TOOL_ON_DRAWING_DISTANCE_PIXELS}
      style={[styles.tracker, !visible && styles.gone]}
    >
      {(isTouched, isTouchTarget) => {
        // A touch nearby that isn't meant for the mini-map pushes it left by its picture's width
        // and 60 more. It also stops taking presses meanwhile, so the stroke can go on beneath it.
        const isAside = isTouched && !isTouchTarget;
        return (
          <View
            pointerEvents={isShown ? 'box-none' : 'none'}
            style={[styles.slider, { right: isAside ? picture.width + 60 : 0 }]}
          >
            <View
              testID=":viewport-container"
              pointerEvents={isAside ? 'none' : 'box-none'}
              style={[styles.frame, isShown ? { height: picture.height + 4 } : styles.folded]}
            >
              <View ref={pictureBox} style={[styles.pictureBox, { height: picture.height }]}>
                <Image source={pictureAddress} style={[styles.picture, { width: picture.width }]} />
                <View
                  ref={windowBox}
                  pointerEvents="none"
                  style={[
                    styles.window,
                    { width: picture.width / zoom, height: picture.height / zoom },
                  ]}
                />
              </View>
              <ZoomButtons
                zoom={zoom}
                isLarge={picture.height > HEIGHT_FOR_LARGE_BUTTONS}
                isDisabled={!isShown}
                onZoomIn={onZoomIn}
                onZoomOut={onZoomOut}
              />
            </View>
          </View>
        );
      }}
    </TouchTracker>
  );
}
