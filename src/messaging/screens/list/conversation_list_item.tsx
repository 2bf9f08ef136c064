/*
 * Renders one row of the conversation list: a button with the conversation's summary and, at its
 * end, either the unread count or a mark for a message that could not be sent. The conversation
 * comes in with the edge, while failures are looked up in the store's pending messages by
 * conversation id. A click only passes the id to the callback, so navigation stays with the
 * parent.
 */
import { mdiAlertCircle } from '@mdi/js';
import { styled } from '@mui/material/styles';
import { memo } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { CoreButtonBase } from '../../../web_kit/controls/core_button_base';
import { PathIcon } from '../../../web_kit/path_icon';
import type { ConversationRecipientEdge } from '../../core/records';
import { createMessagingHook } from '../../core/use_messaging';
import { ConversationSummary } from '../people/conversation_summary';

/**
 * Used both as the button's least height and as the height assumed for a row that is not laid out.
 * If the two differed, the length of the scrolled content would shift as rows come into view.
 */
const ROW_HEIGHT = 72;
/**
 * The highest count written out: 99 shows as "99", 100 as "99+".
 */
const MAX_BADGE_COUNT = 99;

const Row = styled('li')(({ theme }) => ({
  // A row that is scrolled out of view costs no layout, also when a message moves all of them.
  contentVisibility: 'auto',
  containIntrinsicSize: `0 ${ROW_HEIGHT}px`,
  '& > button': {
    width: '100%',
    minHeight: ROW_HEIGHT,
    gap: theme.spacing(1),
    padding: theme.spacing(1, 2),
    // Beside the conversation on a small screen, the name needs every pixel.
    [theme.breakpoints.only('sm')]: { paddingInline: theme.spacing(1) },
    boxShadow: `inset 0 -1px ${theme.palette.divider}`,
    color: 'inherit',
    '@media (hover: hover)': { '&:hover': { backgroundColor: theme.palette.action.hover } },
    '&[aria-current="true"]': { backgroundColor: theme.palette.action.selected },
  },
}));

/**
 * The radius is half of the 20px line, which makes the ends round, and longer counts widen the
 * badge sideways. Without `flexShrink: 0` a long name could squeeze it.
 */
const UnreadBadge = styled('span')(({ theme }) => ({
  ...theme.typography.caption,
  flexShrink: 0,
  minWidth: 20,
  padding: '0 6px',
  borderRadius: 10,
  backgroundColor: theme.palette.error.main,
  color: theme.palette.error.contrastText,
  fontWeight: 700,
  lineHeight: '20px',
}));

/**
 * One failed message among several is enough. A conversation without an entry in `pendingMessages`
 * has no failure. The result is a plain boolean, so it stays equal while pending messages come and
 * go without changing the answer.
 */
const useHasFailedMessage = createMessagingHook(({ pendingMessages }, conversationId: string) =>
  Object.values(pendingMessages[conversationId] ?? {}).some(({ requestState }) =>
    Boolean(requestState.error),
  ),
);

interface ConversationListItemProps {
  conversationSourceEdge: ConversationRecipientEdge;
  selected: boolean;
  goToConversation(conversationId: string): void;
}

/**
 * The memo holds only while the edge object, `selected` and the callback keep their identity, so a
 * parent must not pass a fresh function on each render.
 */
export const ConversationListItem = memo(function ConversationListItem({
  conversationSourceEdge: { conversation },
  selected,
  goToConversation,
}: ConversationListItemProps) {
  const { t } = useTranslation('common');
  const [hasFailedMessage] = useHasFailedMessage(conversation.id);
  // A missing read status counts as nothing unread, which also leaves room for the failure mark.
  const unreadCount = conversation.readStatus?.unreadCount ?? 0;
  return (
    <Row>
      <CoreButtonBase
        aria-current={selected}
        data-testid=":conversationListItem"
        instrument="goToConversation"
        onClick={() => goToConversation(conversation.id)}
      >
        <ConversationSummary
          conversation={conversation}
          showLastMessageDetails
          canIncludeDisplayNameInSubtitle
        />
        {unreadCount > 0 && (
          <UnreadBadge data-testid=":unreadBadge">
            {unreadCount > MAX_BADGE_COUNT ? `${MAX_BADGE_COUNT}+` : unreadCount}
          </UnreadBadge>
        )}
        {/* In the badge's place, since a narrow row has no room for both and the name. */}
        {hasFailedMessage && unreadCount === 0 && (
          <PathIcon
            path={mdiAlertCircle}
            color="error"
            fontSize="small"
            titleAccess={t('messageNotSent')}
            data-testid=":failedMessageMark"
          />
        )}
      </CoreButtonBase>
    </Row>
  );
});
