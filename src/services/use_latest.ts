import { type RefObject, useLayoutEffect, useRef } from 'react';

/**
 * A ref to the value of the latest committed render, for stable callbacks and async work.
 * What only an effect calls takes `useEffectEvent` instead.
 */
export function useLatest<Value>(value: Value): Readonly<RefObject<Value>> {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
}
