import { DrawingCanvasBridge } from '../../../bridge/drawing_canvas_bridge';
import { requireAddress, storeWithHost } from '../store_with_host';
import { whenPageIsSeen } from './media_devices';

const { send } = DrawingCanvasBridge.helpers;

/** Tells the phone app each step of a recording that uses the microphone. */
export const NativeAudio = {
  /** Whoever has left the app before the answer is not recorded until they are back. */
  requestPermissions: () =>
    send(null, 'audioRecordingPermissionsRequested', null).then(whenPageIsSeen),
  start: () => send(null, 'startAudioRecordingRequested', null),
  pause: () => void send(null, 'pauseAudioRecordingRequested', null),
  resume: () => void send(null, 'resumeAudioRecordingRequested', null),
  cancel: () => void send(null, 'cancelAudioRecordingRequested', null),
  /** Resolves with the address at which the app has stored the recording. */
  stop: (audioDataUrl: string) =>
    storeWithHost('Recording', () =>
      send(null, 'stopAudioRecordingRequested', { audioDataUrl }).then(requireAddress),
    ),
};
