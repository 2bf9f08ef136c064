/*
 * Draws a device at its real pixel size, scaled down to fit the place it gets, and offers the
 * controls that change its shape. The shape belongs to the parent: the controls send back a
 * changed copy, and the frame derives width, height and scale from what it is given.
 */
import { mdiCellphone, mdiScreenRotation, mdiTablet } from '@mdi/js';
import { type ReactNode, useEffect, useState } from 'react';
import { Button, Panel } from './controls';

const SIZES = {
  phone: { name: 'Phone', icon: mdiCellphone, short: 390, long: 780 },
  tablet: { name: 'Tablet', icon: mdiTablet, short: 820, long: 1100 },
};

/** The frame around the screen, on both sides together. */
const FRAME_PX = 24;

export interface Shape {
  size: keyof typeof SIZES;
  isOnItsSide: boolean;
}

/** The frame keeps the device's true number of pixels and shrinks as a whole on a small screen. */
export function Device({ size, isOnItsSide, children }: Shape & { children: ReactNode }) {
  const { short, long } = SIZES[size];
  // Turning swaps the sides and nothing else: a phone goes from 390 by 780 to 780 by 390. The
  // children stay mounted, so the page in it keeps running.
  const [width, height] = isOnItsSide ? [long, short] : [short, long];
  const [place, setPlace] = useState<HTMLDivElement | null>(null);
  const [scale, setScale] = useState(1);
  useEffect(() => {
    if (!place) return;
    const observer = new ResizeObserver(() => {
      const { clientWidth, clientHeight } = place;
      // The tighter side decides, and nothing is enlarged beyond 1. An upright tablet needs 844 by
      // 1124 with its frame, so a place of 422 by 1124 gives min(1, 0.5, 1) = 0.5.
      setScale(Math.min(1, clientWidth / (width + FRAME_PX), clientHeight / (height + FRAME_PX)));
    });
    // The observer also reports once when it starts, which sets the first scale without a
    // measurement of its own.
    observer.observe(place);
    return () => observer.disconnect();
  }, [place, width, height]);
  return (
    <div className="device-place" ref={setPlace} style={{ maxHeight: height + FRAME_PX }}>
      <div className="device" style={{ width, height, transform: `scale(${scale})` }}>
        {children}
      </div>
    </div>
  );
}

interface DeviceControlsProps {
  shape: Shape;
  onChange(shape: Shape): void;
  children?: ReactNode;
}

export function DeviceControls({ shape, onChange, children }: DeviceControlsProps) {
  return (
    <Panel name="Device">
      <div className="row">
        {Object.entries(SIZES).map(([size, { name, icon }]) => (
          <Button
            key={size}
            icon={icon}
            aria-pressed={size === shape.size}
            onClick={() => onChange({ ...shape, size: size as Shape['size'] })}
          >
            {name}
          </Button>
        ))}
      </div>
      <Button
        icon={mdiScreenRotation}
        aria-pressed={shape.isOnItsSide}
        onClick={() => onChange({ ...shape, isOnItsSide: !shape.isOnItsSide })}
      >
        On its side
      </Button>
      {children}
    </Panel>
  );
}
