/*
 * Holds the vector drawing of each pen, in coordinates of its own. PenSvg looks a drawing up by
 * pen type, uses its width and height as the viewBox, and sets the current colour that the shapes
 * inherit. Shapes with a fixed fill keep it in every state. Within a drawing, later shapes cover
 * earlier ones, so their order matters.
 */
import type { ReactNode } from 'react';
import { Colors } from '../../../library/style/colors';
import type { PenType } from './pens';

const LIGHT_GRAY = '#C0CAD5';
const MID_GRAY = '#92A1B2';
const DARK_GRAY = '#5E6C7C';

/**
 * The stroke has the colour of the fill, so it widens the cone by 0.75 on each side and, with the
 * round joins set on the svg, softens its corners.
 */
const outlinedCone = { fill: LIGHT_GRAY, stroke: LIGHT_GRAY, strokeWidth: 1.5 };

/** The light on a barrel, which makes it look round. */
function Gloss({ x, top }: { x: number; top: number }) {
  // The corner radius is half the width, which makes both ends full half circles.
  return <rect x={x} y={top} width={3.5} height={70} rx={1.75} fill={Colors.white} opacity={0.4} />;
}

/**
 * Without a lead the tip has no fill of its own and inherits the pen's colour. The eraser passes a
 * fixed grey, because there the other end is the one that matters.
 */
function Pencil({ lead }: { lead?: string }) {
  return (
    <>
      {/* The page must not show through the pale face. */}
      <path fill={Colors.white} d="M4 40h30v64H4z" />
      <path d="M3 40h10v64H3zM25 40h10v64H25z" />
      <path d="M13 40h12v64H13z" opacity={0.5} />
      <path fill={LIGHT_GRAY} d="M13 16h12l10 24q-5 7-10 0q-6 8-12 0q-5 7-10 0z" />
      <path fill={lead} d="M17.5 5a1.6 1.6 0 0 1 3 0l4.8 11.6q-6.3 3.4-12.6 0z" />
      <path
        fill={Colors.white}
        stroke={LIGHT_GRAY}
        strokeWidth={1.5}
        d="M3.75 112h30.5v13a8 8 0 0 1-8 8h-14.5a8 8 0 0 1-8-8z"
      />
      <rect fill={LIGHT_GRAY} x={2} y={97} width={34} height={16} rx={1.5} />
      <path stroke={MID_GRAY} d="M2.5 102h33M2.5 108h33" />
    </>
  );
}

/** A star of four points around (x, y). */
function sparkle(x: number, y: number, radius: number): string {
  // Every curve has the centre as its control point, which bends the sides inward and leaves four
  // sharp points.
  const through = `Q${x} ${y} `;
  // Clockwise from the right; the top is both start and end of the path.
  const points = [`${x + radius} ${y}`, `${x} ${y + radius}`, `${x - radius} ${y}`];
  const top = `${x} ${y - radius}`;
  // For (18, 8.5) and radius 7.5 this starts "M18 1Q18 8.5 25.5 8.5" and goes on through 18 16 and
  // 10.5 8.5 back to 18 1. Each result begins with its own M, so several can be joined into one
  // path.
  return `M${top}${[...points, top].map((point) => through + point).join('')}z`;
}

/**
 * These have to match the corners of the frame path in the hand drawing, which runs from x 5 to 40
 * and from y 5 to 31. That path stays open at the bottom between x 9 and 25, where the finger
 * passes through.
 */
const FRAME_CORNERS = [
  [5, 5],
  [40, 5],
  [5, 31],
  [40, 31],
];

export interface PenDrawing {
  /**
   * In units of the drawing, not in pixels; PenSvg chooses the size on the screen.
   */
  width: number;
  height: number;
  /** Shapes without a colour of their own take the pen's. Only the top half is seen at rest. */
  shapes: ReactNode;
}

/**
 * The elements are built once, when the module loads, and reused by every render. Only the fill is
 * inherited as the pen's colour: a stroke in that colour has to say currentColor itself. The
 * eraser is the pencil turned by 180 degrees around (19.25, 68), which takes a point (x, y) to
 * (38.5 - x, 136 - y), so the metal band at y 97 to 113 ends up at 23 to 39 and the rubber above
 * it.
 */
export const svgs: Record<PenType, PenDrawing> = {
  hand: {
    width: 45,
    height: 135,
    shapes: (
      <>
        <path fill="none" stroke={MID_GRAY} strokeWidth={2} d="M9 31H5V5h35v26H25" />
        {FRAME_CORNERS.map(([x, y]) => (
          <circle key={`${x} ${y}`} cx={x} cy={y} r={3} fill={LIGHT_GRAY} />
        ))}
        <path d="M13 20a4.25 4.25 0 0 1 8.5 0v21a3.6 3.6 0 0 1 7.2 1v1.5a3.5 3.5 0 0 1 7 1.5v2a3.3 3.3 0 0 1 6.6 1v15c0 8-4.8 11-4.8 18v54H15V81C15 73 7 68 2.5 56c-1.8-5 4-7.5 6.5-3l4 6z" />
        <path
          fill="none"
          stroke={Colors.white}
          strokeWidth={1.2}
          opacity={0.6}
          d="M21.5 42v9M28.7 44.5v7.5M35.7 48v5.5M15.5 84h21.5"
        />
      </>
    ),
  },
  pencil: { width: 38, height: 136, shapes: <Pencil /> },
  pen: {
    width: 39,
    height: 136,
    shapes: (
      <>
        <path d="M15 21l2-14.5a2.52 2.52 0 0 1 5 0L24 21z" />
        <path
          fill={LIGHT_GRAY}
          d="M14.5 19h10a1.5 1.5 0 0 1 1.4 1L33 41v5H6v-5l7.1-21a1.5 1.5 0 0 1 1.4-1z"
        />
        <rect x={3.5} y={43} width={32} height={93} rx={4} />
        <Gloss x={8.5} top={50} />
      </>
    ),
  },
  highlighter: {
    width: 38,
    height: 136,
    shapes: (
      <>
        <path d="M12 22v-9.5a2 2 0 0 1 1-1.7l10.8-6.3A1.45 1.45 0 0 1 26 5.8V22z" />
        <path {...outlinedCone} d="M10 21h18v5c0 9 6.5 8 6.5 19h-31C3.5 34 10 35 10 26z" />
        <rect x={1} y={43} width={36} height={93} rx={4} />
        <Gloss x={6} top={50} />
      </>
    ),
  },
  glitter_pen: {
    width: 38,
    height: 140,
    shapes: (
      <>
        <path d="M13.5 33v-7a5.5 5.5 0 0 1 11 0v7z" />
        <path {...outlinedCone} d="M12 32h14l6.5 17h-27z" />
        <rect x={3} y={48} width={32} height={92} rx={4} />
        <Gloss x={8} top={55} />
        <path
          fill={Colors.white}
          stroke="currentColor"
          strokeWidth={1.4}
          d={sparkle(6.5, 19, 5.5) + sparkle(18, 8.5, 7.5) + sparkle(31, 17, 6)}
        />
      </>
    ),
  },
  eraser: {
    width: 39,
    height: 136,
    shapes: (
      <g transform="rotate(180 19.25 68)">
        <Pencil lead={DARK_GRAY} />
      </g>
    ),
  },
  pointer: {
    width: 40,
    height: 130,
    shapes: (
      <>
        <path stroke="currentColor" strokeWidth={3} d="M20 3l14 28-14-6.5L6 31z" />
        <path d="M17.5 24h5v34h-5z" />
        <rect x={16} y={50} width={8} height={34} rx={2} />
        <rect x={13.5} y={74} width={13} height={56} rx={4} />
      </>
    ),
  },
};
