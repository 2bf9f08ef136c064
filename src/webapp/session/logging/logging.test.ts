/*
 * Checks the retry queue alone, then the page logger through its queue down to the address it
 * fetches. Fake timers drive both, so the pauses take no real time and the times are exact.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { pageLogger } from './remote_log';
import { retryQueue } from './retry_queue';

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  localStorage.clear();
});

test('a failing call is tried with growing pauses, and holds back the next until given up', async () => {
  vi.useFakeTimers({ now: 0 });
  const calls: string[] = [];
  const send = retryQueue(
    (name: string) => {
      calls.push(`${name} ${Date.now()}`);
      if (name === 'bad') throw new Error('refused');
    },
    500,
    4,
  );
  // Settling is awaited only after the timers have run, but is set up before, so that the
  // rejection of 'bad' has a handler in time.
  const outcomes = Promise.allSettled([send('bad'), send('good')]);
  await vi.runAllTimersAsync();
  // The pauses are 500 * 2 ** attempt: 1000, 2000 and 4000 ms. The fourth failure is final, and
  // the plain pause of 500 leads to 'good' at 7500.
  expect(calls).toEqual(['bad 0', 'bad 1000', 'bad 3000', 'bad 7000', 'good 7500']);
  expect((await outcomes).map(({ status }) => status)).toEqual(['rejected', 'fulfilled']);
});

test('the page logger reports infos and above, and writes only when it is asked to', async () => {
  vi.useFakeTimers();
  const sent: Record<string, string>[] = [];
  vi.spyOn(window, 'fetch').mockImplementation(async (address) => {
    sent.push(Object.fromEntries(new URL(String(address), location.href).searchParams));
    return Response.json({ status: 'OK' });
  });
  const info = vi.spyOn(console, 'info').mockImplementation(() => {});
  const circular: Record<string, unknown> = {};
  circular.self = circular;

  pageLogger.time('upload');
  vi.advanceTimersByTime(40);
  pageLogger.timeEnd('upload');
  pageLogger.debug('unreported');
  pageLogger.error('list', ['a', 5]);
  pageLogger.warn('long', 'x'.repeat(5000));
  pageLogger.info('circular', circular);
  pageLogger.info('error', { cause: new Error('broken') });
  // The level is read at each entry, so it affects only what follows: the infos above were already
  // held back from the console.
  localStorage.setItem('log_level', '3');
  // The first timeEnd removed the timer, so this one writes a console line and reports nothing.
  pageLogger.timeEnd('upload');
  await vi.runAllTimersAsync();

  expect(sent).toEqual([
    { msg: 'upload', level: 'info', elapsed_time: '40' },
    { msg: 'list', level: 'error', data_arg_0: '"a"', data_arg_1: '5' },
    { msg: 'long', level: 'warn', data: 'x'.repeat(1000) },
    { msg: 'circular', level: 'info', data: 'Failed to parse arguments.' },
    { msg: 'error', level: 'info', cause: expect.stringContaining('broken') },
  ]);
  expect(info.mock.calls).toEqual([['[TEST_ENV_ONLY]:', "Timer 'upload' does not exist"]]);
});
