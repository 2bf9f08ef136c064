import type { RequestState } from '../../services/request_state';
import { NOT_LOADING } from '../../services/request_state';
import type { RequestReason } from '../../services/rest/api_error';
import { type AlertActionButton, useApiErrorAlert } from '../../services/rest/api_error_alert';

/** Shows the failure of a store's request, with the retry that the store gives. */
export function useRequestStateErrorAlert(
  reason: RequestReason,
  { error, retry }: RequestState = NOT_LOADING,
  buttons?: AlertActionButton[],
): void {
  useApiErrorAlert(reason, error, retry, buttons);
}
