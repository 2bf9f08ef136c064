import { type ReactNode, useMemo } from 'react';
import type { MeasuredDimensions } from '../primitives/measure';
import type { StyleValue } from '../primitives/style';
import { DiscreteDimensionsContext, StyleSheet } from '../style/discrete';
import { DimensionsContext } from './dimensions';
import { MeasuredView } from './measured';

/** Width over height of a tablet whose whole screen is the page's, with some tolerance. */
const TABLET_ASPECT_RATIO = 4 / 3 + 0.1;

export interface ScreenProps {
  style?: StyleValue;
  /** Height that the surrounding app takes away, and that counts for the aspect ratio all the same. */
  aspectRatioHeightOffset?: number;
  children?: ReactNode;
}

/** The root of an area that lays itself out by its size: it fills its parent and tells what it measured. */
export function Screen({ style, aspectRatioHeightOffset = 0, children }: ScreenProps) {
  return (
    <MeasuredView style={[StyleSheet.absoluteFill, style]}>
      {(dimensions) => (
        <DimensionsContext value={dimensions}>
          <SizeClass {...dimensions} heightOffset={aspectRatioHeightOffset}>
            {children}
          </SizeClass>
        </DimensionsContext>
      )}
    </MeasuredView>
  );
}

interface SizeClassProps extends MeasuredDimensions {
  heightOffset: number;
  children: ReactNode;
}

function SizeClass({ width, height, heightOffset, children }: SizeClassProps) {
  const size = DiscreteDimensionsContext.fromWidth(width);
  const fullScreenTabletAspectRatio =
    width / (height + heightOffset) <= TABLET_ASPECT_RATIO &&
    DiscreteDimensionsContext.isSizeOrLarger(size, 'medium');
  // Kept while it says the same, so that a render of the screen re-renders no consumer.
  const info = useMemo(
    () => ({ size, fullScreenTabletAspectRatio }),
    [size, fullScreenTabletAspectRatio],
  );
  return <DiscreteDimensionsContext value={info}>{children}</DiscreteDimensionsContext>;
}
