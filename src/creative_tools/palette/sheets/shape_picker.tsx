/*
 * Shows the standard shapes as a grid of image buttons and turns a press into a finished shape.
 * Building is asynchronous: a press first notes that something was picked, then waits for the
 * shape, then passes it on with the style preset that came back with it. Closing the sheet reports
 * that note to the owner.
 */
import type { FabricObject } from 'fabric';
import { useRef } from 'react';
import { getShapeFromShapeDescriptor } from '../../../canvas/engine/objects/shape_utils';
import {
  type ShapeDescriptor,
  standard_shapes,
} from '../../../canvas/engine/objects/standard_shapes';
import type { StylePreset } from '../../../canvas/engine/objects/style_preset';
import { ImageButton } from '../../../library/buttons/image_button';
import { StyleSheet } from '../../../library/style/discrete';
import { type ContentDimensions, PickerSheet } from './picker_sheet';

const styles = StyleSheet.create({
  hover: { filter: 'brightness(90%)' },
  active: { filter: 'brightness(80%)' },
});

export interface ShapePickerProps {
  contentDimensions: ContentDimensions;
  shapeStylePreset: StylePreset;
  /** Called when the shape is built, also if the picker is gone by then. */
  onPickShape: (shape: FabricObject, stylePreset: StylePreset) => void;
  /**
   * The flag tells whether a shape was pressed since the picker was mounted, even if that shape is
   * still being built.
   */
  onCancel: (hasPickedShape: boolean) => void;
}

/** The stock shapes. It stays open, so that several can be added in a row. */
export function ShapePicker({
  contentDimensions,
  shapeStylePreset,
  onPickShape,
  onCancel,
}: ShapePickerProps) {
  // A ref is enough, because nothing drawn depends on it and a pick need not render the grid
  // again.
  const hasPickedShape = useRef(false);
  const pick = async (descriptor: ShapeDescriptor) => {
    // This has to come before the await. Otherwise closing the sheet during the build would report
    // that nothing was picked.
    hasPickedShape.current = true;
    const { shape, stylePreset } = await getShapeFromShapeDescriptor(descriptor, shapeStylePreset);
    onPickShape(shape, stylePreset);
  };
  return (
    <PickerSheet
      contentDimensions={contentDimensions}
      cellShare={0.56}
      onCancel={() => onCancel(hasPickedShape.current)}
    >
      {(cellStyle) =>
        Object.values(standard_shapes).map((descriptor) => (
          <ImageButton
            key={descriptor.id}
            testID={`:shape-${descriptor.id}`}
            accessibilityLabel={descriptor.label}
            imageSrc={descriptor.src}
            imageProps={{ resizeMode: 'contain', style: cellStyle }}
            hoverStyle={styles.hover}
            activeStyle={styles.active}
            onPress={() => pick(descriptor)}
          />
        ))
      }
    </PickerSheet>
  );
}
