import type { FabricObject } from 'fabric';
import { applyStylePropsToShape } from '../../engine/objects/shape_utils';
import { StylePreset } from '../../engine/objects/style_preset';
import type { CanvasView } from '../canvas_view';
import type { CanvasViewProps } from '../canvas_view_props';
import { redrawLabelsLater } from '../labels/redraw_labels';

/**
 * Keeps the selected label or shape and the owner's style presets alike. The owner hands back the
 * preset that it was told of at the selection: that echo changes nothing.
 */
export class SelectionStyle {
  /** What was last read from the selected object, or applied to it. */
  private known: StylePreset | null = null;

  constructor(private readonly view: CanvasView) {}

  read(): StylePreset | null {
    const styled = this.view.getActiveLabel() ?? this.view.getActiveShape();
    this.known = styled && StylePreset.fromFabricObject(styled);
    return this.known;
  }

  /** Only a preset that is new counts: a render may still bring the one from before the selection. */
  follow(before: CanvasViewProps): void {
    const { view } = this;
    const { labelStylePreset, shapeStylePreset, needsiOS10FontHacks } = view.props;
    const label = view.getActiveLabel();
    const shape = view.getActiveShape();
    if (label && this.isNew(labelStylePreset, before.labelStylePreset)) {
      label.set(labelStylePreset.getStyle());
      label.setCoords();
      this.show(label, labelStylePreset);
      if (needsiOS10FontHacks) redrawLabelsLater(view._canvas);
    } else if (shape && this.isNew(shapeStylePreset, before.shapeStylePreset)) {
      applyStylePropsToShape(shapeStylePreset.getStyle(), shape);
      this.show(shape, shapeStylePreset);
    }
  }

  private isNew(preset?: StylePreset, before?: StylePreset): preset is StylePreset {
    return preset !== undefined && preset !== before && !preset.isEqual(this.known);
  }

  private show(target: FabricObject, preset: StylePreset): void {
    const { _canvas: canvas } = this.view;
    this.known = preset;
    canvas.requestRenderAll();
    if (!preset.getIsPreviewMode()) canvas.fire('object:modified', { target });
  }
}
