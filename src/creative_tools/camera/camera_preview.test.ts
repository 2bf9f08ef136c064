/*
 * Tests how `CameraPreview` chooses, retries and gives up on cameras. A real `PhoneCamera` builds
 * the constraints, while its listing and starting are faked, so no browser camera is needed. Each
 * test steers the fakes through the array of ids that it passes in.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { Alert } from '../../library/dialogs/alert';
import { CameraPreview, type PreviewState } from './camera_preview';
import { PhoneCamera } from './phone_camera';

function setUp(ids: string[]) {
  const device = new PhoneCamera();
  // Reads `ids` anew at each call, so a test plugs in a camera by changing the array in place.
  vi.spyOn(device, 'listCameras').mockImplementation(async () =>
    ids.map((deviceId) => ({ deviceId }) as MediaDeviceInfo),
  );
  const startStream = vi.spyOn(device, 'startStream').mockImplementation(async () => ids[0]);
  const alert = vi.spyOn(Alert, 'error').mockResolvedValue(undefined);
  // `Alert` is shared by the tests, whereas the spied device is made anew for each.
  onTestFinished(() => alert.mockRestore());
  const heard = { onChange: vi.fn<(state: PreviewState) => void>(), onFailure: vi.fn() };
  const logging = { info: vi.fn(), warn: vi.fn(), error: vi.fn() };
  const size = { width: 640, height: 480 };
  const options = { device, size, logging, showEnvironmentCamera: false, ...heard };
  return { preview: new CameraPreview(options), startStream, alert, ...heard };
}

it('asks again without a size, and starts anew only for other cameras', async () => {
  const ids = ['front'];
  const { preview, startStream, alert } = setUp(ids);
  startStream.mockRejectedValueOnce(new DOMException('', 'OverconstrainedError'));
  await preview.prepareStream();
  expect(preview.constraints).toEqual({ video: { deviceId: { exact: 'front' } } });
  await preview.prepareStream();
  // Both calls belong to the first `prepareStream`: the rejected one and its retry. The second
  // found the same camera and returned early.
  expect(startStream).toHaveBeenCalledTimes(2);
  ids.push('back');
  await preview.prepareStream();
  expect(startStream).toHaveBeenCalledTimes(3);
  expect(alert).not.toHaveBeenCalled();
});

it('finds the cameras that the browser names only once one is allowed', async () => {
  const ids = [''];
  const { preview, startStream, onChange } = setUp(ids);
  startStream.mockImplementationOnce(async () => {
    ids.splice(0, 1, 'front', 'back');
    return 'back';
  });
  await preview.prepareStream();
  expect(onChange.mock.lastCall?.[0].cameras).toHaveLength(2);
  // The current camera is 'back' at index 1, so the next is (1 + 1) % 2 = 0, 'front'.
  await preview.switchCamera();
  expect(preview.constraints).toMatchObject({ video: { deviceId: { exact: 'front' } } });
});

it('says that there is no camera, and leaves', async () => {
  const { preview, alert, onFailure } = setUp([]);
  // The known list is still undefined here, so even an empty one counts as a change and is acted
  // on.
  await preview.prepareStream();
  expect(alert.mock.lastCall?.[0]).toBe('This device has no camera');
  expect(onFailure).toHaveBeenCalledOnce();
});
