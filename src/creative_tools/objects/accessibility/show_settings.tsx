import { fieldsOf } from '../../../basics/outside_values';
import { loadDialog } from '../../../library/dialogs/load_dialog';
import { type CaptionTrack, readCaptionTracks } from '../../../media/captions/caption_tracks';
import { uploadFileToS3 } from '../../../services/rest/upload_file_to_s3';
import { prepareToAttach } from '../attach';
import type { MenuTarget } from '../object_tools_owner';

/** Fetches the dialog, which brings the web kit with it, and opens it for the object. */
export async function showAccessibilitySettings(target: MenuTarget): Promise<void> {
  const { view, owner, object } = target;
  const loaded = await loadDialog(
    'Accessibility Settings',
    import('./accessibility_settings_modal'),
  );
  // Meanwhile the object may have been deleted, or its page left.
  if (!loaded || !view._canvas.contains(object)) return;

  const attach = prepareToAttach(target);
  const keepLateTrack = (track: CaptionTrack) =>
    attach((video) => {
      const others = readCaptionTracks(fieldsOf(video).captions).filter(
        ({ languageCode }) => languageCode !== track.languageCode,
      );
      return { captions: [...others, track] };
    });
  await view.showAccessibilitySettingsModal(object, (props) => (
    <loaded.AccessibilitySettingsModal
      {...props}
      onLateCaptionTrack={keepLateTrack}
      uploadCaptionFile={(file) => owner.whileRequesting(uploadFileToS3(file))}
    />
  ));
}
