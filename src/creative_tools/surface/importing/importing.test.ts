/*
 * Drives a drawing surface in a real browser with dropped files, host pickers, camera results and
 * page events, and checks what reaches the page. Each test mounts a surface of its own with the
 * props and flags it needs. The results are then read back from the objects on the canvas, the
 * titles of the alerts, the text of the host element and the list of uploads. Much of it is about
 * timing: answers are held back while the mouse or the keyboard is busy, to show that late
 * arrivals don't interrupt the user.
 */
import { expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import beanVideo from '../../../../stand_in/platform/media/bean.webm?url';
import { mountSurface } from '../../../../tests/creative_tool/mounted_surface';
import { pictureFile } from '../../../../tests/creative_tool/sample_files';
import { draw } from '../../../../tests/drawn_page';
import { mouse } from '../../../../tests/page_input';
import { readFileAsDataUrl } from '../../../basics/file_contents';
import { Alert } from '../../../library/dialogs/alert';
import { EventDispatcher } from '../../../library/event_dispatcher';
import type { LinkDetails } from '../../../links/canvas_link_utils';
import type { CanvasAssetInfo } from '../../assets/host_assets';

/**
 * The default content is ten bytes long, which the first test relies on: with a limit of 10 it
 * just passes, while the eleven bytes of 'Eleven byte' are refused.
 */
const fileOf = (type: string, content: BlobPart = 'Dear diary') =>
  new File([content], 'file', { type });

const videoFile = async () => fileOf('video/webm', await (await fetch(beanVideo)).blob());

/**
 * Records a tone and labels the result as a video, which gives a file that is intact but has no
 * picture to take a poster from.
 */
async function soundOnlyVideo(): Promise<File> {
  const audio = new AudioContext();
  const [tone, output] = [audio.createOscillator(), audio.createMediaStreamDestination()];
  tone.connect(output);
  tone.start();
  const recorder = new MediaRecorder(output.stream);
  // With a time slice the recorder hands over data about every 200 ms without being stopped, so
  // the first chunk is enough.
  recorder.start(200);
  const { data } = await new Promise<BlobEvent>((resolve) => {
    recorder.ondataavailable = resolve;
  });
  await audio.close();
  return fileOf('video/webm', data);
}

// Of seven files three are placed: the two pictures and one voice. The two PDFs share one alert,
// the long voice gets the other, and the second short voice meets the limit of 1 and shows in a
// pill.
it('takes files in their order, uploads what it placed, and tells each kind of refusal once', async () => {
  const onFilesUploaded = vi.fn();
  // Uploads that fail still count as settled, so the host must be notified all the same, and once
  // for the whole drop.
  const requestAssetUploadAndProceed = vi.fn(async () => Promise.reject(new Error('offline')));
  const { drop, objects, alerts, host } = await mountSurface(
    { onFilesUploaded, canvasUploadService: { requestAssetUploadAndProceed } },
    { maxVideoSizeCreativeTools: 10, maxAudioObjectsPerPage: 1 },
  );
  const [picture, pdf] = [await pictureFile([40, 20]), fileOf('application/pdf')];
  const [voice, longVoice] = [fileOf('audio/mpeg'), fileOf('audio/mpeg', 'Eleven byte')];
  await drop(pdf, picture, longVoice, pdf, voice, voice, picture);

  const [first, , third] = objects();
  expect(objects().map(({ type }) => type)).toEqual(['image', 'textbox', 'image']);
  // Both pictures have the same size, so their left edges differ by the fan alone: two steps of 15
  // page units.
  expect(Number(third?.left) - Number(first?.left)).toBeCloseTo(30);
  expect(alerts).toEqual(['Unsupported File Type', 'File Size Too Large']);
  expect(host.textContent).toContain('You can only have 1 voice recordings per page');
  expect(requestAssetUploadAndProceed).toHaveBeenCalledTimes(3);
  await expect.poll(() => onFilesUploaded).toHaveBeenCalledOnce();
});

it('leaves the pen to whoever is drawing when a picture and a voice arrive', async () => {
  const { drop, objects } = await mountSurface();
  const picture = await pictureFile([40, 20]);
  await mouse.down({ x: 300, y: 300 });
  await mouse.drag({ x: 400, y: 300 });
  await drop(picture);
  await mouse.drag({ x: 450, y: 300 });
  // Not awaited until the pen is up. The voice arrives in the middle of the stroke, yet its
  // textbox is expected after the finished stroke.
  const dropped = drop(fileOf('audio/mpeg'));
  await mouse.drag({ x: 500, y: 300 });
  await mouse.up({ x: 500, y: 300 });
  await dropped;
  // The mouse travels 200 pixels, from 300 to 500. At 600 pixels for 1024 page units that is a
  // stroke about 341 wide, in one piece despite both drops.
  const stroke = { type: 'path', width: expect.closeTo(200 / (600 / 1024), 0) };
  expect(objects()).toMatchObject([{ type: 'image' }, { objects: [stroke] }, { type: 'textbox' }]);
});

it('leaves the pen to whoever has drawn since they asked for files, and the keyboard to whoever writes', async () => {
  // One promise holds back the three host answers and the decoding of the dropped picture, so that
  // the stroke is certain to come between the request and the arrival.
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  const picture = await pictureFile([40, 20]);
  const assetUrl = await readFileAsDataUrl(picture);
  const photo = { type: 'image', assetUrl } as const;
  const video = { type: 'video', assetUrl: beanVideo, thumbnailUrl: assetUrl } as const;
  const { drop, objects, untilPlaced, view } = await mountSurface({
    takeCanvasPhoto: () => arrival.then(() => photo),
    takeCanvasVideo: () => arrival.then(() => video),
    addCanvasAsset: () => arrival.then(() => ({ assets: [photo] })),
  });
  // Keep the original before the spy takes its place, or the mock would end up calling itself.
  const decode = window.createImageBitmap.bind(window);
  vi.spyOn(window, 'createImageBitmap').mockImplementation((file: ImageBitmapSource) =>
    arrival.then(() => decode(file)),
  );
  // Three keys for three requests to the host, which later bring a photo, a video and an asset.
  await userEvent.keyboard('cvu');
  const voice = fileOf('audio/mpeg');
  const dropped = drop(picture, voice);
  await draw([300, 100], [400, 100]);
  arrive();
  await dropped;
  await expect.poll(objects).toHaveLength(6);
  await untilPlaced();
  // This makes a second group only if none of the arrivals has switched from the pen to the hand.
  await draw([400, 300], [500, 300]);
  const types = objects().map(({ type }) => type);
  const images = ['image', 'image', 'image'];
  // Sorted, because the order of arrival doesn't matter here. The three images are the photo, the
  // asset and the dropped picture.
  expect(types.sort()).toEqual(['group', 'group', ...images, 'orvaneVideo', 'textbox']);

  // The voice is dropped in the middle of a word. If it took the focus, 'stalk' would not land in
  // the same text as 'Bean'.
  await userEvent.keyboard('tBean');
  await drop(voice);
  await userEvent.keyboard('stalk');
  view.finishGesture();
  const texts = objects().flatMap(({ text }) => text ?? []);
  expect(texts).toEqual(['Listen', 'Listen', expect.stringContaining('Beanstalk')]);
});

it('tells of a file that is no use, leaves the page as it was, and goes on', async () => {
  const { drop, reports, alerts, objects } = await mountSurface();
  const photo = await pictureFile([1000, 800, 'image/jpeg']);
  // Each file is paired with the title of its alert: empty files, plain text under a picture or
  // video type, the first half of a JPEG, and a video without a picture.
  const badFiles: [File, string][] = [
    [fileOf('image/png', ''), 'File Error'],
    [fileOf('audio/mpeg', ''), 'File Error'],
    [fileOf('image/png'), 'File Error'],
    [fileOf('image/jpeg', photo.slice(0, photo.size / 2)), 'File Error'],
    [fileOf('video/mp4'), 'Error Loading Video'],
    [await soundOnlyVideo(), 'Error Loading Video'],
  ];
  // One drop per file, since a single drop tells of the same kind of refusal just once.
  for (const [file] of badFiles) await drop(file);
  expect(alerts).toEqual(badFiles.map(([, alert]) => alert));
  expect(reports).toEqual([]);
  // A failed video must not stay counted in `pendingVideos`, or `hasVideo` would still report one
  // and there would be no room for this good one.
  await drop(await videoFile());
  expect(objects()).toHaveLength(1);
});

it('asks about a large picture before it places it', async () => {
  const { drop, reports, uploads } = await mountSurface();
  const confirm = vi.spyOn(Alert, 'confirm').mockResolvedValue(false);
  const picture = new File([await pictureFile([40, 20])], 'wall.png', { type: 'image/png' });
  // The getter is replaced for all blobs, files included, so the picture has to be made before
  // this line.
  vi.spyOn(Blob.prototype, 'size', 'get').mockReturnValue(50_000_001);
  await drop(picture);
  expect(confirm.mock.calls[0]?.[1]).toContain('wall.png is a large file.');
  // After a "no" nothing may have been uploaded or reported.
  expect([reports, uploads]).toEqual([[], []]);
});

it('gives a video the frame at the poster time, uploads both, and refuses a second video', async () => {
  // Mounts a new surface for a poster time, drops the same video twice and returns the poster of
  // the one that was placed. The video is uploaded before its poster.
  const posterAt = async (videoUploadPosterTimestamp: number) => {
    const { drop, objects, uploads, host } = await mountSurface({}, { videoUploadPosterTimestamp });
    await drop(await videoFile(), await videoFile());
    const [video, ...others] = objects();
    expect(others).toEqual([]);
    expect(video).toMatchObject({ type: 'orvaneVideo', origin: 'FILE_UPLOAD' });
    expect(uploads.map(({ dataUrl }) => dataUrl)).toEqual([video?.videoSrc, video?.src]);
    expect(host.textContent).toContain('You can only have 1 video per page');
    return video?.src;
  };
  const firstFrame = await posterAt(0);
  expect(await posterAt(3600), 'beyond its end').toBe(firstFrame);
  // Shows that the time has an effect at all; without it the comparison above would also pass if
  // the first frame were always taken.
  expect(await posterAt(2)).not.toBe(firstFrame);
});

it('places what the camera brought, also a video whose poster is lost', async () => {
  const onCanvasVideoAdded = vi.fn();
  // Without an upload service the page leaves uploading to its host, and the camera's results must
  // be placed all the same.
  const { objects, untilPlaced, alerts } = await mountSurface({
    canvasUploadService: undefined,
    canvasPhotoUrl: await readFileAsDataUrl(await pictureFile([40, 20])),
    canvasVideoData: { assetUrl: beanVideo, thumbnailUrl: 'data:image/png;base64,AAAA' },
    onCanvasVideoAdded,
  });
  await expect.poll(() => onCanvasVideoAdded).toHaveBeenCalledOnce();
  await untilPlaced();
  expect(objects()).toMatchObject([{ type: 'image' }, { videoSrc: beanVideo }]);
  expect(alerts).toEqual([]);
});

it('records the link of a picture that comes from outside the page, if it is one to the web', async () => {
  const fetchLinkDetails = async (url: string): Promise<LinkDetails> => ({
    url_status: 'ok_url',
    url,
  });
  const { objects } = await mountSurface({ fetchLinkDetails });
  const imageURL = await readFileAsDataUrl(await pictureFile([40, 20]));
  const addFrom = (siteURL: string) =>
    EventDispatcher.dispatch(document, 'canvasUpdate', { action: 'add_image', imageURL, siteURL });
  // A web address ends up both as `siteURL` and as the link's destination. The script address
  // further down yields neither, but its picture is still placed.
  const siteURL = 'https://bees.example';
  addFrom(siteURL);
  const linked = { siteURL, orvaneLink: { destination: siteURL } };
  // Polled because the link is set after the picture stands, once its details have been fetched.
  await expect.poll(objects).toMatchObject([linked]);
  addFrom('javascript:alert(1)');
  await expect.poll(objects).toMatchObject([linked, { orvaneLink: null }]);
  expect(objects()[1]).not.toHaveProperty('siteURL');
});

it('places the sound assets of a damaged answer, and tells of the others', async () => {
  const { drawingCanvas, objects, alerts } = await mountSurface();
  const assetUrl = await readFileAsDataUrl(await pictureFile([40, 20]));
  // Just the last entry can be placed, and its unusable scale is ignored: the small picture is
  // still enlarged. The other two entries lead to a single alert.
  const answer: unknown = [
    null,
    { type: 'audio' },
    { type: 'image', assetUrl, options: { scale: 'big' } },
  ];
  await drawingCanvas._loadAssetsOnCanvasMobile(answer as CanvasAssetInfo[]);
  expect(objects()).toMatchObject([{ type: 'image' }]);
  expect(objects()[0]?.scaleX).toBeGreaterThan(1);
  expect(alerts).toEqual(['File Error']);
});
