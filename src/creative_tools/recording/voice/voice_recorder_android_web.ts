import { readFileAsDataUrl } from '../../../basics/file_contents';
import type { AudioRecording } from '../../../canvas/document/drawing_page';
import { canRecordVoice } from '../devices/media_devices';
import { NativeAudio } from '../devices/native_audio';
import { VOICE_MIME_TYPE, type VoiceRecorder } from './voice_recorder';
import { WavRecorder } from './wav_recorder';

/** Records in the page, tells the phone app each step, and hands it the recording to store. */
export class AndroidVoiceRecorder implements VoiceRecorder {
  /** There from the app's being told to start until it is told to stop or cancel. */
  private wav?: WavRecorder;

  async isSupported(): Promise<boolean> {
    return canRecordVoice();
  }

  async requestPermissions(): Promise<void> {
    await NativeAudio.requestPermissions();
  }

  async start(): Promise<void> {
    this.cancel();
    const wav = new WavRecorder();
    this.wav = wav;
    try {
      await NativeAudio.start();
      await wav.open();
      wav.record();
    } catch (error) {
      if (this.wav === wav) this.cancel();
      throw error;
    }
  }

  pause(): void {
    NativeAudio.pause();
    this.wav?.pause();
  }

  resume(): void {
    NativeAudio.resume();
    this.wav?.record();
  }

  async stop(): Promise<AudioRecording | undefined> {
    const { wav } = this;
    if (!wav) return undefined;
    this.wav = undefined;
    let audioDataUrl: string | undefined;
    try {
      const recording = await wav.stop();
      audioDataUrl = recording && (await readFileAsDataUrl(recording.blob));
    } finally {
      // With nothing to hand over, the app would go on recording.
      if (!audioDataUrl) NativeAudio.cancel();
    }
    if (!audioDataUrl) return undefined;
    return {
      audioUrl: await NativeAudio.stop(audioDataUrl),
      blob: null,
      mimeType: VOICE_MIME_TYPE,
    };
  }

  cancel(): void {
    if (!this.wav) return;
    NativeAudio.cancel();
    this.wav.release();
    this.wav = undefined;
  }
}
