import { useEffect, useState } from 'react';
import {
  useFeatureFlagDeliveryCount,
  useFeatureFlagsRequest,
} from '../../services/feature_flags/feature_flags';
import { useRequestStateErrorAlert } from '../../web_kit/alerts/use_request_state_error_alert';

/** Whether the tool has the flags it needs to start. Once it has, no later load can take it away. */
export function useFlagsForTool(): boolean {
  const isDelivered = useFeatureFlagDeliveryCount() > 0;
  const [request, { load }] = useFeatureFlagsRequest();
  const [hasFlags, setHasFlags] = useState(isDelivered);
  if (isDelivered && !hasFlags) setHasFlags(true);

  const shouldLoad = !hasFlags && !request.isLoading && !request.error;
  useEffect(() => {
    if (shouldLoad) load();
  }, [shouldLoad, load]);
  useRequestStateErrorAlert(hasFlags ? 'backgroundAction' : 'pageLoad', request);
  return hasFlags;
}
