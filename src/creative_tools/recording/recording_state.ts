/*
 * Models the life of a recording as frozen, shared states and derives the recorder's next task
 * from two of them. A transition returns a state and changes nothing, so the owner has to keep the
 * result. Calling `compareToPrevious` on the new state with the old one then tells which action is
 * due, if there is one.
 */
import type { ValueOf } from '../../basics/value_of';
import type { ScreenRecordingState } from '../../services/containers/screen_recording_state_container';

/** What the recorder has to do between two successive states. */
export const RecordingStateActions = {
  NONE: 'NONE',
  START: 'START',
  STOP: 'STOP',
  PAUSE: 'PAUSE',
  RESUME: 'RESUME',
} as const;
export type RecordingStateAction = ValueOf<typeof RecordingStateActions>;

/** Where a video's frames come from: a canvas or a camera. */
export const RecordingType = { SCREEN: 'SCREEN', VIDEO: 'VIDEO' } as const;
export type RecordingType = ValueOf<typeof RecordingType>;

export type RecordingStatus = 'OFF' | 'STARTING' | 'RECORDING' | 'PAUSED' | 'STOPPING';

/**
 * Not exported, so a caller who gets past the private constructor with a cast still fails. It has
 * to stand above the class, whose static fields use it as soon as the class is evaluated.
 */
const CONSTRUCTION_TOKEN = Symbol('RecordingState');

/**
 * Where a recording stands: one of five instances, compared by identity. The transitions never
 * fail and don't ask whether a move makes sense, so owners check the predicates first.
 */
export class RecordingState implements ScreenRecordingState {
  static readonly OFF = new RecordingState(CONSTRUCTION_TOKEN, 'OFF');
  /** Permissions and countdown. */
  static readonly STARTING = new RecordingState(CONSTRUCTION_TOKEN, 'STARTING');
  static readonly RECORDING = new RecordingState(CONSTRUCTION_TOKEN, 'RECORDING');
  static readonly PAUSED = new RecordingState(CONSTRUCTION_TOKEN, 'PAUSED');
  /** The recorder finishes its output. */
  static readonly STOPPING = new RecordingState(CONSTRUCTION_TOKEN, 'STOPPING');

  static values(): RecordingState[] {
    const { OFF, STARTING, RECORDING, PAUSED, STOPPING } = RecordingState;
    return [OFF, STARTING, RECORDING, PAUSED, STOPPING];
  }

  private constructor(
    token: symbol,
    readonly status: RecordingStatus,
  ) {
    if (token !== CONSTRUCTION_TOKEN) {
      throw new Error(
        'RecordingState is an enum and should not be constructed directly; please use an existing RecordingState.* declared in recording_state',
      );
    }
    // Every holder shares these instances, so a write to one would reach all of them.
    Object.freeze(this);
  }

  isActive(): boolean {
    return this.isRecording() || this.isPaused();
  }

  isRecording(): boolean {
    return this === RecordingState.RECORDING;
  }

  isPaused(): boolean {
    return this === RecordingState.PAUSED;
  }

  isOff(): boolean {
    return this === RecordingState.OFF;
  }

  isStartingOrStopping(): boolean {
    return this === RecordingState.STARTING || this === RecordingState.STOPPING;
  }

  /**
   * Starting again returns the same state, for which `compareToPrevious` gives NONE, so nothing is
   * started twice.
   */
  start(): RecordingState {
    return this.isOff() ? RecordingState.STARTING : this;
  }

  /**
   * STARTING moves to STOPPING as well, so a countdown can be broken off.
   */
  stop(): RecordingState {
    return this.isOff() ? this : RecordingState.STOPPING;
  }

  pause(): RecordingState {
    return RecordingState.PAUSED;
  }

  resume(): RecordingState {
    return RecordingState.RECORDING;
  }

  /**
   * STARTING to RECORDING gives NONE, because START was already due on entering STARTING. The way
   * back to OFF gives NONE too.
   */
  compareToPrevious(previousState: RecordingState): RecordingStateAction {
    const { STARTING, STOPPING } = RecordingState;
    if (this === STARTING && previousState.isOff()) return RecordingStateActions.START;
    // The check against STOPPING keeps a repeated stop from asking the recorder twice.
    if (this === STOPPING && previousState !== STOPPING) return RecordingStateActions.STOP;
    if (this.isRecording() && previousState.isPaused()) return RecordingStateActions.RESUME;
    if (this.isPaused() && previousState.isRecording()) return RecordingStateActions.PAUSE;
    return RecordingStateActions.NONE;
  }

  /**
   * Template strings and `join` print a state through this, as in the messages of `expectState`.
   */
  toString(): RecordingStatus {
    return this.status;
  }
}
