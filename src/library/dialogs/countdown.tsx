import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';

const SECOND_MS = 1000;

export interface CountdownProps {
  seconds: number;
  /** Called a second after the count has come to zero, so that zero can be seen too. */
  onZero: () => void;
  children: (currentTimeSeconds: number) => ReactNode;
}

export function Countdown({ seconds, onZero, children }: CountdownProps) {
  const [currentTimeSeconds, setCurrentTimeSeconds] = useState(seconds);
  const end = useEffectEvent(onZero);
  useEffect(() => {
    const timer = setTimeout(() => {
      if (currentTimeSeconds > 0) setCurrentTimeSeconds(currentTimeSeconds - 1);
      else end();
    }, SECOND_MS);
    return () => clearTimeout(timer);
  }, [currentTimeSeconds]);
  return children(currentTimeSeconds);
}
