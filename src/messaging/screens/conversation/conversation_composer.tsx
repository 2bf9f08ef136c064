/*
 * Renders the text box of a conversation, with a bar above it while the shared new-conversation
 * state holds a quotation. A message for an existing conversation goes out under its id, while
 * under REPLY_CONVERSATION_ID the first message starts a conversation from the draft and then
 * opens it. MessageComposer gets both paths as one function, whose boolean answer tells whether
 * the message was accepted.
 */
import { mdiClose } from '@mdi/js';
import Typography from '@mui/material/Typography';
import useMediaQuery from '@mui/material/useMediaQuery';
import { memo } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { IconButton } from '../../../web_kit/controls/icon_button';
import { PathIcon } from '../../../web_kit/path_icon';
import { LOW_SCREEN } from '../../../web_kit/theme/low_screen';
import { useIsWide } from '../../../web_kit/theme/use_is_wide';
import { useHistory } from '../../../webapp/session/routes/router';
import { REPLY_CONVERSATION_ID } from '../../core/conversations';
import { DraftStorageKey, removeDraftField } from '../../core/drafts/draft_storage';
import type { Item } from '../../core/records';
import { useNewConversation } from '../../core/use_messaging';
import { MessageComposer } from '../composer/message_composer';
import { openStartedConversation } from '../conversation_routes';

/**
 * The most rows the box may take. A low screen gets the narrow value even if it is wide: wide and
 * tall gives 8, wide and low gives 3.
 */
const MAX_ROWS = { wide: 8, narrow: 3 };

interface ConversationComposerProps {
  conversationId: string;
  userId: string;
  otherPartyName?: string;
}

/** The composer of a conversation, under the quotation that its next message will carry. */
export const ConversationComposer = memo(function ConversationComposer({
  conversationId,
  userId,
  otherPartyName,
}: ConversationComposerProps) {
  const { t } = useTranslation('messaging');
  const [composed, actions] = useNewConversation();
  const history = useHistory();
  const isWide = useIsWide();
  // With noSsr the first render already has the true match. Otherwise it would start as false, and
  // the box could change its height right after it appears.
  const isLow = useMediaQuery(LOW_SCREEN, { noSsr: true });

  async function send(text: string, item?: Item): Promise<boolean> {
    // Any id but the placeholder names a conversation that already exists. The call isn't awaited,
    // so true comes back whatever becomes of the message later.
    if (conversationId !== REPLY_CONVERSATION_ID) {
      // From here on its row keeps the message, and tells of a failure.
      actions.sendMessage(conversationId, text, undefined, item);
      return true;
    }
    // Here conversationId is REPLY_CONVERSATION_ID, so the route helper gets the new id together
    // with the placeholder that it takes over from.
    const onStarted = (startedId: string) =>
      openStartedConversation(history, startedId, conversationId);
    const owner = { personId: userId, conversationId };
    const state = await actions.startConversationFromDraft(text, item, false, onStarted, owner);
    // A failed start is read from the returned state, and becomes false for the composer.
    return !state.conversationCreationRequestState.error;
  }

  // Both places must be cleared. The first call empties the shared state that the bar is drawn
  // from, and the second drops the stored REPLY_ID, which would otherwise stay in this person's
  // draft for the conversation.
  function removeQuotation() {
    actions.removeLinkedConversationParameters();
    removeDraftField(DraftStorageKey.REPLY_ID, userId, conversationId);
  }

  return (
    <>
      {composed.draftLinkedConversationId && composed.draftLinkedConversationSnippet && (
        <Box
          data-testid=":linkedConversationBar"
          sx={{ alignItems: 'center', pl: 2, pr: 1, py: 0.5, bgcolor: 'action.selected' }}
        >
          <Box sx={{ flex: 1, minWidth: 0, flexDirection: 'column' }}>
            <Typography variant="subtitle2" noWrap>
              {t('replyingToUser', { userName: otherPartyName })}
            </Typography>
            <Typography variant="body2" noWrap dir="auto">
              {composed.draftLinkedConversationSnippet}
            </Typography>
          </Box>
          <IconButton
            data-testid=":removeLinkedConversationButton"
            aria-label={t('removeLinkedConversation')}
            instrument="clickRemoveLinkedConversationAndSnippet"
            onClick={removeQuotation}
          >
            <PathIcon path={mdiClose} />
          </IconButton>
        </Box>
      )}
      <Box sx={{ display: 'block', px: 2, py: 1 }}>
        <MessageComposer
          conversationId={conversationId}
          sendMessage={send}
          placeholder={t('sendMessagePlaceholder')}
          rows={isLow ? 1 : undefined}
          rowsMax={isWide && !isLow ? MAX_ROWS.wide : MAX_ROWS.narrow}
          autoFocus={isWide}
        />
      </Box>
    </>
  );
});
