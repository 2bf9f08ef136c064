/*
 * Shares the state of a screen recording with readers that only ask questions of it.
 */
import type { PropsWithChildren } from 'react';
import { createSharedValue, createWrapper } from './shared_value';

/** What readers ask of the recording's state; the states themselves live with the recorder. */
export interface ScreenRecordingState {
  isActive(): boolean;
  isRecording(): boolean;
  isPaused(): boolean;
  isOff(): boolean;
  isStartingOrStopping(): boolean;
}

const recordingState = createSharedValue<ScreenRecordingState | undefined>(undefined);

export function ScreenRecordingStateContainer({
  screenRecordingState,
  children,
}: PropsWithChildren<{ screenRecordingState: ScreenRecordingState }>) {
  // Readers render again only when this is a different object. A state changed in place would
  // leave them showing the old answers, so each change needs a new object.
  recordingState.useSharing(screenRecordingState);
  return children;
}

export const useScreenRecordingState = () => [recordingState.useValue(), {}] as const;

export const WithScreenRecordingState = createWrapper(
  'WithScreenRecording',
  'screenRecordingState',
  recordingState.useValue,
);
