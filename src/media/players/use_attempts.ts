import { useEffect, useRef, useState } from 'react';
import { useNetworkConnection } from '../../services/containers/network_connection_container';

/**
 * Counts the attempts to load a file: after a failure the next one begins when the device is back
 * online. Use the number as the React key of the element that loads it.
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
