export const ROTATION_DIRECTION = { CW: 1, CCW: -1 } as const;

const DEFAULT_SNAP_ANGLE = 90;
const DEFAULT_THRESHOLD = 2;

/** Moves an angle onto the nearest multiple of `snapAngle` when it is closer to it than `threshold`. */
export function getSnappedAngle(angle: number, snapAngle?: number, threshold?: number): number {
  const interval = snapAngle || DEFAULT_SNAP_ANGLE;
  const reach = threshold || DEFAULT_THRESHOLD;
  const beyond = ((angle % interval) + interval) % interval;
  if (beyond < reach) return angle - beyond;
  if (interval - beyond < reach) return angle + interval - beyond;
  return angle;
}
