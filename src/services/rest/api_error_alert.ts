import { createContext, useContext, useEffect, useEffectEvent, useRef } from 'react';
import { useLatest } from '../use_latest';
import type { ApiError, RequestReason } from './api_error';

export interface AlertActionButton {
  /** Passed to the alert's `onClose`. */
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
) => WithdrawAlert;

/** Takes an alert away without a word to its `onClose`. One that is gone already is left alone. */
export type WithdrawAlert = () => void;

/** Shows a failed request by the page's alert service. Without one, the screens do it. */
export const ApiErrorAlertContext = createContext<PresentApiError>(() => () => {});

/**
 * Shows each new error in the page until its alert is closed or the failure is mended, unless nobody
 * asked for the request. An open alert calls what the caller gave last.
 */
export function useApiErrorAlert(
  reason: RequestReason,
  error?: ApiError,
  retry?: () => void,
  buttons?: AlertActionButton[],
  onClose?: (isRetried: boolean) => void,
): void {
  const presentApiError = useContext(ApiErrorAlertContext);
  const closedError = useRef<ApiError>(undefined);
  const withdraw = useRef<WithdrawAlert>(undefined);
  const latest = useLatest({ retry, buttons, onClose });
  const present = useEffectEvent((shown: ApiError, shownReason: RequestReason) =>
    presentApiError(
      shownReason,
      shown,
      retry && (() => latest.current.retry?.()),
      (isRetried) => {
        closedError.current = shown;
        latest.current.onClose?.(isRetried);
      },
      buttons?.map((button, index) => ({
        ...button,
        onClick: () => latest.current.buttons?.[index]?.onClick?.(),
      })),
    ),
  );
  useEffect(() => {
    // Whoever mended it: the host, for one, can have a Retry of its own.
    withdraw.current?.();
    withdraw.current = undefined;
    if (error === closedError.current) return;
    closedError.current = undefined;
    if (error && reason !== 'backgroundAction') withdraw.current = present(error, reason);
  }, [error, reason]);
}
