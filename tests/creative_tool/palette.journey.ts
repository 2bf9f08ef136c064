/*
 * Journeys through the palette: the pens, the colour bar, the menus, the mini-map and the pickers,
 * by finger, mouse and keyboard. The drawing helpers settle after they act, so that strokesOf,
 * which reads the page as the host has kept it, sees the finished stroke. Counting those strokes
 * is how several tests find out whether a menu or a hidden tool still catches the pointer. The two
 * groups with a viewport of their own run at phone size, the other tests at the size that the
 * tool's fixture sets.
 */
import type { Locator } from '@playwright/test';
import type { ObjectRecord } from '../../src/canvas/engine/base/page_record';
import { expectAccessible } from '../accessibility';
import { fingersOn } from '../fingers';
import { expect, type Tool, test } from './tool';

async function boxOf(control: Locator) {
  const box = await control.boundingBox();
  if (!box) throw new Error('The control is not shown');
  return box;
}

async function tap(tool: Tool, ...testIDs: string[]) {
  for (const testID of testIDs) await tool.page.getByTestId(testID).tap();
  await tool.settle();
}

async function drawByFinger(tool: Tool, y: number) {
  const fingers = await fingersOn(tool.page);
  await fingers.drag([
    { x: 120, y },
    { x: 240, y },
  ]);
  await tool.settle();
}

/**
 * A stroke is stored as a group, so its paths are found one level down; objects without children
 * add nothing.
 */
async function strokesOf(tool: Tool): Promise<ObjectRecord[]> {
  const { objects } = await tool.record();
  return objects.flatMap((object) => object.objects ?? []).filter(({ type }) => type === 'path');
}

test.describe('by finger on a phone', () => {
  test.use({ viewport: { width: 360, height: 740 } });

  test('each pen draws in its own way, and the eraser clears the page', async ({ tool }) => {
    await tool.open();
    await tap(tool, ':pencil-tool');
    await drawByFinger(tool, 150);
    await tap(tool, ':pen-tool');
    await drawByFinger(tool, 220);
    await tap(tool, ':glitter-pen-tool');
    await drawByFinger(tool, 290);
    // The first tap picks the highlighter, the second opens the menu that has the sizes.
    await tap(tool, ':highlighter-tool', ':highlighter-tool', ':huge-pen');
    await drawByFinger(tool, 400);

    // Widths are kept in page units, of which 1024 span the 360 pixels of the window: about 185
    // units come out as 65 pixels.
    const scale = 360 / 1024;
    const strokes = await strokesOf(tool);
    expect(strokes.map(({ strokeWidth = 0 }) => Math.round(strokeWidth * scale))).toEqual([
      2, 6, 20, 65,
    ]);
    expect(strokes).toMatchObject([
      { stroke: 'rgba(75, 76, 76, 0.8)' },
      { shadow: null },
      { shadow: { color: expect.stringMatching(/f142f4|241, 66, 244/) } },
      { stroke: 'rgba(241, 244, 65, 0.4)' },
    ]);

    const { y: top } = await tool.canvasBox();
    await tap(tool, ':eraser-tool');
    await drawByFinger(tool, 220);
    // drawByFinger counts from the top of the window and colorAt from that of the canvas, hence
    // the subtraction. 180 is halfway along the strokes from 120 to 240.
    await expect.poll(() => tool.colorAt(180, 220 - top)).toEqual([255, 255, 255]);
    await tap(tool, ':eraser-tool', ':erase-all');
    expect(await strokesOf(tool)).toEqual([]);
    // Erasing all brings back the tool that was in use before the eraser.
    await expect(tool.page.getByTestId(':highlighter-tool')).toHaveAttribute(
      'aria-selected',
      'true',
    );
  });

  test('the colour bar colours the pen, also by keys', async ({ tool }) => {
    const { page } = tool;
    await tool.open();
    const disc = page.getByRole('slider', { name: 'Color Selector' });
    const bar = await boxOf(page.getByTestId(':color-bar'));
    const x = bar.x + bar.width / 2;
    const fingers = await fingersOn(page);
    // The finger starts on the bar and leaves it, ending 30 pixels below its lower end. The colour
    // still has to follow and stop at black.
    await fingers.drag([
      { x, y: bar.y + 100 },
      { x: 200, y: bar.y + bar.height + 30 },
    ]);
    await expect(disc).toHaveAttribute('aria-valuetext', 'black');
    await drawByFinger(tool, 200);

    for (let step = 0; step < 5; step++) await disc.press('ArrowUp');
    await expect(disc).toHaveAttribute('aria-valuetext', 'white');
    await drawByFinger(tool, 300);
    const colors = (await strokesOf(tool)).map(({ stroke }) => stroke);
    // The patterns leave room for small differences: near black the red channel has one digit,
    // near white all three lie from 250 up.
    expect(colors).toEqual([
      expect.stringMatching(/^rgba\(\d, ?\d+, ?\d+, ?1\)$/),
      expect.stringMatching(/^rgba\(25\d, ?25\d, ?25\d, ?1\)$/),
    ]);
  });

  test('the tap that closes a menu leaves no dot, and the next stroke draws', async ({ tool }) => {
    const { page } = tool;
    await tool.open();
    await tap(tool, ':add-photo-menu', ':more-options-menu');
    await expect(page.getByTestId(':add-photo')).toHaveCount(0);
    await page.touchscreen.tap(200, 150);
    await expect(page.getByTestId(':more-options-menu')).toBeVisible();

    await tap(tool, ':view-multipage-nav', ':page-actions');
    await page.touchscreen.tap(150, 200);
    await expect(page.getByTestId(':page-duplicate-button')).toHaveCount(0);
    await drawByFinger(tool, 250);
    // One stroke in all: a dot from either tap that closed a menu would make it more.
    expect(await strokesOf(tool)).toHaveLength(1);
  });

  test('the mini-map zooms and pans, and hidden tools leave the page to draw on', async ({
    tool,
  }) => {
    const { page } = tool;
    await tool.open();
    // An empty page would look the same at every zoom, so there has to be something on it to
    // compare.
    await drawByFinger(tool, 300);
    const whole = await tool.look();
    await tap(tool, ':zoom-button');
    await page.getByRole('button', { name: /zoom in/i }).tap();
    await expect.poll(() => tool.differenceTo(whole)).toBeGreaterThan(0);
    const zoomed = await tool.look();
    await expectAccessible(page, 'mini-map');
    const fingers = await fingersOn(page);
    // This drag starts on the mini-map, so it has to move the view and draw nothing; the count of
    // 2 strokes below would show one drawn by mistake.
    await fingers.drag([
      { x: 40, y: 120 },
      { x: 40, y: 100 },
    ]);
    await expect.poll(() => tool.differenceTo(zoomed)).toBeGreaterThan(0);
    await tap(tool, ':zoom-button');
    await expect.poll(() => tool.differenceTo(whole)).toBe(0);

    await tap(tool, ':show-hide-button');
    for (const testID of [':pen-select', ':color-bar', ':label-button', ':view-multipage-nav']) {
      await expect(page.getByTestId(testID)).toBeHidden();
    }
    // This is 30 pixels above the lower edge of the window: the stroke arrives only if no hidden
    // tool catches the finger there.
    await drawByFinger(tool, 710);
    expect(await strokesOf(tool)).toHaveLength(2);
    await tap(tool, ':show-hide-button');
    await expect(page.getByTestId(':pen-select')).toBeVisible();
  });
});

test.describe('on a phone on its side', () => {
  test.use({ viewport: { width: 740, height: 360 } });

  test('the mini-map pushes no tool under the pens, and the colour bar has room', async ({
    tool,
  }) => {
    const { page } = tool;
    await tool.open();
    await tap(tool, ':zoom-button', ':more-options-menu');
    const option = await boxOf(page.getByTestId(':show-shape-picker'));
    const pens = await boxOf(page.getByTestId(':pen-select'));
    const bar = await boxOf(page.getByTestId(':color-bar'));
    expect(option.y + option.height).toBeLessThanOrEqual(360 - 85);
    expect(pens.x + pens.width).toBeLessThanOrEqual(bar.x);
    expect(bar.height).toBeGreaterThan(200);
  });
});

test('a stroke renders no part of the palette', async ({ tool }) => {
  await tool.open();
  // The first one enables Undo and Done.
  await tool.draw([400, 200], [500, 200]);
  // Props are compared by identity, which is lost when they are copied out of the browser. So the
  // old ones stay in the page, held by the returned function, and only a handle to it comes back.
  const findRendered = await tool.page.evaluateHandle(() => {
    const testIDs = [':pen-tool', ':color-bar', ':label-button', ':undo-button', ':add-page'];
    // React keeps an element's latest props on it, and every render makes new ones.
    const propsOf = (testID: string) => {
      const control = document.querySelector(`[data-testid="${testID}"]`) as Element;
      // The key ends in a part that differs from one page load to the next, so only its beginning
      // is matched.
      const entry = Object.entries(control).find(([key]) => key.startsWith('__reactProps'));
      if (!entry) throw new Error(`No properties on ${testID}`);
      return entry[1];
    };
    const before = testIDs.map(propsOf);
    return () => testIDs.filter((testID, index) => propsOf(testID) !== before[index]);
  });
  await tool.draw([400, 300], [500, 300]);
  expect(await findRendered.evaluate((find) => find())).toEqual([]);
});

test('a menu of the tool column closes when the keyboard leaves it', async ({ tool }) => {
  const { page } = tool;
  await tool.open();
  await page.getByTestId(':add-photo-menu').press('Enter');
  await expect(page.getByTestId(':add-photo')).toBeFocused();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  await expect(page.getByTestId(':add-file')).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(page.getByTestId(':add-photo-menu')).toBeVisible();
  await tool.draw([400, 300], [500, 300]);
  expect(await strokesOf(tool)).toHaveLength(1);
});

test('hiding the tools while a menu is open leaves the page to draw on', async ({ tool }) => {
  const { page } = tool;
  await tool.open();
  for (const [index, menu] of [':add-photo-menu', ':page-actions'].entries()) {
    await tool.press(menu);
    await page.keyboard.press('`');
    await tool.settle();
    await tool.draw([400, 300], [500, 300]);
    // Each round adds one stroke to the same page, so a swallowed stroke shows in the count of its
    // own round.
    expect(await strokesOf(tool)).toHaveLength(index + 1);
    await tool.press(':show-hide-button');
  }
  await expect(page.getByTestId(':page-actions')).toBeEnabled();
});

test('every shape and background comes from its picker, and is there after Done', async ({
  tool,
}) => {
  const { page } = tool;
  await tool.open();
  const cellsOf = (prefix: string) => page.locator(`[data-testid^="${prefix}"]`);
  const shapeIds = async () =>
    (await tool.record()).objects.flatMap(({ orvaneShapeId }) => orvaneShapeId ?? []);

  await tool.press(':more-options-menu', ':show-shape-picker');
  await cellsOf(':shape-').evaluateAll((cells: HTMLElement[]) => {
    for (const cell of cells) cell.click();
  });
  // Different ids are counted, so a shape that arrives twice cannot stand in for one that is
  // missing.
  await expect.poll(async () => new Set(await shapeIds()).size).toBe(30);
  await page.keyboard.press('Escape');

  await tool.press(':more-options-menu', ':show-background-picker');
  // Holds the background the page begins with, so the first one picked has to differ from that
  // too.
  const seen = new Set([JSON.stringify((await tool.record()).background)]);
  const discs = await cellsOf(':object-background-button-').all();
  expect(discs).toHaveLength(29);
  // The last of the colours, and all gradients and papers.
  for (const disc of discs.slice(17)) {
    await disc.dispatchEvent('click');
    // Taken before polling, because each look adds to the set. Looking again at an old background
    // leaves the size alone, so size + 1 is reached only by one that was not there before.
    const { size } = seen;
    await expect
      .poll(async () => seen.add(JSON.stringify((await tool.record()).background)).size, {
        intervals: [20],
      })
      .toBe(size + 1);
  }
  await page.keyboard.press('Escape');

  // The picture to compare with is taken after a restart, so it shows what was saved and not just
  // what was on the canvas.
  await tool.restart();
  const before = await tool.look();
  await tool.finish();
  await tool.open({}, { tool: { opening: 'post' } });
  await expect.poll(() => tool.differenceTo(before)).toBeLessThan(0.001);
});

test('the page settings give the page a fixed shape, one undo step each', async ({ tool }) => {
  const { page } = tool;
  const ratio = async () => {
    const { width, height } = await tool.canvasBox();
    return width / height;
  };
  await tool.open();
  await tool.usePageMenu(':page-settings-button');
  for (const [name, expected] of [
    ['Computer (16:9)', 16 / 9],
    ['Tablet (4:3)', 4 / 3],
  ] as const) {
    await page.getByRole('combobox', { name: 'Page Size' }).click();
    await page.getByRole('option', { name }).click();
    await expect.poll(ratio).toBeCloseTo(expected);
  }
  // Escape could close an open list instead of the settings, so the list has to be gone first.
  await expect(page.getByRole('listbox')).toHaveCount(0);
  await page.keyboard.press('Escape');
  await tool.press(':undo-button');
  await expect.poll(ratio).toBeCloseTo(16 / 9);
  // 16 / 9 is 1.7777 and so on, kept rounded to four decimals.
  expect((await tool.record()).orvanePageSettings).toEqual({ fixedAspectRatio: 1.7778 });
});
