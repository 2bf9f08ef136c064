/*
 * Draws the bar at the top of a conversation: its summary and, if the permissions allow it, a
 * button that opens a drawer with more about it. Whether the drawer is open is kept here, set by
 * the button and cleared by the drawer's onClose.
 */
import { mdiDotsVertical } from '@mdi/js';
import { useState } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { IconButton } from '../../../web_kit/controls/icon_button';
import { PathIcon } from '../../../web_kit/path_icon';
import { useIsWide } from '../../../web_kit/theme/use_is_wide';
import type { Conversation } from '../../core/records';
import { ConversationInfoDrawer } from '../people/conversation_info_drawer';
import { ConversationSummary } from '../people/conversation_summary';

const INFO_DRAWER_WIDTH = { wide: 400, narrow: 300 };

/**
 * The permissions may be absent. A private reply that is yet to be started brings just an id and
 * an author, and so shows the summary without button or drawer.
 */
export function ConversationHeader({ conversation }: { conversation: Conversation }) {
  const { t } = useTranslation('messaging');
  const isWide = useIsWide();
  // ConversationView is keyed by person and conversation, so this starts as closed again whenever
  // either changes.
  const [isInfoDrawerOpen, setInfoDrawerOpen] = useState(false);
  return (
    <Box
      data-testid=":conversationHeader"
      sx={{ alignItems: 'center', px: 2, py: 1, borderBottom: 1, borderColor: 'divider' }}
    >
      <ConversationSummary
        conversation={conversation}
        showLastMessageDetails={false}
        wrapRecipientsText
        canIncludeDisplayNameInSubtitle
      />
      {conversation.permissions?.canAccessInfoDrawer && (
        <>
          <IconButton
            data-testid=":openConversationInfoDrawer"
            aria-label={t('conversationInfoDrawer.openLabel')}
            color="inherit"
            edge="end"
            instrument="openConversationInfoDrawer"
            onClick={() => setInfoDrawerOpen(true)}
          >
            <PathIcon path={mdiDotsVertical} />
          </IconButton>
          <ConversationInfoDrawer
            conversation={conversation}
            drawerWidth={isWide ? INFO_DRAWER_WIDTH.wide : INFO_DRAWER_WIDTH.narrow}
            isDrawerOpen={isInfoDrawerOpen}
            onClose={() => setInfoDrawerOpen(false)}
          />
        </>
      )}
    </Box>
  );
}
