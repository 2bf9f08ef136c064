import { useState } from 'react';
import type { RequestState } from '../../services/request_state';
import { useRequestStateErrorAlert } from '../../web_kit/alerts/use_request_state_error_alert';

/** The session keeps a failure until the next attempt: the form of another tab must not tell it again. */
export function useSignInFailureAlert(request: RequestState): void {
  const [errorOfEarlierForm] = useState(request.error);
  useRequestStateErrorAlert(
    'userAction',
    request.error === errorOfEarlierForm ? undefined : request,
  );
}
