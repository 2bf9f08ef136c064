import { mdiSend } from '@mdi/js';
import { memo } from 'react';
import { useTracking } from '../../../services/analytics/tracking';
import { useTranslation } from '../../../services/texts/i18n';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { PathIcon } from '../../../web_kit/path_icon';

interface ComposerSendRowProps {
  sendMessage(): void;
  /** The properties of the usage event. */
  getBasicMessageProps(): Record<string, unknown>;
  isSendButtonDisabled: boolean;
}

export const ComposerSendRow = memo(function ComposerSendRow({
  sendMessage,
  getBasicMessageProps,
  isSendButtonDisabled,
}: ComposerSendRowProps) {
  const { t } = useTranslation('messaging');
  const { trackEvent } = useTracking();
  return (
    <CoreButton
      data-testid=":sendButton"
      variant="contained"
      startIcon={<PathIcon path={mdiSend} />}
      disabled={isSendButtonDisabled}
      onClick={() => {
        trackEvent('send', getBasicMessageProps());
        sendMessage();
      }}
      sx={{ flex: 'none', alignSelf: 'flex-end' }}
    >
      {t('send')}
    </CoreButton>
  );
});
