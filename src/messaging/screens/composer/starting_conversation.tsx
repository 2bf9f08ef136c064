import { useState } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { useRequestStateErrorAlert } from '../../../web_kit/alerts/use_request_state_error_alert';
import { ProgressDialog } from '../../../webapp/widgets/progress_dialog';
import { useDraftConversation } from '../../core/use_messaging';

/** Shows that a conversation is being started, and alerts each failure of that, a retry's too. */
export function StartingConversation() {
  const { t } = useTranslation('messaging');
  const [{ conversationCreationRequestState: requestState }] = useDraftConversation();
  const [earlierError] = useState(requestState.error);
  useRequestStateErrorAlert(
    'userAction',
    requestState.error === earlierError ? undefined : requestState,
  );
  if (!requestState.isLoading) return null;
  return <ProgressDialog shown flavor="circular" title={t('startingConversation')} />;
}
