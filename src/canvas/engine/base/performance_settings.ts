/** How a host may ask for less memory on weak devices. None of the hosts does so today. */
export interface PerformanceSettings {
  minimizeCacheCanvasMemory?: boolean;
  /** 1024 when absent or 0. */
  maxCacheCanvasSideLength?: number;
}
