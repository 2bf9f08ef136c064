import { useEffect, useEffectEvent } from 'react';

/** Calls back every period. It rests while the window is blurred, and catches up at once on focus. */
export function useInterval(callback: () => void, periodMs: number): void {
  const tick = useEffectEvent(callback);
  useEffect(() => {
    let timer = setInterval(() => tick(), periodMs);
    const rest = () => clearInterval(timer);
    const resume = () => {
      rest();
      timer = setInterval(() => tick(), periodMs);
      tick();
    };
    window.addEventListener('blur', rest);
    window.addEventListener('focus', resume);
    return () => {
      rest();
      window.removeEventListener('blur', rest);
      window.removeEventListener('focus', resume);
    };
  }, [periodMs]);
}
