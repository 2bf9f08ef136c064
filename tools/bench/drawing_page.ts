// What runs inside the built creative tool, before its own script: a host that only notes what
// it is told, and a user who draws.
import type { ToolScreen } from '../../src/creative_tools/screen/tool_screen';
import { surfaceOf } from './surface_of';

const POINTS = 50;

/** For what the tool does a while after a step, such as the thumbnail. */
const QUIET_MS = 700;

const PATIENCE_MS = 30_000;

/** What is read of React's tree. */
interface Fiber {
  flags: number;
  memoizedProps: { screen?: ToolScreen; testID?: string; accessibilityLabel?: string } | null;
  alternate: Fiber | null;
  child: Fiber | null;
  sibling: Fiber | null;
}

/** The flag of a component that was rendered. */
const PERFORMED_WORK = 1;

export let screen: ToolScreen | undefined;
let renderedControls = new Set<string>();
let strokes = 0;
let autosaved = { text: '', at: 0 };
const touch = { start: 0, end: 0 };

// React shows every commit to the developer tools.
Object.assign(window, {
  __REACT_DEVTOOLS_GLOBAL_HOOK__: {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: (_renderer: number, root: { current: Fiber }) => visit(root.current),
  },
});

function visit(fiber: Fiber): void {
  screen ??= fiber.memoizedProps?.screen;
  const { testID, accessibilityLabel } = fiber.memoizedProps ?? {};
  if (testID && accessibilityLabel && fiber.flags & PERFORMED_WORK) renderedControls.add(testID);
  if (fiber.child === fiber.alternate?.child) return;
  for (let child = fiber.child; child; child = child.sibling) visit(child);
}

// A finger's touches carry the times at which they happened, however late the page hears of them.
addEventListener('touchstart', ({ timeStamp }) => Object.assign(touch, { start: timeStamp }), true);
addEventListener('touchend', ({ timeStamp }) => Object.assign(touch, { end: timeStamp }), true);

/** The host has autosaved a page of this content and a blank one; without any, the drawing is new. */
function playHost(pageText?: string): void {
  const page = `{"fabricData":${pageText},"isDirty":true}`;
  const answer = `{"account":{},"featureFlags":{},"initialCreativeTool":"drawing",
    "autosavedPagesDataArray":[${pageText ? `${page},{"fabricData":{"objects":[]}}` : ''}]}`;
  window.androidBridge = {
    processDrawingCanvasMessage(text) {
      // Reading a text puts it together, which any real host needs done.
      if (text.slice(0, 40).includes('"autosavePagesData"')) {
        autosaved = { text, at: performance.now() };
      } else if (text.length < 200 && text.includes('"requestInitialCanvasData"')) {
        const { respond } = Reflect.get(window, 'nativeBridge');
        setTimeout(() => respond(JSON.parse(text).messageId, JSON.parse(answer)));
      }
    },
  };
}

export const nextFrame = () => new Promise<number>((resolve) => requestAnimationFrame(resolve));
export const quiet = () => new Promise((resolve) => setTimeout(resolve, QUIET_MS));
export const canvas = () => screen?.view?._canvas as NonNullable<ToolScreen['view']>['_canvas'];

async function whenReady(): Promise<void> {
  while (!screen) await nextFrame();
  await screen.whenReady();
}

/** Milliseconds from the navigation until the host has the first stroke, and from that stroke's end. */
async function drawFirstStroke() {
  await whenReady();
  // A page with labels opens with the hand.
  screen?.drawingCanvas?._onPenChange('pen');
  await nextFrame();
  await new Promise((resolve) => setTimeout(resolve));
  startStroke();
  const savedMs = await liftPen();
  return { fromNavigation: autosaved.at, savedMs };
}

/** Calls `draw`, which moves a real finger, and tells what the user notices of that stroke. */
async function measureStroke(isInTopLayer: boolean, draw: () => Promise<void>) {
  await quiet();
  if (isInTopLayer) canvas().shouldStartNewDrawingLayer = false;
  const objectCount = canvas().size();
  renderedControls = new Set();
  const frames: { start: number; end: number }[] = [];
  let isDone = false;
  const watching = (async () => {
    for (let start = await nextFrame(); !isDone; start = frames.at(-1)?.end ?? 0) {
      frames.push({ start, end: await nextFrame() });
    }
  })();
  const start = performance.now();
  await draw();
  while (touch.end < start || autosaved.at < touch.end) {
    if ((await nextFrame()) - start > PATIENCE_MS) throw new Error('The stroke was not saved');
  }
  await quiet();
  isDone = true;
  await watching;
  if (isInTopLayer && canvas().size() > objectCount) throw new Error('A new layer was started');
  const longest = (from: number, to: number) =>
    Math.max(
      ...frames.map((frame) =>
        frame.end > from && frame.start < to ? frame.end - frame.start : 0,
      ),
    );
  return {
    savedMs: autosaved.at - touch.end,
    longestFrameMs: longest(touch.start, touch.end),
    longestFrameAfterMs: longest(touch.end, Number.POSITIVE_INFINITY),
    controls: renderedControls.size,
    ...measureWriting(),
  };
}

/** Other ways to write the text that a stroke sent. */
function measureWriting() {
  // The host wants one string, so no writer can be faster than this.
  const copyMs = timeWriting(() => ` ${autosaved.text}`);
  const message = JSON.parse(autosaved.text);
  const plainMs = timeWriting(() => JSON.stringify(message));
  return { copyMs, plainMs };
}

function timeWriting(write: () => string): number {
  const start = performance.now();
  // Kept, or the engine could leave the work out.
  Object.assign(window, { textStart: write().slice(0, 10) });
  return performance.now() - start;
}

async function liftPen() {
  const start = performance.now();
  sendMouse('mouseup', POINTS);
  while (autosaved.at < start) {
    if ((await nextFrame()) - start > PATIENCE_MS) throw new Error('The stroke was not saved');
  }
  return autosaved.at - start;
}

/** Milliseconds until the frame that shows what the button does. */
async function measurePress(selector: string): Promise<number> {
  await quiet();
  return press(selector);
}

async function press(selector: string): Promise<number> {
  const start = performance.now();
  document.querySelector<HTMLElement>(selector)?.click();
  await screen?.when((state) => !state.isLeavingPage);
  await whenReady();
  await nextFrame();
  // The browser draws later, unless somebody looks.
  canvas().getContext().getImageData(0, 0, 1, 1);
  return performance.now() - start;
}

/** Milliseconds until the page is first seen, be it only as its picture, and until it is really there. */
async function measureTurn(selector: string) {
  await quiet();
  const start = performance.now();
  let previewMs: number | undefined;
  // The browser tells when it has painted an element that asks for it.
  const paints = new PerformanceObserver((list) => {
    previewMs ??= (list.getEntries()[0]?.startTime ?? start) - start;
  });
  paints.observe({ type: 'element' });
  const changes = new MutationObserver(() =>
    document.querySelector('[data-testid=":page-preview"]')?.setAttribute('elementtiming', 'page'),
  );
  changes.observe(canvas().wrapperEl, { childList: true });
  const paintedMs = await press(selector);
  await quiet();
  paints.disconnect();
  changes.disconnect();
  return { seenMs: Math.min(previewMs ?? paintedMs, paintedMs), paintedMs };
}

async function draw(count: number): Promise<void> {
  for (let stroke = 0; stroke < count; stroke++) {
    startStroke();
    await liftPen();
  }
}

function startStroke(): void {
  strokes++;
  sendMouse('mousedown', 0);
  for (let point = 1; point < POINTS; point++) sendMouse('mousemove', point);
}

function sendMouse(type: string, point: number): void {
  const clientX = 120 + 3 * (strokes % 100) + 4 * point;
  const clientY = 120 + 35 * (strokes % 10) + 30 * Math.sin(point / 5);
  canvas().upperCanvasEl.dispatchEvent(new MouseEvent(type, { bubbles: true, clientX, clientY }));
}

/** How many bytes of canvas memory the objects of the page hold. */
const surfaces = () =>
  canvas()
    .getObjects()
    .reduce((sum, object) => sum + surfaceOf(object), 0);

/** The first page as the host has it. */
const firstPage = () => JSON.stringify(JSON.parse(autosaved.text).parameters.pages[0].fabricData);

Object.assign(window, {
  drawingBench: {
    playHost,
    drawFirstStroke,
    measureStroke,
    measurePress,
    measureTurn,
    draw,
    firstPage,
    surfaces,
  },
});
