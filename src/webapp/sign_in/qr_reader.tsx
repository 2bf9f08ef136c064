import { useEffect, useEffectEvent, useRef } from 'react';
import { stopTracks } from '../../creative_tools/recording/devices/media_devices';
import { readQrCode } from './read_qr_code';

const SCAN_INTERVAL_MS = 300;
/** A small picture is enough for a code near the camera, and is read quickly on a slow phone. */
const CAMERA = { facingMode: 'environment', width: { ideal: 640 }, height: { ideal: 480 } };

const PREVIEW_STYLE = {
  width: '100%',
  aspectRatio: '4 / 3',
  // On a phone held sideways the whole picture still fits below the app bar.
  maxHeight: '70vh',
  scrollMarginBottom: 16,
  borderRadius: 6,
  backgroundColor: 'black',
};

/** Shows what the camera sees, and tells the text of a QR code each time it finds one there. */
export default function QrReader({ onScan }: { onScan(text: string): void }) {
  const preview = useRef<HTMLVideoElement>(null);
  const report = useEffectEvent(onScan);

  useEffect(() => {
    const video = preview.current;
    const frame = document.createElement('canvas').getContext('2d', { willReadFrequently: true });
    if (!video || !frame) return;
    video.scrollIntoView({ block: 'nearest' });
    const opening = openCamera(video);
    const timer = setInterval(() => {
      const text = readCode(video, frame);
      if (text) report(text);
    }, SCAN_INTERVAL_MS);
    return () => {
      clearInterval(timer);
      opening.then(stopTracks);
    };
  }, []);

  return (
    <video
      ref={preview}
      autoPlay
      muted
      playsInline
      aria-label="Camera"
      data-testid=":qrReader"
      style={PREVIEW_STYLE}
    />
  );
}

/** Without a camera the text code beside the reader is the way in. */
async function openCamera(video: HTMLVideoElement): Promise<MediaStream | undefined> {
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ video: CAMERA });
    video.srcObject = stream;
    return stream;
  } catch (error) {
    console.warn('The camera could not be opened:', error);
    return undefined;
  }
}

function readCode(video: HTMLVideoElement, frame: CanvasRenderingContext2D): string | undefined {
  const { videoWidth: width, videoHeight: height } = video;
  if (!width) return undefined;
  Object.assign(frame.canvas, { width, height });
  frame.drawImage(video, 0, 0);
  return readQrCode(frame.getImageData(0, 0, width, height));
}
