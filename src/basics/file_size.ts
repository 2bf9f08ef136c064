const FAST_DOWNLINK_MBPS = 5;
const LARGE_FILE_BYTES = { fast: 50_000_000, slow: 25_000_000 };

/** Whether the user should be warned before a file of this size is uploaded over the present connection. */
export function isLargeFile(sizeInBytes: number): boolean {
  const { connection }: Navigator & { connection?: { downlink?: number } } = navigator;
  const isFast = (connection?.downlink ?? 0) > FAST_DOWNLINK_MBPS;
  return sizeInBytes > (isFast ? LARGE_FILE_BYTES.fast : LARGE_FILE_BYTES.slow);
}
