/** What the tool column puts on the page by itself: labels, voices and shapes. */
import type { FabricObject } from 'fabric';
import { whenStrokeEnds } from '../../../canvas/engine/brushes/stroke_targets';
import type { StylePreset } from '../../../canvas/engine/objects/style_preset';
import type { CanvasView } from '../../../canvas/view/canvas_view';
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

/** A voice may take a while to arrive, and somebody may be drawing by then. */
export async function addVoiceLabel(
  surface: Surface,
  ...voice: Parameters<CanvasView['addAudioTextLabel']>
): Promise<void> {
  await whenStrokeEnds(surface.view._canvas);
  return addWithHandTool(surface, (view) => view.addAudioTextLabel(...voice));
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
