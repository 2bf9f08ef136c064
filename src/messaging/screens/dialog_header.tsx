import { mdiClose } from '@mdi/js';
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../services/texts/i18n';
import { Box } from '../../web_kit/box';
import { IconButton } from '../../web_kit/controls/icon_button';
import { PathIcon } from '../../web_kit/path_icon';
import { LOW_SCREEN } from '../../web_kit/theme/low_screen';

interface DialogHeaderProps {
  /** What the dialog's `aria-labelledby` names. */
  titleId: string;
  title: string;
  onClose(): void;
}

/** A centred title, with the close button at its left. */
export function DialogHeader({ titleId, title, onClose }: DialogHeaderProps) {
  const { t } = useTranslation('common');
  return (
    <Box sx={HEADER}>
      <IconButton
        aria-label={t('closeModal')}
        data-testid=":closeDialogButton"
        instrument="clickCloseButton"
        sx={{ color: 'grey.500' }}
        onClick={() => onClose()}
      >
        <PathIcon path={mdiClose} />
      </IconButton>
      <Typography id={titleId} variant="h6" component="h2" align="center" noWrap sx={TITLE}>
        {title}
      </Typography>
    </Box>
  );
}

const HEADER = {
  flex: 'none',
  alignItems: 'center',
  p: 1,
  borderBottom: 1,
  borderColor: 'action.selected',
  [LOW_SCREEN]: { py: 0 },
} as const;

/** With as much room at its right as the button takes at its left. */
const TITLE = { flex: 1, mr: 5 };
