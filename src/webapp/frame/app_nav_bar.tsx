/*
 * Draws the bar at the top of the window and a spacer of the same height for the page beneath it.
 * Both ask the same hook whether somebody is viewing as another user or role, since that adds a
 * banner row to the bar. A screen may supply its own content. Otherwise the bar shows the
 * product's title, at most one button that leads back, and the account menu.
 */
import { mdiMenu } from '@mdi/js';
import AppBar from '@mui/material/AppBar';
import { amber } from '@mui/material/colors';
import Toolbar from '@mui/material/Toolbar';
import Typography from '@mui/material/Typography';
import type { ReactNode } from 'react';
import { useTranslation } from '../../services/texts/i18n';
import { Box } from '../../web_kit/box';
import { CoreButton } from '../../web_kit/controls/core_button';
import { IconButton } from '../../web_kit/controls/icon_button';
import { PathIcon } from '../../web_kit/path_icon';
import { useAuth } from '../session/auth/use_auth';
import { useHistory, useLocation } from '../session/routes/router';
import { AccountMenu } from './account_menu';

const BAR_TEXT_COLOR = '#333333';
/**
 * Serves as the banner's background and as the base from which its text color is computed, so one
 * change keeps the two readable together.
 */
const VIEW_AS_COLOR = amber[500];
/**
 * Compared with the whole pathname, not as prefixes: '/class' matches, while '/class/7' counts as
 * away from home.
 */
const HOME_PATHS = ['/', '/class'];

interface AppNavBarProps {
  /** Gives the bar a drawer button on narrow screens. */
  toggleDrawer?(): void;
  /** In place of the product's title and the account menu. */
  children?: ReactNode;
}

/** Fixed to the top of the window: `AppNavBarSpacer` keeps what follows from sliding under it. */
export function AppNavBar({ toggleDrawer, children }: AppNavBarProps) {
  // `AppNavBarSpacer` calls the same hook. If the two used different conditions, the banner would
  // cover the top of the page, or leave a gap there.
  const viewAsMessage = useViewAsMessage();
  // One above the theme's drawer level, so a permanent drawer runs beneath the bar. The drawer of
  // narrow screens is raised to the modal level to lie over it.
  return (
    <AppBar
      color="default"
      elevation={1}
      sx={{ color: BAR_TEXT_COLOR, zIndex: (theme) => theme.zIndex.drawer + 1 }}
    >
      {viewAsMessage && (
        <Toolbar
          data-testid=":viewAsBanner"
          sx={{
            justifyContent: 'center',
            backgroundColor: VIEW_AS_COLOR,
            color: (theme) => theme.palette.getContrastText(VIEW_AS_COLOR),
          }}
        >
          <Typography variant="body2" align="center" sx={{ fontWeight: 600 }}>
            {viewAsMessage}
          </Typography>
        </Toolbar>
      )}
      <Toolbar>
        {toggleDrawer && (
          <IconButton
            edge="start"
            color="inherit"
            aria-label="Open drawer"
            data-testid=":openDrawerButton"
            sx={{ display: { sm: 'none' }, marginInlineEnd: 1 }}
            onClick={toggleDrawer}
          >
            <PathIcon path={mdiMenu} />
          </IconButton>
        )}
        {children ?? <DefaultContent />}
      </Toolbar>
    </AppBar>
  );
}

/** As high as the bar, with its banner. */
export function AppNavBarSpacer() {
  // An empty toolbar takes the theme's toolbar height, one for each row of the bar. A row added to
  // the bar needs another one here.
  return (
    <div>
      <Toolbar />
      {useViewAsMessage() && <Toolbar />}
    </div>
  );
}

/**
 * A switched user comes before a switched role, so with both set the message names the user. With
 * neither the result is falsy, and there is no banner.
 */
function useViewAsMessage(): string | undefined {
  const { t } = useTranslation('common');
  const [{ switchUser, switchRole }] = useAuth();
  if (switchUser) return t('viewingAsSwitchUserMessage', { userName: switchUser.display_name });
  return switchRole && t('viewingAsLoggedOutStudentMessage');
}

function DefaultContent() {
  const { t } = useTranslation('common');
  const [{ user, hasAccount }] = useAuth();
  const history = useHistory();
  const { pathname } = useLocation();
  // With an account, '/settings' shows the button to the class and '/' doesn't.
  const isAwayFromHome = hasAccount && !HOME_PATHS.includes(pathname);
  // Who responds without an account has no class, but came here from the activity.
  const isAwayFromActivity = user && !hasAccount && history.canGoBack();
  // The two buttons exclude each other, as one needs an account and the other the lack of one.
  // `AccountMenu` comes last in either case and may render nothing.
  return (
    <Box sx={{ flex: 1, alignItems: 'center', justifyContent: 'space-between' }}>
      <Typography variant="h6" component="div">
        Orvane
      </Typography>
      <Box sx={{ alignItems: 'center', gap: 1 }}>
        {isAwayFromActivity && (
          <CoreButton color="inherit" data-testid=":goBackButton" onClick={history.goBack}>
            {t('goBackButtonTitle')}
          </CoreButton>
        )}
        {isAwayFromHome && (
          <CoreButton
            color="inherit"
            data-testid=":returnToClassButton"
            instrument="clickReturnToClass"
            onClick={() => history.push('/')}
          >
            {t('navBarReturnToClassButtonTitle')}
          </CoreButton>
        )}
        <AccountMenu />
      </Box>
    </Box>
  );
}
