/*
 * Shows one centred line of text in a closed conversation, worded by which side of it the user is
 * on. It renders nothing for a conversation that isn't closed, nor for a recipient who may not
 * reply.
 */
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../../services/texts/i18n';
import type { Conversation } from '../../core/records';
import { canReplyTo, isClosedRecipient, otherPartyName } from './conversation_facts';

interface ClosedConversationBannerProps {
  conversation: Conversation;
  userId: string;
}

/** Reminds both sides of a conversation that is closed to its group who will see an answer. */
export function ClosedConversationBanner({ conversation, userId }: ClosedConversationBannerProps) {
  const { t } = useTranslation('messaging');
  const { isClosedToGroup, settings, author } = conversation;
  const isRecipient = isClosedRecipient(conversation, userId);
  if (!isClosedToGroup || (isRecipient && !canReplyTo(conversation))) return null;

  // A conversation without settings counts as having replies on, so the sender's replies-off text
  // needs a settings record whose repliesEnabled is falsy.
  const repliesEnabled = !settings || settings.repliesEnabled;
  const senderName = author?.displayName ?? otherPartyName(conversation, userId);
  return (
    <Typography variant="body2" align="center" sx={{ px: 2, py: 0.75, bgcolor: 'primary.light' }}>
      {isRecipient
        ? t('bccRecipientBannerReminder', { senderName })
        : t(repliesEnabled ? 'bccSenderBannerReminder' : 'bccSenderBannerReminderRepliesOff')}
    </Typography>
  );
}
