/*
 * Checks that window resizes reach a listener once they settle, and that wrong subscriptions
 * throw. The subscription table belongs to the module, so each test removes the listener it added.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { Dimensions } from './dimensions';

afterEach(() => vi.useRealTimers());

it('tells of a burst of window sizes once, after it is over', () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  let calls = 0;
  const listener = () => {
    calls += 1;
  };
  Dimensions.addEventListener('change', listener);
  for (let resize = 0; resize < 5; resize++) {
    window.dispatchEvent(new Event('resize'));
    // 30 ms is shorter than the settling time of 100 ms, so each resize starts the wait again.
    vi.advanceTimersByTime(30);
  }
  expect(calls).toBe(0);
  vi.advanceTimersByTime(120);
  expect(calls).toBe(1);
  // Leaves a call pending, which the removal must cancel.
  window.dispatchEvent(new Event('resize'));
  Dimensions.removeEventListener('change', listener);
  vi.advanceTimersByTime(150);
  expect(calls).toBe(1);
});

it('refuses what it cannot do', () => {
  const listener = () => {};
  // Taken off the object on purpose of use: neither function relies on `this`.
  const { addEventListener, removeEventListener } = Dimensions;
  expect(() => addEventListener('resize', listener)).toThrow(/not currently supported/);
  expect(() => removeEventListener('change', listener)).toThrow(/Could not unsubscribe `listener`/);
  addEventListener('change', listener);
  expect(() => addEventListener('change', listener)).toThrow(/Already subscribed/);
  removeEventListener('change', listener);
});
