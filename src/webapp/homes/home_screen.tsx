/*
 * Chooses the home by the role of the signed-in user. Teachers get a screen of their own, while
 * the other roles share a layout with a greeting above content that depends on the role.
 */
import Container from '@mui/material/Container';
import Typography from '@mui/material/Typography';
import { trackScreen } from '../../services/analytics/tracking';
import { useTranslation } from '../../services/texts/i18n';
import { FamilyFeed } from '../feeds/family_feed';
import { ScreenLayout } from '../frame/screen_layout';
import { useAuth } from '../session/auth/use_auth';
import { StudentClassRedirect } from './student_class_redirect';
import { TeacherHome } from './teacher_home';

/** The first screen of whoever is signed in. */
export const HomeScreen = trackScreen('home')(function HomeScreen() {
  const { t } = useTranslation('common');
  const [{ user, role }] = useAuth();
  // Has to return before the layout below: the teacher's home brings its own ScreenLayout by way
  // of SectionedScreen, and falling through would nest one in the other.
  if (role === 'teacher') return <TeacherHome />;
  return (
    <ScreenLayout title={t('userHomeScreenTitle')}>
      {user && (
        <Container maxWidth="sm" sx={{ paddingTop: 3 }}>
          <Typography variant="h6" component="h1" align="center">
            {t('signedInAsUser', { userName: user.display_name })}
          </Typography>
        </Container>
      )}
      {contentFor(role)}
    </ScreenLayout>
  );
});

/**
 * Sees no 'teacher', since HomeScreen has returned by then.
 */
function contentFor(role: string | undefined) {
  if (role === 'family') return <FamilyFeed />;
  if (role === 'student') return <StudentClassRedirect />;
  return (
    <Typography align="center" sx={{ padding: 2 }}>
      {`Not yet implemented for role ${role}`}
    </Typography>
  );
}
