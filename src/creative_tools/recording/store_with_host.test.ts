/*
 * Checks with fake timers that a timeout leads to a question and a second attempt, without
 * discarding the first.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { stubHost } from '../../../tests/recording/stub_devices';
import { Alert } from '../../library/dialogs/alert';
import { STORE_TIMEOUT_MS, storeWithHost } from './store_with_host';

it('asks when the app stays silent, and still takes its late answer', async () => {
  stubHost();
  const confirm = vi.spyOn(Alert, 'confirm').mockResolvedValue(true);
  vi.useFakeTimers();
  onTestFinished(() => {
    vi.runOnlyPendingTimers();
    vi.useRealTimers();
    confirm.mockRestore();
  });
  const answers: ((address: string) => void)[] = [];
  const stored = storeWithHost('Recording', () => new Promise((answer) => answers.push(answer)));

  await vi.advanceTimersByTimeAsync(STORE_TIMEOUT_MS);
  expect(confirm).toHaveBeenCalledOnce();
  expect(answers).toHaveLength(2);
  // The second attempt is still open here. Its race includes `Promise.any` over all attempts, so
  // the first one's answer settles it.
  answers[0]?.('file:///first.webm');
  expect(await stored).toBe('file:///first.webm');
});
