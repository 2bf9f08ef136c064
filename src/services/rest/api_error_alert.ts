import { createContext, useContext, useEffect, useEffectEvent } from 'react';
import type { ApiError, RequestReason } from './api_error';

export interface AlertActionButton {
  /** Told to whoever hears of the alert's end. */
  id?: string;
  label: string;
  color?: 'inherit' | 'primary' | 'secondary' | 'success' | 'error' | 'info' | 'warning';
  onClick?(): void;
}

export type PresentApiError = (
  reason: RequestReason,
  error: ApiError,
  retry?: () => void,
  onClose?: (isRetried: boolean) => void,
  buttons?: AlertActionButton[],
) => void;

/** The page's alert service puts itself here. A page without one leaves errors to its screens. */
export const ApiErrorAlertContext = createContext<PresentApiError>(() => {});

/** Shows each new error once in the page, unless nobody asked for the request. */
export function useApiErrorAlert(
  reason: RequestReason,
  error?: ApiError,
  retry?: () => void,
  buttons?: AlertActionButton[],
  onClose?: (isRetried: boolean) => void,
): void {
  const presentApiError = useContext(ApiErrorAlertContext);
  const present = useEffectEvent((newError: ApiError) => {
    if (reason !== 'backgroundAction') presentApiError(reason, newError, retry, onClose, buttons);
  });
  useEffect(() => {
    if (error) present(error);
  }, [error]);
}
