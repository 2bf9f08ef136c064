import Typography from '@mui/material/Typography';
import { useEffect } from 'react';
import { useTranslation } from '../../services/texts/i18n';
import { useAuth } from '../session/auth/use_auth';

/** Tells somebody who responds without an account what a sign-in takes from them. */
export function VisitEndsNotice() {
  const { t } = useTranslation('common');
  const [{ user, hasAccount }, { giveUpSignIns }] = useAuth();
  const visitor = hasAccount ? undefined : user;
  // Whoever has gone back to a drawing must not lose it to a late answer.
  useEffect(() => (visitor ? giveUpSignIns : undefined), [visitor, giveUpSignIns]);
  if (!visitor) return null;
  return (
    <Typography
      variant="body2"
      data-testid=":visitEndsNotice"
      sx={{ marginBottom: 1, padding: 1.5, borderRadius: 1, bgcolor: 'primary.light' }}
    >
      {t('loginEndsVisitMessage', { userName: visitor.display_name })}
    </Typography>
  );
}
