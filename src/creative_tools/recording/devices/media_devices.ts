/** What this browser and this device can capture. Everything is asked again each time. */

import { EventDispatcher } from '../../../library/event_dispatcher';

/** The page event that an open device is gone, such as a headset. The recording that needs it ends. */
export const DEVICE_LOST = 'recording:device:lost';

const canCaptureMedia = (): boolean => Boolean(navigator.mediaDevices?.getUserMedia);

export const canRecordVoice = (): boolean => canCaptureMedia() && 'AudioWorkletNode' in window;

export const canRecordWebm = (): boolean =>
  canCaptureMedia() && 'MediaRecorder' in window && MediaRecorder.isTypeSupported('video/webm');

export const canRecordCanvas = (): boolean =>
  canRecordWebm() && 'captureStream' in HTMLCanvasElement.prototype;

/** Until the user has allowed a kind of device, browsers list at most one of it, without an id. */
export async function listDevices(kind: MediaDeviceKind): Promise<MediaDeviceInfo[]> {
  const devices = await navigator.mediaDevices?.enumerateDevices().catch(() => undefined);
  return devices?.filter((device) => device.kind === kind) ?? [];
}

export function stopTracks(stream: MediaStream | undefined): void {
  for (const track of stream?.getTracks() ?? []) track.stop();
}

/**
 * Opens devices until `signal` aborts. The browser's question can't be withdrawn, so what it grants
 * after that is closed at once: nothing stays on for a screen that is gone. For somebody who has
 * left the app meanwhile they open, and a recording begins, when they are back.
 */
export async function openDevices(
  constraints: MediaStreamConstraints,
  signal: AbortSignal,
): Promise<MediaStream> {
  await whenPageIsSeen();
  throwIfAborted(signal);
  const stream = await navigator.mediaDevices.getUserMedia(constraints);
  if (signal.aborted) stopTracks(stream);
  else signal.addEventListener('abort', () => stopTracks(stream), { once: true });
  // This event doesn't come for a track that the page has stopped itself.
  for (const track of stream.getTracks()) {
    track.addEventListener('ended', () => EventDispatcher.dispatch(DEVICE_LOST));
  }
  await whenPageIsSeen();
  throwIfAborted(signal);
  return stream;
}

export async function whenPageIsSeen(): Promise<void> {
  while (document.hidden) {
    await new Promise((changed) =>
      document.addEventListener('visibilitychange', changed, { once: true }),
    );
  }
}

export function throwIfAborted(signal: AbortSignal): void {
  if (signal.aborted) throw new DOMException('The capture was cancelled.', 'AbortError');
}

/** Calls back when a camera or a microphone comes or goes, until the returned function is called. */
export function watchDevices(onChange: () => void): () => void {
  navigator.mediaDevices?.addEventListener('devicechange', onChange);
  return () => navigator.mediaDevices?.removeEventListener('devicechange', onChange);
}
