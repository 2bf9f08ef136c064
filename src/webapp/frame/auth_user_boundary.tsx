/*
 * Holds back its children until a person is known. With `authUser` set they are rendered as they
 * are. On a device signed in as a class it shows a screen with a button for each student, and the
 * choice goes to the auth store through `setClassUser`. Once the store has a user, the next render
 * lets the children through.
 */
import Divider from '@mui/material/Divider';
import Typography from '@mui/material/Typography';
import type { ReactNode } from 'react';
import { useBackKey } from '../../library/back_key';
import { useTranslation } from '../../services/texts/i18n';
import { Box } from '../../web_kit/box';
import { CoreButton } from '../../web_kit/controls/core_button';
import { useAuth } from '../session/auth/use_auth';
import { leaveApp } from '../session/routes/use_host_back_key';
import { ScreenLayout } from './screen_layout';

/** Shows its children only to a person: a device that is signed in as a class asks who holds it. */
export function AuthUserBoundary({ children }: { children?: ReactNode }) {
  // The hooks stand before the early return, because `authUser` can appear between two renders and
  // React needs the same hooks in each.
  const { t } = useTranslation('common');
  const [{ status, authUser, authClass }, { setClassUser }] = useAuth();
  // Whatever the address, this is the first screen until somebody is chosen.
  useBackKey((mayLeaveApp) => mayLeaveApp && leaveApp(), !authUser);
  if (authUser) return children;
  // Here there is neither a person nor a class to choose from, so the boundary was rendered too
  // early or on the wrong route. The error names the status.
  if (status !== 'AUTHED_CLASS') {
    throw new Error(`Can't use AuthUserBoundary when in status ${status}`);
  }
  // A class without a loaded student list gives the heading and no buttons.
  return (
    <ScreenLayout title={t('selectStudentTitle')}>
      <Box sx={{ flexDirection: 'column', gap: 1, maxWidth: 'sm', marginX: 'auto', padding: 2 }}>
        <Typography variant="h6" component="h1" align="center">
          {t('selectStudentTitle')}
        </Typography>
        <Divider sx={{ marginY: 1 }} />
        {authClass?.students?.objects.map(({ person_id, display_name }) => (
          <CoreButton
            key={person_id}
            variant="outlined"
            size="large"
            data-testid=":chooseStudentButton"
            instrument="chooseAuthClassUser"
            sx={{ minHeight: 52, fontSize: 18 }}
            onClick={() => setClassUser(person_id)}
          >
            {display_name}
          </CoreButton>
        ))}
      </Box>
    </ScreenLayout>
  );
}
