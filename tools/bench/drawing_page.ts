// What runs inside a page: drawing as a user does, on the drawing bench.
import '../../pages/bench/drawing';
import { isRenderRequested } from '../../src/canvas/engine/base/fabric_internals';
import type { CanvasView } from '../../src/canvas/view/canvas_view';
import { makePage, surfaceOf } from './sample_page';

const POINTS = 50;

/** For what the browser does once a step is on the screen. */
const QUIET_MS = 100;

let strokes = 0;

const steps = {
  'pen lifted until reported': () => sendMouse('mouseup', POINTS),
  undo: () => press(':undo'),
  redo: () => press(':redo'),
  'page turned': () => press(':page-2'),
  'page turned back': () => press(':page-1'),
  redraw: () => view()._canvas.renderAll(),
  'thumbnail and redraw': () => {
    view()._generateThumbnailUrl();
    view()._canvas.renderAll();
  },
};

/** What users do again and again before they do something else. */
const habits: (keyof typeof steps)[][] = [
  ['pen lifted until reported', 'undo', 'redo'],
  ['page turned', 'page turned back'],
  ['redraw', 'thumbnail and redraw'],
];

/** Two pages of the same content, with a stroke on the first: what counts are those that follow it. */
async function open(pageText: string): Promise<string[][]> {
  const captionData = { text: null, audio: null, audioCaptionDuration: null };
  const page = () => ({ fabricData: JSON.parse(pageText), videoData: null, captionData });
  window.bench.open([page(), page()]);
  await finish();
  await draw(1);
  return habits;
}

/** Answers how many milliseconds the step took. What the step before left to be done later is done first. */
async function measure(name: keyof typeof steps): Promise<number> {
  await new Promise((quiet) => setTimeout(quiet, QUIET_MS));
  view()._triggerGenerateThumbnailUrl.flush();
  if (name === 'pen lifted until reported') startStroke();
  await new Promise((quiet) => setTimeout(quiet, QUIET_MS));
  const start = performance.now();
  steps[name]();
  await finish();
  return performance.now() - start;
}

/** Until the page is there and drawn. The browser draws later, unless somebody looks. */
async function finish(): Promise<void> {
  await Promise.resolve();
  await view().whenPageIsShown();
  const { _canvas: canvas } = view();
  if (isRenderRequested(canvas)) canvas.renderAll();
  canvas.getContext().getImageData(0, 0, 1, 1);
}

async function draw(count: number): Promise<void> {
  for (let stroke = 0; stroke < count; stroke++) {
    startStroke();
    sendMouse('mouseup', POINTS);
  }
  await finish();
}

function startStroke(): void {
  strokes++;
  sendMouse('mousedown', 0);
  for (let point = 1; point < POINTS; point++) sendMouse('mousemove', point);
}

function sendMouse(type: string, point: number): void {
  const clientX = 60 + 4 * (strokes % 100) + 4 * point;
  const clientY = 120 + 40 * (strokes % 10) + 30 * Math.sin(point / 5);
  const { upperCanvasEl } = view()._canvas;
  upperCanvasEl.dispatchEvent(new MouseEvent(type, { bubbles: true, clientX, clientY }));
}

function press(testID: string): void {
  document.querySelector<HTMLElement>(`[data-testid="${testID}"]`)?.click();
}

function view(): CanvasView {
  return window.bench.view as CanvasView;
}

/** Bytes of drawing memory. */
function surfaces(): number {
  const objects = view()._canvas.getObjects();
  return objects.reduce((sum, object) => sum + surfaceOf(object), 0);
}

/** The first page as it is stored. */
function firstPage(): string {
  return JSON.stringify(window.bench.pages()[0]?.fabricData);
}

Object.assign(window, { drawingBench: { makePage, open, measure, draw, firstPage, surfaces } });
