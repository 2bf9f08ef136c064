/*
 * Draws on the bench's canvas and compares three things: the records the document reports, the
 * pages it holds and the pixels on screen. The tests follow strokes through undo, storing, page
 * changes and resizing. After a step that changes the page or its size they call settle before
 * reading pixels, since the canvas is redrawn later than the press. Small builders at the end make
 * stored pages for the tests that don't start from an empty one.
 */
import type { DrawingPage } from '../src/canvas/document/drawing_page';
import type { ObjectRecord } from '../src/canvas/engine/base/page_record';
import { expect, type Place, test } from './drawing_bench';

const BLUE = [0, 188, 255];
const WHITE = [255, 255, 255];

test('a stroke is reported once, when the pen is lifted, and can be undone and redone', async ({
  bench,
}) => {
  await bench.open();
  const { width, height } = await bench.canvasBox();
  // The shorter side of the canvas counts as 1024 units in a record. If it were 768 pixels, zoom
  // would be 0.75, and a pen 6 pixels wide would be stored as 8 units.
  const zoom = Math.min(width, height) / 1024;
  const reports = () => bench.page.evaluate(() => window.bench.reports);

  await bench.putPenDown([200, 200], [300, 200], [400, 200]);
  // While the pen is down nothing may be reported; the single report comes with the lifting.
  expect(await reports()).toEqual([]);
  await bench.page.mouse.up();
  expect(await reports()).toHaveLength(1);
  await bench.draw([200, 400], [400, 400]);
  const [first, second, ...others] = await reports();
  expect(others).toEqual([]);
  expect(first).toMatchObject({
    background: '#ffffff',
    width: expect.closeTo(width / zoom, 3),
    height: expect.closeTo(height / zoom, 3),
  });
  const stroke = { type: 'path', strokeWidth: expect.closeTo(6 / zoom, 3) };
  for (const [record, strokes] of [
    [first, [stroke]],
    [second, [stroke, stroke]],
  ] as const) {
    // The rectangle that fixes the page's size comes first, then one group for the drawing. The
    // second stroke joins that group and doesn't open another.
    expect(record?.objects).toMatchObject([
      { type: 'rect', orvaneImplicitBounds: true },
      { type: 'group', orvaneGroupType: 'drawing', objects: strokes },
    ]);
  }

  // One point on each of the two lines, so the pair tells which strokes are on screen.
  const colors = async () => [await bench.colorAt(300, 200), await bench.colorAt(300, 400)];
  await bench.press(':undo');
  await bench.settle();
  expect(await bench.record()).toEqual(first);
  expect(await colors()).toEqual([BLUE, WHITE]);
  await bench.press(':redo');
  await bench.settle();
  expect(await bench.record()).toEqual(second);
  expect(await colors()).toEqual([BLUE, BLUE]);
});

test('undo brings back the page of the undone stroke and leaves the others alone', async ({
  bench,
}) => {
  await bench.open();
  await bench.draw([200, 200], [400, 200]);
  await bench.press(':add-page');
  await bench.settle();
  await bench.draw([200, 400], [400, 400]);
  await bench.press(':page-1');
  await bench.settle();
  // A handle keeps hold of the very object in the page. A copy brought over to the test could show
  // equal content, but not that the first page's record was left untouched.
  const before = await bench.page.evaluateHandle(() => window.bench.pages()[0]?.fabricData);
  await bench.press(':undo');
  await bench.settle();
  // Undo was pressed on the first page, but the last stroke is on the second, so the bench has to
  // turn to index 1 and empty that page.
  expect(await bench.page.evaluate(() => window.bench.currentPageIndex())).toBe(1);
  expect(await bench.colorAt(300, 400)).toEqual(WHITE);
  expect((await bench.record()).objects).toEqual([]);
  expect(await before.evaluate((record) => record === window.bench.pages()[0]?.fabricData)).toBe(
    true,
  );
});

test('a stored page looks the same and keeps every object as it was', async ({ bench }) => {
  await bench.open();
  const { width } = await bench.canvasBox();
  // This stroke runs out over the right edge, to 300 pixels beyond it, so the stored page also
  // holds a path that is partly out of sight.
  await bench.draw([width - 200, 300], [width - 100, 200], [width - 1, 300], [width + 300, 200]);
  await bench.draw([100, 300], [200, 200], [300, 300]);
  // The eraser crosses the second stroke at x = 150, and the pen then draws across the erased
  // track. The picture is the same after loading only if that order is kept.
  await bench.press(':eraser');
  await bench.draw([150, 100], [150, 400]);
  await bench.press(':pen');
  await bench.draw([100, 350], [300, 350]);
  const picture = await bench.look();
  const pages = await bench.pages();

  await bench.open(pages);
  expect(await bench.differenceTo(picture)).toBeLessThan(0.001);
  await bench.draw([500, 100], [600, 100]);
  const [stored] = pages;
  // The new stroke adds exactly one object at the end. Everything before it has to equal what was
  // stored, so loading and drawing must not rewrite old objects.
  expect((await bench.record()).objects.slice(0, -1)).toEqual(stored?.fabricData.objects);
});

test('a page that is deleted while it loads leaves nothing behind', async ({ bench }) => {
  // A promise's function runs at once, so letPicturesLoad is the real release before any request
  // comes. Until it is called, the route holds each picture back and the second page stays
  // unfinished.
  let letPicturesLoad = () => {};
  const isWaitOver = new Promise<void>((resolve) => {
    letPicturesLoad = resolve;
  });
  await bench.page.route('**/slow.svg', async (route) => {
    await isWaitOver;
    const body = '<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" />';
    await route.fulfill({ contentType: 'image/svg+xml', body });
  });
  const pictures = [1, 2].map((scaleX) => record({ type: 'image', src: '/slow.svg', scaleX }));
  await bench.open([page(square('#00ff00')), page(...pictures), page(square('#0000ff'))]);
  await bench.press(':page-2');
  // This stroke falls on the page that is still loading. It must leave no report, which is why
  // only one is counted at the end, from the stroke drawn after the deletion.
  await bench.draw([100, 100], [200, 100]);
  await bench.press(':delete-page');
  letPicturesLoad();
  // Nothing is expected to happen here, so there is nothing to poll for; the second gives the late
  // pictures time to turn up on the wrong page.
  await bench.page.waitForTimeout(1000);
  await bench.draw([100, 100], [200, 100]);

  expect(await bench.page.evaluate(() => window.bench.reports.length)).toBe(1);
  const { objects } = await bench.record();
  // The page on screen is now the one with the blue square, followed by the size rectangle and the
  // group with the one new stroke.
  expect(objects).toMatchObject([{ fill: '#0000ff' }, {}, { objects: [{ type: 'path' }] }]);
  expect(await bench.colorAt(150, 100)).toEqual(BLUE);
});

test('the picture of a new page is its own', async ({ bench }) => {
  const colorOfPicture = (index: number) =>
    bench.page.evaluate(async (index) => {
      const picture = new Image();
      picture.src = window.bench.pictures[index] ?? '';
      await picture.decode().catch(() => {});
      // A canvas of one pixel keeps just the top left pixel of the picture, enough to tell the
      // backgrounds apart: #222222 reads as 34, 34, 34 and the new page as white.
      const context = new OffscreenCanvas(1, 1).getContext('2d');
      context?.drawImage(picture, 0, 0);
      return [...(context?.getImageData(0, 0, 1, 1).data ?? [])];
    }, index);
  await bench.open([{ ...page(), fabricData: { backgroundColor: '#222222', objects: [] } }]);
  await bench.press(':add-page');
  await expect.poll(() => colorOfPicture(1)).toEqual([255, 255, 255, 255]);
  expect(await colorOfPicture(0)).toEqual([34, 34, 34, 255]);
});

test('a hundred steps can be taken back and forth', async ({ bench }) => {
  await bench.open();
  // Each stroke is a single place. The dots move right by 4 pixels and go through ten rows, from
  // 20, 50 for the first to 1016, 500 for the last, so no two share a place.
  const dots = Array.from({ length: 250 }, (_, dot): Place[] => [
    [20 + 4 * dot, 50 + 50 * (dot % 10)],
  ]);
  await bench.scribble(...dots);
  await bench.settle();
  const [last, picture] = [await bench.record(), await bench.look()];
  expect(last.objects[1]?.objects).toHaveLength(250);

  const pressUntilDisabled = async (testID: string) => {
    const button = bench.page.getByTestId(testID);
    let presses = 0;
    // The button is asked before each press, so the count is the number of steps that were really
    // on offer.
    for (; await button.isEnabled(); presses++) await bench.press(testID);
    return presses;
  };
  // Of 250 strokes only the last 100 can be taken back, which leaves 150 in the group. Redo then
  // has to restore the same record and, after settling, the same picture to the pixel.
  expect(await pressUntilDisabled(':undo')).toBe(100);
  expect((await bench.record()).objects[1]?.objects).toHaveLength(150);
  expect(await pressUntilDisabled(':redo')).toBe(100);
  expect(await bench.record()).toEqual(last);
  await bench.settle();
  expect(await bench.differenceTo(picture)).toBe(0);
});

test('mouse, finger and pen draw, and a drawing keeps its place when the window changes', async ({
  bench,
}) => {
  await bench.open();
  const { x: left, y: top } = await bench.canvasBox();
  // Touch and pen are sent through the browser's debugging protocol, because the bench's own
  // strokes come from the mouse alone.
  const cdp = await bench.page.context().newCDPSession(bench.page);
  const line = (y: number) => [100, 200, 300].map((x) => ({ x: left + x, y: top + y }));

  await bench.draw([100, 100], [200, 100], [300, 100]);
  for (const [index, point] of line(200).entries()) {
    const type = index === 0 ? 'touchStart' : 'touchMove';
    await cdp.send('Input.dispatchTouchEvent', { type, touchPoints: [point] });
  }
  await cdp.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  // The canvas hears the mouse again a moment after a touch, as the page's own clock has it.
  await bench.page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 500)));
  const pen = { pointerType: 'pen', button: 'left', clickCount: 1 } as const;
  for (const [index, point] of line(300).entries()) {
    const type = index === 0 ? 'mousePressed' : 'mouseMoved';
    await cdp.send('Input.dispatchMouseEvent', { type, ...pen, ...point, buttons: 1 });
  }
  const end = line(300)[2] as { x: number; y: number };
  await cdp.send('Input.dispatchMouseEvent', { type: 'mouseReleased', ...pen, ...end });

  const places: Place[] = [100, 200, 300].map((y) => [200, y]);
  const colors = () => Promise.all(places.map((place) => bench.colorAt(...place)));
  expect(await colors()).toEqual([BLUE, BLUE, BLUE]);
  const before = await bench.canvasBox();
  await bench.page.setViewportSize({ width: 1000, height: 600 });
  await bench.settle();
  const after = await bench.canvasBox();
  const scale = after.height / before.height;
  for (const [index, [x, y]] of places.entries()) {
    // The drawing keeps its distance from the centre, scaled by the heights, which holds while the
    // height is the shorter side. From 1000 by 800 to 900 by 600 the scale is 0.75, and the point
    // 200, 100 moves to 450 - 225 = 225 and 300 - 225 = 75.
    places[index] = [
      Math.round(after.width / 2 + scale * (x - before.width / 2)),
      Math.round(after.height / 2 + scale * (y - before.height / 2)),
    ];
  }
  expect(await colors()).toEqual([BLUE, BLUE, BLUE]);
});

function page(...objects: ObjectRecord[]): DrawingPage {
  const captionData = { text: null, audio: null, audioCaptionDuration: null };
  return { fabricData: { objects }, videoData: null, captionData };
}

function record(fields: ObjectRecord): ObjectRecord {
  // The given fields come last and win over the defaults. Without others, an object covers the 200
  // by 200 units at the top left.
  return { version: '7.4.0', left: 0, top: 0, width: 200, height: 200, ...fields };
}

function square(fill: string): ObjectRecord {
  return record({ type: 'rect', fill });
}
