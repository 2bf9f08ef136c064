/*
 * Runs the uploader and its asset controller in a browser against a platform that is opened for
 * each test, and judges them by the requests that arrive there. A test usually puts local files
 * into the objects of a single page, lets some uploads or conversions fail, and then saves. What
 * counts is which files are sent again, which are left alone, and whether a save request goes out
 * at all.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { commands } from 'vitest/browser';
import { ServiceSettings } from '../../../bridge/service_settings';
import { clearToken, storeToken } from '../../../bridge/token';
import { EMPTY_CAPTION_DATA } from '../../../canvas/document/drawing_page';
import type { ObjectRecord } from '../../../canvas/engine/base/page_record';
import { uploadVideo } from '../../../creative_tools/camera/video_upload';
import type { FileUploadMap } from '../../../creative_tools/screen/saving/upload_records';
import { Alert } from '../../../library/dialogs/alert';
import { ClientNetworkError, HttpError } from '../../../services/rest/api_error';
import type { PostDestination } from './post_destination';
import { PostUploader } from './post_uploader';

const PERMISSION = '/api/item/request_asset_upload';
const SAVE = '/api/falvendo/post/save';

const IN_CLASS: PostDestination = { destinationType: 'class', classId: 'class.1' };

let origin: string;

beforeEach(async () => {
  // Keeps the output quiet, and records the log calls that a test below searches for a permission.
  for (const level of ['log', 'error'] as const)
    vi.spyOn(console, level).mockImplementation(() => {});
  origin = await commands.openPlatform();
  ServiceSettings.apiBase = origin;
  await storeToken('token-of-person.teacher-1');
});

afterEach(async () => {
  await clearToken();
  vi.restoreAllMocks();
  await commands.closePlatform(origin);
});

const callsTo = async (path: string) =>
  (await commands.requestsTo(origin)).filter((request) => request.path === path);

/**
 * The blob address stays readable without the controller, which lets a forgotten file be read
 * again.
 */
function asset(mimeType: string) {
  const file = new File(['bytes'], 'asset', { type: mimeType });
  return { dataUrl: URL.createObjectURL(file), file, mimeType };
}

/** Answers as the tool does: one changed page, with the ids that it is given written into the objects. */
function uploaderOf(objects: ObjectRecord[], destination = IN_CLASS) {
  const withIds = (ids: FileUploadMap) =>
    objects.map((object) => {
      // A file without an id in the map gets undefined here, which the uploader takes as not
      // stored.
      const entries = ['src', 'videoSrc', 'audioSrc'].map((key) => [
        `${key}_S3id`,
        ids[String(object[key])],
      ]);
      // The object is spread last, so an id that it already carries wins over the one from the
      // map.
      return { ...Object.fromEntries(entries), ...object };
    });
  const uploader = new PostUploader({
    destination,
    // Asked a second time after files were sent again, and only then are their new ids in the map.
    onGetPostUploadData: (ids) => ({
      sortedPageIds: ['item_page.1'],
      pages: {
        'item_page.1': {
          action: 'update',
          compositeImageDataUrl: 'data:image/jpeg;base64,AAAA',
          width: 4,
          height: 3,
          compositeImageMap: [],
          linkRefId: 'link',
          fabricData: { objects: withIds(ids) },
          videoData: null,
          captionData: EMPTY_CAPTION_DATA,
        },
      },
    }),
  });
  const save = (onProgress?: (percent: number) => void) =>
    uploader.startUpload({ postType: 'journal', scopes: ['class:class.1'] }, undefined, onProgress);
  return { assets: uploader.assetUploadController, save };
}

// Outside a class the query holds the text "null". Only the video asks for transcoding: for the
// other two the field is undefined and never reaches the query.
test.each([
  ['image/jpeg', IN_CLASS, { class_id: 'class.1', file_extension: 'jpg' }],
  ['audio/mpeg', IN_CLASS, { class_id: 'class.1', file_extension: 'mp3' }],
  [
    'video/quicktime',
    { destinationType: 'activity', inResponseToPostId: 'post.2' } as const,
    { class_id: 'null', file_extension: 'mov', do_transcode: 'true' },
  ],
])('%s is announced with its extension and its class', async (type, destination, query) => {
  await uploaderOf([], destination).assets.requestAssetUploadAndProceed(asset(type));
  expect((await callsTo(PERMISSION)).map((call) => call.query)).toEqual([query]);
});

test('saving waits for a voice that is still being converted, and logs no permission', async () => {
  const voice = asset('audio/wav');
  const { assets, save } = uploaderOf([{ type: 'textbox', audioSrc: voice.dataUrl }]);
  // Replaced at once, because a promise runs its executor synchronously.
  let finishConversion = (_file: File) => {};
  const conversion = new Promise<File>((resolve) => {
    finishConversion = resolve;
  });
  // Not awaited: the save has to find this conversion still open and wait for it.
  assets.requestAssetUploadTranscodeAndProceed(voice, null, () => conversion);
  const progress: number[] = [];
  const saving = save((percent) => progress.push(percent));
  // This file has no type, so the controller falls back to audio/mpeg and asks for the extension
  // mp3.
  finishConversion(new File(['mp3'], 'audio_caption'));
  await saving;

  expect(progress).toEqual([0, 33, 67, 100]);
  expect(await callsTo(PERMISSION)).toMatchObject([{ query: { file_extension: 'mp3' } }]);
  expect(JSON.stringify(vi.mocked(console.log).mock.calls)).not.toContain('permission=');
});

test('a voice that cannot be converted is stored as it was recorded, in place of an older one', async () => {
  const voice = asset('audio/wav');
  // The older id alone would make the label look complete. The recorded failure of the new voice
  // is what gets it sent again.
  const label = { type: 'textbox', audioSrc: voice.dataUrl, audioSrc_S3id: 'media/older.mp3' };
  const { assets, save } = uploaderOf([label]);
  const convert = vi.fn().mockRejectedValue(new Error('No memory left'));
  await assets.requestAssetUploadTranscodeAndProceed(voice, null, convert);
  await save();

  // Once when recorded and once during the save. After the second failure the original goes out as
  // wav, and that is the only permission requested, since a failed conversion asks for none.
  expect(convert).toHaveBeenCalledTimes(2);
  expect(await callsTo(PERMISSION)).toMatchObject([{ query: { file_extension: 'wav' } }]);
  expect(assets.getFailedUploadArray()).toEqual([]);
});

test('a video that never reached storage stops the save until it has; a deleted picture does not', async () => {
  const [poster, video, deleted] = [asset('image/png'), asset('video/webm'), asset('image/png')];
  const { assets, save } = uploaderOf([
    { type: 'orvaneVideo', src: poster.dataUrl, videoSrc: video.dataUrl },
  ]);
  await assets.requestAssetUploadAndProceed(poster);
  // The three failures are used up by the video, the deleted picture, and the video again when the
  // first save resends it. The second save then gets through.
  await commands.failNext(origin, { of: '/uploads', status: 500, times: 3 });
  await assets.requestAssetUploadAndProceed(video);
  await assets.requestAssetUploadAndProceed(deleted);

  // The resend itself doesn't reject. The uploader notices the failure when it asks for the pages
  // again and the video still has no id.
  await expect(save()).rejects.toBeInstanceOf(ClientNetworkError);
  expect(await callsTo(SAVE)).toEqual([]);
  // The platform refuses a local address, and an id without a file.
  await save();
  // No page refers to the deleted picture, so neither save sends it, and it stays listed as
  // failed.
  expect(assets.getFailedUploadArray()).toMatchObject([{ fileData: deleted }]);
});

test('a file that the service was told to forget is read from its address', async () => {
  const picture = asset('image/png');
  const { assets, save } = uploaderOf([{ type: 'image', src: picture.dataUrl }]);
  await assets.requestAssetUploadAndProceed(picture);
  // With its id gone, the picture is a local address without one, which the save treats as
  // missing.
  assets.clearFileUploadMap();
  await expect(save()).resolves.toMatchObject({ post_type: 'journal' });
});

test('a cancelled recording is forgotten, and no other file is sent again', async () => {
  const voice = asset('audio/wav');
  const { assets, save } = uploaderOf([{ type: 'textbox', audioSrc: voice.dataUrl }]);
  const convert = async () => new File(['mp3'], 'audio_caption');
  await assets.requestAssetUploadTranscodeAndProceed(voice, null, convert);
  // Declines the question that follows the failed video.
  vi.spyOn(Alert, 'confirm').mockResolvedValue(false);
  await commands.failNext(origin, { of: '/uploads', status: 500 });
  const { dataUrl: assetUrl, file: blob } = asset('video/webm');
  expect(await uploadVideo(assets, { assetUrl, blob, mimeType: 'video/webm' })).toBe(false);
  await save();

  const sent = (await callsTo(PERMISSION)).map(({ query }) => query.file_extension);
  // The voice keeps the recording's address after its conversion, so the label finds its id and
  // the save sends nothing more. A second webm here would mean that the cancelled video was
  // retried.
  expect(sent).toEqual(['mp3', 'webm']);
  expect(assets.getFailedUploadArray()).toEqual([]);
});

test('every failure of a page is an error that an alert can show', async () => {
  const { save } = uploaderOf([]);
  // With no objects there are no assets to send, so the failure hits one of the page's own two
  // files.
  await commands.failNext(origin, { of: '/uploads', status: 503 });
  await expect(save()).rejects.toBeInstanceOf(HttpError);

  // An empty list for one page: 0 requests against 1.
  const body = JSON.stringify({ status: 'OK', response: { page_requests: [] } });
  await commands.failNext(origin, { of: '/api/falvendo/post/request_page_upload', body });
  await expect(save()).rejects.toThrow('Server gave us fewer upload requests than we asked for');

  // A web address is not local, so it is not sent again. It is refused when the record is prepared
  // for storage, before any page is uploaded.
  const foreign = uploaderOf([{ type: 'image', src: 'https://pictures.example/a.png' }]);
  await expect(foreign.save()).rejects.toThrow('Missing s3id on Fabric Image');
  expect(await callsTo(SAVE)).toEqual([]);
});

test('a picture that an edited post came with stops no save for lack of an id', async () => {
  // The post id marks the save as an edit, which lets a web picture without an id pass unchanged,
  // and it is also sent as the id of the post to save.
  const edit = { ...IN_CLASS, editPostId: 'post.5' };
  const { save } = uploaderOf([{ type: 'image', src: 'https://pictures.example/a.png' }], edit);
  await expect(save()).resolves.toMatchObject({ post_id: 'post.5' });
});
