import { useEffect, useRef, useState } from 'react';
import { useNetworkConnection } from '../../services/containers/network_connection_container';

/**
 * For the key of what loads a file: another number, and so another try, when the device is back
 * online after a failure.
 */
export function useAttempts(): [attempt: number, noteFailure: () => void] {
  const [isOnline] = useNetworkConnection();
  const [attempt, setAttempt] = useState(1);
  const hasFailed = useRef(false);
  useEffect(() => {
    if (!isOnline || !hasFailed.current) return;
    hasFailed.current = false;
    setAttempt((count) => count + 1);
  }, [isOnline]);
  const noteFailure = () => {
    hasFailed.current = true;
  };
  return [attempt, noteFailure];
}
