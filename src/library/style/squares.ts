export const square = (side: number) => ({ width: side, height: side });

/** The sizes of what is as wide as it is high, by size class. */
export const squares = (sides: { small: number; medium: number; large: number }) => ({
  small: square(sides.small),
  medium: square(sides.medium),
  large: square(sides.large),
});
