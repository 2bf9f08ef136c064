import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { listen } from '../../library/primitives/listen';
import { useNetworkConnection } from '../../services/containers/network_connection_container';

/**
 * Counts the attempts to load a file: after a failure the next one begins when the network is back, or
 * with `retry`. Use the number as the React key of the element that loads it.
 */
export function useAttempts(): [attempt: number, noteFailure: () => void, retry: () => void] {
  const [isOnline] = useNetworkConnection();
  const [attempt, setAttempt] = useState(1);
  const hasFailed = useRef(false);
  const retry = () => {
    if (!hasFailed.current) return;
    hasFailed.current = false;
    setAttempt((count) => count + 1);
  };
  const retryOnline = useEffectEvent(retry);
  useEffect(() => {
    if (isOnline) retryOnline();
  }, [isOnline]);
  // A page that was opened without a network still counts as online, and changes nothing then.
  useEffect(() => listen(window, { online: () => retryOnline() }), []);
  const noteFailure = () => {
    hasFailed.current = true;
  };
  return [attempt, noteFailure, retry];
}
