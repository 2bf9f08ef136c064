/*
 * Lays out the bar in three columns: back button, title and help link. The route and the screen
 * width together decide whether the list is visible, and from that follow what going back means,
 * whether the back button appears and whether help is offered. The label and the class icon come
 * from a separate hook and merely decorate the button.
 */
import { mdiChevronLeft, mdiHelpCircleOutline } from '@mdi/js';
import Avatar from '@mui/material/Avatar';
import Typography from '@mui/material/Typography';
import { ServiceSettings } from '../../../bridge/service_settings';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { IconButton } from '../../../web_kit/controls/icon_button';
import { PathIcon } from '../../../web_kit/path_icon';
import { useIsWide } from '../../../web_kit/theme/use_is_wide';
import { AppNavBar } from '../../../webapp/frame/app_nav_bar';
import { useRouteMatch } from '../../../webapp/session/routes/router';
import { useBackAction } from './use_back_action';
import { useBackDestination } from './use_back_destination';

const HELP_PATH = '/messages/earlyaccess/help';
const CLASS_ICON_SIZE = 28;

/**
 * Equal shares for the three columns keep the title in the middle, even when a side column is
 * empty. The minimum width of zero lets a long label be cut off instead of pushing the title
 * aside.
 */
const column = { flex: 1, minWidth: 0, alignItems: 'center' };

export function TopBar() {
  const { t } = useTranslation('messaging');
  const isWide = useIsWide();
  const { isExact, params } = useRouteMatch();
  /** On a narrow screen an open conversation covers the list. */
  const isListShown = isWide || !params.conversationId;
  // True means that going back leaves the app. With a conversation open and an exact match, that
  // holds on a wide screen, where the list is visible beside it, but not on a narrow one, where
  // going back must uncover the list. With an inexact match, going back stays inside the app at
  // either width.
  const { goBack, canExit } = useBackAction(isExact && isListShown);
  // Both can be missing, at first or for good. The button then shows its arrow alone.
  const { labelKey, iconUrl } = useBackDestination();
  // The back button needs an app that can be left or a covered list to return to. With the list in
  // view and no way to exit, its column stays empty.
  return (
    <AppNavBar>
      <Box sx={column}>
        {(canExit || !isListShown) && (
          <CoreButton
            color="inherit"
            aria-label="Back"
            data-testid=":messagingBackButton"
            instrument="handleBackButtonNavigation"
            sx={{ minWidth: 48, gap: 1, marginLeft: -1.5, paddingLeft: 0.5 }}
            onClick={goBack}
          >
            <PathIcon path={mdiChevronLeft} fontSize="large" sx={{ marginRight: -1 }} />
            {iconUrl && (
              <Avatar
                variant="rounded"
                alt=""
                src={iconUrl}
                sx={{ width: CLASS_ICON_SIZE, height: CLASS_ICON_SIZE }}
                // Made anew, it would have to load again, and there may be no network.
                style={{ display: isListShown ? undefined : 'none' }}
              />
            )}
            {isWide && labelKey && (
              <Typography noWrap variant="inherit" component="span">
                {t(labelKey)}
              </Typography>
            )}
          </CoreButton>
        )}
      </Box>
      <Box sx={{ ...column, minWidth: 'auto', justifyContent: 'center', gap: 1 }}>
        <Typography variant="h5" component="h1" sx={{ fontWeight: 700 }}>
          {t('messages')}
        </Typography>
        <Typography
          variant="caption"
          sx={{
            paddingX: 0.75,
            borderRadius: 2,
            backgroundColor: 'primary.main',
            color: 'primary.contrastText',
            fontWeight: 600,
          }}
        >
          beta
        </Typography>
      </Box>
      <Box sx={{ ...column, justifyContent: 'flex-end' }}>
        {isListShown && (
          <IconButton
            edge="end"
            size="large"
            color="inherit"
            aria-label="Help"
            data-testid=":messagingHelpButton"
            instrument="clickMessagingHelpButton"
            href={ServiceSettings.webSiteOrigin + HELP_PATH}
            target="_blank"
          >
            <PathIcon path={mdiHelpCircleOutline} />
          </IconButton>
        )}
      </Box>
    </AppNavBar>
  );
}
