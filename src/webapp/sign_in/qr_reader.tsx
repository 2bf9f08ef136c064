import { useEffect, useEffectEvent, useRef } from 'react';
import { stopTracks } from '../../creative_tools/recording/devices/media_devices';
import {
  handleGetUserMediaError,
  NO_CAMERA_TITLE,
} from '../../creative_tools/recording/devices/user_media_error_handling';
import { Alert } from '../../library/dialogs/alert';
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

interface QrReaderProps {
  onScan(text?: string): void;
  /** There is no picture to show, and the user has been told why. */
  onFailure(): void;
}

/** Shows what the camera sees, looks for a QR code there again and again, and tells its text or none. */
export default function QrReader({ onScan, onFailure }: QrReaderProps) {
  const preview = useRef<HTMLVideoElement>(null);
  const report = useEffectEvent(onScan);
  const fail = useEffectEvent(onFailure);

  useEffect(() => {
    const video = preview.current;
    const frame = document.createElement('canvas').getContext('2d', { willReadFrequently: true });
    if (!video || !frame) return;
    video.scrollIntoView({ block: 'nearest' });
    let isLeft = false;
    const opening = openCamera(video).catch(async (error) => {
      if (isLeft) return undefined;
      await explain(error);
      fail();
    });
    const timer = setInterval(() => report(readCode(video, frame)), SCAN_INTERVAL_MS);
    return () => {
      isLeft = true;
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

async function openCamera(video: HTMLVideoElement): Promise<MediaStream> {
  const stream = await navigator.mediaDevices.getUserMedia({ video: CAMERA });
  video.srcObject = stream;
  return stream;
}

const explain = (error: unknown) =>
  error instanceof DOMException && error.name === 'NotFoundError'
    ? Alert.error(NO_CAMERA_TITLE)
    : handleGetUserMediaError(error, { video: true });

function readCode(video: HTMLVideoElement, frame: CanvasRenderingContext2D): string | undefined {
  const { videoWidth: width, videoHeight: height } = video;
  if (!width) return undefined;
  Object.assign(frame.canvas, { width, height });
  frame.drawImage(video, 0, 0);
  return readQrCode(frame.getImageData(0, 0, width, height));
}
