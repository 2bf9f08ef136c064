/** The colour bar colours the pen in use, and with the hand the selected label or shape. */
import { FabricImage, type FabricObject } from 'fabric';
import { maintainSoftKeyboardFocusOn } from '../../../canvas/engine/labels/soft_keyboard';
import { LockUtils } from '../../../canvas/engine/locking/lock_utils';
import { isShape } from '../../../canvas/engine/objects/shape_utils';
import type { StylePreset } from '../../../canvas/engine/objects/style_preset';
import type { Surface, SurfaceState } from '../surface';

/**
 * 'pencil' gives true at once, while 'hand' depends on what followSelection last stored in
 * activeObjectIsColorable.
 */
export function shouldShowColorPicker(state: SurfaceState): boolean {
  if (state.selectedPen === 'hand') {
    return state.activeObjectIsColorable && !state.isEditingLabelWithCustomTextEditing;
  }
  return state.selectedPen !== 'eraser' && state.selectedPen !== 'pointer';
}

/**
 * May run many times before a choice. Each call replaces previewedColor, and only endColorPreview
 * sends the last one on with isPreview false.
 */
export function previewColor(surface: Surface, color: string): void {
  const { selectedPen } = surface.state;
  surface.previewedColor = color;
  surface.props.onPenSettingUpdate(selectedPen, { color });
  if (selectedPen === 'hand') colorSelection(surface, color, true);
  surface.setState({ showCenterPreview: true });
}

export function selectColor(surface: Surface, event: { preventDefault(): void }): void {
  event.preventDefault();
  // Choosing without a preview leaves nothing in previewedColor, so the present colour of the pen
  // stands in and is still recorded. A previewed colour is kept.
  surface.previewedColor ??= surface.pen.color;
  endColorPreview(surface);
  const label = surface.view.getActiveLabel();
  if (label) maintainSoftKeyboardFocusOn(label);
}

/** However a preview ends, the selected object keeps the colour that it shows, so that is recorded. */
export function endColorPreview(surface: Surface): void {
  // Has to come before the field is cleared. A second call finds no colour, so it records nothing
  // twice.
  if (surface.previewedColor) colorSelection(surface, surface.previewedColor, false);
  surface.previewedColor = undefined;
  surface.setState({ showCenterPreview: false });
}

/**
 * Does nothing when neither a label nor a shape is active, which lets endColorPreview call it
 * whatever the pen is.
 */
function colorSelection({ view, props }: Surface, color: string, isPreview: boolean): void {
  if (view.getActiveLabel()) {
    props.onLabelStylePresetChange(props.labelStylePreset.withColor(color, isPreview));
  } else if (view.getActiveShape()) {
    props.onShapeStylePresetChange(props.shapeStylePreset.withColor(color, isPreview));
  }
}

/** Loads the palette with the style of what was just selected. */
export function followSelection(
  surface: Surface,
  selected?: FabricObject,
  preset?: StylePreset | null,
): void {
  const { props, view } = surface;
  if (selected && preset) {
    props.onPenSettingUpdate('hand', { color: preset.getColor() });
    if (isShape(selected)) props.onShapeStylePresetChange(preset);
    else props.onLabelStylePresetChange(preset);
  }
  // Asks the view and not the argument, so the flag is also right when nothing was passed: without
  // an active object it becomes false, as it does for a picture.
  const active = view.getActiveObject();
  surface.setState({
    activeObjectIsColorable:
      !!active && !(active instanceof FabricImage) && LockUtils.objectIsActionable(active),
  });
}
