/*
 * Checks the full table of state changes and the clock that leaves out pauses, both without a
 * recorder.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { RecordingState } from './recording_state';
import { RecordingTimeManager } from './recording_time_manager';

it('asks the recorder for something on exactly these changes', () => {
  const states = RecordingState.values();
  // All 25 ordered pairs are tried, so a new action on an unlisted pair fails too.
  const changes = states.flatMap((from) =>
    states.map((to) => `${from} to ${to}: ${to.compareToPrevious(from)}`),
  );
  expect(changes.filter((change) => !change.endsWith('NONE'))).toEqual([
    'OFF to STARTING: START',
    'OFF to STOPPING: STOP',
    'STARTING to STOPPING: STOP',
    'RECORDING to PAUSED: PAUSE',
    'RECORDING to STOPPING: STOP',
    'PAUSED to RECORDING: RESUME',
    'PAUSED to STOPPING: STOP',
  ]);
});

it('leaves pauses out of the time, and forgets them with the recording', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const ticks: number[] = [];
  const timer = new RecordingTimeManager((elapsed) => ticks.push(elapsed / 1000));
  for (const step of ['start', 'pause', 'resume', 'pause', 'stop', 'start'] as const) {
    timer[step]();
    vi.advanceTimersByTime(2000);
  }
  // Two ticks per step: the first pause repeats 2, resuming gives 3 and 4, the second pause
  // repeats 4, the stop adds none, and the new start counts from 1.
  expect(ticks).toEqual([1, 2, 2, 2, 3, 4, 4, 4, 1, 2]);
});
