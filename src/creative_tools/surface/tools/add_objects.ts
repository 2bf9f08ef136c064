/** What the tool column puts on the page by itself: labels, voices and shapes. */
import type { FabricObject } from 'fabric';
import { whenStrokeEnds } from '../../../canvas/engine/brushes/stroke_targets';
import type { StylePreset } from '../../../canvas/engine/objects/style_preset';
import type { CanvasView } from '../../../canvas/view/canvas_view';
import { type LoadAssetOptions, watchWork } from '../../../canvas/view/placement/load_asset';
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

/** A voice may take a while to arrive, and somebody may be at work by then. */
export async function addVoiceLabel(
  surface: Surface,
  audioSrc: string,
  { coords, offset, askedAt }: LoadAssetOptions = {},
): Promise<void> {
  const isSomebodyAtWork = watchWork(surface.view, askedAt);
  await whenStrokeEnds(surface.view._canvas);
  return surface.onShownPage((view) => {
    const isSelected = !isSomebodyAtWork();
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
