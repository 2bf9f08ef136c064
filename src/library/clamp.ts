/** The value, or the limit that it lies beyond. */
export const clamp = (value: number, low: number, high: number) =>
  Math.max(low, Math.min(value, high));
