/*
 * Follows work out of the tool: what is posted when Done or the draft button is pressed, and what
 * is asked before work is given up. The test plays the host, either with answers set at the start
 * or, for actions listed as unanswered, by answering at a chosen moment. Pictures are held back at
 * the network in the same way, so that a load, a press and an answer can be put in a chosen order.
 * Results are read from the messages sent to the host and from the pixels and sizes of the
 * pictures in them.
 */
import type { Route } from '@playwright/test';
import type { PageUpdate } from '../../src/creative_tools/screen/saving/upload_records';
import { answer } from '../recording/host';
import { itemOf, LINK, storedPage } from './stored_item';
import { actionsOf, expect, pageOf, type Tool, test } from './tool';
import { answerWith, dataUrlOf, makePicture, objectsOn } from './tool_with_assets';

/**
 * Two digits mean that a coordinate may be off by less than 0.005.
 */
const near = (x: number, y: number) => ({ x: expect.closeTo(x, 2), y: expect.closeTo(y, 2) });

/**
 * Runs in the browser, where the picture can be decoded. Without the wait for decoding, the width
 * of a picture that is still loading would read as 0.
 */
const widthOfPicture = ({ page }: Tool, address: string | null | undefined) =>
  page.evaluate(async (address) => {
    const picture = Object.assign(new Image(), { src: address });
    await picture.decode();
    return picture.width;
  }, address);

test('Done hands over the changed page with its tappable area, and keeps the other', async ({
  tool,
}) => {
  await tool.open({ item: itemOf(storedPage(1), storedPage(2)) });
  const { width, height } = await tool.canvasBox();
  // The shorter side of the canvas stands for 1024 units of the page.
  const scale = Math.min(width, height) / 1024;
  await tool.draw([300, 500], [400, 500]);
  const uploadData = await tool.finish();

  const [done] = (await tool.phone.messages()).filter((m) => m.action === 'onDoneButtonPressed');
  expect(done?.parameters).toEqual({ outstandingAssets: [] });
  expect(done).not.toHaveProperty('x');
  // Turns page units, counted from the middle of the page, into canvas pixels. On a canvas of 800
  // by 600 the scale is 0.5859, so x = -100 lies at 400 - 58.59 = 341.41.
  const at = (x: number, y: number) => near(width / 2 + x * scale, height / 2 + y * scale);
  // The stroke is the third object, a group behind the two stored ones, and makes its page an
  // update. The untouched page is sent as a bare keep, with no picture or objects expected.
  expect(uploadData).toMatchObject({
    isDraft: false,
    sortedPageIds: ['item_page.1', 'item_page.2'],
    deletedPages: [],
    pages: {
      'item_page.1': {
        action: 'update',
        linkRefId: 'link.1',
        fabricData: { objects: [{ src: null, src_S3id: 's3.pic' }, {}, { type: 'group' }] },
        compositeImageMap: [
          {
            actions: [{ action: 'link', payload: LINK }],
            coords: { tl: at(-100, -150), br: at(300, 50) },
          },
        ],
      },
      'item_page.2': { action: 'keep' },
    },
  });
});

test('a page that only got an id for links keeps its picture and its areas', async ({ tool }) => {
  // Without a link id of their own, the pages get one on the way out, which makes them updates
  // although nobody drew on them.
  await tool.open({
    item: itemOf(
      ...[1, 2].map((n) => storedPage(n, { link_ref_id: undefined })),
      storedPage(3, { link_ref_id: undefined, composite_image_size: null }),
    ),
  });
  const { pages } = await tool.finish();
  // With no stored size to repeat, a width of 0 must not be passed on.
  expect(pages['item_page.3'], 'unless the picture has no size').not.toMatchObject({ width: 0 });
  // These are the same corners as in the test above, worked out for the stored picture of 800 by
  // 600 instead of the canvas: 400 - 100 * 0.5859 = 341.406 and 300 - 150 * 0.5859 = 212.109.
  expect(pages['item_page.2']).toMatchObject({
    action: 'update',
    linkRefId: expect.any(String),
    width: 800,
    compositeImageMap: [{ coords: { tl: near(341.406, 212.109), br: near(575.781, 329.297) } }],
  });
});

test('a page that is a video keeps its poster until the video is removed', async ({ tool }) => {
  const { page, phone } = tool;
  const video = { video_url: '/media/bean.webm', link_ref_id: undefined };
  const unsized = { ...video, composite_image_size: null };
  const item = itemOf(storedPage(1, video), storedPage(2, unsized));
  // The route has to be in place before the tool opens, or the poster could be fetched unheld. The
  // promise hands over the pending request itself, and because of the limit of one, later requests
  // go through normally.
  const request = new Promise<Route>((resolve) =>
    page.route('**/garden_2.jpg?*', resolve, { times: 1 }),
  );
  await phone.open('creative_tool', { tool: { data: { item } } });
  const slowPoster = await request;
  // The video is removed while the other poster is still on its way, so the late arrival must not
  // disturb the change.
  await page.getByTestId(':re-record').click();
  await expect(page.getByTestId(':re-record')).toHaveCount(0);
  await slowPoster.continue();
  await tool.settle();
  await tool.goToPage(2);
  // Undo is pressed from page 2 but takes back the removal on page 1. The restart then checks that
  // the video and its poster survive being saved and loaded again.
  await tool.press(':undo-button');
  await tool.restart();
  const posters = {
    'item_page.1': { width: 800, height: 600 },
    'item_page.2': { width: 1600, height: 1200 },
  };
  expect((await tool.finish()).pages).toMatchObject(posters);
  // With the video gone for good, the page needs a picture of its own, so the size of the poster
  // must no longer be sent.
  await tool.press(':re-record');
  expect((await tool.finish()).pages['item_page.1']).not.toMatchObject(posters['item_page.1']);
});

test('every page goes up with a full picture of its own, however it came to be as it is', async ({
  tool,
}) => {
  const { page } = tool;
  const slow = { type: 'image', src: '/slow.svg', width: 1, height: 1 };
  const bounds = storedPage(1).canvas_json.objects.slice(1);
  // One page was drawn on and undone, one is never opened, and one is left while its picture
  // loads. Their different backgrounds tell the pictures apart at the end.
  const pages = [pageOf(), pageOf([], '#222222'), pageOf([slow, ...bounds], '#ff0000')];
  await tool.open({ autosavedPagesDataArray: pages });
  // The first page is as it was after this, but the host has a preview of it with the stroke.
  await tool.draw([300, 500], [400, 500]);
  await tool.press(':undo-button');

  // Resolves with a function that answers the first request, so the test decides when the picture
  // arrives. Playwright tries the newest matching route first, so the route added inside takes
  // over, and a repeated request is answered at once instead of hanging.
  const request = new Promise<() => Promise<void>>((resolve) => {
    const body = '<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1" />';
    void page.route('**/slow.svg', (route) => {
      const answer = () => route.fulfill({ contentType: 'image/svg+xml', body });
      resolve(answer);
      void page.route('**/slow.svg', (again) =>
        again.fulfill({ contentType: 'image/svg+xml', body }),
      );
    });
  });
  await tool.thumbnail(3).click({ position: { x: 20, y: 15 } });
  const answerRequest = await request;
  await page.getByTestId(':green-check').click();
  // Done was pressed while the picture is missing, so the host must not hear of it yet. The
  // picture is let through on the next line.
  expect(await tool.sent('onDoneButtonPressed')).toEqual([]);
  await answerRequest();

  const handedOver = () =>
    tool.sent<{ uploadData: { pages: object } }>('finishDraftingDrawingItem');
  // The hand-over goes on in the background after the click, so it is polled for.
  await expect.poll(handedOver).toHaveLength(1);
  const updates: PageUpdate[] = Object.values((await handedOver())[0]?.uploadData.pages ?? {});
  const pictures = updates.map((update) => update.compositeImageDataUrl);
  expect(await Promise.all(pictures.map((picture) => tool.colorOfPicture(picture)))).toEqual([
    [255, 255, 255],
    [34, 34, 34],
    [254, 0, 0],
  ]);
  // A small preview would have the right colour too, so the width is what proves a full picture.
  for (const picture of pictures) expect(await widthOfPicture(tool, picture)).toBeGreaterThan(1500);
});

test('a photo that did not load is asked for again, and is in every picture that is handed over', async ({
  tool,
}) => {
  const [photo, ...bounds] = storedPage(1).canvas_json.objects;
  // The photo keeps its stored place and size, and just its address is swapped for one that the
  // route below controls.
  const objects = [{ ...photo, type: 'image', src: '/photo.svg' }, ...bounds];
  const body =
    '<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100"><path d="M0 0h200v100H0" fill="blue" /></svg>';
  // Counts the requests still to be refused. At 1, the first gets a 503 and the second the photo.
  // At infinity, taking one away changes nothing, so requests fail until the count is set to 0.
  let failures = 1;
  await tool.page.route('**/photo.svg', (route) =>
    route.fulfill(failures-- > 0 ? { status: 503 } : { contentType: 'image/svg+xml', body }),
  );
  await tool.open();
  await tool.resume([1, 2, 3].map(() => pageOf(objects)));
  const { width, height } = await tool.canvasBox();
  // Blue in the middle shows that the photo was asked for a second time after the 503.
  expect(await tool.colorAt(width / 2, height / 2)).toEqual([0, 0, 255]);

  // Pages 1, 2 and 3 are now shown in turn with their photo failing, with restarts in between to
  // drop what had been loaded.
  failures = Number.POSITIVE_INFINITY;
  await tool.restart();
  await tool.goToPage(2);
  await tool.restart();
  await tool.goToPage(3);
  // The photo becomes available just before Done, so the hand-over itself has to fetch it again
  // for the three pictures.
  failures = 0;
  const { pages } = await tool.finish();
  for (const page of Object.values(pages) as PageUpdate[]) {
    expect(await tool.colorOfPicture(page.compositeImageDataUrl)).toEqual([0, 0, 254]);
  }
});

test('a stored picture outlasts its photo until the page is changed, and then only a yes replaces it', async ({
  tool,
}) => {
  const { page, phone } = tool;
  await page.route('**/garden_1.jpg', (route) => route.fulfill({ status: 404 }));
  const item = itemOf(storedPage(1, { link_ref_id: undefined }));
  // Both actions stay open until the test answers them, which allows strokes and presses while the
  // host is being waited for.
  await tool.open({ item }, { unanswered: ['confirmAlertRequested', 'onDoneButtonPressed'] });
  const stored = { width: 800, height: 600 };
  await tool.draw([300, 500], [400, 500]);
  // A stroke that is undone and a caption leave the drawing as it was stored, so the stored
  // picture still fits and no question is expected.
  await tool.press(':undo-button', ':add-caption');
  await page.getByTestId(':add-text-caption').fill('My bean');
  await page.keyboard.press('Escape');
  // Not awaited yet, because the hand-over cannot end before the answer on the next line.
  const unasked = tool.finish();
  await answer(phone, 'onDoneButtonPressed', {});
  expect((await unasked).pages['item_page.1']).toMatchObject(stored);

  await page.getByTestId(':green-check').click();
  // The pen goes down after Done was pressed, so the page changes while the host is still busy,
  // and the question follows its answer.
  await tool.putPenDown([300, 500], [400, 500]);
  await answer(phone, 'onDoneButtonPressed', {});
  await answer(phone, 'confirmAlertRequested', 'denied');
  await page.mouse.up();
  await tool.settle();
  await page.getByTestId(':green-check').click();
  await answer(phone, 'confirmAlertRequested', 'denied');
  const finished = tool.finish();
  await answer(phone, 'confirmAlertRequested', 'confirmed');
  await answer(phone, 'onDoneButtonPressed', {});
  expect((await finished).pages['item_page.1']).not.toMatchObject(stored);
  // Four hand-overs were started. The third was denied at the question before the host was told of
  // it, which leaves messages from the first, second and fourth.
  expect(await tool.sent('onDoneButtonPressed')).toHaveLength(3);
});

test('a photo that comes while Done shows other pages for their pictures lands on the page that was left', async ({
  tool,
}) => {
  const { page, phone } = tool;
  const slow = { type: 'image', src: '/slow.svg', width: 1, height: 1 };
  const pages = [pageOf(), pageOf([slow])];
  await tool.open({ autosavedPagesDataArray: pages }, { unanswered: ['takeCanvasPhoto'] });
  // The request for this picture is the sign that Done has moved on to the second page.
  const request = new Promise<Route>((resolve) => page.route('**/slow.svg', resolve));
  // The host's camera is asked while the first page is shown, and Done is pressed before it
  // answers.
  await tool.press(':add-photo-menu', ':add-photo');
  const finished = tool.finish();
  const slowPicture = await request;
  const assetUrl = await dataUrlOf(await makePicture(page, 40, 20));
  await answer(phone, 'takeCanvasPhoto', { type: 'image', assetUrl });
  const body = '<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1" />';
  await slowPicture.fulfill({ contentType: 'image/svg+xml', body });
  const { sortedPageIds, pages: sent } = await finished;
  // The first page must hold the new photo, recognised by its width of 40, although the second was
  // on show when it came.
  expect(sent[sortedPageIds[0] as string]).toMatchObject({
    fabricData: { objects: [{ type: 'image', width: 40 }, {}] },
  });
});

test('a refused draft hands nothing over, and Done is locked only while the host works', async ({
  tool,
}) => {
  const { page } = tool;
  // The page's timers run on this clock, so it is installed before the tool opens and sets any.
  await page.clock.install();
  await tool.open(
    {},
    {
      answers: { onSaveDraft: { type: 'error', code: 'full' } },
      unanswered: ['finishDraftingDrawingItem'],
    },
  );
  const done = page.getByTestId(':green-check');
  await page.getByTestId(':explicit-save-drafts-button').click();
  await expect.poll(() => tool.sent('jsEventError')).toHaveLength(1);
  expect(await tool.sent('finishDraftingDrawingItem')).toEqual([]);

  // The steps tell two timers apart. After 6 + 4 = 10 s since the refused draft, Done must still
  // be locked, because just 4 s have passed since the hand-over. A further 6 s makes 10 s since
  // then, and Done is free although the host has not answered.
  await page.clock.fastForward(6000);
  await tool.finish();
  await page.clock.fastForward(4000);
  await expect(done).toBeDisabled();
  await page.clock.fastForward(6000);
  await expect(done).toBeEnabled();

  await page.context().setOffline(true);
  expect(await tool.messagesOf(() => done.click())).toMatchObject([
    { parameters: { alertTitle: 'No Internet Connection' } },
  ]);
});

test('a slow draft and then Done end in one post, with the photo that was added meanwhile', async ({
  tool,
}) => {
  const { page, phone } = tool;
  await page.clock.install();
  await tool.open({}, { unanswered: ['onSaveDraft', 'onDoneButtonPressed'] });
  await tool.press(':explicit-save-drafts-button');
  // Ten seconds free the Done button while the draft is still unanswered, so both end up waiting
  // for the host at once.
  await page.clock.fastForward(10_000);
  await tool.press(':green-check');
  await page.clock.fastForward(10_000);
  await expect(page.getByRole('progressbar', { name: 'Uploading' })).toBeVisible();
  const assetUrl = await dataUrlOf(await makePicture(page, 40, 20));
  await answerWith(tool, { takeCanvasPhoto: { type: 'image', assetUrl } });
  await tool.press(':add-photo-menu', ':add-photo');
  await expect.poll(() => objectsOn(tool)).toHaveLength(1);

  // The first round answers the two requests made before the photo existed, with no files to
  // store. The photo makes both ask again, now with its address, and the host answers with the id
  // under which it was stored.
  for (const outstandingAssets of [[], [assetUrl]]) {
    const ids = Object.fromEntries(outstandingAssets.map((url) => [url, 's3.photo']));
    for (const action of ['onSaveDraft', 'onDoneButtonPressed']) {
      expect(await answer(phone, action, ids)).toEqual({ outstandingAssets });
    }
  }
  await expect(page.getByTestId(':green-check')).toBeEnabled();
  const posts = await tool.sent('finishDraftingDrawingItem');
  // Matching against a list of one also checks the length, so a separate post for the draft would
  // fail here.
  expect(posts).toMatchObject([{ uploadData: { isDraft: false } }]);
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  expect(JSON.stringify(posts)).toContain('"src_S3id":"s3.photo"');
});

test('a photo that still loads when the host has stored the files is in the post, and an open caption', async ({
  tool,
}) => {
  const { page, phone } = tool;
  const assetUrl = '/photo.svg';
  const answers = { takeCanvasPhoto: { type: 'image', assetUrl } };
  await tool.open({}, { answers, unanswered: ['onDoneButtonPressed'] });
  const request = new Promise<Route>((resolve) => page.route(`**${assetUrl}`, resolve));
  // Done is waiting for the host when the photo is added, so the photo is missing from the files
  // the host was told of.
  await tool.press(':green-check', ':add-photo-menu', ':add-photo');
  const photo = await request;
  await tool.press(':add-caption');
  // The caption field is left open on purpose: its text must be in the post without being
  // confirmed first.
  await page.getByTestId(':add-text-caption').fill('My bean');
  await answer(phone, 'onDoneButtonPressed', {});
  await tool.settle();
  const body = '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20" />';
  await photo.fulfill({ contentType: 'image/svg+xml', body });
  const parts = [assetUrl, 'My bean'];
  // Returns the parts already found in the posts, so a failure names the one that is absent.
  const handedOver = async () => {
    const posts = JSON.stringify(await tool.sent('finishDraftingDrawingItem'));
    return parts.filter((part) => posts.includes(part));
  };
  await expect.poll(handedOver).toEqual(parts);
});

// At 0 s the photo comes while Done is still locked, at 10 s when the button would be free again.
// The post has to wait for it in both cases.
for (const seconds of [0, 10]) {
  test(`a photo that comes ${seconds} s after the host has stored the files is in the post, though the page is turned`, async ({
    tool,
  }) => {
    const { page, phone } = tool;
    await page.clock.install();
    const assetUrl = '/photo.svg';
    await tool.open(
      { autosavedPagesDataArray: [pageOf(), pageOf([], '#222222')] },
      {
        answers: { takeCanvasPhoto: { type: 'image', assetUrl } },
        unanswered: ['onDoneButtonPressed'],
      },
    );
    const request = new Promise<Route>((resolve) => page.route(`**${assetUrl}`, resolve));
    await tool.press(':green-check', ':add-photo-menu', ':add-photo');
    const photo = await request;
    await answer(phone, 'onDoneButtonPressed', {});
    // Turning the page takes the one that waits for the photo out of view before the photo has
    // loaded.
    await tool.thumbnail(2).click({ position: { x: 20, y: 15 } });
    await page.clock.fastForward(1000 * seconds);
    const body = '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20" />';
    await photo.fulfill({ contentType: 'image/svg+xml', body });
    await expect
      .poll(async () => JSON.stringify(await tool.sent('finishDraftingDrawingItem')))
      .toContain(assetUrl);
    expect(await tool.sent('jsEventError')).toEqual([]);
  });
}

test('Done makes one post, however long the host saves it, and a change makes the next', async ({
  tool,
}) => {
  const { page } = tool;
  await page.clock.install();
  const autosavedPagesDataArray = [pageOf(), pageOf([], '#222222')];
  await tool.open({ autosavedPagesDataArray }, { unanswered: ['finishDraftingDrawingItem'] });
  // Presses a button, lets the 10 s lock run out and returns the number of posts so far, not just
  // the new ones. An unchanged number means that the press added no post.
  const handOvers = async (testID: string) => {
    await tool.press(testID);
    await expect(page.getByRole('progressbar', { name: 'Uploading' })).toBeVisible();
    // Done is green again.
    await page.clock.fastForward(10_000);
    await tool.settle();
    return (await tool.sent('finishDraftingDrawingItem')).length;
  };
  expect(await handOvers(':explicit-save-drafts-button')).toBe(1);
  expect(await handOvers(':green-check'), 'the draft is handed in').toBe(2);
  await tool.goToPage(2);
  expect(await handOvers(':green-check'), 'only the page was turned').toBe(2);
  await tool.draw([300, 500], [400, 500]);
  expect(await handOvers(':green-check'), 'a stroke was added').toBe(3);
  // Nothing has changed since the third post, but it has gone unanswered for over a minute, so
  // another press sends the work again.
  await page.clock.fastForward(60_000);
  expect(await handOvers(':green-check'), 'the host seems to have lost it').toBe(4);
});

test('the host shows how far its upload is', async ({ tool }) => {
  const { phone, page } = tool;
  await tool.open();
  const dialog = page.getByRole('dialog');
  await phone.command('onShowAssetUploadsProgress', 0.25);
  await phone.command('onShowAssetUploadsProgress', 0.5);
  await expect(dialog).toContainText('50% Completed');
  // The share is rounded to whole percent: 0.666 becomes 67.
  await phone.command('onUpdateAssetUploadsProgress', 0.666);
  await expect(dialog).toContainText('67% Completed');
  await expect(dialog.getByRole('progressbar')).toBeVisible();
  await phone.command('onHideAssetUploadsProgress');
  await expect(dialog).toHaveCount(0);
});

test('new work is given up only after a question; an untouched page at once', async ({ tool }) => {
  const { phone, page } = tool;
  await tool.open();
  await tool.press(':exit-button');
  expect(await tool.sent('cancelDraftingDrawingItem')).toEqual([{ shouldSkipGoBackAlert: true }]);

  // The pen is still down when the back command comes, so the unfinished stroke has to be saved
  // before the question is shown.
  await tool.putPenDown([300, 200], [400, 200]);
  const messages = await tool.messagesOf(() => phone.command('onBackPressed'));
  expect(actionsOf(messages), 'the stroke under way is saved').toEqual(['autosavePagesData']);
  await page.mouse.up();
  const question = page.getByText('Delete 1 Page?');
  await expect(question).toBeVisible();
  // A second back closes the question without leaving, and a third opens it again.
  await phone.command('onBackPressed');
  await expect(question).toBeHidden();
  await phone.command('onBackPressed');
  await expect(question).toHaveCount(1);
  expect(await tool.messagesOf(() => tool.press(':delete-post'))).toMatchObject([
    { action: 'cancelDraftingDrawingItem', parameters: { shouldSkipGoBackAlert: true } },
  ]);
});

test('a page with nothing but a caption, a background or a photo on its way is work', async ({
  tool,
}) => {
  const { phone, page } = tool;
  const expectQuestion = async () => {
    await phone.command('onBackPressed');
    await expect(page.getByText('Delete 1 Page?')).toBeVisible();
  };
  await tool.open();
  await tool.press(':add-caption');
  await page.getByTestId(':add-text-caption').fill('My bean');
  await page.keyboard.press('Escape');
  await expectQuestion();
  // After the restart the caption is known just from what was saved, and must still count as work.
  await tool.restart();
  await expectQuestion();
  await tool.resume([pageOf([], '#ff0000')]);
  await expectQuestion();
  // Starts again from an empty page, so that the pending photo is the sole reason for the
  // question.
  await tool.resume([pageOf()]);
  // A handler that does nothing leaves the request open, so the photo stays on its way.
  await page.route('**/photo.svg', () => {});
  await answerWith(tool, { takeCanvasPhoto: { type: 'image', assetUrl: '/photo.svg' } });
  await tool.press(':add-photo-menu', ':add-photo');
  await expectQuestion();
  expect(await tool.sent('cancelDraftingDrawingItem')).toEqual([]);
});

test('whether changes to a stored post may be lost is for the host to ask', async ({ tool }) => {
  await tool.open({ item: itemOf(storedPage(1)) });
  // With false the tool leaves at once without a question of its own and lets the host show its
  // alert. New work, by contrast, is sent with true.
  expect(await tool.messagesOf(() => tool.press(':exit-button'))).toMatchObject([
    { action: 'cancelDraftingDrawingItem', parameters: { shouldSkipGoBackAlert: false } },
  ]);
});
