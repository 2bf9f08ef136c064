/*
 * Checks which title `handleGetUserMediaError` gives its alert for an environment, an error and
 * the requested devices. Each row runs with the page name and the alert service that belong to its
 * environment, and only the first argument of the first alert is compared.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { Environment } from '../../../bridge/environment';
import { mobile_alert } from '../../../library/dialogs/mobile_alert';
import { web_alert } from '../../../library/dialogs/web_alert';
import { handleGetUserMediaError } from './user_media_error_handling';

const WEB = { platform: 'web' };
/**
 * The test body compares with this very object to choose the page and the alert service, so a row
 * with an equal copy would run as the creative tool.
 */
const MAC = { ...WEB, isMacDevice: true };
const refusal = (message: string) => new DOMException(message, 'NotAllowedError');
const both = { audio: true, video: true };

it.each([
  [{}, refusal('Permission denied'), { video: true }, 'Error starting camera'],
  [{}, new Error('permissionDismissedError'), both, 'Please Allow Access to Camera'],
  [{}, new Error('TrackStartError'), { video: true }, 'Camera In Use By Another Application'],
  [
    WEB,
    new DOMException('', 'NotReadableError'),
    both,
    'Microphone or camera In Use By Another Website',
  ],
  [
    WEB,
    new DOMException('', 'NotFoundError'),
    { audio: true },
    expect.stringContaining('no microphone on'),
  ],
  [
    WEB,
    refusal('Permission denied by system'),
    { audio: true },
    'Please Allow Access to Microphone',
  ],
  [
    MAC,
    refusal('Permission denied by system'),
    { video: true },
    'Camera Blocked By Operating System',
  ],
  [WEB, 'No player', { video: true }, 'Error starting camera'],
  [WEB, refusal(''), {}, undefined],
])('explains %o, %s', async (environment, error, devices, title) => {
  const original = { ...Environment };
  // The `false` comes before the row's own values, so a test run on a Mac gives the same titles.
  Object.assign(Environment, { isMacDevice: false }, environment);
  document.documentElement.dataset.page = environment === MAC ? 'messaging' : 'creative_tool';
  const service = environment === MAC ? web_alert : mobile_alert;
  const alert = vi.spyOn(service, 'error').mockResolvedValue(undefined);
  onTestFinished(() => {
    Object.assign(Environment, original);
    alert.mockRestore();
  });
  await handleGetUserMediaError(error, devices);
  // The last row requests no device and so raises no alert; the optional access then yields the
  // expected `undefined`.
  expect(alert.mock.calls[0]?.[0]).toEqual(title);
});
