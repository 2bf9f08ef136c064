import { createContext, useContext } from 'react';
import type { AlertActionButton, PresentApiError } from '../../services/rest/api_error_alert';
import type { TranslationKey } from '../../services/texts/translation_key';

export interface AlertRecord {
  title: string;
  message?: string;
  /** Without them there is one "OK" button. */
  actionButtons?: AlertActionButton[];
  onClose?(buttonId?: string): void;
}

type Text = TranslationKey | string;

export interface Alerts {
  presentAlert(alert: AlertRecord): void;
  presentApiError: PresentApiError;
  presentConfirmationAlert(
    title: Text,
    onConfirm: () => void,
    confirmLabel?: Text,
    message?: Text,
  ): void;
  presentOfflineErrorAlert(): void;
}

const nothing = () => {};

export const AlertContext = createContext<Alerts>({
  presentAlert: nothing,
  presentApiError: () => nothing,
  presentConfirmationAlert: nothing,
  presentOfflineErrorAlert: nothing,
});

/** The page shows one alert at a time: a new one covers the one that is shown. */
export const useAlert = () => useContext(AlertContext);
