/*
 * Shows a draft's attached item over the text, as a preview that opens it for editing and a cross
 * that removes it. It keeps no state: the item and both actions come from the composer. Both
 * buttons can be used while the preview is still a placeholder.
 */
import { mdiClose } from '@mdi/js';
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { IconButton } from '../../../web_kit/controls/icon_button';
import { PathIcon } from '../../../web_kit/path_icon';
import type { Item } from '../../core/records';
import { ItemPreview } from './item_preview';

const PREVIEW_WIDTH = 50;

interface AttachmentBarProps {
  /** None while it loads. */
  item?: Item;
  onEdit(): void;
  /**
   * In the composer this only asks; the item stays in the draft until the user confirms.
   */
  onDelete(): void;
}

export function AttachmentBar({ item, onEdit, onDelete }: AttachmentBarProps) {
  const { t } = useTranslation('messaging');
  // With MUI's usual spacing of 8 pixels the cross measures 20 + 2 × 2 = 24, and its invisible
  // `::before` adds 10 on each side, which makes 44 to touch.
  return (
    <Box
      sx={{
        flexDirection: 'column',
        alignItems: 'flex-start',
        px: 1.5,
        py: 1,
        bgcolor: 'grey.100',
      }}
    >
      <Typography variant="body2">{t('itemAttached')}</Typography>
      <ItemPreview
        item={item}
        width={PREVIEW_WIDTH}
        data-testid=":editAttachmentButton"
        aria-label={t('editAttachment')}
        instrument="clickEditAttachment"
        onClick={onEdit}
      />
      <IconButton
        data-testid=":deleteAttachmentIcon"
        aria-label={t('deleteAttachment')}
        instrument={false}
        onClick={onDelete}
        sx={{
          position: 'absolute',
          top: 10,
          right: 20,
          p: 0.25,
          color: 'common.white',
          bgcolor: 'grey.600',
          '&:hover, &:focus': { bgcolor: 'grey.800' },
          // Room for a finger.
          '&::before': { content: '""', position: 'absolute', inset: -10 },
        }}
      >
        <PathIcon path={mdiClose} sx={{ fontSize: 20 }} />
      </IconButton>
    </Box>
  );
}
