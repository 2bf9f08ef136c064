import type { RequestReason } from '../../services/rest/api_error';
import { type AlertActionButton, useApiErrorAlert } from '../../services/rest/api_error_alert';
import type { RequestState } from '../../services/store_error';

/** Shows the failure of a store's request, with the retry that the store gives. */
export function useRequestStateErrorAlert(
  reason: RequestReason,
  { error, retry }: RequestState = { isLoading: false },
  buttons?: AlertActionButton[],
): void {
  useApiErrorAlert(reason, error, retry, buttons);
}
