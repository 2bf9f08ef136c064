import {
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { listen } from '../primitives/listen';
import { type MeasuredDimensions, measure, measureSoon } from '../primitives/measure';
import type { ComponentHandle } from '../primitives/page_element';
import type { StyleValue } from '../primitives/style';
import { View } from '../views/view';

export interface NodeBounds {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface TouchTrackerHandle extends ComponentHandle {
  measureInWindow(): void;
  /** Where presses count as over the content, in the window. */
  getNodeBounds(): Partial<NodeBounds>;
  setNodeBounds(bounds: NodeBounds): void;
}

export interface TouchTrackerProps {
  ref?: Ref<TouchTrackerHandle>;
  /** `isTouched`: a press is over the content or near it. `isTouchTarget`: it started on the content. */
  children: (isTouched: boolean, isTouchTarget: boolean) => ReactNode;
  /** How far from each edge a press still counts as near, in pixels. */
  hitSlopLeft?: number;
  hitSlopRight?: number;
  hitSlopTop?: number;
  hitSlopBottom?: number;
  /** Any value whose change moves the content, which is then measured again. */
  dimensions?: object;
  style?: StyleValue;
}

const AWAY = { isTouched: false, isTouchTarget: false };

const UNMEASURED: NodeBounds = {
  x: Number.NaN,
  y: Number.NaN,
  width: Number.NaN,
  height: Number.NaN,
};

function boundsOf({ pageX: x, pageY: y, width, height }: MeasuredDimensions): NodeBounds {
  return { x, y, width, height };
}

type Point = Pick<Touch, 'clientX' | 'clientY'>;

/** Watches every press on the page, so that a panel can get out of the way of one that passes over it. */
export function TouchTracker({
  ref,
  children,
  hitSlopLeft = 0,
  hitSlopRight = 0,
  hitSlopTop = 0,
  hitSlopBottom = 0,
  dimensions,
  style,
}: TouchTrackerProps) {
  const [{ isTouched, isTouchTarget }, draw] = useState(AWAY);
  // Several events may come before the next render.
  const latest = useRef(AWAY);
  const element = useRef<HTMLDivElement>(null);
  const bounds = useRef(UNMEASURED);
  const areBoundsGiven = useRef(false);
  const isPressed = useRef(false);

  const [measureInWindow] = useState(() => () => {
    measureSoon(element, (measured) => {
      bounds.current = boundsOf(measured);
      areBoundsGiven.current = false;
    });
  });
  useImperativeHandle(
    ref,
    () => ({
      measureInWindow,
      getNode: () => element.current,
      getNodeBounds: () => (element.current ? bounds.current : {}),
      setNodeBounds({ x, y, width, height }) {
        if (!element.current) return;
        bounds.current = { x, y, width, height };
        areBoundsGiven.current = true;
      },
    }),
    [measureInWindow],
  );

  const isNear = ({ clientX, clientY }: Point) => {
    const { x, y, width, height } = bounds.current;
    return (
      x - hitSlopLeft < clientX &&
      clientX < x + width + hitSlopRight &&
      y - hitSlopTop < clientY &&
      clientY < y + height + hitSlopBottom
    );
  };
  // Every move on the page comes by here: only a new result may cause a render.
  const update = (change: Partial<typeof AWAY>) => {
    const last = latest.current;
    const next = { ...last, ...change };
    if (next.isTouched === last.isTouched && next.isTouchTarget === last.isTouchTarget) return;
    latest.current = next;
    draw(next);
  };
  const start = useEffectEvent((point: Point | undefined, target: EventTarget | null) => {
    isPressed.current = true;
    // A neighbour may have pushed the content aside since it was measured.
    if (element.current && !areBoundsGiven.current) {
      bounds.current = boundsOf(measure(element.current));
    }
    const isOnContent = target instanceof Node && (element.current?.contains(target) ?? false);
    if (point) update({ isTouched: isNear(point), isTouchTarget: isOnContent });
  });
  const move = useEffectEvent((point: Point | undefined) => {
    if (point) update({ isTouched: isPressed.current && isNear(point) });
  });
  const end = useEffectEvent(() => {
    isPressed.current = false;
    update(AWAY);
  });

  useEffect(() => {
    const release = () => end();
    const stops = [
      listen(
        window,
        {
          mousedown: (event) => start(event, event.target),
          mousemove: (event) => move(event),
          touchstart: (event) => start(event.touches[0], event.target),
          touchmove: (event) => move(event.changedTouches[0]),
          resize: measureInWindow,
        },
        false,
      ),
      // Whoever keeps a release to himself would leave the panel out of reach.
      listen(window, { mouseup: release, touchend: release, touchcancel: release }),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [measureInWindow]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the content moves when they change.
  useEffect(measureInWindow, [dimensions]);

  return (
    <View ref={element} pointerEvents="box-none" style={[{ overflow: 'hidden' }, style]}>
      {children(isTouched, isTouchTarget)}
    </View>
  );
}
