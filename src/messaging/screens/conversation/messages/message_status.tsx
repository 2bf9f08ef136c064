/** The line under the user's own messages. */

import { mdiAlertCircle, mdiCheckCircle, mdiCheckCircleOutline } from '@mdi/js';
import type { RequestState } from '../../../../services/store_error';
import { useTranslation } from '../../../../services/texts/i18n';
import { CircularProgress } from '../../../../web_kit/circular_progress';
import { CoreButtonBase } from '../../../../web_kit/controls/core_button_base';
import { PathIcon } from '../../../../web_kit/path_icon';
import { isSentAfter } from '../../../core/conversations';
import type { Message, PersonEdge } from '../../../core/records';
import { useConversationPeople, useConversationReaders } from '../../../core/use_messaging';
import { SMALL_ICON_SIZE } from './row_styles';

const STATUS = { className: 'status', 'data-testid': ':messageStatus' };

export function PendingStatus({ requestState }: { requestState: RequestState }) {
  const { t } = useTranslation('messaging');
  if (requestState.error) {
    return (
      <div role="alert">
        <CoreButtonBase {...STATUS} instrument={false} onClick={() => requestState.retry?.()}>
          {t('failed')}
          <PathIcon path={mdiAlertCircle} color="error" className="smallIcon" />
        </CoreButtonBase>
      </div>
    );
  }
  return (
    <span {...STATUS}>
      {t('sending')}
      <CircularProgress size={SMALL_ICON_SIZE} aria-hidden />
    </span>
  );
}

interface SeenStatusProps {
  message: Message;
  conversationId: string;
  showMessageInfo(message: Message, seenByEdges: PersonEdge[]): void;
}

export function SeenStatus({ message, conversationId, showMessageInfo }: SeenStatusProps) {
  const { t } = useTranslation('messaging');
  const [people] = useConversationPeople(conversationId);
  const [readers] = useConversationReaders(conversationId);
  const haveSeen = [...people, ...readers].filter(
    ({ personId, lastSeenMessageId }) =>
      personId !== message.authorId && !isSentAfter(message.id, lastSeenMessageId),
  );
  // A participant may be listed as a reader too.
  const seenBy = [...new Map(haveSeen.map((edge) => [edge.personId, edge])).values()];

  if (seenBy.length === 0) {
    return (
      <span {...STATUS}>
        {t('sent')}
        <PathIcon path={mdiCheckCircleOutline} color="action" className="smallIcon" />
      </span>
    );
  }
  return (
    <CoreButtonBase
      {...STATUS}
      instrument="openedMessageInfo"
      eventProperties={{ source: 'seenBy' }}
      onClick={() => showMessageInfo(message, seenBy)}
    >
      <span className="underlined">
        {seenBy.length > 1
          ? t('seenByPeople', { count: seenBy.length })
          : t('seenByUser', { userName: seenBy[0]?.person?.displayName })}
      </span>
      <PathIcon path={mdiCheckCircle} color="primary" className="smallIcon" />
    </CoreButtonBase>
  );
}
