/*
 * Shows a side drawer with a large portrait of a conversation and, for those who may turn off
 * replies, a switch for them. `ConversationInfoDrawer` holds the frame and the close button and
 * decides which of the two parts appear. `Portrait` works out the title and subtitle from the
 * conversation, the signed-in user and the people cache. `Settings` sends a change of the switch
 * through the messaging actions and offers a retry when it fails.
 */
import { mdiClose, mdiReply } from '@mdi/js';
import Divider from '@mui/material/Divider';
import Drawer from '@mui/material/Drawer';
import Typography from '@mui/material/Typography';
import { useId } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { useAlert } from '../../../web_kit/alerts/use_alert';
import { Box } from '../../../web_kit/box';
import { CoreSwitch } from '../../../web_kit/controls/core_switch';
import { IconButton } from '../../../web_kit/controls/icon_button';
import { PathIcon } from '../../../web_kit/path_icon';
import { useAuth } from '../../../webapp/session/auth/use_auth';
import { isGroupConversation, participantsExcludingUser } from '../../core/conversations';
import type { Conversation } from '../../core/records';
import { useMessagingActions } from '../../core/use_messaging';
import { ConversationAvatar } from './conversation_avatar';
import { conversationParticipantIds, conversationTitle } from './participants';
import { usePeopleCache } from './people_cache';
import { conversationRoleLabels } from './role_labels';

export interface ConversationInfoDrawerProps {
  conversation?: Conversation;
  drawerWidth: number;
  isDrawerOpen: boolean;
  onClose(): void;
}

/** Who a conversation is with, and whether they may reply. */
export function ConversationInfoDrawer({
  conversation,
  drawerWidth,
  isDrawerOpen,
  onClose,
}: ConversationInfoDrawerProps) {
  const { t } = useTranslation('messaging');
  // Ties the panel's accessible name to the heading inside `Portrait`. Both must get the same id,
  // or a screen reader announces the drawer without the conversation's title.
  const titleId = useId();
  // The drawer can be open before there is a conversation, and then holds only its close button.
  // Missing permissions count as not being allowed to change replies.
  return (
    <Drawer
      anchor="right"
      open={isDrawerOpen}
      onClose={onClose}
      data-testid=":conversationInfoDrawer"
      // Above the top bar, which would cover its close button.
      sx={{ zIndex: 'modal' }}
      slotProps={{
        paper: {
          'aria-labelledby': titleId,
          sx: { width: drawerWidth, maxWidth: '100%', padding: 2 },
        },
      }}
    >
      <IconButton
        aria-label={t('closeMessageInfo')}
        data-testid=":closeConversationInfoButton"
        instrument="clickCloseMessageInfoButton"
        sx={{ alignSelf: 'flex-end' }}
        onClick={onClose}
      >
        <PathIcon path={mdiClose} />
      </IconButton>
      {conversation && <Portrait conversation={conversation} titleId={titleId} />}
      {conversation?.permissions?.canTurnOffReplies && <Settings conversation={conversation} />}
    </Drawer>
  );
}

function Portrait({ conversation, titleId }: { conversation: Conversation; titleId: string }) {
  const { t } = useTranslation('messaging');
  const [{ user }] = useAuth();
  const [{ basicPeopleCache }] = usePeopleCache();
  // Undefined while there is no signed-in user, and passed on as such to the participant helpers.
  const viewerId = user?.person_id;
  const isGroup = isGroupConversation(conversation);
  const others = participantsExcludingUser(conversation, viewerId);
  // A group is described by its number of participants, any other conversation by the roles of the
  // people in it. Only the latter needs the people cache.
  const subtitle = isGroup
    ? t('conversationInfoDrawer.groupConversationSubtitle', {
        numParticipants: conversationParticipantIds(viewerId, conversation).length,
      })
    : conversationRoleLabels(t, user, conversation, basicPeopleCache, false);
  return (
    <div>
      <Box sx={{ justifyContent: 'center', marginBottom: 2 }}>
        <ConversationAvatar
          conversation={conversation}
          iconSize="large"
          isGroupConversation={isGroup}
          personEdgesExcludingUser={others}
        />
      </Box>
      <Typography id={titleId} noWrap variant="h6" component="h2" align="center">
        {conversationTitle(t, viewerId, conversation, isGroup, others)}
      </Typography>
      <Typography noWrap variant="body2" color="textSecondary" align="center">
        {subtitle}
      </Typography>
    </div>
  );
}

function Settings({ conversation: { id, settings } }: { conversation: Conversation }) {
  const { t } = useTranslation('messaging');
  const { updateConversationReplies } = useMessagingActions();
  const { presentApiError } = useAlert();
  // Settings that are missing read as off. The switch then does nothing when it is changed,
  // because its handler asks for `settings` first.
  const isOn = Boolean(settings?.repliesEnabled);

  /** The conversation may have been left when it fails. */
  async function allowReplies(isAllowed: boolean): Promise<void> {
    // A failure is read from the state that the action resolves to. An answer of nothing at all
    // counts as no error.
    const requestState = await updateConversationReplies(id, isAllowed);
    if (!requestState?.error) return;
    // The retry repeats the value that was asked for, not the opposite of what the switch shows by
    // then. If turning replies off fails, a retry again sends `false`, and it can fail and be
    // offered again in the same way.
    presentApiError('userAction', requestState.error, () => allowReplies(isAllowed));
  }

  // The switch has no state of its own: `checked` follows the conversation's settings, so it moves
  // when those change and stays put if the update leaves them as they were. The tracked `newValue`
  // is the value being asked for: with replies on, a change reports `false` and sends `false`.
  return (
    <div>
      <Divider sx={{ marginY: 3 }} />
      <Typography component="h3" sx={{ fontWeight: 700 }}>
        {t('conversationInfoDrawer.conversationSettings')}
      </Typography>
      <Box as="label" sx={{ alignItems: 'center', gap: 1, minHeight: 48, cursor: 'pointer' }}>
        <PathIcon path={mdiReply} color="action" />
        <Typography component="span" sx={{ flex: 1 }}>
          {t('conversationInfoDrawer.repliesEnabled')}
        </Typography>
        <CoreSwitch
          name="repliesEnabledSwitch"
          data-testid=":repliesEnabledSwitch"
          checked={isOn}
          instrument="repliesEnabledSwitch"
          eventProperties={{ newValue: !isOn }}
          onChange={() => settings && allowReplies(!isOn)}
        />
      </Box>
    </div>
  );
}
