/*
 * Runs a mounted view in a real browser and checks what its owner is told, in which order and how
 * often. `openView` gives each test a fresh view with two logs, `calls` for load steps and
 * `reports` for page records, and `set` hands in new props as a render would. Strokes and typing
 * arrive as browser input, and `holdPicturesBack` keeps pictures pending so that a test decides
 * when a load ends. Most tests first wait for the page to be shown, since nothing can be drawn
 * before that.
 */
import { Rect, Textbox } from 'fabric';
import { afterEach, expect, test, vi } from 'vitest';
import { cdp } from 'vitest/browser';
import { draw } from '../../../tests/drawn_page';
import { holdPicturesBack } from '../../../tests/held_pictures';
import { BLANK, openView, PEN } from '../../../tests/open_canvas_view';
import { mouse, touch, wait } from '../../../tests/page_input';
import type { FabricData } from '../engine/base/page_record';
import type { CanvasView } from './canvas_view';
import type { CanvasViewProps } from './canvas_view_props';
import type { PenSettings } from './pen_settings';

const PHOTO = document.createElement('canvas').toDataURL();
/**
 * Pages are compared by identity, so passing this same object twice loads it once, while a spread
 * copy counts as a new page.
 */
const PHOTO_PAGE: FabricData = { objects: [{ type: 'image', version: '7.4.0', src: PHOTO }] };

// Puts back the `document.hidden` getter and the real clock even when a test fails halfway, so
// that later tests don't inherit them.
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test('the owner hears of a load step by step, and no report is loaded back', async () => {
  const { calls, reports, set, view } = openView();
  document.addEventListener('canvasLoaded', () => calls.push('announced'), { once: true });
  await view.whenPageIsShown();
  // The assets and the announcement follow in a continuation of the same promise, which may run
  // after this test's own; one turn of the timer lets them finish.
  await wait(0);
  const load = ['loading', 'shown', 'loaded', 'done'];
  // `splice(0)` also empties the log, so the expectations below see only what comes later.
  expect(calls.splice(0)).toEqual(['initialized', ...load, 'assets', 'announced']);

  await draw([100, 100], [200, 100]);
  expect(reports).toHaveLength(1);
  expect(view.serialize().objectData).toBe(reports[0]);
  expect(calls).toEqual([]);

  // An equal page is another page.
  set({ fabricData: { ...(reports[0] as FabricData) } });
  // A load starts within `set` itself, so there is no moment at which the old page could be read
  // as the new one.
  expect(() => view.serialize()).toThrow('still loading');
  await view.whenPageIsShown();
  // The four load steps come again, but neither the assets nor the announcement, which belong to
  // the first page alone.
  expect(calls).toEqual(load);
});

test('the newest page wins, and a view that is gone says nothing more', async () => {
  let letPicturesLoad = holdPicturesBack();
  const { calls, close, set, view } = openView();
  await view.whenPageIsShown();
  calls.splice(0);
  set({ fabricData: PHOTO_PAGE });
  set({ fabricData: { ...BLANK } });
  await view.whenPageIsShown();
  letPicturesLoad();
  // Gives the released picture time to arrive, so that a late effect of the superseded load would
  // show up in the log.
  await wait(200);
  // Two loads start but only the second one ends: the superseded load stays silent even after its
  // picture has come.
  expect(calls.splice(0)).toEqual(['loading', 'loading', 'shown', 'loaded', 'done']);
  expect(view.getImageCount()).toBe(0);

  letPicturesLoad = holdPicturesBack();
  set({ fabricData: { ...PHOTO_PAGE } });
  close();
  letPicturesLoad();
  await wait(200);
  expect(calls).toEqual(['loading']);
});

test('nothing is drawn on a page that is on its way or did not come', async () => {
  const letPicturesLoad = holdPicturesBack();
  const { calls, reports, set, view } = openView();
  await view.whenPageIsShown();
  set({ fabricData: PHOTO_PAGE });
  await draw([100, 100], [200, 100]);
  // The last entry is still "loading", which proves that the stroke was attempted before the page
  // was shown.
  expect(calls.pop()).toBe('loading');
  letPicturesLoad();
  await view.whenPageIsShown();

  // A record without `objects` can't be loaded, and the wait below still resolves instead of
  // rejecting.
  set({ fabricData: {} as FabricData });
  await view.whenPageIsShown();
  expect(calls.pop()).toBe('failed');
  await draw([100, 100], [200, 100]);
  // Covers both strokes, the one made during the load and the one made after the failure.
  expect(reports).toEqual([]);

  set({ fabricData: { ...BLANK } });
  await view.whenPageIsShown();
  await draw([100, 100], [200, 100]);
  expect(reports).toHaveLength(1);
});

test.each<[string, Partial<CanvasViewProps>]>([
  ['another pen', { pen: { ...PEN, mode: 'erase' } }],
  ['the hand tool', { drawingMode: 'select' }],
  ['a disabled canvas', { isCanvasDisabled: true }],
  ['another size', { dimensions: { width: 700, height: 600 } }],
])('%s ends the stroke under way, and what was drawn stays', async (_name, change) => {
  const { reports, set, view } = openView();
  await view.whenPageIsShown();
  await mouse.move({ x: 100, y: 100 });
  await mouse.down({ x: 100, y: 100 });
  await mouse.drag({ x: 200, y: 100 });
  set(change);
  // Polls because a new size goes through a debounce of 100 ms, so its report can't be there right
  // after `set`.
  await expect.poll(() => reports).toHaveLength(1);
  // The button is still down here. The rest of the movement must neither continue the ended stroke
  // nor begin another, so the count stays at one.
  await mouse.drag({ x: 200, y: 200 });
  await mouse.up({ x: 200, y: 200 });
  expect(reports).toHaveLength(1);

  // Undoes whatever the row changed, except the size, so that a new stroke can show that the
  // canvas still draws.
  set({ pen: PEN, drawingMode: 'draw', isCanvasDisabled: false });
  await draw([100, 300], [200, 300]);
  expect(reports).toHaveLength(2);
});

test.each<[string, (view: CanvasView, close: () => void) => void]>([
  ['another page or an undo comes', (view) => view.finishGesture()],
  [
    'the app goes to the background',
    () => document.dispatchEvent(new Event('visibilitychange', { bubbles: true })),
  ],
  ['the view is gone', (_view, close) => close()],
])('what is being written in a label is reported before %s', async (_name, happen) => {
  const { close, reports, set, view } = openView();
  const label = { type: 'textbox', version: '7.4.0', text: 'world', width: 200 };
  set({ fabricData: { objects: [label] }, drawingMode: 'select' });
  await view.whenPageIsShown();
  // The view listens to the window only once its first page is shown, and the row with
  // `visibilitychange` depends on that.
  await wait(0);
  const [written] = view._canvas.getObjects('textbox') as Textbox[];
  if (written) view._canvas.setActiveObject(written);
  written?.enterEditing();
  await cdp().send('Input.insertText', { text: 'Hello ' });
  expect(reports).toEqual([]);
  // An event made by hand doesn't change the state of the document, so the getter has to say that
  // it is hidden.
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  happen(view, close);
  // A single entry means a single report. The `{}` matches the page's second object, whatever it
  // holds, because arrays must agree in length.
  expect(reports).toMatchObject([{ objects: [{ text: 'Hello world' }, {}] }]);
});

test('what is written in a label is reported once, also if its colour is chosen meanwhile', async () => {
  const { reports, set, view } = openView();
  set({ drawingMode: 'select' });
  await view.whenPageIsShown();
  const label = new Textbox('');
  view._canvas.add(label);
  label.enterEditing();
  await cdp().send('Input.insertText', { text: 'red' });
  label.set('fill', '#ff0000');
  view._canvas.fire('object:modified', { target: label });
  label.exitEditing();
  // The empty text is from adding the label. The colour change and the end of editing together add
  // one report, not two.
  expect(reports.map(({ objects }) => objects.at(-1)?.text)).toEqual(['', 'red']);
});

test('an empty label that is dropped leaves no room behind', async () => {
  const { set, view } = openView();
  set({ fabricData: { objects: [{ type: 'textbox', text: '', left: 900, top: 900 }] } });
  await view.whenPageIsShown();
  expect(view._canvas.getZoom()).toBe(600 / 1024);
});

test('a touch that the system takes away ends its stroke', async () => {
  const { reports, view } = openView();
  await view.whenPageIsShown();
  // The second round shows that the first cancelled touch didn't leave the canvas waiting for a
  // finger to lift.
  for (const y of [100, 200]) {
    await touch.start({ x: 100, y });
    await touch.move({ x: 200, y });
    await touch.cancel();
  }
  expect(reports).toHaveLength(2);
});

test('a pen is as wide on the screen at each zoom', async () => {
  const { set, view } = openView();
  await view.whenPageIsShown();
  // Must come before the pen is set, as the brush gets its width when props are applied: size 10
  // at zoom 2 gives 10 / 2 = 5.
  view._canvas.setZoom(2);
  const brushOf = (pen: Partial<PenSettings>) => {
    set({ pen: { ...PEN, size: 10, ...pen } });
    const { width, color, shadow } = view._canvas.freeDrawingBrush ?? {};
    return [width, color, shadow?.color, shadow?.blur];
  };
  // Glitter draws in white and carries the chosen colour in its shadow, whose blur is 1.5 times
  // the width: 1.5 × 5 = 7.5.
  expect(brushOf({ mode: 'glitter', color: '#ff0000' })).toEqual([5, '#ffffff', '#ff0000', 7.5]);
  expect(brushOf({ alpha: 0.5 })).toEqual([5, 'rgba(0, 188, 255, 0.5)', undefined, undefined]);
  expect(brushOf({ mode: 'erase' })).toEqual([5, '#333333', undefined, undefined]);
});

test('each change is a report of its own, and one thumbnail follows them', async () => {
  let thumbnails = 0;
  const count = () => thumbnails++;
  window.addEventListener('drawing:thumbnail:changed', count);
  const { reports, view } = openView();
  // Waits for the first page's own thumbnail on the real clock; otherwise it would mix with the
  // one counted below.
  await expect.poll(() => thumbnails).toBe(1);
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const { _canvas: canvas } = view;
  const square = new Rect({ width: 100, height: 100 });
  canvas.add(square);
  canvas.fire('object:modified', { target: square });
  canvas.remove(square);
  await view._changeBackground('#ff0000', 'color');
  await view._changeBackground([{ offset: 0, color: '#ff0000' }], 'gradient');
  await view._changeBackground(PHOTO, 'pattern');
  await view._changeBackground('#0000ff', 'image');
  await view.updatePageSettings({ fixedAspectRatio: 1.3333 });
  // The square makes two objects until it is removed; changes of the background leave the number
  // alone.
  expect(reports.map(({ objects }) => objects.length)).toEqual([2, 2, 1, 1, 1, 1, 1]);
  expect(reports.map(({ background }) => background)).toMatchObject([
    ...['#ffffff', '#ffffff', '#ffffff', '#ff0000'],
    ...[{ type: 'linear', coords: { y1: -512, y2: 512 } }, { type: 'pattern' }, '#0000ff'],
  ]);
  expect(reports.at(-1)).toMatchObject({ orvanePageSettings: { fixedAspectRatio: 1.3333 } });

  expect(thumbnails).toBe(1);
  // The thumbnail's debounce is 500 ms, so 600 ms on the fake clock passes it once for the whole
  // series.
  vi.advanceTimersByTime(600);
  expect(thumbnails).toBe(2);
  window.removeEventListener('drawing:thumbnail:changed', count);
});

test('a background that loads late replaces no later one and is not reported by a view that is gone', async () => {
  const { close, reports, view } = openView();
  await view.whenPageIsShown();
  let letPicturesLoad = holdPicturesBack();
  // Not awaited on purpose: the pattern has to be pending while the colour is chosen.
  const pattern = view._changeBackground(PHOTO, 'pattern');
  await view._changeBackground('#ff0000', 'color');
  letPicturesLoad();
  await pattern;
  letPicturesLoad = holdPicturesBack();
  const tooLate = view._changeBackground(PHOTO, 'pattern');
  close();
  letPicturesLoad();
  await tooLate;
  expect(reports.map(({ background }) => background)).toEqual(['#ff0000']);
});

test('an equal copy of the pen cuts no stroke', async () => {
  const { reports, set, view } = openView();
  await view.whenPageIsShown();
  await mouse.down({ x: 100, y: 100 });
  await mouse.drag({ x: 200, y: 100 });
  // Pens are compared by value, unlike pages, so a render that builds an equal pen object leaves
  // the stroke alone.
  set({ pen: { ...PEN } });
  expect(reports).toEqual([]);
  await mouse.up({ x: 200, y: 100 });
  expect(reports).toHaveLength(1);
});

test('a pattern that does not load leaves the page as it is', async () => {
  const { reports, view } = openView();
  // The promise resolves although the picture fails, so callers learn of the failure only by the
  // absence of a report.
  await view._changeBackground('data:image/png;base64,', 'pattern');
  expect(reports).toEqual([]);
});

test('a canvas without room keeps its page', async () => {
  const none = { width: 0, height: 0 };
  const { calls, set, view } = openView({ dimensions: none });
  await view.whenPageIsShown();
  expect(calls).toContain('shown');
  for (const dimensions of [none, { width: 800, height: 600 }, none]) {
    set({ dimensions });
    // Runs the pending resize now rather than after its 100 ms. In the first round the size is
    // unchanged, so nothing is pending.
    view._triggerResizedCanvas.flush();
    view._generateThumbnailUrl();
    // A canvas without pixels encodes to the bare "data:,", which this pattern would refuse.
    expect(view.serialize().canvasData).toMatch(/^data:image\/jpeg/);
  }
  // The zoom is still that of the 800 by 600 round, 600 / 1024 or about 0.586; going back to no
  // size didn't bring it to zero.
  expect(view._canvas.getZoom()).toBe(600 / 1024);
});
