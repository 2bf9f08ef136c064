/*
 * Draws, erases, drags and loads on a test page, then checks which page edges became clips and
 * which pixels remain. The page is opened afresh before each test and closed after it. Its empty
 * view shows about 1365 by 1024 units around an origin in the middle, and a clip size of 20000
 * stands for no limit in that direction.
 */
import { Circle, Group, Rect } from 'fabric';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { draw, openPage } from '../../../../tests/drawn_page';
import { loadPage } from '../loading/load_page';

const BLUE = [0, 188, 255, 255];
/** What 800 pixels show of an empty page. */
const VIEW_WIDTH = 1365.3333;

let page: ReturnType<typeof openPage>;

beforeEach(() => {
  page = openPage();
});
afterEach(() => page.close());

function add(options: Partial<Rect>): Rect {
  const rect = new Rect({ strokeWidth: 0, ...options });
  page.canvas.add(rect);
  return rect;
}

function clipsOf(object: Rect) {
  const clips = object.clipPath instanceof Group ? object.clipPath.getObjects() : [];
  return clips.map(({ width, height }) => [Math.round(width), Math.round(height)]);
}

test('strokes that leave the page are cut there and do not enlarge it', async () => {
  const { canvas, viewport } = page;
  const fit = canvas.viewportTransform;
  page.takePen('#00bcff', 10);
  await draw([700, 300], [790, 300], [797, 305]);
  await draw([30, 500], [60, 500]);
  const [, layer] = page.saved().objects;
  expect(layer?.objects).toHaveLength(2);
  expect(layer?.clipPath).toMatchObject({
    orvaneGroupType: 'viewportClipping',
    objects: [{ type: 'rect', width: VIEW_WIDTH, height: 20000, absolutePositioned: true }],
  });
  viewport.setViewportToBounds();
  expect(canvas.viewportTransform).toBe(fit);
  // Marked dirty, the objects are drawn afresh instead of from a cached picture, so the pixels
  // show the present clip.
  for (const object of canvas.getObjects()) object.set('dirty', true);
  canvas.renderAll();
  expect([page.pixelAt(799, 305), page.pixelAt(45, 500)]).toEqual([BLUE, BLUE]);
});

test('a page larger than the largest clip cuts nothing within itself', async () => {
  const { canvas, viewport } = page;
  const [bounds] = canvas.getObjects();
  bounds?.set({ width: 24000, height: 12000 });
  bounds?.setCoords();
  viewport.setViewportToBounds();
  page.takePen('#00bcff', 10);
  await draw([760, 590], [780, 599]);
  const [layer] = canvas.getObjects().slice(-1);
  // The view is 24000 wide and, at 4 to 3, 18000 high. The stroke passes the lower edge, so 18000
  // stands, while the width is capped at 20000.
  expect(clipsOf(layer as Rect)).toEqual([[20000, 18000]]);
  canvas.renderAll();
  // At 30 units to the pixel this lies 370 * 30 = 11100 from the origin, beyond the 10000 that a
  // clip truly 20000 wide would reach.
  expect(page.pixelAt(770, 595)).toEqual(BLUE);
});

test('a layer that was erased past the edge and loaded again keeps its one edge', async () => {
  const { canvas, clips } = page;
  page.takePen('#00bcff', 10);
  await draw([700, 300], [797, 305]);
  page.takeEraser(20);
  await draw([750, 200], [797, 597]);
  await loadPage(canvas, JSON.parse(JSON.stringify(page.saved())));
  // Clipping again has to recognise the loaded edge by its place at the origin, or a second one
  // would join it.
  for (const object of canvas.getObjects()) clips.clipObjectToBounds(object);
  expect(page.saved().objects[1]?.clipPath?.objects).toMatchObject([
    { type: 'rect', width: VIEW_WIDTH, height: 20000 },
    { type: 'group', orvaneGroupType: 'eraser' },
  ]);
});

test('a stroke is not cut where the page ended for the strokes before it', async () => {
  const { canvas, viewport } = page;
  page.takePen('#00bcff', 10);
  await draw([700, 300], [797, 300]);
  // Something moved out of the page while zoomed in, and the page grew.
  canvas.item(0).set({ width: 2000 }).setCoords();
  viewport.setViewportToBounds();
  // At 2000 units across, pixel 780 lies 380 * 2.5 = 950 from the origin. The first stroke's clip
  // ends at 1365 / 2 = 683 and would not widen for this one.
  await draw([700, 500], [790, 500]);
  expect(page.pixelAt(780, 500)).toEqual(BLUE);
});

test('an object is whole while it is dragged, and cut again where it is dropped', () => {
  const { clips, viewport } = page;
  const rect = add({ left: 650, top: 0, width: 400, height: 100 });
  // The rectangle spans 450 to 850, so a box around the origin needs a width of 2 * 850 = 1700,
  // more than the view has. Its height of 100 fits.
  expect(clipsOf(rect)).toEqual([[1365, 20000]]);
  expect(rect.getClippedBoundingRect()).toMatchObject({ left: 450, top: -50, height: 100 });
  expect(rect.getClippedBoundingRect().width).toBeCloseTo(VIEW_WIDTH / 2 - 450);

  clips.unclipObjectFromBounds(rect);
  rect.set({ left: 600, top: 500 }).setCoords();
  viewport.setViewportToBounds();
  expect(clipsOf(rect)).toEqual([]);
  expect(viewport.getVirtualDimensions().width).toBe(1024);
  clips.clipObjectToBounds(rect);
  // It now needs 2 * 800 = 1600 by 2 * 550 = 1100, so both directions are cut.
  expect(clipsOf(rect)).toEqual([[1365, 1024]]);
  rect.set({ left: 0, top: 0 }).setCoords();
  clips.clipObjectToBounds(rect);
  expect(rect.clipPath).toBeUndefined();
});

test('a cut from a narrower view stays until the object has been dragged inside it', () => {
  const { canvas, clips } = page;
  const rect = add({ left: 650, top: 0, width: 400, height: 100 });
  canvas.setDimensions({ width: 1000, height: 600 });
  page.viewport.setViewportToBounds();
  clips.unclipObjectFromBounds(rect);
  // The view has become 1000 / 600 * 1024 = 1707 wide. The clip of 1365 is narrower than that and
  // than the 1700 that the object needs, so it stays.
  expect(clipsOf(rect)).toEqual([[1365, 20000]]);
  rect.set({ left: 0 }).setCoords();
  clips.unclipObjectFromBounds(rect);
  expect(clipsOf(rect)).toEqual([]);
});

test('a clip path of its own goes on to cut an object that reaches past the page', () => {
  const { canvas } = page;
  const clipPath = new Circle({ radius: 100, strokeWidth: 0 });
  const rect = add({ left: 600, top: 0, width: 400, height: 400, fill: '#00bcff', clipPath });
  canvas.renderAll();
  expect(rect.clipPath).toMatchObject({ type: 'group', orvaneGroupType: 'viewportClipping' });
  // The circle is placed relative to the rectangle's centre and covers 500 to 700 on the page. 80
  // pixels are about 137 units, which is outside the circle but still on the rectangle.
  const centre = 400 + 600 * canvas.getZoom();
  expect([page.pixelAt(centre, 300), page.pixelAt(centre - 80, 300)]).toEqual([
    BLUE,
    [255, 255, 255, 255],
  ]);
  expect(rect.getClippedBoundingRect()).toMatchObject({ left: 500, top: -100, height: 200 });
});

test('a copy of an object that leaves the page shows the whole of it', () => {
  const copy = add({ width: 3000, height: 600, fill: '#00bcff' }).toCanvasElement();
  const pixelAt = (x: number) => copy.getContext('2d')?.getImageData(x, 300, 1, 1).data;
  // A clip 1365 wide would leave columns 817 to 2183 of the copy, so the first and last samples
  // would be blank.
  expect([10, 1500, 2990].map((x) => [...(pixelAt(x) ?? [])])).toEqual([BLUE, BLUE, BLUE]);
});
