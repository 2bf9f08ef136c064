/*
 * Shows the error alert for a browser that can't record, for Kelvora or for webcam videos. Both
 * alerts deal with iPhones and iPads first, with a fixed text that points to a computer or the
 * app. Otherwise a shared helper supplies the browser's name for the title and the browsers to
 * suggest.
 */
import { Environment } from '../../../bridge/environment';
import { Alert } from '../../../library/dialogs/alert';

const GET_THE_APP = 'On iPad or iPhone, download the Orvane Class app from the App Store.';

/**
 * Safari on an iPad can present itself as a Mac, so the iOS check alone would miss it.
 */
const isAppleMobile = () => Environment.isiOSBrowser || Environment.isiPadPretendingToBeMac;

function browserAdvice() {
  if (Environment.isEdge) {
    const suggestion = 'Chrome, Firefox, or the latest version of Edge';
    return { browserName: 'This Version of Edge', suggestion };
  }
  const browserName = Environment.isSafari ? 'Safari' : 'your web browser';
  return { browserName, suggestion: 'Chrome or Firefox' };
}

export function alertKelvoraNotSupported(): Promise<unknown> {
  // Has to come before browserAdvice, which would send iPad and iPhone users to Chrome or Firefox.
  if (isAppleMobile()) {
    return Alert.error(
      'Kelvora Not Supported on Safari',
      `On a computer, use Chrome, Firefox or Edge to record Kelvora videos.\n${GET_THE_APP}\nTo record only voice, click ••• > Voice.`,
    );
  }
  const { browserName, suggestion } = browserAdvice();
  return Alert.error(
    `Kelvora Not Supported on ${browserName}`,
    `Please use ${suggestion} to record Kelvora videos. \nTo record only voice, click ••• > Voice.`,
  );
}

export function alertVideoNotSupported(): Promise<unknown> {
  if (isAppleMobile()) {
    return Alert.error(
      'Video Recording Not Supported on Safari',
      `On a computer, use Chrome, Firefox or Edge to record videos.\n${GET_THE_APP}`,
    );
  }
  const { browserName, suggestion } = browserAdvice();
  return Alert.error(
    `Video Recording Not Supported on ${browserName}`,
    `Please use ${suggestion} to record webcam videos.`,
  );
}
