/*
 * Turns API failures, confirmations and a lost connection into plain alert records, and hands them
 * to the one function that shows them. Texts are translated at the time of the call. The buttons
 * carry the actions, while closing is left to whoever shows the record.
 */
import type { SuggestedAction } from '../../services/rest/api_error';
import type { AlertActionButton, WithdrawAlert } from '../../services/rest/api_error_alert';
import type { Translate } from '../../services/texts/i18n';
import type { TextKey } from '../../services/texts/text_tables';
import { isTranslationKey, type TranslationKey } from '../../services/texts/translation_key';
import type { AlertRecord, Alerts } from './use_alert';

/** Makes every kind of alert out of `presentAlert`, which shows any. */
export function createAlerts(
  t: Translate,
  presentAlert: (alert: AlertRecord) => WithdrawAlert,
  { logout, goBack }: { logout(): void; goBack(): void },
): Alerts {
  // A plain string has no `key` and passes unchanged. Undefined stays undefined, so callers can
  // fall back with `??`.
  const translate = (text: TranslationKey | string | undefined) =>
    isTranslationKey(text) ? t(text.key, text.options) : text;

  // The id is what `onClose` receives. The provider also finds the retries of equal alerts by it,
  // so 'retry' must stay the same in both places.
  const button = (id: string, labelKey: TextKey, onClick?: () => void): AlertActionButton => ({
    id,
    label: t(labelKey),
    color: 'primary',
    onClick,
  });
  const cancelButton = button('cancel', 'cancelButtonTitle');

  return {
    presentAlert,

    presentApiError(reason, error, retry, onClose, buttons) {
      const cancel =
        reason === 'pageLoad' ? button('cancel', 'goBackButtonTitle', goBack) : cancelButton;
      // Without a `retry` function, a suggested retry shrinks to the cancel button.
      const suggested: Record<SuggestedAction, AlertActionButton[]> = {
        logout: [button('logout', 'requireLoginButtonTitle', logout)],
        cancel: [cancel],
        retry: retry ? [cancel, button('retry', 'retryButtonTitle', retry)] : [cancel],
      };
      return presentAlert({
        title: translate(error.uiTitle) ?? '',
        message: translate(error.uiMessage),
        actionButtons: buttons ?? (error.suggestedAction && suggested[error.suggestedAction]),
        // True only for the retry button: any other button or a dismissal gives false.
        onClose: (buttonId) => onClose?.(buttonId === 'retry'),
      });
    },

    presentConfirmationAlert(title, onConfirm, confirmLabel, message) {
      const label = translate(confirmLabel) ?? t('confirmButtonTitle');
      presentAlert({
        title: translate(title) ?? '',
        message: translate(message),
        actionButtons: [cancelButton, { id: 'confirm', label, onClick: onConfirm }],
      });
    },

    presentOfflineErrorAlert() {
      presentAlert({ title: t('offlineErrorAlertTitle'), message: t('offlineErrorAlertMessage') });
    },
  };
}
