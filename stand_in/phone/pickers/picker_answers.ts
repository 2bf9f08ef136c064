/** The phone's file picker and cameras. Whoever holds the phone chooses what they give, or backs out. */
import { extract_video_frame } from '../../../src/creative_tools/assets/extract_video_frame';
import type {
  CanvasAssetInfo,
  CurrentPageAssetsInfo,
  PickedAssets,
} from '../../../src/creative_tools/assets/host_assets';
import type { Answers, Person } from '../answers';
import { keepFile } from '../files';

export interface FileRequest {
  title: string;
  /** "image", "video" or "audio". */
  kinds: string[];
  allowsSeveral: boolean;
}

const CANCELLED = { type: 'error', code: 'cancelled' };

export function pickerAnswers(person: Person): Answers {
  const camera = (title: string, kind: string) => async () => {
    const [file] = await person.picksFiles({ title, kinds: [kind], allowsSeveral: false });
    return file ? assetOf(file, 'VIDEO_RECORDING') : CANCELLED;
  };
  return {
    takeCanvasPhoto: camera('Take a photo', 'image'),
    takeCanvasVideo: camera('Record a video', 'video'),
    requestFileUpload: (request) => pickAssets(person, request),
  };
}

async function pickAssets(
  person: Person,
  { assetTypeFilters: kinds = [], currentPageHasVideo }: Partial<CurrentPageAssetsInfo>,
): Promise<PickedAssets | typeof CANCELLED> {
  const allowsSeveral = kinds.includes('image');
  const picked = await person.picksFiles({ title: 'Choose files', kinds, allowsSeveral });
  const files = picked.filter((file) => kinds.some((kind) => kind === kindOf(file)));
  if (files.length === 0) return CANCELLED;
  // The host keeps a page to its one video.
  const videos = files.filter((file) => kindOf(file) === 'video');
  const refused = videos.slice(currentPageHasVideo ? 0 : 1);
  const taken = files.filter((file) => !refused.includes(file));
  return {
    assets: await Promise.all(taken.map((file) => assetOf(file, 'FILE_UPLOAD'))),
    showAlreadyHasVideoAlertMessage: refused.length > 0,
  };
}

const kindOf = (file: File) => file.type.split('/')[0] as CanvasAssetInfo['type'];

/** At an address that is still good when the saved work comes back after a restart. */
async function assetOf(
  file: File,
  origin: 'FILE_UPLOAD' | 'VIDEO_RECORDING',
): Promise<CanvasAssetInfo> {
  const asset = { type: kindOf(file), assetUrl: await keepFile(file) };
  if (asset.type !== 'video') return asset;
  const thumbnailUrl = await firstFrame(asset.assetUrl).catch(() => undefined);
  return { ...asset, thumbnailUrl, options: { metadata: { origin } } };
}

async function firstFrame(videoUrl: string): Promise<string> {
  const video = document.createElement('video');
  await new Promise((resolve, reject) => {
    // Only after a seek is the frame sure to be there for drawing.
    video.onloadeddata = () => Object.assign(video, { currentTime: 0 });
    video.onseeked = resolve;
    video.onerror = reject;
    video.src = videoUrl;
  });
  return (await extract_video_frame(video)).dataUrl;
}
