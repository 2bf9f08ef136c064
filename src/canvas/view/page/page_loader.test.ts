/*
 * Each test opens a canvas view, changes its props through `set` as a parent would, and waits with
 * `whenPageIsShown` before it looks at the canvas or at `reports`. Whether a load counts as an
 * undo or a page turn depends on `pageId` alone. An empty page still holds one object, so content
 * starts at item 1 and sizes are one more than the number of records.
 */
import { expect, test, vi } from 'vitest';
import {
  ARROW,
  openPageWith,
  PEN,
  PICTURE,
  pageWith,
  VIDEO,
} from '../../../../tests/open_canvas_view';
import { mouse } from '../../../../tests/page_input';

const BROKEN = 'data:image/png;base64,';

test('an undo keeps a live object; a page turn does not, and a late change of it reports nothing', async () => {
  const { objects, reports, set, view } = await openPageWith([ARROW]);
  const [arrow] = objects;
  view.selectLastShape();
  for (const amount of [10, 20]) view.nudgeActiveObject('right', amount);
  // Taking the reports out also empties the list, so the later check for no reports sees only what
  // came after the nudges.
  const [first, second] = reports.splice(0);
  set({ fabricData: first });
  await view.whenPageIsShown();
  expect(view._canvas.item(1)).toBe(arrow);

  set({ fabricData: second, pageId: 'second' });
  await view.whenPageIsShown();
  // `arrow` is now the object of the page that was left; item 1 is another one, built from the
  // same kind of record.
  arrow.set({ audioSrc: 'voice.mp3' });
  view._canvas.fire('object:modified', { target: arrow });
  expect(reports).toEqual([]);
  expect(view._canvas.item(1).audioSrc).toBeFalsy();
});

test('a turned page gets its thumbnail at once', async () => {
  const { set, view } = await openPageWith([], { onDeserialize: (_error, take) => take?.() });
  const thumbnails = vi.spyOn(view, '_generateThumbnailUrl');
  set({ fabricData: pageWith([]), pageId: 'second' });
  await expect.poll(() => thumbnails).toHaveBeenCalled();
});

test('a large page shows its picture first, where it will lie, and a newer page takes that away', async () => {
  const { set, view } = await openPageWith([], { dimensions: { width: 400, height: 600 } });
  const preview = () => document.querySelector('[data-testid=":page-preview"]');
  const large = {
    fabricData: pageWith(Array.from({ length: 300 }, () => ({ width: 10, height: 10 }))),
    // Of a canvas that was wider than the page of 800 x 600.
    pagePicture: { url: PICTURE.src, width: 1000, height: 600, scale: 1 },
  };
  set({ ...large, pageId: 'large' });
  // The page of 800 x 600 fits 400 x 600 at zoom 0.5, so the picture becomes 500 x 300, with its
  // left at (400 - 500) / 2 = -50 and its top at (600 - 300) / 2 = 150.
  expect(preview()?.getBoundingClientRect()).toMatchObject({ x: -50, y: 150, width: 500 });
  await view.whenPageIsShown();
  expect([preview(), view._canvas.size()]).toEqual([null, 301]);

  set({ pageId: 'overtaken' });
  // Kept now, since the next `set` replaces `newestLoad`. Waiting for both loads shows that the
  // overtaken one adds nothing late.
  const overtaken = view.pages.newestLoad;
  set({ fabricData: pageWith([]), pageId: 'small' });
  expect(preview()).toBeNull();
  await Promise.all([overtaken, view.whenPageIsShown()]);
  expect(view._canvas.size()).toBe(1);
});

test('a stroke under way when the page is turned belongs to the page that is left', async () => {
  const onLeftPageChanged = vi.fn();
  const drawing = { drawingMode: 'draw', pen: PEN, onLeftPageChanged } as const;
  const { reports, set, view } = await openPageWith([], drawing);
  await mouse.down({ x: 100, y: 100 });
  await mouse.drag({ x: 200, y: 100 });
  // The page turns while the button is still down, so the later drag and release must not reach
  // the new page.
  set({ fabricData: pageWith([]), pageId: 'second' });
  await view.whenPageIsShown();
  await mouse.drag({ x: 200, y: 200 });
  await mouse.up({ x: 200, y: 200 });
  expect(reports).toEqual([]);
  expect(onLeftPageChanged.mock.calls).toMatchObject([
    ['first', { objects: [{}, { orvaneGroupType: 'drawing' }] }],
  ]);
});

test('a picture that overhangs the edge makes the page no larger when it fails to load', async () => {
  const { reports, set, view } = await openPageWith([PICTURE]);
  view.setMoveableObjectAsActive();
  view.nudgeActiveObject('right', 390);
  const objects = reports[0]?.objects.map((record) => ({ ...record, src: BROKEN })) ?? [];
  set({ fabricData: { objects }, pageId: 'second' });
  await view.whenPageIsShown();
  expect(view.getImageCount()).toBe(0);
  // A page widened to hold the overhanging picture would have to be zoomed out to fit.
  expect(view._canvas.getZoom()).toBe(1);
});

test('limits count what was just added, and a video whose poster failed', async () => {
  const { saved, view } = await openPageWith([{ ...VIDEO, src: BROKEN }]);
  view.addAudioTextLabel('voice.mp3');
  expect(view.getNumAudioObjects()).toBe(1);
  expect(view.getPlaybackVideo()).toMatchObject({ videoId: 'clip', x: 300, y: 250, width: 200 });
  view.removeVideo('FILE_UPLOAD');
  expect(saved()).toMatchObject([{ text: 'Listen', audioSrc: 'voice.mp3' }]);
});
