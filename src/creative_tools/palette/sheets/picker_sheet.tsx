import { type ReactNode, use } from 'react';
import { BottomPopoverMenu } from '../../../library/dialogs/bottom_popover_menu';
import type { Style } from '../../../library/primitives/style';
import { DiscreteDimensionsContext, StyleSheet } from '../../../library/style/discrete';
import { square } from '../../../library/style/squares';
import { ScrollView } from '../../../library/views/scroll_view';
import { View } from '../../../library/views/view';

export interface ContentDimensions {
  width: number;
  height: number;
}

const FALLBACK_HEIGHT = 300;

/** The most that a cell and its margins may span, by size class. */
const MAX_PITCH = { small: 100, medium: 120, large: 200 };

/** A sheet covers half of the tool's content. */
export const sheetHeight = ({ height }: ContentDimensions) => height / 2 || FALLBACK_HEIGHT;

/** The grid ends in half a row, which shows that it scrolls. */
function pitchFor(gridHeight: number, maxPitch: number): number {
  let rows = 0.5;
  while (gridHeight / rows > maxPitch) rows += 1;
  return gridHeight / rows;
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
});

export interface PickerSheetProps {
  contentDimensions: ContentDimensions;
  /** How much of a row's height a cell takes; the rest is its margins. */
  cellShare: number;
  onCancel: () => void;
  children: (cellStyle: Style) => ReactNode;
}

/** A bottom sheet with a scrolling grid of square cells. */
export function PickerSheet({
  contentDimensions,
  cellShare,
  onCancel,
  children,
}: PickerSheetProps) {
  const { size } = use(DiscreteDimensionsContext);
  const height = sheetHeight(contentDimensions);
  const pitch = pitchFor(height, DiscreteDimensionsContext.getBestVariantForSize(MAX_PITCH, size));
  const cellStyle = { ...square(cellShare * pitch), margin: ((1 - cellShare) / 2) * pitch };
  return (
    <BottomPopoverMenu width={contentDimensions.width} onOutsideClick={() => onCancel()}>
      <ScrollView style={{ height }}>
        <View style={styles.grid}>{children(cellStyle)}</View>
      </ScrollView>
    </BottomPopoverMenu>
  );
}
