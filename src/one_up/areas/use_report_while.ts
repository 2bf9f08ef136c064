import { useEffect, useEffectEvent } from 'react';

/** Tells of the start and of the end of something, however it ends: also when its component goes. */
export function useReportWhile(
  isOn: boolean,
  onStart: (() => void) | undefined,
  onEnd: (() => void) | undefined,
): void {
  const start = useEffectEvent(() => onStart?.());
  const end = useEffectEvent(() => onEnd?.());
  useEffect(() => {
    if (!isOn) return;
    start();
    return () => end();
  }, [isOn]);
}
