import { onTestFinished, vi } from 'vitest';

/** A microphone that hums, for module tests. `grant` is awaited before each answer, as a user is. */
export function stubMicrophone(grant: () => unknown = () => {}) {
  const tracks: MediaStreamTrack[] = [];
  const context = new AudioContext();
  const hum = new OscillatorNode(context);
  hum.start();
  const getUserMedia = vi.spyOn(navigator.mediaDevices, 'getUserMedia');
  getUserMedia.mockImplementation(async () => {
    await grant();
    const { stream } = hum.connect(
      context.createMediaStreamDestination(),
    ) as MediaStreamAudioDestinationNode;
    tracks.push(...stream.getTracks());
    return stream;
  });
  onTestFinished(() => {
    getUserMedia.mockRestore();
    return context.close();
  });
  return { getUserMedia, trackStates: () => tracks.map(({ readyState }) => readyState) };
}

/** A phone app that says yes to everything. Returns the list of the actions that it hears. */
export function stubHost(): string[] {
  const actions: string[] = [];
  window.androidBridge = {
    processDrawingCanvasMessage(text) {
      const { action, messageId } = JSON.parse(text);
      actions.push(action);
      setTimeout(() => Reflect.get(window, 'nativeBridge').respond(messageId, 'ok'));
    },
  };
  onTestFinished(() => {
    window.androidBridge = undefined;
  });
  return actions;
}
