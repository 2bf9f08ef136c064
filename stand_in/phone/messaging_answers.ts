import type { Answers } from './answers';

export const SUPPORTED_HANDLERS = {
  initializer: ['fetchSupportedHandlers'],
  appConfig: ['getAppConfig'],
  auth: [
    'getAuthToken',
    'getClassCodeStudentId',
    'getRole',
    'getLastAccessedClassId',
    'storeAuthToken',
    'clearAuthToken',
  ],
  appDelegate: ['finishedLoadingApp', 'failedToRender', 'exitForLogin', 'exit'],
  entryPoint: ['handleNativeEntry'],
  messageAttachment: ['createNewItem', 'editItem', 'downloadItem'],
  alert: ['apiErrorAlert'],
};

/**
 * Offered only by a phone that was given an answer for them. With the first the page would alert
 * twice; with the second the host, not the page, would choose the pupil of a class device.
 */
const ON_REQUEST = ['apiErrorAlert', 'getClassCodeStudentId'];

/** What the messaging page asks of the native app, besides who is signed in and attachments. */
export function messagingAnswers(givenAnswers: object = {}): Answers {
  const isOffered = (action: string) => !ON_REQUEST.includes(action) || action in givenAnswers;
  return {
    fetchSupportedHandlers: () =>
      Object.fromEntries(
        Object.entries(SUPPORTED_HANDLERS).map(([name, actions]) => [
          name,
          actions.filter(isOffered),
        ]),
      ),
    getAppConfig: () => ({
      buildType: 'debug',
      rozaApiEndpoint: 'http://localhost:7999',
      isClassApp: true,
      version: '1.0',
      build: '1',
      osMajorNumber: 14,
    }),
    handleNativeEntry: () => ({}),
  };
}
