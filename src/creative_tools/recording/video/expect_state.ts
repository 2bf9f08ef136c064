import type { RecordingState } from '../recording_state';

const LINE_BREAK = `\n${' '.repeat(16)}`;

/** Throws when a recorder is asked for something that its state doesn't allow. */
export function expectState(
  operation: 'prepare for' | 'start' | 'pause' | 'resume' | 'stop',
  current: RecordingState,
  ...expected: RecordingState[]
): void {
  if (expected.includes(current)) return;
  const states = expected.join(` or${LINE_BREAK}`);
  throw new Error(
    `Can't ${operation} recording in state ${current},${LINE_BREAK}expected state ${states}`,
  );
}
