/*
 * Renders one row with a conversation's avatar, title, optional time of the newest message and a
 * subtitle on who its people are. The title is built from the conversation itself, while the
 * subtitle needs details from the shared people cache and can change once those arrive. Nobody's
 * details are requested in this component: it reads what the cache holds, and the label code copes
 * with gaps.
 */
import Typography from '@mui/material/Typography';
import { useMemo } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { useAuth } from '../../../webapp/session/auth/use_auth';
import { RelativeTime } from '../../../webapp/widgets/relative_time';
import {
  isGroupConversation,
  newestMessageOf,
  participantsExcludingUser,
} from '../../core/conversations';
import type { Conversation } from '../../core/records';
import { useBlockedUsers } from '../../core/use_messaging';
import { ConversationAvatar } from './conversation_avatar';
import {
  conversationParticipantIds,
  conversationTitle,
  MAX_LABELED_PARTICIPANTS,
} from './participants';
import { useCachedPeople } from './people_cache';
import { conversationRoleLabels } from './role_labels';

/**
 * In pixels. A wrapped title with many names scrolls inside this height instead of stretching the
 * row.
 */
const MAX_TEXT_HEIGHT = 150;

export interface ConversationSummaryProps {
  conversation: Conversation;
  showLastMessageDetails?: boolean;
  /**
   * When false, the title is cut to one line with an ellipsis; when true, it may run over several
   * lines.
   */
  wrapRecipientsText?: boolean;
  /**
   * Takes effect for groups only; see `withNames`.
   */
  canIncludeDisplayNameInSubtitle?: boolean;
}

/** How a conversation is named wherever it is shown: avatar, title, and who its people are. */
export function ConversationSummary({
  conversation,
  showLastMessageDetails = false,
  wrapRecipientsText = false,
  canIncludeDisplayNameInSubtitle = false,
}: ConversationSummaryProps) {
  const { t } = useTranslation('messaging');
  const [{ user }] = useAuth();
  const viewerId = user?.person_id;
  // Uses the same limit as conversationRoleLabels, which works out these ids again, so the entries
  // selected here cover everyone it looks up. The memo keeps one array between renders until the
  // viewer or the conversation changes.
  const labeledIds = useMemo(
    () => conversationParticipantIds(viewerId, conversation, MAX_LABELED_PARTICIPANTS),
    [viewerId, conversation],
  );
  const [people] = useCachedPeople(labeledIds);
  const [, { isUserBlocked }] = useBlockedUsers();

  const isGroup = isGroupConversation(conversation);
  const others = participantsExcludingUser(conversation, viewerId);
  // Outside a group the title is normally the other person's name already, so the subtitle would
  // repeat it.
  const withNames = canIncludeDisplayNameInSubtitle && isGroup;
  // Undefined without a signed-in user and empty when the known people have no label; both hide
  // the subtitle line. A placeholder element counts as truthy and is shown.
  const subtitle = conversationRoleLabels(t, user, conversation, people, withNames, isUserBlocked);
  const sentAt = showLastMessageDetails && newestMessageOf(conversation)?.createDate;
  return (
    <Box style={{ flex: 1, minWidth: 0, alignItems: 'center', textAlign: 'start' }}>
      <ConversationAvatar
        conversation={conversation}
        iconSize="small"
        inlineWithText
        isGroupConversation={isGroup}
        personEdgesExcludingUser={others}
      />
      <div style={{ flex: 1, minWidth: 0, maxHeight: MAX_TEXT_HEIGHT, overflowY: 'auto' }}>
        <Box style={{ alignItems: 'baseline', gap: 8 }}>
          <Typography
            noWrap={!wrapRecipientsText}
            data-testid=":conversationTitle"
            style={{ flex: 1, overflowWrap: 'anywhere' }}
          >
            {conversationTitle(t, viewerId, conversation, isGroup, others)}
          </Typography>
          {sentAt && (
            <Typography variant="caption" color="textSecondary" style={{ flexShrink: 0 }}>
              <RelativeTime ts={sentAt} disableHover />
            </Typography>
          )}
        </Box>
        {subtitle && (
          <Typography
            noWrap
            variant="body2"
            color="textSecondary"
            data-testid=":conversationSubtitle"
          >
            {subtitle}
          </Typography>
        )}
      </div>
    </Box>
  );
}
