/*
 * Checks with real timers and hand-made resize events when Dimensions calls its listeners, and
 * which subscriptions it refuses.
 */
import { expect, it } from 'vitest';
import { wait } from '../../tests/page_input';
import { Dimensions } from './dimensions';

it('tells of a burst of window sizes once, after it is over', async () => {
  let calls = 0;
  const listener = () => {
    calls += 1;
  };
  Dimensions.addEventListener('change', listener);
  // The five events span about 150 ms with no call, so each one has to put the report off again.
  for (let resize = 0; resize < 5; resize++) {
    window.dispatchEvent(new Event('resize'));
    await wait(30);
  }
  expect(calls).toBe(0);
  await wait(120);
  expect(calls).toBe(1);
  window.dispatchEvent(new Event('resize'));
  // Removed while a report is still pending, the listener must not hear it.
  Dimensions.removeEventListener('change', listener);
  await wait(150);
  expect(calls).toBe(1);
});

it('refuses what it cannot do', () => {
  const listener = () => {};
  // Taken off the object, both methods have to work without `this`.
  const { addEventListener, removeEventListener } = Dimensions;
  expect(() => addEventListener('resize', listener)).toThrow(/not currently supported/);
  expect(() => removeEventListener('change', listener)).toThrow(/Could not unsubscribe `listener`/);
  addEventListener('change', listener);
  expect(() => addEventListener('change', listener)).toThrow(/Already subscribed/);
  removeEventListener('change', listener);
});
