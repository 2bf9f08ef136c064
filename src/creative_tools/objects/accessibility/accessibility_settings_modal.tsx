/*
 * Shows a dialog with up to two sections for one canvas object: caption files, for videos only,
 * and alternative text. A feature flag governs each section. The editors keep their own state
 * while the dialog is open and send each change through `write`, which puts it on the object at
 * once and then tells the owner. There is no save step and no undo here, so closing the dialog
 * discards nothing. Caption uploads that outlast the dialog take another way out,
 * `onLateCaptionTrack`.
 */
import DialogContent from '@mui/material/DialogContent';
import Divider from '@mui/material/Divider';
import Stack from '@mui/material/Stack';
import Typography from '@mui/material/Typography';
import type { ReactNode } from 'react';
import { getFabricObjectIsAccessible } from '../../../canvas/engine/objects/accessible_objects';
import { OrvaneVideo } from '../../../canvas/engine/objects/orvane_fabric_video';
import type { AccessibilityDialogProps } from '../../../canvas/view/selection/status_messages';
import { type CaptionTrack, readCaptionTracks } from '../../../media/captions/caption_tracks';
import { getCanEditVideoCaptions } from '../../../media/captions/captions_mode';
import { useFeatureFlag } from '../../../services/containers/feature_flags_container';
import { useTranslation } from '../../../services/texts/i18n';
import { CloseDialogButton } from '../../../web_kit/controls/close_dialog_button';
import { Dialog } from '../../../web_kit/dialog';
import { GcComponent } from '../../../web_kit/gc_component';
import { AltTextEditor } from './alt_text_editor';
import type { UploadCaptionFile } from './caption_rows';
import { CaptionSettings } from './caption_settings';
import { KEEPS_SELECTION } from './keeps_selection';
import { kindOf } from './object_kind';

interface AccessibilitySettingsModalProps extends AccessibilityDialogProps {
  /** An upload ended after the dialog had closed. */
  onLateCaptionTrack(track: CaptionTrack): void;
  /**
   * Handed in by the owner and passed down untouched to the caption rows, which call it with the
   * chosen file.
   */
  uploadCaptionFile: UploadCaptionFile;
}

/** Edits what screen readers and captions tell of an object. It brings the web kit with it: import it lazily. */
export function AccessibilitySettingsModal(props: AccessibilitySettingsModalProps) {
  return (
    <GcComponent>
      <AccessibilitySettingsModalInner {...props} />
    </GcComponent>
  );
}

function AccessibilitySettingsModalInner({
  fabricObject,
  onUpdateFabricObject,
  onLateCaptionTrack,
  uploadCaptionFile,
  removeModal,
}: AccessibilitySettingsModalProps) {
  const { t } = useTranslation('accessibility');
  // The flag's value is a mode, which is turned into a yes or no here. The hook runs on each
  // render, whatever the object is, as React's rules for hooks demand.
  const canEditCaptions = getCanEditVideoCaptions(useFeatureFlag('video-captions-mode'));
  const canEditAltText = useFeatureFlag('canvas-custom-alt-text');

  // Sets just the given keys, so a change of captions leaves the alternative text alone. The
  // object is changed in place, which React doesn't notice; the editors show the new values from
  // their own state.
  function write(
    values: Partial<Pick<OrvaneVideo, 'captions' | 'orvaneAltText' | 'orvaneIsAccessible'>>,
  ) {
    // The values must be on the object before the owner is told, as the callback carries no data
    // and the owner has to read them from the object.
    fabricObject.set(values);
    onUpdateFabricObject();
  }

  // `Stack` draws its divider only between children that are present, so a line appears just when
  // both sections do. If neither flag allows a section, the dialog holds only its close button.
  return (
    <Dialog
      {...KEEPS_SELECTION}
      open
      onClose={() => removeModal()}
      slotProps={{ paper: { 'aria-label': 'Accessibility Settings', sx: { mx: 2 } } }}
    >
      <CloseDialogButton onClose={removeModal} />
      <DialogContent sx={{ pt: 0 }}>
        <Stack
          divider={<Divider />}
          spacing={3}
          sx={{ minWidth: 280, width: { xs: '100%', md: 480 } }}
        >
          {canEditCaptions && fabricObject instanceof OrvaneVideo && (
            <Section title={t('accessibilitySettingCaptionSectionTitle')}>
              <CaptionSettings
                fabricObjectCaptions={readCaptionTracks(fabricObject.captions)}
                onLateTrack={onLateCaptionTrack}
                uploadFile={uploadCaptionFile}
                onUpdateCaptions={(captions) => write({ captions })}
              />
            </Section>
          )}
          {canEditAltText && (
            <Section title={t('accessibilitySettingAltTextSectionTitle')}>
              <AltTextEditor
                isAccessible={getFabricObjectIsAccessible(fabricObject)}
                altText={fabricObject.orvaneAltText}
                objectType={kindOf(fabricObject)}
                onUpdateIsAccessible={(orvaneIsAccessible) => write({ orvaneIsAccessible })}
                onUpdateAltText={(orvaneAltText) => write({ orvaneAltText })}
              />
            </Section>
          )}
        </Stack>
      </DialogContent>
    </Dialog>
  );
}

/**
 * The heading looks like an `h6` but is an `h2` to screen readers: `variant` sets the look and
 * `component` the element.
 */
function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Stack component="section" spacing={2} useFlexGap sx={{ alignItems: 'flex-start' }}>
      <Typography variant="h6" component="h2">
        {title}
      </Typography>
      {children}
    </Stack>
  );
}
