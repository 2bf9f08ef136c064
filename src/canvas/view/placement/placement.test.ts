/*
 * Opens canvas views in a browser, asks them for pictures, videos and copies, and compares what
 * was reported and saved with what was expected. The cases about loading control when a picture
 * arrives: they hold it back, do something else on the page, then release it or let it time out.
 * The number of reports matters as much as their content, since each report is a step that can be
 * undone.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { draw } from '../../../../tests/drawn_page';
import { holdPicturesBack } from '../../../../tests/held_pictures';
import {
  ARROW,
  LABEL,
  openPageWith,
  openView,
  PEN,
  PICTURE,
  pageWith,
  pictureOf,
} from '../../../../tests/open_canvas_view';
import { mouse } from '../../../../tests/page_input';
import { LOAD_TIMEOUT_MS } from '../../engine/loading/picture_loader';
import { exportPrecisely } from '../../engine/records/precise_export';
import { ATTACHMENT_EDITOR_MODES } from '../selection/interaction_store';

const DRAWING = { drawingMode: 'draw', pen: PEN } as const;

// A test that fails midway would otherwise leave pictures held back or `setTimeout` faked for the
// tests after it.
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test('the first picture fills the canvas and sizes the page; the next gets half, in the order asked for', async () => {
  const { reports, view } = openView();
  const letFirstLoad = holdPicturesBack();
  const first = view.loadAssetData('image', pictureOf(400, 200), { animation: 'bounce' });
  // Only the first picture is held back. The second can load at once, yet has to wait for its turn
  // in the queue.
  vi.restoreAllMocks();
  const second = view.loadAssetData('orvaneVideo', pictureOf(400, 200), {
    coords: { x: 400, y: 300 },
    offset: 30,
    setAsActiveObject: true,
    animation: 'fadeIn',
    metadata: { videoSrc: 'clip.mp4' },
  });
  letFirstLoad();
  await first;
  const video = await second;
  // The picture fits 2 times into the canvas, and dividing by the zoom of 600 / 1024 gives about
  // 3.413 in page units. The video gets half of that, 1.707.
  const scaleX = expect.closeTo(2 / (600 / 1024), 3);
  expect(reports).toHaveLength(2);
  // The point (400, 300) is the page's origin, so the offset alone puts the video at 30, 30. Its
  // opacity has to be 1 although it is still to fade in: the report must not catch the start of
  // the animation.
  expect(reports[1]?.objects).toMatchObject([
    { type: 'image', left: 0, top: 0, scaleX, orvaneLockStatus: 'unlocked' },
    { orvaneImplicitBounds: true, height: expect.closeTo(400 / (600 / 1024), 1) },
    { videoSrc: 'clip.mp4', left: 30, top: 30, opacity: 1, scaleX: expect.closeTo(1.707, 2) },
  ]);
  expect(view.interaction.state.activeObject).toBe(video);
});

test('a picture lands on the page that is shown by then, and drawing is saved while it loads or after it failed', async () => {
  const { reports, saved, set, view } = await openPageWith([ARROW], DRAWING);
  // A failed load resolves to undefined instead of rejecting, so the queue goes on.
  expect(await view.loadAssetData('image', 'data:image/png;base64,')).toBeUndefined();
  const letPicturesLoad = holdPicturesBack();
  const placed = view.loadAssetData('image', pictureOf(40, 20));
  await draw([100, 100], [200, 100]);
  expect(saved()).toMatchObject([{ type: 'orvaneArrow' }, { type: 'group' }]);

  // The page changes while the picture is still loading; the queue looks for the page only when
  // the object is ready.
  set({ fabricData: pageWith([PICTURE]), pageId: 'second' });
  letPicturesLoad();
  await placed;
  // One report is for the stroke and one for the picture. Neither the failed load nor the change
  // of page adds any.
  expect(reports).toHaveLength(2);
  expect(saved()).toMatchObject([{ width: 200 }, { width: 40 }]);
});

test('whoever is writing when a picture arrives goes on above it, and its undo leaves the words', async () => {
  const { reports, view } = await openPageWith([]);
  view.addLabel();
  await userEvent.keyboard('Hi');
  await view.loadAssetData('image', pictureOf(40, 20), { setAsActiveObject: true });
  await userEvent.keyboard('!');
  view.finishGesture();
  const contents = reports.map(({ objects }) =>
    objects.slice(1).map(({ type, text }) => text ?? type),
  );
  // The typed words get a report of their own just before the picture's, so undoing the picture
  // returns to "Hi". The label stays last, which is on top, and still takes the "!" because the
  // picture wasn't selected.
  expect(contents).toEqual([
    ['\u200B'],
    ['Hi\u200B'],
    ['image', 'Hi\u200B'],
    ['image', 'Hi!\u200B'],
  ]);
});

test('what is dragged, or gets a link or a voice, is still held after a picture has arrived', async () => {
  const { objects, saved, view } = await openPageWith([PICTURE]);
  const addPicture = () =>
    view.loadAssetData('image', pictureOf(40, 20), { setAsActiveObject: true });
  // The button stays down while the picture arrives. The drag has to go on from there, so 100
  // pixels in all end at left 100.
  await mouse.down({ x: 400, y: 300 });
  await mouse.drag({ x: 450, y: 300 });
  await addPicture();
  await mouse.drag({ x: 500, y: 300 });
  await mouse.up({ x: 500, y: 300 });
  expect(saved()).toMatchObject([{ left: 100 }, { width: 40 }]);

  // Anchoring the menu to another object would collapse it, and the link or voice that is not
  // stored yet would be lost with the editor.
  for (const objectContextMenuMode of ATTACHMENT_EDITOR_MODES) {
    view.changeObjectContextMenuMode(objectContextMenuMode);
    await addPicture();
    const open = { activeObject: objects[0], objectContextMenuMode };
    expect(view.interaction.state).toMatchObject(open);
  }
});

test('copies step aside from each other; one from out of sight comes to the middle as large as it looked', async () => {
  const { objects, reports, saved, view } = await openPageWith([LABEL]);
  const copy = exportPrecisely(objects[0]);
  // All three are asked for at once but placed one by one, so each sees those before it: the first
  // finds 0 taken and goes to 20, the next to 40, the last to 60.
  await Promise.all([1, 2, 3].map(() => view.addObjectFromClipboard(copy, 1)));
  expect(saved()).toMatchObject([0, 20, 40, 60].map((at) => ({ left: at, top: at, scaleX: 1 })));
  expect(await view.addObjectFromClipboard({ type: 'spaceship' })).toBeUndefined();
  expect(reports).toHaveLength(3);

  view.deselectActiveObjects();
  view._canvasViewportManager.zoomTo(2);
  // At 5000 the copy is out of sight, so it is centred and rescaled by 1 / 2, the old zoom over
  // the new. The second copy may not go below its own limit, so 0.8 wins over 0.5.
  const halved = await view.addObjectFromClipboard({ ...copy, left: 5000 }, 1);
  const limited = await view.addObjectFromClipboard({ ...copy, left: 5000, minScaleLimit: 0.8 }, 1);
  expect([halved?.left, halved?.scaleX, limited?.scaleX]).toEqual([0, 0.5, 0.8]);
});

test('erasing all takes the strokes and nothing else, in one change', async () => {
  const stroke = { type: 'path', path: 'M 0 0 L 50 50', stroke: '#000000', evented: true };
  const { objects, reports, saved, set, view } = await openPageWith([stroke, PICTURE], {
    ...DRAWING,
    featureFlags: { canvasKeyboardNavigation: true },
  });
  await draw([100, 100], [200, 100]);
  view._canvas.shouldStartNewDrawingLayer = true;
  await draw([100, 200], [200, 200]);
  set({ drawingMode: 'select' });
  view._canvas.setActiveObject(objects[0]);
  view.eraseAll();
  // Two strokes make two reports, and erasing both adds just one.
  expect(reports).toHaveLength(3);
  expect(saved()).toMatchObject([{ type: 'image' }]);
  // The erased path was the selected object, so nothing may go on pointing to it.
  expect(view.interaction.state).toMatchObject({ activeObject: null, focusedObject: null });
});

// On a canvas of 800 by 600 the band runs from x 250 to 550 and starts at y 510. The picture is
// 200 wide and placed by its centre: the first spans 250 to 450 with its top at 540, the second
// has its top at 490, and the third starts at x 560.
test.each([
  [{ left: -50, top: 270 }, true],
  [{ left: -50, top: 220 }, false],
  [{ left: 260, top: 270 }, false],
])('an object at %j lies under the pens: %s', async (place, isUnder) => {
  const { view } = await openPageWith([{ ...PICTURE, ...place, height: 60 }]);
  expect(view.getCanvasObjectOverlapsBottomSafeArea(300, 90)).toBe(isUnder);
});

test('a picture that never answers is given up, and the next one lands', async () => {
  const { reports, view } = openView();
  await view.whenPageIsShown();
  // Faked only once the page is shown, and only for `setTimeout`, so that the time limit can pass
  // at once.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  holdPicturesBack();
  const stalled = view.loadAssetData('image', pictureOf(40, 20));
  vi.advanceTimersByTime(LOAD_TIMEOUT_MS);
  vi.restoreAllMocks();
  vi.useRealTimers();
  // Every placement waits for the one before, so without the time limit this one would never land.
  await view.loadAssetData('image', pictureOf(40, 20));
  expect(await stalled).toBeUndefined();
  expect(reports).toHaveLength(1);
});
