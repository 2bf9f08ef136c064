import { useTranslation } from '../../../../services/texts/i18n';
import { CoreButtonBase } from '../../../../web_kit/controls/core_button_base';
import { LinedPaperNote } from '../../composer/lined_paper_note';

interface NoteItemPageProps {
  text?: string;
  audioCaptionUrl?: string;
  height: number | string;
  width?: number | string;
  /** Makes the note a button. Without it the note scrolls. */
  onOpenItemModal?(): void;
}

/** A text item on lined paper, above its voice. */
export function NoteItemPage({
  text = '',
  audioCaptionUrl,
  height,
  width = '100%',
  onOpenItemModal,
}: NoteItemPageProps) {
  const { t } = useTranslation('common');
  return (
    <>
      {onOpenItemModal ? (
        <CoreButtonBase
          aria-label={t('openNoteOneUp')}
          data-testid=":openNoteButton"
          sx={{ height, width, typography: 'body1' }}
          onClick={() => onOpenItemModal()}
        >
          <LinedPaperNote text={text} disableLinks />
        </CoreButtonBase>
      ) : (
        <div style={{ height, width, minHeight: 0, maxWidth: '100%' }}>
          <LinedPaperNote text={text} scrollable />
        </div>
      )}
      {audioCaptionUrl && (
        // biome-ignore lint/a11y/useMediaCaption: the platform has no captions for a voice.
        <audio
          controls
          aria-label="Audio Caption"
          data-testid=":noteAudio"
          preload="metadata"
          src={audioCaptionUrl}
          style={{ flex: 'none', width: '100%', marginTop: onOpenItemModal ? 0 : 7 }}
        />
      )}
    </>
  );
}
