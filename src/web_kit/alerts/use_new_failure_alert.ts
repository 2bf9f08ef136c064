import { useState } from 'react';
import type { RequestState } from '../../services/request_state';
import type { RequestReason } from '../../services/rest/api_error';
import type { AlertActionButton } from '../../services/rest/api_error_alert';
import { useRequestStateErrorAlert } from './use_request_state_error_alert';

/**
 * Alerts a request that fails from now on, and says whether it has. The store keeps old failures,
 * which were told in their time.
 */
export function useNewFailureAlert(
  reason: RequestReason,
  requestState: RequestState,
  buttons?: AlertActionButton[],
): boolean {
  const [earlierError] = useState(requestState.error);
  const hasFailed = Boolean(requestState.error) && requestState.error !== earlierError;
  useRequestStateErrorAlert(reason, hasFailed ? requestState : undefined, buttons);
  return hasFailed;
}
