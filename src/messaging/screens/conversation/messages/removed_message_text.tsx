/*
 * Takes the place of the bubble once a message is removed, and says who removed it as far as that
 * is known.
 */
import { mdiDeleteOutline } from '@mdi/js';
import Card from '@mui/material/Card';
import { useTranslation } from '../../../../services/texts/i18n';
import { PathIcon } from '../../../../web_kit/path_icon';
import type { Message } from '../../../core/records';

interface RemovedMessageTextProps extends Pick<Message, 'removedBy'> {
  userId?: string;
  /**
   * When false, as for the user's own messages, the card gets a left margin of 5 spacing units.
   */
  isShowingAuthor: boolean;
}

export function RemovedMessageText({
  removedBy,
  userId,
  isShowingAuthor,
}: RemovedMessageTextProps) {
  const { t } = useTranslation('messaging');
  const remover = removedBy?.displayName;
  const byOther = remover ? 'by' : 'fallback';
  // The check of `removedBy` comes first, or an unknown remover would match an undefined `userId`.
  // The user's own removal needs no display name, while another person without one gives
  // 'fallback'.
  const kind = removedBy && removedBy.id === userId ? 'currentUser' : byOther;
  return (
    <Card
      variant="outlined"
      sx={{
        display: 'flex',
        alignItems: 'center',
        gap: 1,
        boxSizing: 'border-box',
        ml: isShowingAuthor ? 0 : 5,
        px: 1.5,
        py: 1,
        color: 'text.secondary',
      }}
    >
      <PathIcon path={mdiDeleteOutline} fontSize="small" />
      <span data-testid=":messageText">
        {t(`removeMessage.removedMessageText.${kind}`, { remover })}
      </span>
    </Card>
  );
}
