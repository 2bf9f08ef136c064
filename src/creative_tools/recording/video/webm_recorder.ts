import { delay } from '../../../library/delay';

/** How long a busy device is given for the first frame. */
const MAX_START_MS = 5000;

/** A smaller file holds nothing but its header, and no player opens it. */
const MIN_FILE_BYTES = 200;

/** Records one stream into one WebM file. What it has recorded survives a device that goes away. */
export class WebmRecorder {
  private readonly recorder: MediaRecorder;
  private readonly mimeType: string;
  private readonly chunks: Blob[] = [];
  private started?: Promise<unknown>;
  private stopped?: Promise<unknown>;
  private failure?: unknown;

  /** A web view without the codec asked for gets VP8, or else its own choice. */
  constructor(stream: MediaStream, codec: 'h264' | 'vp8') {
    const types = [`video/webm;codecs=${codec}`, 'video/webm;codecs=vp8'];
    this.mimeType = types.find((type) => MediaRecorder.isTypeSupported(type)) ?? 'video/webm';
    this.recorder = new MediaRecorder(stream, { mimeType: this.mimeType });
    this.recorder.addEventListener('dataavailable', ({ data }) => this.chunks.push(data));
    this.recorder.addEventListener('error', (event) => {
      this.failure = (event as ErrorEvent).error;
    });
  }

  /** Doesn't wait for the "start" event, which only comes with the first frame. */
  start(): void {
    // Recorded in time slices, the file would have no duration.
    this.recorder.start();
    this.started = new Promise((resolve) => this.recorder.addEventListener('start', resolve));
    this.stopped = new Promise((resolve) => this.recorder.addEventListener('stop', resolve));
  }

  pause(): void {
    if (this.recorder.state === 'recording') this.recorder.pause();
  }

  resume(): void {
    if (this.recorder.state === 'paused') this.recorder.resume();
  }

  /** A recording that is ended at once still gets its first frame. */
  async stop(): Promise<Blob> {
    if (this.recorder.state === 'recording') {
      await Promise.race([this.started, this.stopped, delay(MAX_START_MS)]);
    }
    this.cancel();
    await this.stopped;
    // The browser's own type lists its codecs with a comma, which would break a data URL.
    const blob = new Blob(this.chunks, { type: this.mimeType });
    if (blob.size < MIN_FILE_BYTES) throw this.failure ?? new Error('The recorder gave no data');
    return blob;
  }

  cancel(): void {
    if (this.recorder.state !== 'inactive') this.recorder.stop();
  }
}
