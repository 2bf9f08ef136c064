/*
 * Draws strokes with the brushes on a real page and checks how they are grouped, saved and shown.
 * Each test gets a fresh page with a blue pen in hand. The pixel tests follow one pattern: keep
 * what the page shows, have the same layer drawn another way, and compare. Object 0 of the page is
 * the rect for its bounds, so the first layer of strokes is object 1.
 */
import { Group, Path, Rect } from 'fabric';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { countDifferences, draw, openPage } from '../../../../tests/drawn_page';

const BLUE = [0, 188, 255, 255];

let page: ReturnType<typeof openPage>;

beforeEach(() => {
  page = openPage();
  page.takePen('#00bcff');
});
afterEach(() => page.close());

test('strokes share a layer of the page until something else lies on top', async () => {
  await draw([100, 100], [200, 100], [300, 200]);
  await draw([100, 300], [300, 300]);
  expect(page.saved().objects).toMatchObject([
    { type: 'rect', orvaneImplicitBounds: true, width: 1024, height: 1024, opacity: 0 },
    {
      type: 'group',
      orvaneGroupType: 'drawing',
      erasable: true,
      evented: false,
      objects: [{ type: 'path' }, { type: 'path', strokeWidth: 10.24, shadow: null }],
    },
  ]);
  expect([page.pixelAt(150, 100), page.pixelAt(200, 300)]).toEqual([BLUE, BLUE]);

  page.canvas.add(new Rect({ width: 10, height: 10 }));
  await draw([100, 400]);
  await draw([100, 450], [300, 450]);
  // The rect on top ends the first layer, so the dot and the line after it share a new one. With
  // no second finger down, the dot isn't discarded as a tap.
  expect(page.saved().objects.map(({ objects }) => objects?.length)).toEqual([
    undefined,
    2,
    undefined,
    2,
  ]);
  expect(page.pixelAt(100, 400)).toEqual(BLUE);
});

test('a stroke more looks as if the whole page were drawn anew, but draws only itself', async () => {
  await draw([300, 300], [350, 250], [420, 310]);
  page.takePen('rgba(255, 220, 0, 0.5)', 24);
  await draw([200, 350], [351, 180], [500, 350]);
  page.takeGlitterPen('#ff0080');
  await draw([380, 100], [420, 500]);
  const [, layer] = page.canvas.getObjects();
  // The spy still calls the real method. It is set only now, so that it counts no drawing from the
  // first three strokes.
  const drawsLayer = vi.spyOn(layer as Rect, 'drawObject');
  page.takePen('#00bcff');
  await draw([100, 90], [700, 510]);
  const shown = page.pixels();
  expect(drawsLayer).not.toHaveBeenCalled();

  layer?.set('dirty', true);
  page.canvas.renderAll();
  expect(drawsLayer).toHaveBeenCalledOnce();
  expect(countDifferences(page.pixels(), shown)).toBe(0);
});

test('a stroke glows as far close up, where its layer is larger than its picture may be', async () => {
  page.takeGlitterPen('#ff0080');
  await draw([300, 300], [500, 300]);
  await draw([10, 10], [790, 590]);
  page.viewport.zoomTo(4);
  page.canvas.renderAll();
  const glow = page.pixelAt(200, 284);
  page.canvas.item(1).objectCaching = false;
  page.canvas.renderAll();
  const [, green = 0] = page.pixelAt(200, 284);
  // Green falls from 255 on white towards 0 in the glow's colour. Without this check, two white
  // pixels would pass as equal glows.
  expect(green).toBeLessThan(230);
  expect(Math.abs((glow[1] ?? 0) - green)).toBeLessThan(10);
});

test('strokes are as sharp as before when the canvas has another size', () => {
  const path = `M 0 0 ${'L 0 300 L 50 0 '.repeat(60)}`;
  const stroke = new Path(path, { stroke: '#00bcff', strokeWidth: 5 });
  const layer = new Group([stroke], { orvaneGroupType: 'drawing' });
  page.canvas.add(layer);
  page.canvas.renderAll();
  page.canvas.setDimensions({ width: 801, height: 600 });
  page.viewport.setViewportToBounds();
  layer.set('dirty', true);
  page.canvas.renderAll();
  const shown = page.pixels();
  // Without its old cache canvas the layer has to make a new one, which can hold nothing left over
  // from the former size.
  layer._removeCacheCanvas();
  page.canvas.renderAll();
  expect(countDifferences(page.pixels(), shown)).toBe(0);
});
