import { type ColorStop, Gradient, Pattern, type TFiller, util } from 'fabric';
import type { CanvasView } from '../canvas_view';
import { reportChange } from '../report_changes';

export type BackgroundChoice =
  | [color: string, type: 'color']
  | [pictureAddress: string, type: 'pattern']
  | [colorStops: ColorStop[], type: 'gradient']
  /** Is neither reported as a change nor drawn at once: the caller changes the page further and does both. */
  | [fill: TFiller | string, type: 'image'];

const newestChoices = new WeakMap<CanvasView, BackgroundChoice>();

/** Fills the page that was asked for last, so it waits for one that is still loading. */
export async function changeBackground(
  view: CanvasView,
  ...choice: BackgroundChoice
): Promise<void> {
  const { _canvas: canvas, pages } = view;
  const [option, type] = choice;
  newestChoices.set(view, choice);
  if (!pages.isShown) await pages.whenShown();
  if (type === 'image') {
    canvas.backgroundColor = option;
    return;
  }
  if (type === 'pattern') {
    const { newestLoad } = pages;
    const source = await util.loadImage(option, { crossOrigin: 'anonymous' }).catch(console.error);
    if (!source) return;
    // Meanwhile the page was left, or another background was chosen.
    if (pages.newestLoad !== newestLoad || newestChoices.get(view) !== choice) return;
    canvas.backgroundColor = new Pattern({ source });
  } else {
    canvas.backgroundColor = type === 'gradient' ? createGradient(view, option) : option;
  }
  reportChange(view);
  canvas.requestRenderAll();
}

/** From the top of the page to its bottom. */
function createGradient({ _canvasViewportManager: viewport }: CanvasView, colorStops: ColorStop[]) {
  const { top, bottom } = viewport.getVirtualDimensions();
  return new Gradient({
    type: 'linear',
    coords: { x1: 0, y1: top, x2: 0, y2: bottom },
    colorStops,
  });
}
