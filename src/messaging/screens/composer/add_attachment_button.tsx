/*
 * Draws the paperclip button that starts an attachment, with a caption where there is height for
 * it and as a bare icon where there isn't.
 */
import { mdiPaperclip } from '@mdi/js';
import Typography from '@mui/material/Typography';
import useMediaQuery from '@mui/material/useMediaQuery';
import { useMobileKeyboard } from '../../../services/host_keyboard';
import { useTranslation } from '../../../services/texts/i18n';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { PathIcon } from '../../../web_kit/path_icon';
import { LOW_SCREEN } from '../../../web_kit/theme/low_screen';

export function AddAttachmentButton(props: { onClick(): void }) {
  const { t } = useTranslation('messaging');
  const [{ mobileKeyboardHeight }] = useMobileKeyboard();
  // With `noSsr` the first render already has the real answer; otherwise the caption could show
  // for a moment on a low screen.
  const isLow = useMediaQuery(LOW_SCREEN, { noSsr: true });
  // The phone's keyboard leaves little to the text, whether it covers the page or shrinks it.
  const isIconOnly = isLow || mobileKeyboardHeight > 0;
  // The label is set in both forms, since the bare icon has no text to name it.
  return (
    <CoreButton
      data-testid=":addAttachmentButton"
      aria-label={t('addAttachment')}
      color="secondary"
      instrument="clickAddAttachment"
      onClick={props.onClick}
      sx={isIconOnly ? ICON_ONLY : WITH_CAPTION}
    >
      <PathIcon path={mdiPaperclip} sx={{ fontSize: isIconOnly ? 24 : 40 }} />
      {!isIconOnly && (
        <Typography variant="caption" align="center">
          {t('addAttachment')}
        </Typography>
      )}
    </CoreButton>
  );
}

/**
 * The icon shrinks from 40 to 24 pixels, but the button stays at least 44 by 44 for a finger.
 */
const ICON_ONLY = { flex: 'none', minWidth: 44, minHeight: 44, p: 0 };
const WITH_CAPTION = { flex: 'none', flexDirection: 'column', m: 0.5 } as const;
