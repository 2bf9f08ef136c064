/** What the tool column puts on the page by itself: labels, voices and shapes. */
import type { FabricObject } from 'fabric';
import { isDrawing, whenStrokeEnds } from '../../../canvas/engine/brushes/stroke_targets';
import type { StylePreset } from '../../../canvas/engine/objects/style_preset';
import type { CanvasView } from '../../../canvas/view/canvas_view';
import { isObjectInUse, type LoadAssetOptions } from '../../../canvas/view/placement/load_asset';
import { admitVoice } from '../page_limits';
import type { Surface } from '../surface';
import { selectHand } from './pens';

/** What is added is selected, and that takes the hand. */
function addWithHandTool(surface: Surface, add: (view: CanvasView) => void): Promise<void> {
  return surface.onShownPage((view) => {
    selectHand(surface);
    add(view);
  });
}

/** Without a text the label is empty, and in editing. */
export function addLabel(surface: Surface, text?: string): Promise<void> {
  return addWithHandTool(surface, (view) => view.addLabel(undefined, undefined, text));
}

/**
 * A voice may take a while to arrive. Whoever has drawn since they asked for it keeps the pen, and whoever
 * writes, drags, links or records keeps their own object selected.
 */
export async function addVoiceLabel(
  surface: Surface,
  audioSrc: string,
  { coords, offset, askedAt = performance.now() }: LoadAssetOptions = {},
): Promise<void> {
  const { _canvas: canvas } = surface.view;
  const wasDrawing = isDrawing(canvas);
  await whenStrokeEnds(canvas);
  return surface.onShownPage((view) => {
    const isDrawnOn = wasDrawing || view.lastStrokeBeganAt > askedAt;
    const isSelected = !isDrawnOn && !view.activeLabelIsEditing() && !isObjectInUse(view);
    if (isSelected) selectHand(surface);
    view.addAudioTextLabel(audioSrc, coords, offset, isSelected);
  });
}

/** Adds a label for a voice that is yet to be recorded, and opens its recorder. */
export async function startVoiceLabel(surface: Surface): Promise<void> {
  surface.props.onSetCanvasDisabled(false);
  surface.view.exitAudioPlayback();
  if (!admitVoice(surface)) return;
  await addWithHandTool(surface, (view) => {
    view.addAudioTextLabel();
    view.openObjectAudioEditor();
  });
}

export function addShape(surface: Surface, shape: FabricObject, preset: StylePreset) {
  return addWithHandTool(surface, (view) => {
    view.addShape(shape);
    surface.props.onShapeStylePresetChange(preset);
  });
}
