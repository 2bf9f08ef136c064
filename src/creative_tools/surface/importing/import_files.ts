/**
 * Imports picked, dropped and pasted files. They are taken strictly one after another, and the
 * import ends whatever becomes of one of them: each kind of refusal is told once, after the last.
 */

import { readFileAsDataUrl } from '../../../basics/file_contents';
import { AUDIO_MIME_TYPES, IMAGE_MIME_TYPES, VIDEO_MIME_TYPES } from '../../../basics/file_types';
import type { LoadAssetOptions } from '../../../canvas/view/placement/load_asset';
import type { AssetFileData } from '../../assets/canvas_upload_service';
import { get_image_orientation, UPRIGHT } from '../../assets/get_image_orientation';
import { resizeImageAsset } from '../../assets/resize_image';
import { admitVideo, admitVoice } from '../page_limits';
import type { Surface } from '../surface';
import { addVoiceLabel } from '../tools/add_objects';
import { addVideoWithoutPoster } from '../video/add_video';
import {
  alertOversizedFile,
  alertUnreadableFile,
  alertUnsupportedFile,
  checkFileSize,
  confirmIfLarge,
  describeForLog,
} from './import_alerts';
import { loadCanvasAsset, placeInList, upload } from './place_asset';

/** The user knows of a "skipped" file already, by a pill, a question or an alert of its own. */
type Outcome = 'placed' | 'skipped' | 'unsupported' | 'oversized' | 'unreadable';

/**
 * One file's share in an import. `startUpload` only adds to the list of the whole call, so a
 * file's importer doesn't wait for its upload.
 */
interface Import {
  surface: Surface;
  file: File;
  place: LoadAssetOptions;
  startUpload(asset: AssetFileData): void;
}

/** Settles when the uploads have. A point in `options` is in pixels of the canvas. */
export async function loadAndUploadFiles(
  surface: Surface,
  files: readonly File[],
  options: Pick<LoadAssetOptions, 'coords' | 'avoidOverlap'> = {},
): Promise<void> {
  const askedAt = performance.now();
  const uploads: Promise<void>[] = [];
  const startUpload = (asset: AssetFileData) => uploads.push(upload(surface, asset));

  // Raised before the files get their turn, so `isImporting()` is already true while they wait
  // behind an earlier import. It goes down again before the alerts are shown.
  surface.setState({ pendingImports: surface.state.pendingImports + 1 });
  // Chaining to the old queue is what keeps two calls apart: the first file of a second drop
  // starts after the last file of the first.
  surface.importQueue = surface.importQueue.then(async () => {
    const outcomes: Outcome[] = [];
    for (const file of files) {
      // Counts placed files, not tried ones, so a refused file leaves no gap. If the second of
      // three is refused, `placeInList` gets the indexes 0, 1 and 1.
      const placedCount = outcomes.filter((outcome) => outcome === 'placed').length;
      // `options` comes last, so a drop point given by the caller wins over a value of the same
      // name from the list.
      const place = { ...placeInList(placedCount, files.length), askedAt, ...options };
      outcomes.push(await importFile({ surface, file, place, startUpload }));
    }
    surface.setState({ pendingImports: surface.state.pendingImports - 1 });
    if (outcomes.includes('unsupported')) alertUnsupportedFile();
    if (outcomes.includes('oversized')) alertOversizedFile(surface);
    if (outcomes.includes('unreadable')) alertUnreadableFile();
  });
  await surface.importQueue;
  // `uploads` is filled while the queue runs, so it is complete only after the wait above. If
  // nothing was uploaded the list is empty, and `onFilesUploaded` is called all the same.
  await Promise.all(uploads);
  surface.props.onFilesUploaded();
}

/**
 * Turns whatever an importer throws into an outcome, so that one bad file neither stops the loop
 * nor rejects the queue that later imports are chained to.
 */
async function importFile(job: Import): Promise<Outcome> {
  const { surface, file } = job;
  try {
    // The `await` matters in these returns: without it a rejected promise would leave the function
    // past the `catch`.
    if (IMAGE_MIME_TYPES.includes(file.type)) return await importImage(job);
    if (VIDEO_MIME_TYPES.includes(file.type)) return await importVideo(job);
    if (AUDIO_MIME_TYPES.includes(file.type)) return await importAudio(job);
    return 'unsupported';
  } catch (error) {
    surface.props.logging.warn('File could not be read', {
      ...describeForLog(file),
      error: String(error),
    });
    return 'unreadable';
  }
}

async function importImage({ surface, file, place, startUpload }: Import): Promise<Outcome> {
  // An orientation that can't be read doesn't cost the user the picture, which is then taken as
  // upright.
  const orientation = await get_image_orientation(file).catch(() => UPRIGHT);
  const dataUrl = await readFileAsDataUrl(file);
  const picture = await resizeImageAsset(dataUrl, 'file_picker_photo', orientation);
  // Asks about the size after resizing, as that is the file to be uploaded. A big photo that has
  // shrunk enough raises no question.
  if (!(await confirmIfLarge(file.name, picture.file.size))) return 'skipped';
  const options = { ...place, setAsActiveObject: true };
  if (!(await loadCanvasAsset(surface, 'image', picture.dataUrl, options))) return 'unreadable';
  // Comes last, so a picture that was declined or did not load is not uploaded.
  startUpload({ ...picture, mimeType: picture.file.type });
  return 'placed';
}

async function importVideo({ surface, file, place, startUpload }: Import): Promise<Outcome> {
  if (!admitVideo(surface)) return 'skipped';
  const refusal = await findRefusalBySize(surface, file);
  if (refusal) return refusal;
  const video = asAsset(file);
  // Starts before the video is on the canvas, so uploading and loading overlap, unlike with a
  // picture.
  startUpload(video);
  const options = { ...place, metadata: { origin: 'FILE_UPLOAD' } } as const;
  return (await addVideoWithoutPoster(surface, video.dataUrl, options)) ? 'placed' : 'skipped';
}

async function importAudio({ surface, file, place, startUpload }: Import): Promise<Outcome> {
  if (!admitVoice(surface)) return 'skipped';
  const refusal = await findRefusalBySize(surface, file);
  if (refusal) return refusal;
  const voice = asAsset(file);
  await addVoiceLabel(surface, voice.dataUrl, place);
  startUpload(voice);
  return 'placed';
}

/**
 * The order counts. An empty file would pass both later checks, so it is caught first. The limit
 * comes before the question, so nobody is asked about a file that is refused anyway: with a limit
 * of 50,000,000 bytes, one of 60,000,000 is 'oversized' at once.
 */
async function findRefusalBySize(surface: Surface, file: File): Promise<Outcome | undefined> {
  if (file.size === 0) return 'unreadable';
  if (!checkFileSize(surface, file, 'Upload button on the canvas')) return 'oversized';
  return (await confirmIfLarge(file.name, file.size)) ? undefined : 'skipped';
}

/** The address is never revoked: an undo can bring the object back as long as the tool is open. */
function asAsset(file: File): AssetFileData {
  return { dataUrl: URL.createObjectURL(file), file, mimeType: file.type };
}
