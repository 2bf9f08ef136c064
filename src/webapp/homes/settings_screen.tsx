/*
 * Offers signing out and a choice of language, and prints the signed-in user's record as indented
 * JSON. The screen keeps no state of its own: the language is read from the translation hook and
 * the user from the session.
 */
import Container from '@mui/material/Container';
import Paper from '@mui/material/Paper';
import Select from '@mui/material/Select';
import { trackScreen } from '../../services/analytics/tracking';
import { getAvailableLanguages, setLanguage, useTranslation } from '../../services/texts/i18n';
import { CoreButton } from '../../web_kit/controls/core_button';
import { MenuItem } from '../../web_kit/controls/menu_item';
import { ScreenLayout } from '../frame/screen_layout';
import { useAuth } from '../session/auth/use_auth';
import { useHistory } from '../session/routes/router';

export const SettingsScreen = trackScreen('settings')(function SettingsScreen() {
  const { t, i18n } = useTranslation('common');
  // The button hands logout to the router's askToExit and does not call it itself.
  const [{ user }, { logout }] = useAuth();
  const history = useHistory();
  // Keyed by language code. The keys are the option values and also decide whether the current
  // language is on offer. With 'en' and 'fr' available and 'de' current, the select shows 'en',
  // yet setLanguage is not called until the person picks something.
  const languages = getAvailableLanguages();
  // A language change that fails is only logged to the console. When the user is undefined,
  // JSON.stringify returns undefined and the block at the bottom stays empty.
  return (
    <ScreenLayout title={t('settingsScreenTitle')}>
      <Container maxWidth="sm" sx={{ paddingY: 2 }}>
        <Paper sx={{ display: 'flex', flexDirection: 'column', gap: 2, padding: 2 }}>
          <CoreButton
            variant="contained"
            color="secondary"
            size="large"
            data-testid=":signOutButton"
            instrument="clickSignOut"
            onClick={() => history.askToExit(logout)}
          >
            {t('signOut')}
          </CoreButton>
          <Select
            // A language that is no longer on offer is shown in English.
            value={i18n.language in languages ? i18n.language : 'en'}
            data-testid=":languageSelect"
            SelectDisplayProps={{ 'aria-label': 'Language' }}
            onChange={({ target }) => setLanguage(target.value).catch(console.error)}
          >
            {Object.entries(languages).map(([code, { name }]) => (
              <MenuItem key={code} value={code} data-testid=":languageOption">
                {name}
              </MenuItem>
            ))}
          </Select>
          <pre
            style={{ margin: 0, whiteSpace: 'pre-wrap', overflowWrap: 'anywhere', fontSize: 12 }}
          >
            {JSON.stringify(user, null, 2)}
          </pre>
        </Paper>
      </Container>
    </ScreenLayout>
  );
});
