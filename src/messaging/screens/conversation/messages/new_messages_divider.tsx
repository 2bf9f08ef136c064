/*
 * Draws a short label over a line, both in the error colour, which MessageRow puts above the
 * oldest message that is new to the user.
 */
import Divider from '@mui/material/Divider';
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../../../services/texts/i18n';

export function NewMessagesDivider() {
  const { t } = useTranslation('common');
  return (
    <div data-testid=":newMessagesDivider">
      <Typography variant="subtitle2" component="p" color="error" align="center">
        {t('new')}
      </Typography>
      <Divider variant="middle" sx={{ mb: 1, borderColor: 'error.main' }} />
    </div>
  );
}
