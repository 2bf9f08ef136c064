/*
 * Picks what stands at the foot of a conversation, by tests whose order matters. The right to
 * reply comes first, then whether the user is a recipient of a closed conversation, who gets a
 * button to a private reply in place of the text box. Everyone else who may reply gets the
 * composer, after a placeholder that holds its space.
 */
import { mdiReply } from '@mdi/js';
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { PathIcon } from '../../../web_kit/path_icon';
import { LOW_SCREEN } from '../../../web_kit/theme/low_screen';
import type { PersonRecord } from '../../../webapp/session/auth/records';
import { hasOrgs, isParent, isTeacher } from '../../../webapp/session/auth/user_roles';
import type { Conversation } from '../../core/records';
import { useMessagingActions } from '../../core/use_messaging';
import { ConversationComposer } from './conversation_composer';
import { canReplyTo, isClosedRecipient, otherPartyName } from './conversation_facts';
import { beginPrivateReply } from './private_reply';
import { useIsPainted } from './use_is_painted';

interface ConversationFooterProps {
  conversation: Conversation;
  user: PersonRecord;
  goToConversation(id: string): void;
}

const CENTERED = { justifyContent: 'center', p: 2 };
/** As high as the composer while it is empty. */
const COMPOSER_PLACE = { flex: 'none', height: 153.5, [LOW_SCREEN]: { height: 60 } };

/** The composer, or the way to answer privately, or the word that replies are off. */
export function ConversationFooter({
  conversation,
  user,
  goToConversation,
}: ConversationFooterProps) {
  const { t } = useTranslation('messaging');
  const actions = useMessagingActions();
  const { id, author } = conversation;
  const userId = user.person_id;
  const isPainted = useIsPainted();

  // A private reply that is yet to be started has no permissions, but canReplyTo accepts it by its
  // id. Its record has no isClosedToGroup either, so it passes the next test too and reaches the
  // composer.
  if (!canReplyTo(conversation)) {
    return (
      <Typography align="center" color="textSecondary" sx={{ p: 2 }}>
        {t('repliesAreDisabled')}
      </Typography>
    );
  }
  if (!isClosedRecipient(conversation, userId)) {
    // The messages show first.
    if (!isPainted) return <Box sx={COMPOSER_PLACE} />;
    return (
      <ConversationComposer
        conversationId={id}
        userId={userId}
        otherPartyName={otherPartyName(conversation, userId)}
      />
    );
  }
  // The button needs an author to address, and a user who has orgs, is a teacher or is a parent.
  // For others the footer stays empty.
  if (!author || !(hasOrgs(user) || isTeacher(user) || isParent(user))) return null;
  // beginPrivateReply runs on the click and not while rendering, and the id it returns is where
  // the user is taken.
  return (
    <Box sx={CENTERED}>
      <CoreButton
        data-testid=":replyToSenderButton"
        variant="contained"
        startIcon={<PathIcon path={mdiReply} />}
        instrument="clickRespondToClosedConversation"
        onClick={() => goToConversation(beginPrivateReply(actions, userId, conversation, author))}
      >
        {t('replyToUser', { userName: author.displayName })}
      </CoreButton>
    </Box>
  );
}
