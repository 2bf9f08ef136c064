/*
 * Draws with mouse, finger and pen and checks the outcome in two ways: in the saved record of a
 * page and in the colours on the canvas. Records are in page units and pointer places in canvas
 * pixels, so sizes are converted between the two. Undo, redo, restarts, page changes and a new
 * window size are then checked against a record or picture taken earlier. The tool has to settle
 * before either is read, since saving and painting go on after the input.
 */
import type { ObjectRecord } from '../../src/canvas/engine/base/page_record';
import { actionsOf, expect, type Place, pageOf, test } from './tool';

const BLUE = [0, 188, 255];
const WHITE = [255, 255, 255];

test('a stroke is reported once, when the pen is lifted, and can be undone and redone', async ({
  tool,
}) => {
  await tool.open();
  const { width, height } = await tool.canvasBox();
  // Canvas pixels per page unit, with 1024 units along the shorter side.
  const zoom = Math.min(width, height) / 1024;

  // While the pen is down the host must hear nothing; the one message belongs to the lift.
  expect(await tool.messagesOf(() => tool.putPenDown([200, 200], [300, 200], [400, 200]))).toEqual(
    [],
  );
  expect(actionsOf(await tool.messagesOf(() => tool.page.mouse.up()))).toEqual([
    'autosavePagesData',
  ]);
  const first = await tool.record();
  await tool.draw([200, 400], [400, 400]);
  const second = await tool.record();
  expect(first).toMatchObject({
    background: '#ffffff',
    width: expect.closeTo(width / zoom, 3),
    height: expect.closeTo(height / zoom, 3),
  });
  // The pen is 6 pixels wide on screen and is stored in page units: with a shorter side of 512 the
  // zoom is 0.5 and the stored width 12.
  const stroke = { type: 'path', strokeWidth: expect.closeTo(6 / zoom, 3) };
  // Both strokes go into one drawing group behind the bounds, so the second adds to the group and
  // not to the page.
  for (const [record, strokes] of [
    [first, [stroke]],
    [second, [stroke, stroke]],
  ] as const) {
    expect(record.objects).toMatchObject([
      { type: 'rect', orvaneImplicitBounds: true },
      { type: 'group', orvaneGroupType: 'drawing', objects: strokes },
    ]);
  }

  // The first point lies on the first stroke and the second on the second, so the pair shows which
  // strokes are visible.
  const colors = async () => [await tool.colorAt(300, 200), await tool.colorAt(300, 400)];
  expect(actionsOf(await tool.messagesOf(() => tool.press(':undo-button')))).toEqual([
    'autosaveCompositeImageURLs',
    'autosaveCompositeImageScaleMappings',
    'autosaveCurrentPageId',
    'autosavePagesData',
  ]);
  // Full equality, not a partial match: undo has to restore the saved record exactly, ids and
  // numbers included.
  expect(await tool.record()).toEqual(first);
  expect(await colors()).toEqual([BLUE, WHITE]);
  await tool.messagesOf(() => tool.page.keyboard.press('Control+y'));
  expect(await tool.record()).toEqual(second);
  expect(await colors()).toEqual([BLUE, BLUE]);
});

test('undo brings back the page of the undone stroke and leaves the others alone', async ({
  tool,
}) => {
  await tool.open();
  await tool.draw([200, 200], [400, 200]);
  await tool.press(':add-page');
  await tool.draw([200, 400], [400, 400]);
  // Undo is pressed from page 1, though the last stroke is on page 2. It must switch to that page
  // as well as empty it.
  await tool.goToPage(1);
  const [first, second] = await tool.pages();
  await tool.press(':undo-button');
  expect(await tool.autosave()).toMatchObject({
    autosavedCurrentPageId: second?.id,
    autosavedPagesDataArray: [first, { fabricData: { objects: [] } }],
  });
  expect([await tool.colorAt(300, 200), await tool.colorAt(300, 400)]).toEqual([WHITE, WHITE]);
});

test('the highlighter draws in the size chosen for it, and lets the page show through', async ({
  tool,
}) => {
  await tool.open();
  await tool.press(':highlighter-tool', ':highlighter-tool', ':huge-pen');
  await tool.draw([300, 200], [500, 200]);
  const { width, height } = await tool.canvasBox();
  expect((await tool.record()).objects.at(-1)?.objects).toMatchObject([
    {
      stroke: 'rgba(241, 244, 65, 0.4)',
      strokeWidth: expect.closeTo((65 * 1024) / Math.min(width, height), 2),
    },
  ]);
});

test('after a restart a page looks the same and keeps every object as it was', async ({ tool }) => {
  await tool.open();
  const { width } = await tool.canvasBox();
  // The stroke runs 90 pixels past the right edge, so the part outside the canvas has to survive
  // the restart too.
  await tool.draw([width - 200, 300], [width - 100, 200], [width - 1, 300], [width + 90, 200]);
  await tool.draw([200, 300], [300, 200], [400, 300]);
  await tool.press(':eraser-tool');
  await tool.draw([250, 100], [250, 400]);
  await tool.press(':pen-tool');
  await tool.draw([200, 350], [400, 350]);
  const [picture, stored] = [await tool.look(), await tool.record()];

  await tool.restart();
  expect(await tool.differenceTo(picture)).toBeLessThan(0.001);
  await tool.draw([500, 100], [600, 100]);
  // The new stroke makes the last object, which is cut off; the objects before it must equal those
  // saved before the restart.
  expect((await tool.record()).objects.slice(0, -1)).toEqual(stored.objects);
});

test('a page that is deleted while it loads leaves nothing behind', async ({ tool }) => {
  const { page } = tool;
  let letPicturesLoad = () => {};
  // Holds back the answers to the picture requests until the test calls the function, which it
  // does after the page is deleted.
  const isWaitOver = new Promise<void>((resolve) => {
    letPicturesLoad = resolve;
  });
  await page.route('**/slow.svg', async (route) => {
    await isWaitOver;
    const body = '<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" />';
    // The request may already have been dropped along with its page, and answering it then fails.
    // That is expected here and must not end the test.
    await route.fulfill({ contentType: 'image/svg+xml', body }).catch(() => {});
  });
  const pictures = [1, 2].map((scaleX) => record({ type: 'image', src: '/slow.svg', scaleX }));
  const pages = [[square('#00ff00')], pictures, [square('#0000ff')]].map((all) => pageOf(all));
  await tool.open({ autosavedPagesDataArray: pages });
  await tool.thumbnail(2).click({ position: { x: 20, y: 15 } });
  await tool.putPenDown([200, 100], [300, 100]);
  await page.mouse.up();
  await tool.usePageMenu(':page-delete-button');
  letPicturesLoad();
  await tool.draw([200, 100], [300, 100]);

  // Page 1 was left alone and keeps its single square. The stroke drawn after the deletion belongs
  // to the former third page, and neither a picture nor the stroke from the deleted page may turn
  // up.
  expect((await tool.pages()).map(({ fabricData }) => fabricData.objects)).toMatchObject([
    [{ fill: '#00ff00' }],
    [{ fill: '#0000ff' }, {}, { objects: [{ type: 'path' }] }],
  ]);
  expect(await tool.colorAt(250, 100)).toEqual(BLUE);
});

test('a hundred steps can be taken back and forth', async ({ tool }) => {
  await tool.open();
  // Each dot is a stroke of one place. They run from x = 20 to 1016 in steps of 4 and over ten
  // rows, so neighbours in time are 50 pixels or more apart.
  const dots = Array.from({ length: 250 }, (_, dot): Place[] => [
    [20 + 4 * dot, 50 + 50 * (dot % 10)],
  ]);
  await tool.scribble(...dots);
  await tool.settle();
  const [last, picture] = [await tool.record(), await tool.look()];
  expect(last.objects[1]?.objects).toHaveLength(250);

  // Clicks inside the browser, which spares a round trip per press, and returns how many clicks it
  // took until the button was disabled.
  const pressUntilDisabled = async (testID: string) => {
    const presses = await tool.page.getByTestId(testID).evaluate(async (button: HTMLElement) => {
      let count = 0;
      for (; button.ariaDisabled !== 'true'; count++) {
        button.click();
        // Waits at least one turn of the event loop, then until nothing is marked busy, so that
        // the button's state is up to date before it is read again.
        do await new Promise((later) => setTimeout(later));
        while (document.querySelector('[aria-busy=true]'));
      }
      return count;
    });
    await tool.settle();
    return presses;
  };
  // Of 250 strokes the last 100 can be undone, which leaves 150.
  expect(await pressUntilDisabled(':undo-button')).toBe(100);
  expect((await tool.record()).objects[1]?.objects).toHaveLength(150);
  expect(await pressUntilDisabled(':redo-button')).toBe(100);
  expect(await tool.record()).toEqual(last);
  expect(await tool.differenceTo(picture)).toBe(0);
});

test('mouse, finger and pen draw, and a drawing keeps its place when the window changes', async ({
  tool,
}) => {
  await tool.open();
  const { x: left, y: top } = await tool.canvasBox();
  // Touch and pen events are sent through the browser's debugging protocol, where the kind of
  // pointer can be given.
  const cdp = await tool.page.context().newCDPSession(tool.page);
  const line = (y: number) => [300, 400, 500].map((x) => ({ x: left + x, y: top + y }));

  await tool.draw([300, 100], [400, 100], [500, 100]);
  for (const [index, point] of line(200).entries()) {
    const type = index === 0 ? 'touchStart' : 'touchMove';
    await cdp.send('Input.dispatchTouchEvent', { type, touchPoints: [point] });
  }
  await cdp.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  // The canvas hears the mouse again a moment after a touch, as the page's own clock has it.
  await tool.page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 500)));
  const pen = { pointerType: 'pen', button: 'left', clickCount: 1 } as const;
  for (const [index, point] of line(300).entries()) {
    const type = index === 0 ? 'mousePressed' : 'mouseMoved';
    await cdp.send('Input.dispatchMouseEvent', { type, ...pen, ...point, buttons: 1 });
  }
  const end = line(300)[2] as { x: number; y: number };
  await cdp.send('Input.dispatchMouseEvent', { type: 'mouseReleased', ...pen, ...end });
  await tool.settle();

  const places: Place[] = [100, 200, 300].map((y) => [400, y]);
  const colors = () => Promise.all(places.map((place) => tool.colorAt(...place)));
  expect(await colors()).toEqual([BLUE, BLUE, BLUE]);
  const before = await tool.canvasBox();
  await tool.page.setViewportSize({ width: 1100, height: 600 });
  await tool.settle();
  const after = await tool.canvasBox();
  // The drawing scales with the height and stays centred. If the canvas goes from 1000 by 800 to
  // 900 by 400, the scale is 0.5 and the point 400, 100 moves to 450 - 50 = 400 and 200 - 150 =
  // 50.
  const scale = after.height / before.height;
  for (const [index, [x, y]] of places.entries()) {
    places[index] = [
      Math.round(after.width / 2 + scale * (x - before.width / 2)),
      Math.round(after.height / 2 + scale * (y - before.height / 2)),
    ];
  }
  expect(await colors()).toEqual([BLUE, BLUE, BLUE]);
});

/**
 * The given fields are spread last, so they win over the defaults.
 */
function record(fields: ObjectRecord): ObjectRecord {
  return { version: '7.4.0', left: 0, top: 0, width: 200, height: 200, ...fields };
}

function square(fill: string): ObjectRecord {
  return record({ type: 'rect', fill });
}
