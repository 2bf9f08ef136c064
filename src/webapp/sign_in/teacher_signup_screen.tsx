/*
 * Frames the teacher sign-up form with a title and a heading and reports the screen to tracking as
 * 'teacherSignup'. The form gets no afterSignupContext, so the session is told of none; values,
 * checks and sending stay within the form.
 */
import Container from '@mui/material/Container';
import Typography from '@mui/material/Typography';
import { trackScreen } from '../../services/analytics/tracking';
import { useTranslation } from '../../services/texts/i18n';
import { ScreenLayout } from '../frame/screen_layout';
import { TeacherSignupForm } from './teacher_signup_form';

export const TeacherSignupScreen = trackScreen('teacherSignup')(function TeacherSignupScreen() {
  const { t } = useTranslation('common');
  return (
    <ScreenLayout title={t('teacherSignupScreenTitle')}>
      <Container maxWidth="sm" sx={{ paddingY: 3 }}>
        <Typography variant="h5" component="h1" align="center" sx={{ marginBottom: 2 }}>
          {t('teacherSignupPageFormTitle')}
        </Typography>
        <TeacherSignupForm />
      </Container>
    </ScreenLayout>
  );
});
