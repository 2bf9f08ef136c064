/*
 * Renders one pen's drawing at the size that suits the screen and in the colour that suits its
 * state. The type selects both the shapes and the table of boxes. The colour is set once as CSS
 * color and reaches the shapes through currentColor.
 */
import { type CSSProperties, use } from 'react';
import { Colors } from '../../../library/style/colors';
import { DiscreteDimensionsContext } from '../../../library/style/discrete';
import { svgs } from './pen_drawings';
import type { PenType } from './pens';

type Box = [width: number, height: number];
type Boxes = Record<'small' | 'medium' | 'large' | 'fullScreenTablet', Box>;

/**
 * Width and height in pixels. Hand and pointer have tables of their own; all other types share
 * 'pens'.
 */
const penSizes: Record<'pens' | 'hand' | 'pointer', Boxes> = {
  pens: { small: [20, 115], medium: [35, 140], large: [38, 150], fullScreenTablet: [29, 155] },
  hand: { small: [25, 120], medium: [43, 145], large: [50, 155], fullScreenTablet: [35, 160] },
  pointer: { small: [25, 110], medium: [40, 130], large: [45, 140], fullScreenTablet: [33, 145] },
};

/** What draws in no colour has one of its own to show that it is selected. */
const FIXED_COLORS: Partial<Record<PenType, string>> = {
  eraser: Colors.pencilOrange,
  hand: Colors.primary,
  pointer: Colors.primary,
};

export interface PenSvgProps {
  type: PenType;
  /** The pen's current colour. Only the selected pen shows it. */
  fill: string;
  selected: boolean;
  hasFullScreenTabletAspectRatio: boolean;
}

export function PenSvg({ type, fill, selected, hasFullScreenTabletAspectRatio }: PenSvgProps) {
  const { size } = use(DiscreteDimensionsContext);
  const boxes = penSizes[type === 'hand' || type === 'pointer' ? type : 'pens'];
  // The full-screen tablet box takes precedence over the size class.
  const [width, height] = hasFullScreenTabletAspectRatio
    ? boxes.fullScreenTablet
    : DiscreteDimensionsContext.getBestVariantForSize(boxes, size);
  const drawing = svgs[type];
  // A selected eraser is orange although its stored colour is white, and a selected pencil takes
  // fill. Unselected, every type gets the disabled colour.
  const style: CSSProperties = {
    color: selected ? (FIXED_COLORS[type] ?? fill) : Colors.textDisabled,
    filter: selected ? `drop-shadow(0 0 1px ${Colors.darkGray})` : undefined,
    flexShrink: 0,
    marginTop: type === 'pointer' ? 5 : 0,
    // Also where the row lets presses through to the canvas.
    pointerEvents: 'auto',
  };
  // The box need not have the drawing's proportions: svg scales evenly and centres by default. The
  // pen, 39 by 136, in a box of 35 by 140 becomes about 35 by 122, with some 9 pixels free above
  // and below.
  return (
    <svg
      aria-hidden="true"
      width={width}
      height={height}
      viewBox={`0 0 ${drawing.width} ${drawing.height}`}
      fill="currentColor"
      strokeLinecap="round"
      strokeLinejoin="round"
      style={style}
    >
      {drawing.shapes}
    </svg>
  );
}
