import { useEffect, useEffectEvent, useState } from 'react';
import { useAttempts } from '../../media/players/use_attempts';

/** Follows the load of a page's picture. A failed one is tried again when its page comes into view. */
export function usePictureLoad(address: string | undefined, isCurrent: boolean) {
  const [attempt, noteFailure, retry] = useAttempts();
  /** The React key of the element that loads the picture. */
  const key = `${attempt} ${address}`;
  const [failedKey, setFailedKey] = useState<string>();
  const retryUnseen = useEffectEvent(retry);
  useEffect(() => {
    if (isCurrent) retryUnseen();
  }, [isCurrent]);
  return {
    key,
    hasFailed: failedKey === key,
    onFail() {
      setFailedKey(key);
      noteFailure();
    },
    retry,
  };
}
