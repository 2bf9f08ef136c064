const TICK_MS = 1000;

export type TickHandler = (elapsedTimeMs: number) => void;

/**
 * Measures how long a recording has run without its pauses, and reports that once a second. It
 * counts from clock marks, so ticks that a busy page delays or drops cost no time.
 */
export class RecordingTimeManager {
  private interval?: ReturnType<typeof setInterval>;
  private startTime?: number;
  private pauseStartTime?: number;
  /** The sum of the pauses that have ended. */
  private pausedMs = 0;

  constructor(private onIntervalTick?: TickHandler) {}

  start(): void {
    this.stop();
    this.startTime = Date.now();
    this.interval = setInterval(() => this.onIntervalTick?.(this.getElapsedTimeMs()), TICK_MS);
  }

  /** The ticks go on during a pause, with a time that stands still. */
  pause(): void {
    this.pauseStartTime ??= Date.now();
  }

  resume(): void {
    if (this.pauseStartTime !== undefined) this.pausedMs += Date.now() - this.pauseStartTime;
    this.pauseStartTime = undefined;
  }

  stop(): void {
    clearInterval(this.interval);
    this.interval = undefined;
    this.startTime = undefined;
    this.pauseStartTime = undefined;
    this.pausedMs = 0;
  }

  isStarted(): boolean {
    return this.interval !== undefined;
  }

  /** 0 before `start` and after `stop`. */
  getElapsedTimeMs(): number {
    if (this.startTime === undefined) return 0;
    return (this.pauseStartTime ?? Date.now()) - this.startTime - this.pausedMs;
  }

  /** Without a handler the timer runs on in silence. */
  setOnIntervalTick(handler?: TickHandler | null): void {
    this.onIntervalTick = handler ?? undefined;
  }
}
