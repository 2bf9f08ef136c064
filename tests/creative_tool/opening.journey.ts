/*
 * Opens the tool from different starting data, such as nothing at all, background pictures, an
 * autosave or a stored item, and checks what it shows and what it sends to the host. Several tests
 * feed it damaged or unreachable data and expect it to keep the sound parts, or to leave without
 * autosaving. Most finish through `tool.finish`, whose pages are keyed by ID and put in order by
 * `sortedPageIds`. Clocks, routes and request waiters are set up before the tool opens, since they
 * can't catch what has already happened.
 */
import type { DrawingPage } from '../../src/canvas/document/drawing_page';
import type { InitialCanvasData } from '../../src/creative_tools/screen/android/initial_canvas_data';
import type { CanvasItemPage } from '../../src/creative_tools/screen/canvas_item';
import { stopClock } from '../phone';
import { itemOf, storedPage } from './stored_item';
import { actionsOf, expect, pageOf, test } from './tool';

test('a new drawing shows once the host has answered, and is reported to it', async ({ tool }) => {
  const { phone, page } = tool;
  // The clock is stopped before opening, so the host's delay of 1000 ms runs under the test's
  // control: at 999 ms there must be no navigation bar yet.
  const clock = await stopClock(page);
  await phone.open('creative_tool', { delay: 1000 });
  await clock.runFor(999);
  await expect(page.getByTestId(':nav-bar')).toHaveCount(0);
  await clock.resume();
  await tool.settle();

  // The tool makes up the page's ID itself, so it is read back from the first autosave to build
  // the expected messages.
  const pageId = (await tool.sent<{ pages: { id: string }[] }>('autosavePagesData'))[0]?.pages[0]
    ?.id;
  const fabricData = { backgroundColor: '#ffffff', objects: [] };
  const pages = [{ id: pageId, fabricData, isDirty: false }];
  const pictures = { [pageId as string]: { url: null, width: 0, height: 0 } };
  expect(await phone.messages()).toMatchObject([
    { action: 'requestInitialCanvasData' },
    { action: 'autosavePagesData', parameters: { pages } },
    { action: 'didFinishLoadingCanvas' },
    { action: 'autosavePagesData', parameters: { pages } },
    { action: 'autosaveCompositeImageURLs', parameters: { compositeImageURLsToUpdate: pictures } },
    { action: 'autosaveCompositeImageScaleMappings' },
  ]);
  // `toMatchObject` would accept any mapping where `{}` is expected; `toEqual` insists that it is
  // empty.
  expect(await tool.sent('autosaveCompositeImageScaleMappings')).toEqual([
    { compositeImageScaleMappingsToUpdate: {} },
  ]);
});

test('background pictures become pages, and an empty autosave is none', async ({ tool }) => {
  // The current page named here exists nowhere, and the empty list must not count as an autosave,
  // so the pages come from the pictures.
  const data = { autosavedPagesDataArray: [], autosavedCurrentPageId: 'item_page.gone' };
  await tool.open(data, { tool: { opening: 'pictures' } });
  const { sortedPageIds, pages } = await tool.finish();
  // Only the first page, index 0, gets a newly made image as a data URL; the pages for pictures 4
  // and 6 keep their file addresses.
  expect(sortedPageIds.map((pageId) => pages[pageId])).toMatchObject(
    [1, 4, 6].map((number, index) => ({
      compositeImageDataUrl: index
        ? `/media/garden_${number}.jpg`
        : expect.stringMatching(/^data:/),
      fabricData: {
        objects: [{ type: 'image', src: null, src_S3id: `media/garden_${number}.jpg` }],
      },
    })),
  );
});

test('damaged fields of an autosave keep neither the tool from opening nor Done from saving', async ({
  tool,
}) => {
  const video = { type: 'orvaneVideo', videoSrc_S3id: 's3.video', captions: 'none' };
  // Of three entries the bare null is dropped, while the group with a null child and the video
  // with unusable captions survive, leaving two.
  const objects = [null, { type: 'group', objects: [null] }, video];
  const damaged = {
    account: null,
    currentCreativeTool: '',
    initialCreativeTool: 'clay',
    item: { item_id: 'item.7', pages: { objects: 'none' } },
    autosavedPagesDataArray: [pageOf(), { fabricData: { objects }, captionData: {} }],
  };
  await tool.open(damaged as unknown as InitialCanvasData);
  const { sortedPageIds, pages } = await tool.finish();
  expect(sortedPageIds.map((pageId) => pages[pageId])).toMatchObject([
    { action: 'update' },
    { fabricData: { objects: [{ type: 'group' }, { videoSrc_S3id: 's3.video' }] } },
  ]);
});

test('the tool starts from a file address, with its fonts', async ({ tool }) => {
  await tool.phone.open('creative_tool', { from: 'file' });
  await tool.settle();
  const loaded = await tool.page.evaluate(() =>
    [...document.fonts].filter(({ status }) => status === 'loaded').map(({ family }) => family),
  );
  // A family name may be reported with its quotes, so they are stripped first. Other loaded fonts
  // are allowed.
  expect(loaded.map((family) => family.replaceAll('"', ''))).toEqual(
    expect.arrayContaining(['Nunito', 'Poppins', 'DM Serif Text', 'Quicksand']),
  );
});

for (const [what, data] of Object.entries({
  'a stored picture': {
    item: itemOf(storedPage(1, { composite_image_url: '/media/gone.jpg?v=2' })),
  },
  'a background picture': { imagesForFullScreenBackground: [{ imgUrl: '/media/gone.jpg' }] },
})) {
  test(`without ${what} the tool says so, leaves, and autosaves nothing`, async ({ phone }) => {
    // Matches both cases: the stored address gains `&orvaneCors=1` after its own `?v=2`, while the
    // background picture is fetched as given.
    const fetched = phone.page.waitForRequest(/gone\.jpg(\?v=2&orvaneCors=1)?$/);
    await phone.open('creative_tool', { tool: { data } });
    await fetched;
    // The whole list is compared, so an autosave among the messages would fail this.
    await expect
      .poll(async () => actionsOf(await phone.messages()))
      .toEqual([
        'requestInitialCanvasData',
        'logRequested',
        'errorAlertRequested',
        'cancelDraftingDrawingItem',
      ]);
  });
}

test('a page whose drawing is lost starts from its picture, and a stroke adds to that', async ({
  tool,
}) => {
  // Two ways to lose a drawing: none stored, and one whose `objects` is not a list.
  const lost = [undefined, { objects: 'none' }].map((canvas_json, index) =>
    storedPage(index + 1, { canvas_json } as Partial<CanvasItemPage>),
  );
  await tool.open({ item: itemOf(...lost) });
  // Only page 1 is drawn on. Page 2 is merely visited, and so must be reported as `keep`.
  await tool.draw([300, 500], [400, 500]);
  await tool.goToPage(2);
  const { pages } = await tool.finish();
  expect(pages).toMatchObject({
    'item_page.1': {
      fabricData: { objects: [{ type: 'image', src_S3id: expect.any(String) }, {}, {}] },
    },
    'item_page.2': { action: 'keep' },
  });
});

test('a stored picture that never comes is made again, and the post can be handed in', async ({
  tool,
  page,
}) => {
  await page.clock.install();
  // The handler neither answers nor aborts, so the request stays open for good.
  await page.route('**/garden_2.jpg?*', () => {});
  const stalled = page.waitForRequest('**/garden_2.jpg?*');
  const item = itemOf(storedPage(1), storedPage(2, { link_ref_id: undefined }));
  await tool.phone.open('creative_tool', { tool: { data: { item } } });
  await stalled;
  await expect.poll(() => tool.colorAt(10, 10)).toEqual([255, 255, 255]);
  // Skips a minute of the page's clock instead of waiting; after that the tool stops waiting and
  // makes page 2's picture itself, hence the data URL below.
  await page.clock.fastForward('01:00');

  expect((await tool.finish()).pages).toMatchObject({
    'item_page.2': { action: 'update', compositeImageDataUrl: expect.stringMatching(/^data:/) },
  });
});

test('a page with damaged entries opens with what is sound, and can be handed in', async ({
  tool,
}) => {
  await tool.open();
  const label = {
    ...{ type: 'textbox', text: 'Bean', width: 'calculate', orvaneLockStatus: 'unlocked' },
    ...{ left: null, styles: 'x', audioSrc: 7 },
  };
  const stroke = { type: 'path', path: 'M 0 0 L 90 90', stroke: '#ff0000', strokeDashArray: 'x' };
  // The width given as text must come back as the number 90, and the null beside the stroke must
  // be gone.
  const layer = { type: 'group', width: '90', height: 90, scaleX: null, objects: [stroke, null] };
  const background = { type: 'linear', colorStops: [{ offset: 0 }] };
  const damaged = {
    fabricData: { background, objects: [null, 7, label, layer] },
    captionData: { text: 'Mine', audio: { audioUrl: true } },
    videoData: 'none',
  };
  await tool.resume([damaged as unknown as DrawingPage]);
  await tool.press(':pen-tool');
  await tool.draw([300, 300], [400, 300]);
  // `null` and `7` are dropped, which moves the label and the group to indexes 0 and 1; the slice
  // leaves out what follows, such as the new stroke.
  expect((await tool.record()).objects.slice(0, 2)).toMatchObject([
    { text: 'Bean', width: expect.any(Number) },
    { width: 90, objects: [{ stroke: '#ff0000' }] },
  ]);
  expect(Object.values((await tool.finish()).pages)).toMatchObject([
    { captionData: { text: 'Mine' } },
  ]);
  // Getting through isn't enough: the damage must not have raised a script error reported to the
  // host either.
  expect(await tool.sent('jsEventError')).toEqual([]);
});
