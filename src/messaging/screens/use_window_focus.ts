import { useEffect, useState } from 'react';
import { listen } from '../../library/primitives/listen';

export function useWindowFocus(): boolean {
  const [hasFocus, setHasFocus] = useState(() => document.hasFocus());
  useEffect(() => {
    const update = ({ type }: Event) => setHasFocus(type === 'focus');
    // Without capturing, which would also see every field of the page take and lose the focus.
    return listen(window, { focus: update, blur: update }, false);
  }, []);
  return hasFocus;
}
