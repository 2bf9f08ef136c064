/*
 * Shows the quoted snippet as a link on one line, under a label with a reply icon. A click only
 * hands the id to goToConversation, and the caller does the navigation.
 */
import { mdiReply } from '@mdi/js';
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../../../services/texts/i18n';
import { Box } from '../../../../web_kit/box';
import { CoreButtonBase } from '../../../../web_kit/controls/core_button_base';
import { PathIcon } from '../../../../web_kit/path_icon';

interface LinkedConversationReferenceProps {
  /**
   * The conversation that the link leads to, not the one in which the quotation is shown.
   */
  conversationId: string;
  linkedConversationSnippet: string;
  goToConversation(id: string): void;
}

/** What a private reply quotes. It leads to the conversation that was answered. */
export function LinkedConversationReference({
  conversationId,
  linkedConversationSnippet,
  goToConversation,
}: LinkedConversationReferenceProps) {
  const { t } = useTranslation('messaging');
  // The button's negative margin cancels its padding, so the area to press grows above and below
  // the text while the neighbours stay in place. The maximum width makes noWrap cut a long snippet
  // with an ellipsis instead of letting it widen the row.
  return (
    <Box sx={{ flexDirection: 'column', alignItems: 'flex-start', color: 'text.secondary' }}>
      <Box sx={{ alignItems: 'center', gap: 0.5 }}>
        <PathIcon path={mdiReply} fontSize="small" />
        <Typography variant="body2">{t('replyingTo')}</Typography>
      </Box>
      <CoreButtonBase
        data-testid=":linkedConversationLink"
        instrument="goToLinkedConversation"
        onClick={() => goToConversation(conversationId)}
        sx={{ maxWidth: '100%', my: -1, py: 1 }}
      >
        <Typography variant="body2" component="span" className="underlined" dir="auto" noWrap>
          {linkedConversationSnippet}
        </Typography>
      </CoreButtonBase>
    </Box>
  );
}
