import { useEffect, useState } from 'react';
import { afterPaint } from '../../../library/after_paint';

/** False until the component has been painted: what the user doesn't need at once can wait for that. */
export function useIsPainted(): boolean {
  const [isPainted, setPainted] = useState(false);
  useEffect(() => {
    afterPaint().then(() => setPainted(true));
  }, []);
  return isPainted;
}
