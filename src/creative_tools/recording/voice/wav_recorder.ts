import { openDevices, throwIfAborted } from '../devices/media_devices';
import { toWavFile } from './wav_file';
import workletSource from './wav_worklet.js?raw';

/** A data URL: a page that was opened from a file can load a worklet from no other kind of address. */
const WORKLET_URL = `data:text/javascript,${encodeURIComponent(workletSource)}`;

/** An audio thread that the system has halted never answers; what it sent before is still good. */
const FLUSH_TIMEOUT_MS = 2000;

interface WorkletMessage {
  block: Int16Array<ArrayBuffer>;
  isLast: boolean;
}

export interface WavRecording {
  blob: Blob;
  sampleRate: number;
}

/** One recording of the microphone as a one-channel WAV. */
export class WavRecorder {
  private readonly lifetime = new AbortController();
  private readonly blocks: Int16Array<ArrayBuffer>[] = [];
  private collector?: AudioWorkletNode;
  private onFlushed?: () => void;

  /** Opens the microphone. Rejects with an "AbortError" if `release` is called meanwhile. */
  async open(): Promise<void> {
    const { signal } = this.lifetime;
    try {
      const microphone = await openDevices({ audio: true }, signal);
      throwIfAborted(signal);
      const context = new AudioContext();
      signal.addEventListener('abort', () => void context.close());
      await Promise.all([context.audioWorklet.addModule(WORKLET_URL), context.resume()]);
      throwIfAborted(signal);
      this.collector = new AudioWorkletNode(context, 'wav-collector', {
        channelCount: 1,
        channelCountMode: 'explicit',
      });
      this.collector.port.onmessage = ({ data }: MessageEvent<WorkletMessage>) => {
        if (data.block.length > 0) this.blocks.push(data.block);
        if (data.isLast) this.onFlushed?.();
      };
      // Its output is silence, but only what leads to the speakers is sure to be run.
      context
        .createMediaStreamSource(microphone)
        .connect(this.collector)
        .connect(context.destination);
    } catch (error) {
      this.release();
      throw error;
    }
  }

  /** Starts, or goes on after a pause. */
  record(): void {
    this.collector?.port.postMessage('record');
  }

  pause(): void {
    this.collector?.port.postMessage('pause');
  }

  /** Releases the microphone. Resolves with nothing when no sound was recorded. */
  async stop(): Promise<WavRecording | undefined> {
    const { collector } = this;
    if (collector) {
      await new Promise<void>((resolve) => {
        this.onFlushed = resolve;
        setTimeout(resolve, FLUSH_TIMEOUT_MS);
        collector.port.postMessage('flush');
      });
    }
    this.release();
    if (!collector || this.blocks.length === 0) return undefined;
    const { sampleRate } = collector.context;
    return { blob: toWavFile(this.blocks.splice(0), sampleRate), sampleRate };
  }

  release(): void {
    this.collector = undefined;
    this.lifetime.abort();
  }
}
