/*
 * Draws one caption track as a table row: a language menu, a cell that follows the upload, and a
 * delete button. The row keeps no state of its own. Each action goes up with the row it concerns,
 * and the owner answers with a changed `caption`, whose upload state picks what the middle cell
 * shows.
 */
import { mdiDelete } from '@mdi/js';
import Divider from '@mui/material/Divider';
import Select from '@mui/material/Select';
import TableCell from '@mui/material/TableCell';
import TableRow from '@mui/material/TableRow';
import { useRef } from 'react';
import { getEnglishLanguageName } from '../../../media/captions/language_util';
import { useTranslation } from '../../../services/texts/i18n';
import { CircularProgress } from '../../../web_kit/circular_progress';
import { IconButton } from '../../../web_kit/controls/icon_button';
import { MenuItem } from '../../../web_kit/controls/menu_item';
import { PathIcon } from '../../../web_kit/path_icon';
import { type CaptionRow, captionLanguageCodes, mostPopularLanguageCodes } from './caption_rows';
import { FileInputButton } from './file_input_button';
import { KEEPS_SELECTION } from './keeps_selection';
import { OutsideLink } from './outside_link';

const CAPTION_FORMATS = ['.webvtt', 'text/vtt'];

interface CaptionRowProps {
  caption: CaptionRow;
  /**
   * Languages that no row has, so this row's own is missing here and has to be added to the menu.
   */
  unusedCaptionLanguageCodes: string[];
  onSelectLanguage(row: CaptionRow, code: string): void;
  onSelectFile(row: CaptionRow, file: File): void;
  onDelete(row: CaptionRow): void;
}

export function AccessibilitySettingsCaptionRow({
  caption,
  unusedCaptionLanguageCodes,
  onSelectLanguage,
  onSelectFile,
  onDelete,
}: CaptionRowProps) {
  const { t } = useTranslation('accessibility');
  const cell = useRef<HTMLTableCellElement>(null);
  // The set keeps the first of two equal codes, so an offered language stays in its usual place
  // and one that isn't offered comes last. The filter then drops what other rows have taken.
  const { languageCode, captionSrc } = caption.track;
  // A stored track may be in a language that is not offered.
  const codes = [...new Set([...captionLanguageCodes, languageCode])].filter(
    (code) => code === languageCode || unusedCaptionLanguageCodes.includes(code),
  );
  // The divider goes below this entry. If this row has 'es' and another has 'en', the menu starts
  // with 'es' and 'zh-Hans', and the line follows 'zh-Hans'. With no popular language left this is
  // undefined and no line is drawn.
  const lastPopular = codes.filter((code) => mostPopularLanguageCodes.includes(code)).at(-1);

  // A lookup by upload state. FAILED shows only a text, with no button; choosing a language is
  // what brings the upload button back.
  const fileCell = {
    NOT_UPLOADED: (
      <FileInputButton
        data-testid=":upload-caption-file"
        instrument={false}
        variant="contained"
        color="primary"
        size="small"
        acceptFormats={CAPTION_FORMATS}
        onSelectFile={(file) => {
          // The button is about to go, and the keyboard stays in its place.
          cell.current?.focus();
          // Comes after the focus call, since it sets the row to UPLOADING and thereby removes the
          // button. The cell can take the focus from code because of its `tabIndex` of -1, and as
          // a polite live region it has the new status read out.
          onSelectFile(caption, file);
        }}
      >
        {t('captionUploadButton')}
      </FileInputButton>
    ),
    UPLOADING: (
      <>
        <CircularProgress size="1em" sx={{ mr: 1, verticalAlign: 'middle' }} />
        {t('captionUploadingStatusText')}
      </>
    ),
    UPLOADED: (
      <OutsideLink data-testid=":view-caption-file" href={captionSrc ?? undefined}>
        {t('captionUploadedLinkText')}
      </OutsideLink>
    ),
    FAILED: t('captionUploadFailedStatusText'),
  }[caption.uploadState];

  // The language menu stays usable during an upload, and the file then ends up under the language
  // chosen last.
  return (
    <TableRow>
      <TableCell>
        <Select
          data-testid=":caption-language"
          size="small"
          value={languageCode}
          onChange={({ target }) => onSelectLanguage(caption, target.value)}
          inputProps={{ 'aria-label': t('captionLanguageColumnName') }}
          MenuProps={KEEPS_SELECTION}
        >
          {codes.flatMap((code) => [
            <MenuItem key={code} value={code} instrument={false}>
              {getEnglishLanguageName(code) ?? code}
            </MenuItem>,
            ...(code === lastPopular ? [<Divider key="divider" />] : []),
          ])}
        </Select>
      </TableCell>
      <TableCell ref={cell} tabIndex={-1} sx={{ outline: 0 }} align="right" aria-live="polite">
        {fileCell}
      </TableCell>
      <TableCell padding="checkbox">
        <IconButton
          data-testid=":delete-caption-file"
          instrument={false}
          size="small"
          aria-label={t('captionDeleteFileButton')}
          onClick={() => onDelete(caption)}
        >
          <PathIcon path={mdiDelete} />
        </IconButton>
      </TableCell>
    </TableRow>
  );
}
