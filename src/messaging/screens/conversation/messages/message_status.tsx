/** The line under the user's own messages. */

import { mdiAlertCircle, mdiCheckCircle, mdiCheckCircleOutline } from '@mdi/js';
import type { RequestState } from '../../../../services/request_state';
import { useTranslation } from '../../../../services/texts/i18n';
import { CircularProgress } from '../../../../web_kit/circular_progress';
import { CoreButtonBase } from '../../../../web_kit/controls/core_button_base';
import { LightButton } from '../../../../web_kit/controls/light_button';
import { PathIcon } from '../../../../web_kit/path_icon';
import { seenByEdgesOf } from '../../../core/conversations';
import type { Message } from '../../../core/records';
import { findConversation } from '../../../core/store/state';
import { createMessagingHook } from '../../../core/use_messaging';
import { RowIcon } from './row_icon';
import { SMALL_ICON_SIZE } from './row_styles';

/**
 * Shared by every state of the line. The list's styles add room for a finger only where the
 * element is a button.
 */
const STATUS = { className: 'status', 'data-testid': ':messageStatus' };

export function PendingStatus({ requestState }: { requestState: RequestState }) {
  const { t } = useTranslation('messaging');
  // An error wins over anything else in the request state. The whole line then becomes the button
  // to try again, and a click does nothing if there is no `retry`.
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
  showMessageInfo(message: Message): void;
}

/** Only what the line says, so that a read marker that moves renders only the rows that it passes. */
const useSeenSummary = createMessagingHook(
  (state, { conversationId, message }: Omit<SeenStatusProps, 'showMessageInfo'>) => {
    const seenBy = seenByEdgesOf(findConversation(state, conversationId), message);
    // With nobody the count is 0 and the name undefined. With several, the name of the first is
    // still returned but not used.
    return { count: seenBy.length, firstName: seenBy[0]?.person?.displayName };
  },
);

/**
 * Subscribes by itself, because a read marker can move without changing any prop of the memoised
 * row around it.
 */
export function SeenStatus({ message, conversationId, showMessageInfo }: SeenStatusProps) {
  const { t } = useTranslation('messaging');
  const [{ count, firstName }] = useSeenSummary({ conversationId, message });

  // Nobody has seen it, so there is nothing to open and the line is plain text.
  if (count === 0) {
    return (
      <span {...STATUS}>
        {t('sent')}
        <RowIcon path={mdiCheckCircleOutline} className="smallIcon quiet" />
      </span>
    );
  }
  // A count of 1 gives the person's name, a count of 3 gives only the number. Either way a click
  // opens the message's info.
  return (
    <LightButton
      {...STATUS}
      instrument="openedMessageInfo"
      eventProperties={{ source: 'seenBy' }}
      onClick={() => showMessageInfo(message)}
    >
      <span className="underlined">
        {count > 1 ? t('seenByPeople', { count }) : t('seenByUser', { userName: firstName })}
      </span>
      <RowIcon path={mdiCheckCircle} className="smallIcon seen" />
    </LightButton>
  );
}
