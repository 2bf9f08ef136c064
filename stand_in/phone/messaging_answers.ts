import { HOST_MESSAGES } from '../../src/bridge/host_contract';
import type { Answers } from './answers';

const { viewer, 'drawing canvas': _tool, ...namespaces } = HOST_MESSAGES;

/** The actions of the messaging page, all of which this phone supports. */
export const SUPPORTED_HANDLERS = Object.fromEntries(
  Object.entries(namespaces).map(([namespace, messages]) => [namespace, Object.keys(messages)]),
);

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
