/*
 * Journeys through work on several pages: adding, duplicating, turning, deleting and dragging
 * them, and undoing that. A test opens the tool on autosaved pages, acts as a user does, and
 * compares what it expects with the messages the host was sent, in their order, and often with the
 * work the host has kept. The helpers at the top give pages with known ids and make their order
 * easy to compare.
 */
import { actionsOf, expect, pageOf, type Tool, test } from './tool';

const PICTURE = ['autosaveCompositeImageURLs', 'autosaveCompositeImageScaleMappings'];
const DARK = [34, 34, 34];
const WHITE = [255, 255, 255];

/**
 * Makes new pages at each call, so no test can change those of another. The last character of an
 * id is the page's number, which idsOf relies on.
 */
const threePages = () =>
  [1, 2, 3].map((number) => ({
    ...pageOf(),
    id: `item_page.${number}`,
    linkRefId: `link.${number}`,
  }));
/**
 * Reads the order the host has kept as a short string: '123' is the untouched order, and '13'
 * means that the second page is gone.
 */
const idsOf = async (tool: Tool) => (await tool.pages()).map(({ id }) => id?.slice(-1)).join('');

test('an added page and a duplicate each get their own picture', async ({ tool }) => {
  // The colour #222222 is 34 in each channel, the DARK that the pictures are compared with below.
  await tool.open({ autosavedPagesDataArray: [pageOf([], '#222222')] });
  // The list is compared position by position: picture reports are expected both before and after
  // the page list, and the current page comes last.
  const reports = [...PICTURE, 'autosavePagesData', ...PICTURE, 'autosaveCurrentPageId'];
  const duplicated = await tool.messagesOf(() => tool.usePageMenu(':page-duplicate-button'));
  expect(actionsOf(duplicated)).toEqual(reports);
  expect(actionsOf(await tool.messagesOf(() => tool.press(':add-page')))).toEqual(reports);

  const saved = await tool.autosave();
  const pages = saved.autosavedPagesDataArray ?? [];
  const colors = pages.map(({ id }) =>
    tool.colorOfPicture(saved.autosavedCompositeImageURLs?.[id as string]?.url),
  );
  expect(await Promise.all(colors)).toEqual([DARK, DARK, WHITE]);
  expect(saved.autosavedCurrentPageId).toBe(pages[2]?.id);
  // A set drops repeats, so 3 means that no two pages share a linkRefId, not even a page and its
  // duplicate.
  expect(new Set(pages.map(({ linkRefId }) => linkRefId)).size).toBe(3);

  const pagesWithPicture = async () =>
    Object.keys((await tool.autosave()).autosavedCompositeImageURLs ?? {}).length;
  await tool.press(':undo-button');
  expect(await pagesWithPicture()).toBe(2);
  await tool.press(':redo-button');
  await tool.goToPage(1);
  expect(await pagesWithPicture()).toBe(3);
});

test('a large page is left behind the picture of the next, and the host gets its own first', async ({
  tool,
}) => {
  // The dots all lie on one spot 99 units off the middle: they give the page much to draw without
  // covering the middle pixel that colorOfPicture reads.
  const dots = Array.from({ length: 250 }, () => ({ type: 'rect', width: 2, height: 2, top: 99 }));
  await tool.open({ autosavedPagesDataArray: [pageOf(dots, '#222222')] });
  await tool.press(':add-page');
  await tool.goToPage(1);
  const { width, height } = await tool.canvasBox();
  await tool.scribble([
    [width / 2 - 50, height / 2],
    [width / 2 + 50, height / 2],
  ]);
  // scribble does not settle by itself. Without this, the reports of the stroke could fall into
  // the messages counted for the page turn.
  await tool.settle();

  const messages = await tool.messagesOf(async () => {
    // The click and the look at the preview share one task: a separate call could come after the
    // preview has already gone.
    const isCovered = await tool.thumbnail(2).evaluate((button: HTMLElement) => {
      button.click();
      return document.querySelector('[data-testid=":page-preview"]') !== null;
    });
    expect(isCovered).toBe(true);
  });
  expect(actionsOf(messages)).toEqual([...PICTURE, 'autosaveCurrentPageId']);
  await expect(tool.page.getByTestId(':page-preview')).toHaveCount(0);
  const saved = await tool.autosave();
  const [left, shown] = saved.autosavedPagesDataArray ?? [];
  expect(saved.autosavedCurrentPageId).toBe(shown?.id);
  const picture = saved.autosavedCompositeImageURLs?.[left?.id as string];
  // The background has 34 in the blue channel, so more than 200 there shows that the stroke got
  // into the picture of the page that was left.
  const [, , blue] = await tool.colorOfPicture(picture?.url);
  expect(blue, 'the stroke').toBeGreaterThan(200);
});

test('a stroke that begins while the page is being turned stays on the page that was touched', async ({
  tool,
}) => {
  await tool.open({ autosavedPagesDataArray: threePages() });
  // In one task, so that the canvas has not heard of the other page yet.
  await tool.thumbnail(2).evaluate((thumbnail: HTMLElement) => {
    thumbnail.click();
    const canvas = document.querySelector('[data-testid=":drawing-canvas"]');
    // Object.entries keeps the order of these keys, so the press comes before the move. No mouseup
    // follows: the stroke has to end up on the first page without one.
    for (const [type, clientX] of Object.entries({ mousedown: 400, mousemove: 500 })) {
      canvas?.dispatchEvent(new MouseEvent(type, { bubbles: true, clientX, clientY: 300 }));
    }
  });
  await tool.settle();
  const pages = await tool.pages();
  expect(pages.map(({ fabricData }) => fabricData.objects.at(-1)?.type)).toEqual([
    'group',
    undefined,
    undefined,
  ]);
  expect((await tool.autosave()).autosavedCurrentPageId).toBe('item_page.2');
});

test('no page is added beyond the limit', async ({ tool }) => {
  const featureFlags = { 'max-pages-creative-tools': 3 };
  await tool.open({ autosavedPagesDataArray: threePages(), featureFlags });
  const alertMessage = "You've reached the maximum 3 page limit.";
  // With three pages open the limit of 3 is already reached. toMatchObject also compares the
  // length of the list, so the alert has to be the sole message.
  for (const keys of ['Control+m', 'Control+Shift+d']) {
    expect(await tool.messagesOf(() => tool.page.keyboard.press(keys))).toMatchObject([
      { action: 'okAlertRequested', parameters: { alertMessage } },
    ]);
  }
});

test('a page is deleted only when that is confirmed, and undo brings it back', async ({ tool }) => {
  const data = { autosavedPagesDataArray: threePages(), autosavedCurrentPageId: 'item_page.2' };
  await tool.open(data, { answers: { confirmAlertRequested: 'denied' } });
  const deletePage = () => tool.messagesOf(() => tool.usePageMenu(':page-delete-button'));
  expect(actionsOf(await deletePage())).toEqual(['confirmAlertRequested']);

  await tool.page.evaluate(() => Object.assign(window.phone?.options ?? {}, { answers: {} }));
  const deleted = ['item_page.2'];
  expect(await deletePage()).toMatchObject([
    { action: 'confirmAlertRequested', parameters: { alertTitle: 'Delete Page?' } },
    { action: 'autosavePagesData' },
    {
      parameters: { compositeImageURLsToUpdate: null, compositeImageURLsPageIdsToDelete: deleted },
    },
    { parameters: { compositeImageScaleMappingsToDelete: deleted } },
    { parameters: { currentPageId: 'item_page.3' } },
  ]);
  expect(await idsOf(tool)).toBe('13');
  await tool.press(':undo-button');
  expect(await idsOf(tool)).toBe('123');
});

for (const pointer of ['the mouse', 'a held finger'] as const) {
  test(`a page is dragged to the end with ${pointer}`, async ({ tool }) => {
    const { page } = tool;
    await tool.open({ autosavedPagesDataArray: threePages() });
    const { x = 0, y = 0 } = (await tool.thumbnail(1).boundingBox()) ?? {};
    const way = [0, 20, 60, 120, 170].map((down) => ({ x: x + 30, y: y + 15 + down }));
    const [start, ...rest] = way as [(typeof way)[number], ...typeof way];

    const messages = await tool.messagesOf(async () => {
      if (pointer === 'the mouse') {
        await page.mouse.move(start.x, start.y);
        await page.mouse.down();
        for (const point of rest) await page.mouse.move(point.x, point.y, { steps: 2 });
        await tool.settle();
        return page.mouse.up();
      }
      // Playwright's touchscreen can only tap, so a finger that holds and moves is sent through
      // the DevTools protocol.
      const session = await page.context().newCDPSession(page);
      await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [start] });
      // Longer than a hold takes, by the page's own clock.
      await page.evaluate(() => new Promise((held) => setTimeout(held, 300)));
      for (const point of rest) {
        await session.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [point] });
      }
      await tool.settle();
      await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    });
    expect(actionsOf(messages)).toEqual(['autosavePagesData']);
    expect(await idsOf(tool)).toBe('231');
    await tool.press(':view-multipage-nav');
    await expect(page.getByTestId(':view-multipage-nav')).toHaveText('3/3');

    // The drag sent no autosaveCurrentPageId, so by this change the host has to learn the id of
    // the page on screen, which is now the third.
    await tool.scribble([[300, 200]]);
    await tool.settle();
    expect(await tool.autosave(), 'a restart finds the page that has changed').toMatchObject({
      autosavedCurrentPageId: 'item_page.1',
    });
  });
}

test('the arrow keys turn pages, and pan while zoomed in', async ({ tool }) => {
  const { keyboard } = tool.page;
  await tool.open({ autosavedPagesDataArray: threePages() });
  // Gives the parameters of the last message, or undefined if the key caused none, as for
  // ArrowLeft on the first page.
  const turnedTo = async (key: string) =>
    (await tool.messagesOf(() => keyboard.press(key))).at(-1)?.parameters;
  expect(await turnedTo('ArrowLeft')).toBeUndefined();
  expect(await turnedTo('ArrowDown')).toEqual({ currentPageId: 'item_page.2' });

  const { width, height } = await tool.canvasBox();
  const [x, y] = [Math.round(width / 2), Math.round(height / 2)];
  await tool.draw([x, y - 50], [x, y + 50]);
  await keyboard.press('=');
  expect(await turnedTo('ArrowRight')).toBeUndefined();
  // The stroke stood in the middle; panning right has moved it left, so its colour is now found 30
  // pixels left of there.
  expect(await tool.colorAt(x - 30, y)).toEqual([0, 188, 255]);
});
