import Typography from '@mui/material/Typography';
import { useTranslation } from '../../services/texts/i18n';
import { useAuth } from '../session/auth/use_auth';

/** Tells somebody who responds without an account what a sign-in takes from them. */
export function VisitEndsNotice() {
  const { t } = useTranslation('common');
  const [{ user, hasAccount }] = useAuth();
  if (!user || hasAccount) return null;
  return (
    <Typography
      variant="body2"
      data-testid=":visitEndsNotice"
      sx={{ marginBottom: 1, padding: 1.5, borderRadius: 1, bgcolor: 'primary.light' }}
    >
      {t('loginEndsVisitMessage', { userName: user.display_name })}
    </Typography>
  );
}
