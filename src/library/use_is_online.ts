import { useEffect, useState } from 'react';
import { listen } from './primitives/listen';

/** Whether the device has a network, as the window tells: at first it counts as having one. */
export function useIsOnline(): boolean {
  const [isOnline, setIsOnline] = useState(true);
  useEffect(() => {
    const update = ({ type }: Event) => setIsOnline(type === 'online');
    return listen(window, { online: update, offline: update });
  }, []);
  return isOnline;
}
