/*
 * Offers the caption files of a video for editing, on the web platform only; elsewhere a notice
 * takes the place of the table, and the help link appears in both cases. The table and the add
 * button share one hook, which holds the rows. Edits go from a row to the hook, and from there to
 * the owner as a full list of tracks, not as single changes.
 */
import { mdiClosedCaption } from '@mdi/js';
import Table from '@mui/material/Table';
import TableBody from '@mui/material/TableBody';
import TableCell from '@mui/material/TableCell';
import TableHead from '@mui/material/TableHead';
import TableRow from '@mui/material/TableRow';
import Typography from '@mui/material/Typography';
import { Environment } from '../../../bridge/environment';
import { ServiceSettings } from '../../../bridge/service_settings';
import type { CaptionTrack } from '../../../media/captions/caption_tracks';
import { useTranslation } from '../../../services/texts/i18n';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { PathIcon } from '../../../web_kit/path_icon';
import { AccessibilitySettingsCaptionRow } from './caption_row';
import { type UploadCaptionFile, useCaptionRows } from './caption_rows';
import { OutsideLink } from './outside_link';

interface CaptionSettingsProps {
  /**
   * Read on the first render only. Afterwards the hook's rows are the truth, and a new array
   * passed here has no effect while the editor is mounted.
   */
  fabricObjectCaptions: CaptionTrack[];
  /** Gets the tracks that have a file, after each change of the rows. */
  onUpdateCaptions(tracks: CaptionTrack[]): void;
  /** Gets a track whose upload ended after the editor was gone. */
  onLateTrack(track: CaptionTrack): void;
  uploadFile: UploadCaptionFile;
}

/** The caption files of a video. The phone apps can't upload them, and say so. */
export function CaptionSettings(props: CaptionSettingsProps) {
  // The hook with the rows sits in `CaptionFiles`, so on other platforms no rows are made and the
  // stored tracks are never reported back.
  const { t } = useTranslation('accessibility');
  return (
    <>
      {Environment.platform === Environment.WEB ? (
        <CaptionFiles {...props} />
      ) : (
        <Typography sx={{ borderLeft: 6, borderColor: 'warning.main', pl: 2, py: 1 }}>
          {t('captionMobileNotSupportedText')}
        </Typography>
      )}
      <OutsideLink
        data-testid=":caption-help"
        variant="caption"
        href={ServiceSettings.captionsArticle}
      >
        {t('captionHelpLink')}
      </OutsideLink>
    </>
  );
}

/**
 * Needs the web platform's upload and is rendered only there.
 */
function CaptionFiles({
  fabricObjectCaptions,
  onUpdateCaptions,
  onLateTrack,
  uploadFile,
}: CaptionSettingsProps) {
  const { t } = useTranslation('accessibility');
  // What remains in `rowProps` is spread onto each row, so the names the hook returns must match
  // the row's props. A member added to the hook reaches the rows too, unless it is taken out here.
  const { rows, onAdd, ...rowProps } = useCaptionRows(
    fabricObjectCaptions,
    onUpdateCaptions,
    onLateTrack,
    uploadFile,
  );
  // With rows for 'en' and 'zh-Hans' the next one is 'es'. Once all offered languages are in use
  // it is undefined, and the add button is disabled.
  const [nextCode] = rowProps.unusedCaptionLanguageCodes;
  // Rows are keyed by `localUUID` and not by language, so changing the language keeps the same row
  // mounted, along with its focus.
  return (
    <>
      {rows.length > 0 && (
        <Table size="small" sx={{ '& th, & td': { px: 0.5 } }}>
          <TableHead>
            <TableRow>
              <TableCell>{t('captionLanguageColumnName')}</TableCell>
              <TableCell align="right">{t('captionFileColumnName')}</TableCell>
              <TableCell component="td" />
            </TableRow>
          </TableHead>
          <TableBody>
            {rows.map((row) => (
              <AccessibilitySettingsCaptionRow key={row.localUUID} caption={row} {...rowProps} />
            ))}
          </TableBody>
        </Table>
      )}
      <CoreButton
        data-testid=":add-caption-file"
        instrument={false}
        variant="outlined"
        color="primary"
        startIcon={<PathIcon path={mdiClosedCaption} />}
        disabled={!nextCode}
        onClick={() => nextCode && onAdd(nextCode)}
      >
        {t('captionAddFileButton')}
      </CoreButton>
    </>
  );
}
