import { type ReactNode, useEffect, useState } from 'react';

export interface DelayedProps {
  /** Milliseconds. */
  delay: number;
  children?: ReactNode;
}

/** Shows its content only to those who wait long enough: a quick load needs no spinner. */
export function Delayed({ delay, children }: DelayedProps) {
  const [isShown, setIsShown] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsShown(true), delay);
    return () => clearTimeout(timer);
  }, [delay]);
  return isShown && children;
}
