import type { AudioRecording } from '../../../canvas/document/drawing_page';
import { canRecordVoice } from '../devices/media_devices';
import { WavRecorder } from './wav_recorder';

/** What every voice recording is labelled, although it is a WAV until its upload. */
export const VOICE_MIME_TYPE = 'audio/mp3';

/**
 * Records one voice at a time: `requestPermissions`, `start`, any pauses, then `stop` or `cancel`.
 * A step that fails has released the microphone.
 */
export interface VoiceRecorder {
  isSupported(): Promise<boolean>;
  requestPermissions(): Promise<void>;
  start(): Promise<void>;
  pause(): void;
  resume(): void;
  /** Resolves with nothing when nothing was recorded. */
  stop(): Promise<AudioRecording | undefined>;
  /** Drops the recording, also one that is still starting. */
  cancel(): void;
}

/** Keeps the recording in the page, for the upload to transcode. */
export class BrowserVoiceRecorder implements VoiceRecorder {
  private wav?: WavRecorder;

  async isSupported(): Promise<boolean> {
    return canRecordVoice();
  }

  requestPermissions(): Promise<void> {
    this.wav?.release();
    this.wav = new WavRecorder();
    return this.wav.open();
  }

  async start(): Promise<void> {
    this.wav?.record();
  }

  pause(): void {
    this.wav?.pause();
  }

  resume(): void {
    this.wav?.record();
  }

  async stop(): Promise<AudioRecording | undefined> {
    const { wav } = this;
    this.wav = undefined;
    const recording = await wav?.stop();
    if (!recording) return undefined;
    const { blob, sampleRate } = recording;
    return { audioUrl: URL.createObjectURL(blob), blob, mimeType: VOICE_MIME_TYPE, sampleRate };
  }

  cancel(): void {
    this.wav?.release();
    this.wav = undefined;
  }
}
