/*
 * Lays out a full screen: the bar on top, an optional navigation drawer at the side and the page's
 * content under a spacer. `ScreenLayout` owns the open state of the drawer and gives the same
 * toggle to the bar's button and to the drawer. On mounting it also scrolls the window to the top
 * and tells the native side that the screen is there.
 */
import { mdiClose } from '@mdi/js';
import Drawer from '@mui/material/Drawer';
import { type ReactNode, useEffect, useLayoutEffect, useState } from 'react';
import { NativeBridge } from '../../bridge/native_bridge';
import { useTranslation } from '../../services/texts/i18n';
import { Box } from '../../web_kit/box';
import { IconButton } from '../../web_kit/controls/icon_button';
import { usePageTitle } from '../../web_kit/page_title';
import { PathIcon } from '../../web_kit/path_icon';
import { CLOSES_AT_ONCE } from '../../web_kit/theme/app_theme';
import { useIsWide } from '../../web_kit/theme/use_is_wide';
import { AppNavBar, AppNavBarSpacer } from './app_nav_bar';

/**
 * Shared by the drawer's paper and by the room kept free for it on wide screens, which must agree.
 */
const DRAWER_WIDTH = 240;
const drawerPaper = { sx: { width: DRAWER_WIDTH } };

export interface ScreenLayoutProps {
  /** The page's title. */
  title?: string;
  /** In place of the bar's own content. */
  navBar?: ReactNode;
  /** Always open on wide screens, behind a button on narrow ones. */
  drawer?: ReactNode;
  children?: ReactNode;
}

/** The frame of a full screen: title, bar and navigation drawer. */
export function ScreenLayout({ title, navBar, drawer, children }: ScreenLayoutProps) {
  const [isDrawerOpen, setDrawerOpen] = useState(false);
  // Opens and closes alike. It works from the latest state, so two quick calls cancel each other
  // out.
  const toggleDrawer = () => setDrawerOpen((isOpen) => !isOpen);
  usePageTitle(title);
  // The window keeps its scroll position from one route to the next.
  useLayoutEffect(() => {
    // A layout effect runs before the browser paints, so the new screen isn't seen at the old
    // position first.
    window.scrollTo(0, 0);
  }, []);
  // The empty list makes this run once per mount and not when the title or the children change.
  useEffect(NativeBridge.notifyFinishedLoadingScreen, []);
  return (
    <Box>
      <AppNavBar toggleDrawer={drawer ? toggleDrawer : undefined}>{navBar}</AppNavBar>
      {drawer && (
        <NavigationDrawer isOpen={isDrawerOpen} onToggle={toggleDrawer}>
          {drawer}
        </NavigationDrawer>
      )}
      <main style={{ flex: 1, overflow: 'hidden' }}>
        <AppNavBarSpacer />
        {children}
      </main>
    </Box>
  );
}

/**
 * `isOpen` and `onToggle` matter only on narrow screens. The wide drawer is permanent and reads
 * neither.
 */
interface NavigationDrawerProps {
  isOpen: boolean;
  onToggle(): void;
  children: ReactNode;
}

function NavigationDrawer({ isOpen, onToggle, children }: NavigationDrawerProps) {
  const { t } = useTranslation('common');
  if (useIsWide()) {
    // The paper of a permanent drawer is fixed to the window and takes no room in the row. The
    // `nav` around it reserves the 240 px, without which the content would lie beneath it. The
    // spacer keeps the first entries clear of the bar.
    return (
      <nav style={{ width: DRAWER_WIDTH, flexShrink: 0 }}>
        <Drawer variant="permanent" slotProps={{ paper: drawerPaper }}>
          <AppNavBarSpacer />
          {children}
        </Drawer>
      </nav>
    );
  }
  // `keepMounted` leaves the drawer's content in the page while it is closed, so its state
  // survives. It follows the spread and therefore wins over a value from there.
  return (
    <Drawer
      open={isOpen}
      ModalProps={{ ...CLOSES_AT_ONCE, keepMounted: true }}
      slotProps={{ paper: { ...drawerPaper, 'aria-label': 'Navigation' } }}
      // Above the bar, which would cover its close button.
      sx={{ zIndex: 'modal' }}
      onClose={onToggle}
    >
      <IconButton
        aria-label={t('closeDrawer')}
        data-testid=":closeDrawerButton"
        sx={{ alignSelf: 'flex-start', margin: 1 }}
        onClick={onToggle}
      >
        <PathIcon path={mdiClose} />
      </IconButton>
      <nav>{children}</nav>
    </Drawer>
  );
}
