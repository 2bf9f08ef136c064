/*
 * Lets a visitor choose a role by tab and shows the ways to sign in that belong to it. The chosen
 * role is kept here and decides the panel: students get the class code and the QR code beside the
 * password form, teachers a link to sign-up. The sign-in itself is left to the forms, which talk
 * to the session.
 */
import Container from '@mui/material/Container';
import Divider from '@mui/material/Divider';
import MuiLink from '@mui/material/Link';
import Tab from '@mui/material/Tab';
import Tabs from '@mui/material/Tabs';
import Typography from '@mui/material/Typography';
import { useState } from 'react';
import { trackScreen } from '../../services/analytics/tracking';
import { useTranslation } from '../../services/texts/i18n';
import { Box } from '../../web_kit/box';
import { ScreenLayout } from '../frame/screen_layout';
import { Link } from '../session/routes/router';
import { ClassQrLogin } from './class_qr_login';
import { ClassTextLoginForm } from './class_text_login_form';
import { LoginForm } from './login_form';

/**
 * One string serves as tab value, as role for LoginForm and as part of other names: 'student'
 * gives the text key 'studentTitle' and the test id ':studentLoginTab'. A new entry needs its
 * text, and a place in LoginForm's role type.
 */
const LOGIN_TABS = ['teacher', 'student', 'family'] as const;

export const LoginScreen = trackScreen('login')(function LoginScreen() {
  const { t } = useTranslation('common');
  const [role, setRole] = useState<(typeof LOGIN_TABS)[number]>('teacher');
  // Between teacher and family React keeps the same LoginForm, and with it what was typed; going
  // to or from student mounts another component, and the fields start empty.
  return (
    <ScreenLayout title={t('loginScreenTitle')}>
      <Container maxWidth="sm" sx={{ paddingTop: 1, paddingBottom: 3 }}>
        <Tabs variant="fullWidth" value={role} onChange={(_event, chosen) => setRole(chosen)}>
          {LOGIN_TABS.map((tab) => (
            <Tab key={tab} value={tab} label={t(`${tab}Title`)} data-testid={`:${tab}LoginTab`} />
          ))}
        </Tabs>
        <Box role="tabpanel" sx={{ flexDirection: 'column', gap: 3, marginTop: 2 }}>
          {role === 'student' ? <StudentLoginPanel /> : <LoginForm role={role} />}
          {role === 'teacher' && (
            <Typography align="center">
              {t('signupLinkText1')}{' '}
              <MuiLink
                component={Link}
                to="/signup/teacher"
                data-testid=":signupLink"
                sx={{ fontWeight: 700 }}
              >
                {t('signupLinkText2')}
              </MuiLink>
            </Typography>
          )}
        </Box>
      </Container>
    </ScreenLayout>
  );
});

/**
 * The two forms stand side by side, since forms can't be nested; Enter sends just the one that
 * holds the field.
 */
function StudentLoginPanel() {
  return (
    <>
      {/* biome-ignore lint/a11y/useValidAriaRole: this is the person's role, not the element's */}
      <LoginForm role="student" />
      <Divider />
      <ClassTextLoginForm />
      <ClassQrLogin />
    </>
  );
}
