/*
 * Erases strokes on a page and checks the pixels, the saved clip path and what a reload makes of
 * both. The eraser cuts the picture that a layer keeps of itself and records the same cut as a
 * path in the layer's clip path. The tests therefore look at the page right after erasing, and
 * some again once the picture has been made anew from the saved paths. Each test opens its own
 * page, since their sizes differ.
 */
import { Path, Rect } from 'fabric';
import { afterEach, expect, test, vi } from 'vitest';
import { countDifferences, draw, openPage } from '../../../../tests/drawn_page';
import { loadPage } from '../loading/load_page';

const WHITE = [255, 255, 255, 255];
const RED = [255, 0, 0, 255];
const BLUE = [0, 188, 255, 255];

let page: ReturnType<typeof openPage>;

afterEach(() => page.close());

test('the eraser cuts strokes and leaves all else', async () => {
  page = openPage();
  // Page units count from the middle of the canvas, pixel 400, 300, with 1024 units to 600 pixels.
  // The rect covers y from 300 + 250 × 600 / 1024, about 446, to 505, so it lies under the second
  // stroke only.
  page.canvas.add(new Rect({ left: 0, top: 300, width: 900, height: 100, fill: '#ff0000' }));
  page.takePen('#00bcff');
  await draw([200, 300], [600, 300]);
  await draw([200, 450], [600, 450]);
  const erased = vi.fn();
  page.canvas.on('orvane_eraser:erase', erased);
  page.takeEraser(20);
  await draw([300, 200], [300, 500]);
  expect(erased).toHaveBeenCalledOnce();
  expect([250, 300, 350].map((x) => page.pixelAt(x, 300))).toEqual([BLUE, WHITE, BLUE]);
  expect([250, 300, 350].map((x) => page.pixelAt(x, 450))).toEqual([BLUE, RED, BLUE]);

  const [, rect, layer] = page.saved().objects;
  expect(rect).not.toHaveProperty('clipPath');
  // The eraser's 20 pixels are saved in page units: 20 × 1024 / 600 = 34.1333.
  expect(layer?.clipPath).toMatchObject({
    type: 'group',
    orvaneGroupType: 'eraserContainer',
    objectCaching: false,
    objects: [
      {
        type: 'group',
        orvaneGroupType: 'eraser',
        inverted: true,
        objectCaching: true,
        objects: [{ type: 'path', stroke: '#000000', strokeWidth: 34.1333, fill: null }],
      },
    ],
  });
});

test('a tap erases a dot', async () => {
  page = openPage();
  page.takePen('#00bcff', 30);
  await draw([200, 300], [600, 300]);
  page.takeEraser(10);
  await draw([400, 300]);
  expect([392, 400, 408].map((x) => page.pixelAt(x, 300))).toEqual([BLUE, WHITE, BLUE]);
});

test('what was erased looks as if the whole page were drawn anew', async () => {
  page = openPage();
  page.takePen('#00bcff', 60);
  await draw([200, 120], [600, 120]);
  await draw([200, 300], [600, 300]);
  page.takeEraser(10);
  // The way back up crosses both strokes, then runs on at y 30, clear of the layer, whose top is
  // at 120 - 60 / 2 = 90. There the cut has to show its last piece by itself, through leave.
  await draw([100, 290], [300, 300], [250, 290], [250, 30], [500, 30], [600, 30], [700, 30]);
  const shown = page.pixels();
  page.canvas.item(1).set('dirty', true);
  page.canvas.renderAll();
  // The picture is cut piece by piece but made anew with the whole path at once, so a few pixels
  // at soft edges may differ.
  expect(countDifferences(page.pixels(), shown)).toBeLessThan(20);
});

test('holes stay where they are, whatever is drawn, undone and drawn again', async () => {
  page = openPage({ width: 1024, height: 1024 });
  const isHoleInPlace = () =>
    expect([250, 300, 350].map((x) => page.pixelAt(x, 300))).toEqual([BLUE, WHITE, BLUE]);
  page.takePen('#00bcff');
  await draw([200, 300], [600, 300]);
  page.takeEraser(20);
  await draw([300, 200], [300, 400]);
  const erased = page.saved();
  page.takePen('#00bcff');
  await draw([100, 100], [200, 100]);
  isHoleInPlace();

  await loadPage(page.canvas, erased);
  await draw([50, 550], [750, 500], [750, 50]);
  isHoleInPlace();
  const shown = page.pixels();
  await loadPage(page.canvas, JSON.parse(JSON.stringify(page.saved())));
  page.canvas.renderAll();
  expect(countDifferences(page.pixels(), shown)).toBe(0);
  // The layer with the hole would cut into a new stroke, so that stroke got a layer of its own.
  expect(page.canvas.getObjects('group')).toHaveLength(2);
});

test('a turned and enlarged stroke of an old page is erased where the eraser passes', async () => {
  page = openPage();
  const line = new Path('M 0 0 L 300 0', { stroke: '#00bcff', strokeWidth: 20 });
  page.canvas.add(line);
  line.set({ left: 0, top: 0, angle: 90, scaleX: 2, scaleY: 2 });
  line.setCoords();
  page.canvas.renderAll();
  page.takeEraser(20);
  await draw([300, 400], [500, 400]);
  // The eraser covers y 390 to 410, whatever the stroke's own angle and scale.
  expect([380, 392, 400, 408, 420].map((y) => page.pixelAt(400, y))).toEqual([
    ...[BLUE, WHITE, WHITE, WHITE],
    BLUE,
  ]);
});
