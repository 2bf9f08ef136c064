import { useEffect, useEffectEvent } from 'react';
import { listen } from '../../library/primitives/listen';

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
    const stopListening = listen(window, { blur: rest, focus: resume }, false);
    return () => {
      rest();
      stopListening();
    };
  }, [periodMs]);
}
