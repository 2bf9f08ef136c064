// What runs inside a page: the same steps with the engine and with the canvas library alone.
import { Canvas, PencilBrush } from 'fabric';
import type { FabricData } from '../../src/canvas/engine/base/page_record';
import { GroupingPencilBrush } from '../../src/canvas/engine/brushes/grouping_pencil_brush';
import { loadPage } from '../../src/canvas/engine/loading/load_page';
import { OrvaneFabricExtensions } from '../../src/canvas/engine/orvane_fabric_extensions';
import { generateScaledImageData } from '../../src/canvas/engine/page/page_picture';
import { makePage } from './sample_page';
import { surfaceOf } from './surface_of';

/** A tool is used for long: what counts is a step that was taken before. */
const ROUNDS = 5;

/** Steps that take seconds come out alike each time, so nobody has to wait for more of them. */
const LONGEST_MS = 5_000;

/**
 * The moves run from x = 103 to 700, inside the canvas of 800. The pen is lifted where the last
 * move ended.
 */
const POINTS = 200;

/**
 * The parts in which the two sides differ. `runSteps` takes all other steps alike for both.
 */
interface Side {
  pen: new (canvas: Canvas) => PencilBrush;
  load(canvas: Canvas, page: FabricData): Promise<unknown>;
  takePicture(canvas: Canvas): unknown;
}

const plainLibrary: Side = {
  pen: PencilBrush,
  load: (canvas, page) => canvas.loadFromJSON(page),
  // The multiplier makes a picture of 1664 × 1248 from the canvas of 800 × 600.
  takePicture: (canvas) => canvas.toDataURL({ format: 'jpeg', quality: 0.95, multiplier: 2.08 }),
};

const engine: Side = {
  pen: GroupingPencilBrush,
  load: loadPage,
  takePicture: (canvas) => generateScaledImageData(canvas, false),
};

async function runSteps(isPlain: boolean, pageText: string) {
  // Done for the engine only, so the plain side must run in a page where this was never called.
  if (!isPlain) OrvaneFabricExtensions.initialize();
  const { pen, load, takePicture } = isPlain ? plainLibrary : engine;
  const canvas = newCanvas();
  Object.assign(canvas, { isDrawingMode: true, freeDrawingBrush: new pen(canvas) });
  // A whole record of the page, which undo and redo later load in full.
  const savedPage = () => canvas.toObject() as FabricData;

  const times: Record<string, number[]> = {};
  // The time includes painting. Where `isWholePageShown` is true, the whole page is rendered as
  // part of the step. By default only the plain library gets this, and the engine has to show its
  // changes itself.
  const measure = async (name: string, step: () => unknown, isWholePageShown = isPlain) => {
    const start = performance.now();
    await step();
    if (isWholePageShown) canvas.renderAll();
    finishDrawing(canvas);
    times[name] = [...(times[name] ?? []), performance.now() - start];
  };

  await measure('load', () => load(canvas, JSON.parse(pageText)), true);
  let before = savedPage();
  const start = performance.now();
  // The limit is checked between rounds only: the first always runs, and one that starts at 4.9 s
  // is still finished.
  for (let round = 0; round < ROUNDS && performance.now() - start < LONGEST_MS; round++) {
    // Set while the pen is lifted, so that the time of that step includes making the record.
    let after = before;
    sendMouse(canvas, 'mousedown', round, 0);
    await measure('stroke of 200 points', () => drawPoints(canvas, round), false);
    await measure('pen lifted until saved', () => {
      sendMouse(canvas, 'mouseup', round, POINTS);
      after = savedPage();
    });
    // Goes back to the page before the stroke and then forward again, so the canvas agrees with
    // `after` when the next round takes it as its `before`.
    await measure('undo', () => load(canvas, before));
    await measure('redo', () => load(canvas, after));
    await measure('picture', () => takePicture(canvas), true);
    before = after;
  }
  const surfaces = canvas.getObjects().reduce((sum, object) => sum + surfaceOf(object), 0);
  return { times, surfaces };
}

function drawPoints(canvas: Canvas, round: number): void {
  for (let point = 1; point <= POINTS; point++) sendMouse(canvas, 'mousemove', round, point);
}

/**
 * `dispatchEvent` returns once the listeners have run, so a step's time includes their synchronous
 * work. Round 2 starts at (100, 280), 40 lower than round 1.
 */
function sendMouse({ upperCanvasEl }: Canvas, type: string, round: number, point: number): void {
  const place = {
    clientX: 100 + 3 * point,
    clientY: 200 + 40 * round + 50 * Math.sin(point / 9),
  };
  upperCanvasEl.dispatchEvent(new MouseEvent(type, { bubbles: true, ...place }));
}

/** The browser draws later, unless somebody looks. */
function finishDrawing(canvas: Canvas): void {
  // Reads one pixel of both layers, as a stroke in progress is on the top one and finished objects
  // are on the other.
  for (const ctx of [canvas.contextTop, canvas.getContext()]) ctx.getImageData(0, 0, 1, 1);
}

function newCanvas(): Canvas {
  const element = document.body.appendChild(document.createElement('canvas'));
  // Without `renderOnAddRemove: false`, adding objects would ask for renders that no step here
  // called for.
  const canvas = new Canvas(element, { width: 800, height: 600, renderOnAddRemove: false });
  // Puts the page's origin in the middle of the canvas, at (400, 300), and scales so that 1024
  // units fill the height of 600.
  canvas.setViewportTransform([0.5859375, 0, 0, 0.5859375, 400, 300]);
  return canvas;
}

Object.assign(window, { engineBench: { makePage, runSteps } });
