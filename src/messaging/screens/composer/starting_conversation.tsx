import { useTranslation } from '../../../services/texts/i18n';
import { useNewFailureAlert } from '../../../web_kit/alerts/use_new_failure_alert';
import { ProgressDialog } from '../../../webapp/widgets/progress_dialog';
import { useNewConversation } from '../../core/use_messaging';

/** Shows that a conversation is being started, and alerts each failure of that, a retry's too. */
export function StartingConversation() {
  const { t } = useTranslation('messaging');
  const [{ conversationCreationRequestState: requestState }] = useNewConversation();
  useNewFailureAlert('userAction', requestState);
  if (!requestState.isLoading) return null;
  return <ProgressDialog shown flavor="circular" title={t('startingConversation')} />;
}
