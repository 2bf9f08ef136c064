import { mdiPaperclip } from '@mdi/js';
import Typography from '@mui/material/Typography';
import { memo } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { PathIcon } from '../../../web_kit/path_icon';
import { LOW_SCREEN } from '../../../web_kit/theme/low_screen';

export const AddAttachmentButton = memo(function AddAttachmentButton(props: { onClick(): void }) {
  const { t } = useTranslation('messaging');
  return (
    <CoreButton
      data-testid=":addAttachmentButton"
      color="secondary"
      instrument="clickAddAttachment"
      // The host takes a moment to open its tool: a double tap would have it open two.
      onClick={({ detail }) => detail <= 1 && props.onClick()}
      sx={{
        flex: 'none',
        flexDirection: 'column',
        m: 0.5,
        [LOW_SCREEN]: { flexDirection: 'row', m: 0, py: 1 },
      }}
    >
      <PathIcon path={mdiPaperclip} sx={{ fontSize: 40, [LOW_SCREEN]: { fontSize: 24 } }} />
      <Typography variant="caption" align="center">
        {t('addAttachment')}
      </Typography>
    </CoreButton>
  );
});
