import { useState } from 'react';
import type { RequestState } from '../../services/request_state';
import { NOT_LOADING } from '../../services/request_state';
import type { RequestReason } from '../../services/rest/api_error';
import { type AlertActionButton, useApiErrorAlert } from '../../services/rest/api_error_alert';

/** Shows the failure of a store's request, with the retry that the store gives. */
export function useRequestStateErrorAlert(
  reason: RequestReason,
  { isLoading, error, retry }: RequestState = NOT_LOADING,
  buttons?: AlertActionButton[],
): void {
  // A failure that is tried again isn't mended yet. Its alert stays under the finger.
  const [lastError, setLastError] = useState(error);
  if (!isLoading && error !== lastError) setLastError(error);
  useApiErrorAlert(reason, lastError, retry, buttons);
}
