/*
 * Loads pages into a real canvas and checks the pixels, the objects and what is saved again. The
 * records cover an older version of the library, pictures that fail, stall or are already shown,
 * and loads that overtake each other. Pictures are data URLs drawn on the spot, and timers are
 * faked where a load would have to wait for its time limit. The canvas is new for each test and is
 * disposed of after it.
 */
import { Canvas, Path, Rect } from 'fabric';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { holdPicturesBack } from '../../../../tests/held_pictures';
import { wait } from '../../../../tests/page_input';
import type { FabricData, ObjectRecord } from '../base/page_record';
import { OrvaneFabricExtensions } from '../orvane_fabric_extensions';
import { loadPage } from './load_page';
import { LOAD_TIMEOUT_MS } from './picture_loader';

const photo = pictureOf('#00ff00', 40, 30);
const savedByOldLine = { version: '3.0.0', originX: 'left', originY: 'top', strokeWidth: 0 };

const RED = [255, 0, 0, 255];
const BLUE = [0, 0, 255, 255];

let canvas: Canvas;

beforeEach(() => {
  OrvaneFabricExtensions.initialize();
  // Without retina scaling a unit of the page is one pixel on every screen, which pixelAt() relies
  // on.
  canvas = new Canvas(undefined, { width: 800, height: 600, enableRetinaScaling: false });
});

afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
  // Returning the promise makes the runner wait for the disposal before the next test sets up its
  // canvas.
  return canvas.dispose();
});

test('a page of an older line of the library looks the same and is saved under the same types', async () => {
  await loadPage(canvas, {
    version: '3.0.0',
    objects: [
      {
        ...savedByOldLine,
        type: 'circle',
        left: 100,
        top: 100,
        radius: 50,
        startAngle: 0,
        endAngle: 6.283185,
        fill: '#ff0000',
      },
      {
        ...savedByOldLine,
        type: 'image',
        left: 300,
        top: 100,
        width: 40,
        height: 30,
        src: photo,
        crossOrigin: '',
        filters: [],
        resizeFilter: { type: 'Resize' },
      },
      {
        ...savedByOldLine,
        type: 'textbox',
        left: 400,
        top: 100,
        width: 200,
        text: 'A label',
        fontSize: 40,
        styles: {},
      },
    ],
    background: {
      type: 'linear',
      coords: { x1: 0, y1: 0, x2: 0, y2: 600 },
      colorStops: [
        { offset: 0, color: 'rgb(0,0,255)', opacity: 0.5 },
        { offset: 1, color: 'rgb(0,0,255)', opacity: 0.5 },
      ],
      offsetX: 0,
      offsetY: 0,
    },
  });
  canvas.renderAll();
  // The gradient has the same colour at both ends, so any point will do; an opacity of 0.5 comes
  // out as an alpha of 128.
  expect(pixelAt(700, 500)).toEqual([0, 0, 255, 128]);
  for (const [x, y] of [
    [110, 150],
    [190, 150],
    [150, 110],
    [150, 190],
  ] as const) {
    // The points lie 10 inside the circle on all four sides. Its end angle was saved in radians:
    // taken for degrees, 6.28 would leave a thin slice that misses most of them.
    expect(pixelAt(x, y)).toEqual(RED);
  }
  expect(pixelAt(320, 115)).toEqual([0, 255, 0, 255]);

  // Every object is changed before saving, so the old type names have to hold for changed objects
  // as well.
  for (const object of canvas.getObjects()) object.set('opacity', 0.5);
  expect(savedPage().objects).toMatchObject([
    { type: 'circle' },
    { type: 'image', crossOrigin: 'anonymous', resizeFilter: { type: 'Resize' } },
    { type: 'textbox' },
  ]);
});

test('a picture that does not load keeps its place in the saved page', async () => {
  // The failure is expected, so its message is kept out of the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const onFailedObject = vi.fn();
  const broken = { type: 'image', version: '7.4.0', left: 5, top: 6, src: '/missing.png' };
  // The broken picture stands between two squares, so that a lost place would show in the saved
  // order.
  const page = { objects: [square(100), broken, square(300)] };
  await loadPage(canvas, page, { onFailedObject });
  expect(onFailedObject).toHaveBeenCalledExactlyOnceWith(broken);

  canvas.add(new Path('M 500 90 L 500 110', { stroke: '#0000ff', strokeWidth: 20 }));
  // Nothing is drawn by hand here: loading and adding have to bring about the redraw themselves.
  await nextFrame();
  expect([100, 300, 500].map((x) => pixelAt(x, 100))).toEqual([RED, RED, BLUE]);
  const { objects } = savedPage();
  expect(objects.map(({ type }) => type)).toEqual(['rect', 'image', 'rect', 'path']);
  expect(objects[1]).toBe(broken);

  // A load tries again, also when it brings the very same record.
  broken.src = photo;
  // Its patience is short for a picture that has failed, and a busy machine may be slower.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  await loadPage(canvas, page, { onFailedObject });
  expect(canvas.getObjects('image')).toHaveLength(1);
  // Still the one call from the first load, as the second one succeeds.
  expect(onFailedObject).toHaveBeenCalledOnce();
});

test('a picture that never comes does not hold its page back for ever', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  holdPicturesBack();
  // Only setTimeout is faked. It has to happen before the load starts, or its time limit would run
  // on the real clock.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const stalled = { type: 'image', version: '7.4.0', left: 5, top: 6, src: photo };
  const loading = loadPage(canvas, { objects: [stalled, square(100)] });
  await vi.advanceTimersByTimeAsync(LOAD_TIMEOUT_MS);
  // The load counts as done although a picture is missing, and that picture's record is saved in
  // its old place.
  expect(await loading).toBe(true);
  expect(savedPage().objects).toEqual([stalled, square(100)]);
});

test('a picture that is shown is not loaded again, so that an undo needs no network', async () => {
  const picture = { type: 'image', version: '7.4.0', left: 0, top: 0, src: photo };
  await loadPage(canvas, { objects: [{ ...picture, orvaneLockStatus: 'locked' }] });
  // Set up after the first load, so that only sources set by the second one are counted.
  const startLoading = vi.spyOn(HTMLImageElement.prototype, 'src', 'set');
  await loadPage(canvas, { objects: [picture] });
  expect(startLoading).not.toHaveBeenCalled();
  // The second record has no lock status, so a picture that is reused has to lose the one it had.
  expect(canvas.getObjects('image')).toMatchObject([{ orvaneLockStatus: undefined }]);
});

test('a newer page overtakes one that is still loading', async () => {
  const letPicturesLoad = holdPicturesBack();
  const added: string[] = [];
  canvas.on('object:added', ({ target }) => added.push(target.type));
  const picture = { type: 'image', version: '7.4.0', left: 0, top: 0, src: photo };
  const overtaken = loadPage(canvas, { objects: [picture, picture] });
  const shown = loadPage(canvas, { objects: [square(100)] });
  // The older load gives up and says so with false, even though its pictures are still held back.
  expect(await Promise.all([overtaken, shown])).toEqual([false, true]);

  letPicturesLoad();
  // Leaves the pictures time to arrive late; none of them may be added to the newer page.
  await wait(200);
  expect(added).toEqual(['rect']);
  canvas.add(new Rect({ left: 300, top: 100, width: 40, height: 40, fill: '#0000ff' }));
  await nextFrame();
  expect([pixelAt(100, 100), pixelAt(300, 100)]).toEqual([RED, BLUE]);
});

test('what one page sets for itself is gone on the next', async () => {
  await loadPage(canvas, { objects: [], width: 10, height: 10, orvanePageSettings: { ratio: 2 } });
  expect(savedPage().orvanePageSettings).toEqual({ ratio: 2 });
  // The size in the record does not resize the canvas, which keeps the 800 it was made with.
  expect(canvas.width).toBe(800);
  await loadPage(canvas, { objects: [], backgroundColor: '#ff0000' });
  // The second page has no settings of its own and gets an empty object, not the ratio of the page
  // before.
  expect(savedPage()).toMatchObject({ orvanePageSettings: {}, background: '#ff0000' });
});

/**
 * The place is the centre, so a square at 100 covers 80 to 120 and pixelAt(100, 100) reads its
 * middle.
 */
function square(x: number): ObjectRecord {
  const place = { originX: 'center', originY: 'center', left: x, top: 100, width: 40, height: 40 };
  return { type: 'rect', version: '7.4.0', ...place, fill: '#ff0000' };
}

function nextFrame(): Promise<unknown> {
  // Callbacks of one frame run in the order they were requested. Resolving in the second frame
  // makes sure that a redraw requested for the first is over.
  return new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)));
}

function savedPage(): FabricData {
  return canvas.toObject() as FabricData;
}

/**
 * Red, green, blue and alpha from 0 to 255, read from the lower canvas, where the objects are
 * drawn.
 */
function pixelAt(x: number, y: number): number[] {
  return [...canvas.getContext().getImageData(x, y, 1, 1).data];
}

function pictureOf(color: string, width: number, height: number): string {
  const element = document.createElement('canvas');
  Object.assign(element, { width, height });
  const context = element.getContext('2d') as CanvasRenderingContext2D;
  context.fillStyle = color;
  context.fillRect(0, 0, width, height);
  return element.toDataURL();
}
