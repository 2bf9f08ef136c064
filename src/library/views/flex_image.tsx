/*
 * Measures the picture as laid out and derives the other side from the aspect ratio, feeding it
 * back as a style that overrides the caller's.
 */
import { useState } from 'react';
import { addressOf, type ImageProps } from '../primitives/image';
import type { MeasuredDimensions } from '../primitives/measure';
import { MeasuredImage } from './measured';

export interface FlexImageProps extends Omit<ImageProps, 'ref'> {
  /** Width over height. */
  aspectRatio?: number;
}

/** A picture of a fixed shape that takes one side from the layout around it. */
export function FlexImage({ aspectRatio = 1, style, source, ...props }: FlexImageProps) {
  const [side, setSide] = useState<{ width?: number; height?: number }>({});
  const followMeasuredSide = ({ width, height }: MeasuredDimensions) => {
    // Width goes first: 300 at a ratio of 1.5 sets the height to 200. With no width yet, a height
    // of 200 sets the width to 300, and the next measurement agrees with both.
    if (width > 0) setSide((known) => ({ ...known, height: width / aspectRatio }));
    else if (height > 0) setSide((known) => ({ ...known, width: height * aspectRatio }));
  };
  // The key makes React mount a new image when the address changes.
  return (
    <MeasuredImage
      {...props}
      key={addressOf(source)}
      source={source}
      style={[style, side]}
      onMeasure={followMeasuredSide}
    />
  );
}
