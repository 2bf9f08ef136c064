/*
 * Sets up a real fabric canvas in the document for tests of brushes, clipping and the viewport,
 * and gives them ways to draw on it and compare the result. The handles returned by openPage share
 * one canvas: taking a brush makes it the active one, strokes come from mouse input at window
 * points, and the outcome is read as a saved record or as pixels. A test ends with close, which
 * removes the elements again.
 */
import { type BaseBrush, Canvas, Shadow } from 'fabric';
import type { FabricData } from '../src/canvas/engine/base/page_record';
import { isGroupOfType, ORVANE_GROUP_TYPE } from '../src/canvas/engine/base/saved_keys';
import { GroupingPencilBrush } from '../src/canvas/engine/brushes/grouping_pencil_brush';
import { OrvaneFabricEraser } from '../src/canvas/engine/brushes/orvane_fabric_eraser';
import { PointerBrush } from '../src/canvas/engine/brushes/pointer_brush';
import { ViewportClipManager } from '../src/canvas/engine/clipping/viewport_clip_manager';
import { OrvaneFabricExtensions } from '../src/canvas/engine/orvane_fabric_extensions';
import { CanvasViewportManager } from '../src/canvas/engine/page/canvas_viewport_manager';
import { mouse, type Point } from './page_input';

/** A bare canvas with an empty page, which is fitted and clips what is added, as in the creative tool. */
export function openPage({ width = 800, height = 600 } = {}) {
  OrvaneFabricExtensions.initialize();
  // With the browser's default margin the canvas would not start at the corner of the window, and
  // window points would not be canvas pixels.
  document.body.style.margin = '0';
  const element = document.body.appendChild(document.createElement('canvas'));
  // Without retina scaling one canvas pixel is one stored pixel, which pixels and pixelAt rely on
  // when they read by width and height.
  const canvas = new Canvas(element, {
    width,
    height,
    backgroundColor: '#ffffff',
    isDrawingMode: true,
    selection: false,
    enableRetinaScaling: false,
  });
  const viewport = new CanvasViewportManager(canvas);
  const clips = new ViewportClipManager(canvas);
  const brushes = {
    pencil: new GroupingPencilBrush(canvas),
    eraser: new OrvaneFabricEraser(canvas),
    pointer: new PointerBrush(canvas),
  };
  viewport.setViewportToBounds();
  canvas.on('object:added', ({ target }) => {
    const isLeftAlone =
      target.orvaneImplicitBounds || isGroupOfType(target, ORVANE_GROUP_TYPE.DRAWING);
    if (!isLeftAlone && viewport.zoomPercentage === 1) clips.clipObjectToBounds(target);
  });

  function take(brush: BaseBrush, size: number, color = '#333333', glow = ''): void {
    // Sizes are in screen pixels at the zoom of this moment: size 6 at zoom 0.5 becomes a width of
    // 12 page units, and a glow then blurs by 18.
    const brushWidth = size / canvas.getZoom();
    const shadow = glow ? { color: glow, blur: 1.5 * brushWidth } : {};
    // The shadow is replaced each time, since both pens share the pencil brush and a plain one
    // would else keep the glitter pen's glow.
    Object.assign(brush, { width: brushWidth, color, shadow: new Shadow(shadow) });
    canvas.freeDrawingBrush = brush;
  }

  return {
    canvas,
    viewport,
    clips,
    takePen: (color = '#00bcff', size = 6) => take(brushes.pencil, size, color),
    takeGlitterPen: (color: string, size = 6) => take(brushes.pencil, size, '#ffffff', color),
    takeEraser: (size = 20) => take(brushes.eraser, size),
    takePointer: () => take(brushes.pointer, 1),
    saved: () => canvas.toObject() as FabricData,
    pixels: () => canvas.getContext().getImageData(0, 0, width, height).data,
    pixelAt: (x: number, y: number) => [...canvas.getContext().getImageData(x, y, 1, 1).data],
    close: async () => {
      // Read before dispose, which takes apart what fabric has put around the canvas.
      const { wrapperEl } = canvas;
      await canvas.dispose();
      wrapperEl.remove();
      element.remove();
    },
  };
}

/** The same with a page unit to each pixel and its origin at 400, 300. Presses select what is on it. */
export function openPageToSelect() {
  const page = openPage();
  page.canvas.isDrawingMode = false;
  page.canvas.setViewportTransform([1, 0, 0, 1, 400, 300]);
  return page;
}

/** How many pixels of two pictures of the canvas differ by more than the softness of an edge may. */
export function countDifferences(a: Uint8ClampedArray, b: Uint8ClampedArray): number {
  let differing = 0;
  for (let pixel = 0; pixel < a.length; pixel += 4) {
    // Alpha is not compared. A channel of 255 against 230 still counts as the same, 255 against
    // 220 does not.
    const isSame = [0, 1, 2].every(
      (channel) => Math.abs((a[pixel + channel] ?? 0) - (b[pixel + channel] ?? 0)) < 32,
    );
    if (!isSame) differing++;
  }
  return differing;
}

/** A stroke with the mouse. Each pair is a point of the window. */
export async function draw(...points: [number, number][]): Promise<void> {
  const [first, ...others] = points.map(([x, y]): Point => ({ x, y }));
  // No points draw nothing; a single point is pressed and released in place.
  if (!first) return;
  await mouse.move(first);
  await mouse.down(first);
  for (const point of others) await mouse.drag(point);
  await mouse.up(others.at(-1) ?? first);
}
