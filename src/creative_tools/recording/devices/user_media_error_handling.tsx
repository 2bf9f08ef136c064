/*
 * Turns a failed request for the microphone or the camera into an alert that tells the user what
 * to do. The error is first reduced to one failure code, which is then compared with the lists of
 * missing, busy and refused devices in that order; an unlisted code gets a general alert. The
 * wording follows the devices that were requested, not the one that failed.
 */
import { Environment } from '../../../bridge/environment';
import { Alert } from '../../../library/dialogs/alert';
import { web_alert } from '../../../library/dialogs/web_alert';
import { capitalize } from '../../../services/texts/capitalize';

export interface RequestedDevices {
  audio?: boolean;
  video?: boolean;
}

export const NO_CAMERA_TITLE = 'This device has no camera';

const MICROPHONE_TITLE = 'Please Allow Access to Microphone';

/** @public */
export const CreativeToolsAlertConstants =
  __PAGE__ === 'messaging'
    ? {
        MICROPHONE_PERMISSION_DENIED: {
          title: MICROPHONE_TITLE,
          message:
            'Click the 🔒 lock icon in the browser address bar \n to give Orvane permission to use the microphone.',
        },
        CAMERA_PERMISSION_DENIED: {
          title: 'Please Allow Access to Camera/Mic',
          message:
            'Click the 🎥 camera icon in the browser address bar to give Orvane permission to use the camera or microphone.',
        },
      }
    : {
        MICROPHONE_PERMISSION_DENIED: {
          title: MICROPHONE_TITLE,
          message: 'Try again and allow microphone permissions.',
        },
        CAMERA_PERMISSION_DENIED: {
          title: 'Please Allow Access to Camera',
          message: 'Try again and allow camera permissions.',
        },
      };

/**
 * Codes are compared whole and with their case, so each spelling of the same failure needs its own
 * entry in these three lists.
 */
const MISSING = ['NotFoundError', 'DevicesNotFoundError'];
const BUSY = ['NotReadableError', 'TrackStartError'];
const REFUSED = ['NotAllowedError', 'PermissionDeniedError', 'permissionDismissedError'];

/** How Chrome and Firefox word a refusal that is the Mac's, not the user's. */
const REFUSED_BY_SYSTEM = [
  'Permission denied by system',
  'The request is not allowed by the user agent or the platform in the current context, possibly because the user denied permission.',
];

/** Explains why the microphone or the camera did not open. Settles when the alert is closed. */
export function handleGetUserMediaError(
  error: unknown,
  devices: RequestedDevices,
): Promise<unknown> | undefined {
  // `Object()` lets any thrown value be destructured. For `null` or a plain string such as 'No
  // player' both defaults apply, the code is empty, and the general alert is shown.
  const { name = '', message = '' }: Partial<Error> = Object(error);
  const isWeb = Environment.platform === Environment.WEB;
  // The phone app's error code arrives as the message.
  const failure = isWeb ? name : message;
  const device = deviceWords(devices);
  const Device = capitalize(device);

  if (MISSING.includes(failure)) {
    const title = `Orvane could not start recording because there is no ${device} on this device or the ${device} is disabled.`;
    return Alert.error(title, undefined, error);
  }
  if (BUSY.includes(failure)) {
    return isWeb
      ? Alert.error(
          `${Device} In Use By Another Website`,
          `It looks like another website or browser tab is currently using the ${device}. Please close that website or tab and try again.`,
          error,
        )
      : Alert.error(
          `${Device} In Use By Another Application`,
          `It looks like another application is currently using the ${device}. Please close it and try again.`,
        );
  }
  // Past this check only refusals are left. Outside the web the name is not looked at: a
  // `NotAllowedError` with the message 'Permission denied' stops here with the general alert.
  if (!REFUSED.includes(failure)) {
    return Alert.error(`Error starting ${device}`, 'Please try again.', error);
  }
  // This compares `message`, because on the web both kinds of refusal can share the name
  // `NotAllowedError`. It must come before the general refusal, whose advice about browser
  // permissions doesn't help when the system blocks the device.
  if (__PAGE__ === 'messaging' && Environment.isMacDevice && REFUSED_BY_SYSTEM.includes(message)) {
    const instructions = (
      <>
        Open <b>System Preferences</b>, select <b>Security & Privacy</b> from the available options.
        {'\n'}Under the <b>Privacy</b> settings, select the <b>{Device}</b> option.
        {'\n'}Enable access by checking the box to the left of your web browser.
        {'\n'}Be sure to restart the browser before attempting to share your {device}.
      </>
    );
    return web_alert.error(`${Device} Blocked By Operating System`, instructions, error);
  }
  // A refusal without any requested device is passed over: the caller gets `undefined` instead of
  // a promise, and awaiting that goes straight on.
  if (!devices.video && !devices.audio) return undefined;
  // Video decides when both were requested, so a refusal of `{ audio: true, video: true }` shows
  // the camera text.
  const alert = devices.video
    ? CreativeToolsAlertConstants.CAMERA_PERMISSION_DENIED
    : CreativeToolsAlertConstants.MICROPHONE_PERMISSION_DENIED;
  return Alert.error(alert.title, alert.message, error);
}

/**
 * An omitted flag counts as false. Equal flags give the joint wording, so requesting neither
 * device reads the same as requesting both.
 */
function deviceWords({ audio = false, video = false }: RequestedDevices): string {
  if (audio === video) return 'microphone or camera';
  return audio ? 'microphone' : 'camera';
}
