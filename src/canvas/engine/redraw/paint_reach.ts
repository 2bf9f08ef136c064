interface ShadowSize {
  blur?: number;
  offsetX?: number;
  offsetY?: number;
}

/** An object on a canvas, or its record. */
export interface Painted {
  type: string;
  scaleX?: number;
  scaleY?: number;
  shadow?: ShadowSize | null;
  stroke?: unknown;
  strokeWidth?: number;
  strokeLineJoin?: string;
  strokeMiterLimit?: number;
  fontSize?: number;
  objects?: Painted[];
  _objects?: Painted[];
}

/** Further than any page reaches, in page units. */
export const BEYOND_THE_PAGE = 1e5;

const DEFAULT_MITER_LIMIT = 4;

/**
 * How far beyond its bounding box an object may paint, in the units of what it lies in. Whoever redraws
 * only a part of the page goes by this: too much costs time, too little leaves stray pixels.
 */
export function reachOfPaint(painted: Painted): number {
  // Its play button is sized by the screen, however small the video is.
  if (painted.type === 'orvaneVideo') return BEYOND_THE_PAGE;
  const { scaleX = 1, scaleY = 1, fontSize = 0 } = painted;
  // The border of a label and the marks over its letters lie beyond its size.
  let reach = Math.max(fontSize / 2, reachOfCorners(painted));
  for (const member of painted.objects ?? painted._objects ?? []) {
    // A damaged record, which is kept although it can't be shown, may have gaps.
    if (member) reach = Math.max(reach, reachOfPaint(member));
  }
  return (reach + reachOfShadow(painted.shadow)) * Math.max(Math.abs(scaleX), Math.abs(scaleY));
}

export function reachOfShadow(shadow?: ShadowSize | null): number {
  if (!shadow) return 0;
  const { blur = 0, offsetX = 0, offsetY = 0 } = shadow;
  return 2 * blur + Math.max(Math.abs(offsetX), Math.abs(offsetY));
}

/** The sharp corners of an outline are longer than it is wide. */
function reachOfCorners(painted: Painted): number {
  if (painted.strokeLineJoin === 'round' || !painted.stroke) return 0;
  return ((painted.strokeWidth ?? 1) * (painted.strokeMiterLimit ?? DEFAULT_MITER_LIMIT)) / 2;
}
