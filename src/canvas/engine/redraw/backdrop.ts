import { Canvas, type FabricObject, StaticCanvas } from 'fabric';
import { isRenderRequested, wrapMethod } from '../base/fabric_internals';
import { isGroupOfType, ORVANE_GROUP_TYPE } from '../base/saved_keys';

/**
 * With a pen in the hand, it is the top of the page that changes. So a canvas keeps a picture of all
 * that lies below its topmost layer, and a stroke that comes or goes costs the same on every page.
 */
interface Backdrop {
  picture: HTMLCanvasElement;
  /** The two topmost objects, between which the picture was taken. */
  under: FabricObject | undefined;
  top: FabricObject | undefined;
  view: string;
}

/** What happened to the topmost object, all others staying as they were. */
export type TopChange = 'new' | 'changed' | 'gone';

const backdrops = new WeakMap<StaticCanvas, Backdrop>();

/** Takes the picture each time that the whole page is drawn. */
export function keepBackdrops(): void {
  wrapMethod(StaticCanvas.prototype, '_renderObjects', (renderObjects) => {
    return function (this: StaticCanvas, ctx, objects) {
      const isWholePage = objects === this._objects && ctx === this.getContext();
      const top = objects.at(-1);
      const isPenInHand = this instanceof Canvas && this.isDrawingMode;
      if (isWholePage) forgetBackdrop(this);
      if (!isWholePage || !isPenInHand) return renderObjects.call(this, ctx, objects);
      if (top && isGroupOfType(top, ORVANE_GROUP_TYPE.DRAWING)) {
        renderObjects.call(this, ctx, objects.slice(0, -1));
        takeBackdrop(this, objects.at(-2), top);
        renderObjects.call(this, ctx, [top]);
      } else {
        // For the layer to come, so that the first stroke doesn't have to wait for it.
        renderObjects.call(this, ctx, objects);
        takeBackdrop(this, top, undefined);
      }
    };
  });
}

/** To be called when something below the topmost object was redrawn. */
export function forgetBackdrop(canvas: StaticCanvas): void {
  const backdrop = backdrops.get(canvas);
  if (backdrop) backdrop.view = 'none';
}

/** The picture of all that this change of the topmost object left alone, if there is one. */
export function backdropOf(canvas: StaticCanvas, change: TopChange): HTMLCanvasElement | undefined {
  const [top, under] = canvas._objects.slice(-2).reverse();
  const kept = backdrops.get(canvas);
  const backdrop = kept?.view === viewOf(canvas) ? kept : undefined;
  if (change === 'gone') return backdrop?.under === top ? backdrop?.picture : undefined;
  if (change === 'new' && backdrop && backdrop.under === under) backdrop.top = top;
  // What the screen shows without the new object is what lies below it.
  else if (change === 'new')
    return isScreenCurrent(canvas) ? takeBackdrop(canvas, under, top) : undefined;
  return backdrop?.top === top ? backdrop?.picture : undefined;
}

function takeBackdrop(
  canvas: StaticCanvas,
  under: Backdrop['under'],
  top: Backdrop['top'],
): HTMLCanvasElement {
  const screen = canvas.getElement();
  // Browsers give the memory of a dropped canvas back late.
  const picture = backdrops.get(canvas)?.picture ?? document.createElement('canvas');
  picture.width = screen.width;
  picture.height = screen.height;
  picture.getContext('2d')?.drawImage(screen, 0, 0);
  backdrops.set(canvas, { picture, under, top, view: viewOf(canvas) });
  return picture;
}

/** Equal for as long as a picture of the screen fits it. */
export function viewOf(canvas: StaticCanvas): string {
  const { width, height } = canvas.getElement();
  return [width, height, ...canvas.viewportTransform].join();
}

/** Nothing waits to be drawn, and no selection is drawn over the objects. */
function isScreenCurrent(canvas: StaticCanvas): boolean {
  return !isRenderRequested(canvas) && !(canvas instanceof Canvas && canvas.getActiveObject());
}
