/** Records one stream into one WebM file. What it has recorded survives a device that goes away. */
export class WebmRecorder {
  private readonly recorder: MediaRecorder;
  private readonly mimeType: string;
  private readonly chunks: Blob[] = [];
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
    this.stopped = new Promise((resolve) => this.recorder.addEventListener('stop', resolve));
  }

  pause(): void {
    if (this.recorder.state === 'recording') this.recorder.pause();
  }

  resume(): void {
    if (this.recorder.state === 'paused') this.recorder.resume();
  }

  async stop(): Promise<Blob> {
    this.cancel();
    await this.stopped;
    // The browser's own type lists its codecs with a comma, which would break a data URL.
    const blob = new Blob(this.chunks, { type: this.mimeType });
    if (blob.size === 0) throw this.failure ?? new Error('The recorder gave no data');
    return blob;
  }

  cancel(): void {
    if (this.recorder.state !== 'inactive') this.recorder.stop();
  }
}
