/** Choosing files: in the host's picker if it has one, else in the browser's. */

import {
  AUDIO_MIME_TYPES,
  getFileExtensionFromMimeType,
  IMAGE_MIME_TYPES,
  VIDEO_MIME_TYPES,
} from '../../../basics/file_types';
import type { TriggeringEvent } from '../../../bridge/bridge_message';
import { AssetTypeFilters, type PickAudio } from '../../assets/host_assets';
import {
  ALREADY_HAS_VIDEO_ALERT_MESSAGE,
  ALREADY_HAS_VIDEO_ALERT_TITLE,
  hasVideo,
  showVideoLimitPill,
} from '../page_limits';
import type { Surface } from '../surface';
import { placeHostAssets, unlessCancelled } from './host_assets';
import {
  alertOversizedFile,
  alertUnreadableFile,
  alertUnsupportedAudio,
  checkFileSize,
  confirmIfLarge,
  describeForLog,
} from './import_alerts';
import { loadAndUploadFiles } from './import_files';

/**
 * With a host picker the promise settles once the chosen assets are dealt with. With the browser's
 * chooser it settles as soon as that was asked to open, before any file is chosen.
 */
export async function pickAssets(surface: Surface, event?: TriggeringEvent): Promise<void> {
  const { addCanvasAsset, onSetCanvasDisabled } = surface.props;
  onSetCanvasDisabled(false);
  if (!addCanvasAsset) {
    const types = [...IMAGE_MIME_TYPES, ...VIDEO_MIME_TYPES, ...AUDIO_MIME_TYPES];
    return openFileChooser(types, true, (files) => loadAndUploadFiles(surface, files));
  }
  // Taken before the picker opens, so that whatever the user does while it is open counts as later
  // than the request.
  const askedAt = performance.now();
  const answer = await unlessCancelled(
    addCanvasAsset(event, {
      currentPageHasVideo: hasVideo(surface),
      alreadyHasVideoAlertTitle: ALREADY_HAS_VIDEO_ALERT_TITLE,
      alreadyHasVideoAlertMessage: ALREADY_HAS_VIDEO_ALERT_MESSAGE,
      assetTypeFilters: [AssetTypeFilters.image, AssetTypeFilters.video],
    }),
  );
  // An answer may carry both the refusal of a video and other assets, so the pill doesn't end the
  // import. After a cancel both lines find nothing to use.
  if (answer?.showAlreadyHasVideoAlertMessage) showVideoLimitPill(surface);
  await placeHostAssets(surface, answer?.assets, askedAt);
}

/**
 * The host's path takes the first asset and calls `saveAudio` with its address alone. The other
 * two callbacks belong to the browser's path.
 */
export async function pickAudio(
  surface: Surface,
  ...[event, saveAudio, onAudioSelected, onError]: Parameters<PickAudio>
): Promise<void> {
  const { addCanvasAsset } = surface.props;
  if (addCanvasAsset) {
    const request = { assetTypeFilters: [AssetTypeFilters.audio] };
    const audioUrl = (await unlessCancelled(addCanvasAsset(event, request)))?.assets?.[0]?.assetUrl;
    if (audioUrl) saveAudio({ audioUrl });
    return;
  }
  // Several types may share an extension, hence the set below.
  const extensions = AUDIO_MIME_TYPES.map((type) => `.${getFileExtensionFromMimeType(type)}`);
  openFileChooser([...new Set(extensions)], false, async ([file]) => {
    if (!file || !(await admitAudioFile(surface, file, onError))) return;
    onAudioSelected?.();
    // The object URL is made after the file was admitted, so a refused file leaves none behind.
    saveAudio({ audioUrl: URL.createObjectURL(file), file, mimeType: file.type });
  });
}

/**
 * The first check that fails tells the user and ends with false: type, then emptiness, then size.
 * A file that passes them all may still be declined by the user if it is large. The caller's error
 * callback hears of empty files alone.
 */
async function admitAudioFile(surface: Surface, file: File, onEmpty?: () => void) {
  if (!AUDIO_MIME_TYPES.includes(file.type)) {
    alertUnsupportedAudio();
  } else if (file.size === 0) {
    alertUnreadableFile();
    surface.props.logging.error('Audio file reader error', describeForLog(file));
    onEmpty?.();
  } else if (!checkFileSize(surface, file, 'Upload Audio button')) {
    alertOversizedFile(surface);
  } else {
    return confirmIfLarge(file.name, file.size);
  }
  return false;
}

/** Older browsers don't tell when the user backs out, so there is no promise to wait for. */
function openFileChooser(accepted: string[], multiple: boolean, take: (files: File[]) => void) {
  // Browsers open the chooser only in response to a user's action, so neither caller awaits
  // anything before getting here.
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = accepted.join(', ');
  if (multiple) input.setAttribute('multiple', 'multiple');
  input.addEventListener('change', () => take([...(input.files ?? [])]));
  input.click();
}
