/*
 * Checks how pictures, videos, dropped files and links reach the pages of the drawing tool. A test
 * opens the tool, sets what the host answers or leaves a request open, acts, and then looks at the
 * objects on the page, often by polling, since they arrive late. Several tests change the page
 * while a request, a drop or a load is under way, and check which page received the object.
 * Autosaves are compared with a count taken beforehand.
 */
import type { DrawingPage } from '../../src/canvas/document/drawing_page';
import { answer } from '../recording/host';
import { withOrientation } from './sample_files';
import { expect, pageOf, test } from './tool';
import {
  answerWith,
  autosaveCount,
  dataUrlOf,
  dropFiles,
  dropFromDesktop,
  makePicture,
  objectsOn,
} from './tool_with_assets';

/**
 * One digit allows a difference of less than 0.05.
 */
const near = (value: number) => expect.closeTo(value, 1);

const VIDEO = {
  type: 'video',
  assetUrl: '/media/bean.webm',
  thumbnailUrl: '/media/garden_2.jpg',
  options: { scale: 0.5, metadata: { origin: 'FILE_UPLOAD' } },
};

test('the first picture from the host fills the page, and the second is half as large', async ({
  tool,
  page,
  phone,
}) => {
  await tool.open();
  const assetUrl = await dataUrlOf(await makePicture(page, 400, 200));
  await answerWith(tool, { requestFileUpload: { assets: [{ type: 'image', assetUrl }] } });
  const autosaves = await autosaveCount(tool);
  // Each round settles before it counts, so a late extra autosave for the same picture would show.
  // The count must be one above the start after the first picture and two after the second.
  for (const count of [1, 2]) {
    await page.keyboard.press('u');
    await expect.poll(() => objectsOn(tool)).toHaveLength(count);
    await tool.settle();
    expect(await autosaveCount(tool)).toBe(autosaves + count);
  }

  const request = (await phone.messages()).find(({ action }) => action === 'requestFileUpload');
  expect(request).not.toHaveProperty('x');
  expect(request?.parameters).toEqual({
    currentPageHasVideo: false,
    alreadyHasVideoAlertTitle: 'Cannot add video',
    alreadyHasVideoAlertMessage: 'You can only have 1 video per page',
    assetTypeFilters: ['image', 'video'],
  });
  const { width, height } = await tool.canvasBox();
  // Objects are measured in units of which the canvas's shorter side has 1024. On a canvas of 1000
  // by 600 pixels, the picture of 400 by 200 grows 2.5 times to fit, a unit is 600 / 1024 or about
  // 0.586 pixels, and the scale is about 4.27. The second picture gets half of that, about 2.13.
  const scale = Math.min(width / 400, height / 200) / (Math.min(width, height) / 1024);
  expect(await objectsOn(tool)).toMatchObject([
    { left: near(0), top: near(0), scaleX: near(scale) },
    { scaleX: near(scale / 2) },
  ]);
});

test('of dropped files the pictures are placed, upright and not too large, and the others refused', async ({
  tool,
  page,
}) => {
  await tool.open();
  const pdf = new File(['%PDF'], 'story.pdf', { type: 'application/pdf' });
  await dropFiles(tool, await makePicture(page, 40, 20), pdf);
  await expect
    .poll(() => tool.sent('okAlertRequested'))
    .toEqual([
      {
        alertTitle: 'Unsupported File Type',
        alertMessage: 'Please use a jpg, png, mp4, mov, webm, mp3, m4a, or wav.',
      },
    ]);

  // Orientation 6 means that the stored picture has to be turned a quarter clockwise. So 4000 by
  // 3000 becomes 3000 by 4000, and halving it brings the longer side to 2000, which gives the 1500
  // by 2000 expected below.
  await dropFiles(tool, withOrientation(await makePicture(page, 4000, 3000, 'image/jpeg'), 6));
  await expect
    .poll(() => objectsOn(tool))
    .toMatchObject([{ width: 40 }, { width: 1500, height: 2000 }]);
  const { width, height } = await tool.canvasBox();
  const topLeft = await tool.colorAt(width / 2 - 50, height / 2 - 50);
  expect(topLeft.map((value) => value > 127)).toEqual([false, false, true]);
});

test('photos land on the page that they were dropped on, though it was left or undone at once', async ({
  tool,
  page,
}) => {
  await tool.open();
  await tool.resume([pageOf(), pageOf()]);
  const photo = await makePicture(page, 4000, 3000, 'image/jpeg');
  await dropFiles(tool, photo, photo);
  await tool.goToPage(2);
  const objectCounts = async () =>
    (await tool.pages()).map(({ fabricData }) => fabricData.objects.length);
  // The count includes the bounds object that `typesOf` leaves out in a later test, so two photos
  // make three. Page 2 was opened right after the drop and must stay empty.
  expect(await objectCounts()).toEqual([3, 0]);

  // The step before was made on the first page. By the time of the undo, a photo is the last one.
  await dropFiles(tool, photo, photo);
  await tool.press(':undo-button');
  // The undo takes back one of the two photos, which leaves the other and the bounds.
  expect(await objectCounts()).toEqual([3, 2]);

  // A page with nothing but its recording would go with it.
  const recording = { type: 'orvaneVideo', origin: 'SCREEN_RECORDING', src: '/media/garden_1.jpg' };
  await tool.resume([pageOf([recording]), pageOf()]);
  await dropFiles(tool, photo, photo);
  await tool.press(':add-recording', ':re-record');
  // The two photos and the bounds outlast the recording. With it still there, the count would be
  // four.
  expect(await objectCounts()).toEqual([3, 0]);
});

test('a picture that arrives while another page loads lands on that page alone', async ({
  tool,
  page,
}) => {
  await tool.open({}, { unanswered: ['requestFileUpload'] });
  const slow = { type: 'image', src: '/media/garden_3.jpg?slow', width: 200, height: 100 };
  await tool.resume([pageOf([{ type: 'textbox', text: 'First', width: 200 }]), pageOf([slow])]);
  let letLoad = () => {};
  const mayLoad = new Promise<void>((resolve) => {
    letLoad = resolve;
  });
  await page.route('**/*?slow', (route) => mayLoad.then(() => route.continue()));
  const assetUrl = await dataUrlOf(await makePicture(page, 40, 20));

  await page.keyboard.press('u');
  // The picture was asked for on page 1, but page 2 is opened before the answer comes, and the
  // held request keeps that page from loading fully.
  await tool.thumbnail(2).click({ position: { x: 20, y: 15 } });
  await page.evaluate((assetUrl) => {
    const asked = window.phone?.messages.find(({ action }) => action === 'requestFileUpload');
    const { respond } = Reflect.get(window, 'nativeBridge');
    respond(asked?.messageId, { assets: [{ type: 'image', assetUrl }] });
  }, assetUrl);
  // Makes sure that the page is still loading once the answer has been given. Without this, the
  // test could pass on a page that had already loaded.
  await expect(page.getByRole('progressbar')).toBeVisible();
  letLoad();
  await expect.poll(() => objectsOn(tool)).toHaveLength(2);
  await page.keyboard.press('m');
  await tool.draw([300, 200], [400, 300]);

  const typesOf = (pages: DrawingPage[]) =>
    pages.map(({ fabricData: { objects } }) =>
      objects.flatMap((each) => (each.orvaneImplicitBounds ? [] : [each.type])).join(),
    );
  expect(typesOf(await tool.pages())).toEqual(['textbox', 'image,image,group']);
  // Saves made on the way count too: page 1 must hold its text alone, and page 2 must begin with
  // an image. A page 2 saved empty in the middle of its load would give an empty string and fail
  // the pattern.
  for (const { pages } of await tool.sent<{ pages: DrawingPage[] }>('autosavePagesData')) {
    expect(typesOf(pages)).toEqual(['textbox', expect.stringMatching(/^image(,image|,group)*$/)]);
  }
});

test('a video plays exactly over its object and saves nothing, and the page takes no second one', async ({
  tool,
  page,
}) => {
  await tool.open({}, { answers: { requestFileUpload: { assets: [VIDEO] } } });
  await page.keyboard.press('u');
  await expect.poll(() => objectsOn(tool)).toHaveLength(1);
  await tool.settle();
  const autosaves = await autosaveCount(tool);

  const canvas = await tool.canvasBox();
  const center = { x: canvas.x + canvas.width / 2, y: canvas.y + canvas.height / 2 };
  await page.touchscreen.tap(center.x, center.y);
  const player = page.locator('video');
  await expect
    .poll(() => player.evaluate((video: HTMLVideoElement) => video.currentTime))
    .toBeGreaterThan(0);
  // The video is 4:3 and takes half of the canvas's height. On a canvas of 800 by 600 pixels that
  // is 400 by 300, starting 200 left of the centre and 150 above it.
  const [width, height] = [(canvas.height / 2) * (4 / 3), canvas.height / 2];
  const box = { x: center.x - width / 2, y: center.y - height / 2, width, height };
  const withinPixel = Object.entries(box).map(([side, value]) => [side, expect.closeTo(value, 0)]);
  expect(await player.boundingBox()).toEqual(Object.fromEntries(withinPixel));

  await page.keyboard.press('Escape');
  await expect(player).toBeHidden();
  // A player that is merely hidden could go on playing, sound included.
  await expect(player).toHaveJSProperty('paused', true);
  await tool.press(':add-photo-menu', ':add-video');
  await expect(page.getByRole('alert')).toHaveText('You can only have 1 video per page');
  // The refusal has to come before the camera is asked, not after the filming.
  expect(await tool.sent('takeCanvasVideo')).toEqual([]);
  expect(await autosaveCount(tool)).toBe(autosaves);
});

test('a recorded video is replaced only when the camera has brought another', async ({
  tool,
  page,
}) => {
  const recording = { ...VIDEO, options: { metadata: { origin: 'VIDEO_RECORDING' } } };
  const featureFlags = { 'android-client-video-transcoder': true };
  await tool.open({ featureFlags }, { answers: { takeCanvasVideo: recording } });
  await page.keyboard.press('v');
  await expect.poll(() => objectsOn(tool)).toHaveLength(1);

  // The host now answers without a video. The old one must stay, so it can't be removed before
  // another has come.
  await answerWith(tool, {});
  await tool.press(':add-photo-menu', ':add-video', ':re-record');
  expect(await objectsOn(tool)).toMatchObject([{ videoSrc: VIDEO.assetUrl }]);

  // The query leads to the same file but changes the address, so that the new video can be told
  // from the old one.
  const assetUrl = `${VIDEO.assetUrl}?again`;
  await answerWith(tool, { takeCanvasVideo: { ...recording, assetUrl } });
  await tool.press(':add-photo-menu', ':add-video', ':re-record');
  await expect.poll(() => objectsOn(tool)).toMatchObject([{ videoSrc: assetUrl }]);
  expect(await tool.sent('jsEventError')).toEqual([]);
});

test('a video that the camera brings late takes the place of none but the one to re-record', async ({
  tool,
}) => {
  const { phone } = tool;
  const film = (name: string) => ({
    ...{ ...VIDEO, assetUrl: `${VIDEO.assetUrl}?${name}` },
    options: { metadata: { origin: 'VIDEO_RECORDING' } },
  });
  // Looking at a page also opens it and leaves it open, so the steps after a call start from that
  // page.
  const filmsOn = async (number: number) => {
    await tool.goToPage(number);
    return (await objectsOn(tool)).map(({ videoSrc }) => String(videoSrc).split('?')[1]);
  };
  const featureFlags = { 'android-client-video-transcoder': true };
  const autosavedPagesDataArray = [pageOf(), pageOf()];
  await tool.open({ featureFlags, autosavedPagesDataArray }, { unanswered: ['takeCanvasVideo'] });
  // Both requests go out while the page has no video yet, so neither is for a re-recording, and
  // both films are added.
  await tool.press(':add-photo-menu', ':add-video');
  await tool.press(':add-photo-menu', ':add-video');
  await answer(phone, 'takeCanvasVideo', film('first'));
  await answer(phone, 'takeCanvasVideo', film('second'));
  await expect.poll(() => filmsOn(1)).toEqual(['first', 'second']);

  await tool.goToPage(2);
  await tool.press(':add-photo-menu', ':add-video');
  await tool.goToPage(1);
  await tool.press(':add-photo-menu', ':add-video', ':re-record');
  // The plain request from page 2 is answered while page 1 is shown, so "third" is added there and
  // replaces nothing. The answer to the re-recording, "again", then removes "second" and comes
  // last.
  await answer(phone, 'takeCanvasVideo', film('third'));
  await expect.poll(() => filmsOn(1)).toEqual(['first', 'second', 'third']);
  await answer(phone, 'takeCanvasVideo', film('again'));
  await expect.poll(() => filmsOn(1)).toEqual(['first', 'third', 'again']);

  await tool.press(':add-photo-menu', ':add-video', ':re-record');
  await tool.goToPage(2);
  // The film to re-record is on page 1, but page 2 is shown by now. The new film is added here,
  // and the old one stays where it is.
  await answer(phone, 'takeCanvasVideo', film('fifth'));
  await expect.poll(() => filmsOn(2)).toEqual(['fifth']);
  expect(await filmsOn(1)).toEqual(['first', 'third', 'again']);
});

test('a link comes as its picture, unless the teacher has disabled links', async ({
  tool,
  page,
}) => {
  await tool.open();
  const autosaves = await autosaveCount(tool);
  await tool.press(':more-options-menu', ':show-link-adder');
  const addressBox = page.getByTestId(':external-link-textinput');
  await addressBox.fill('https://disabled.example');
  await tool.press(':external-link-done-button');
  await expect(page.getByText('Your teacher has disabled this feature.')).toBeVisible();
  expect(await autosaveCount(tool)).toBe(autosaves);

  await page.touchscreen.tap(300, 200);
  await tool.press(':more-options-menu', ':show-link-adder');
  const destination = 'https://bees.example';
  await addressBox.fill(destination);
  await tool.press(':external-link-done-button');
  await expect(addressBox).toBeHidden();
  const externalLinkDetails = { title: 'bees.example', url: destination };
  await expect
    .poll(() => objectsOn(tool))
    .toMatchObject([{ width: 800, orvaneLink: { destination, externalLinkDetails } }]);
});

test('a page that is a video shows it in place of the tools and their keys', async ({
  tool,
  page,
}) => {
  const { assetUrl: videoUrl, thumbnailUrl } = VIDEO;
  const videoData = { videoId: 'clip', videoUrl, thumbnailUrl, videoDuration: 15 };
  await tool.open();
  await tool.resume([{ ...pageOf(), videoData }, pageOf()]);
  await expect(page.getByText('Re-Record')).toBeVisible();
  await expect(page.getByTestId(':label-button')).toBeHidden();
  await page.keyboard.type('tea');
  // Dropped where nothing takes it, a file would open in the browser.
  await dropFromDesktop(page, { x: 500, y: 20 });
  await dropFromDesktop(page, { x: 500, y: 400 });
  await tool.goToPage(2);
  await tool.draw([400, 300], [500, 300]);
  const contents = (await tool.pages()).map(({ fabricData: { objects } }) => objects.length);
  // The video is in `videoData` and is no object, so page 1 counts zero unless a key or a drop has
  // added something. On page 2 the stroke comes with its bounds object, which makes two.
  expect(contents).toEqual([0, 2]);
  expect(page.context().pages()).toHaveLength(1);
});
