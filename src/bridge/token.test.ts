/*
 * Checks where the sign-in token and the pupil's id come from: the browser storage when no host
 * supports the action, otherwise the host, with its last answers to fall back on. A fake host is
 * made by registering actions and installing a bridge object that answers its messages. The
 * session that the token module keeps in memory outlives a test, since `afterEach` resets only the
 * storages and the host.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { nativeBridgeMessageHandler as host } from './native_bridge';
import {
  LOCAL_STORAGE_KEY,
  OV_CLASS_USER_ID_KEY,
  SESSION_STORAGE_OVERRIDE_KEY,
} from './session_keys';
import {
  clearToken,
  getClassCodeStudentId,
  getRole,
  getToken,
  hasSessionOverrideToken,
  storeClassUserId,
  storeToken,
} from './token';

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  localStorage.setItem(LOCAL_STORAGE_KEY, 'stored');
  sessionStorage.setItem(OV_CLASS_USER_ID_KEY, 'student.1');
});

afterEach(() => {
  host.register({});
  vi.restoreAllMocks();
  localStorage.clear();
  sessionStorage.clear();
  delete window.androidBridge_auth;
});

test('without a host the token of the tab wins until there is a new one for all, or none', async () => {
  await storeToken('for this tab', true);
  expect(localStorage.getItem(LOCAL_STORAGE_KEY)).toBe('stored');
  expect(hasSessionOverrideToken()).toBe(true);
  expect(await getToken()).toBe('for this tab');
  await storeToken('for all');
  expect(await getToken()).toBe('for all');
  expect(await getClassCodeStudentId()).toBe('student.1');
  expect(await getRole()).toBeUndefined();
  await clearToken();
  expect(await getToken()).toBeUndefined();
});

const FAILURE = { kind: 'error' };

/** What a host with these actions answers from now on, to every question. */
function answerAll(answer: unknown, ...actions: string[]): void {
  host.register({ auth: actions });
  window.androidBridge_auth = {
    // The answer comes in a microtask, after `postMessage` has returned, and carries the id of the
    // message that it belongs to.
    postMessage: (text) => queueMicrotask(() => host.respond(JSON.parse(text).messageId, answer)),
  };
}

test.each([
  ['fails', FAILURE],
  ['has none', null],
])(
  'a host that %s gives no token, but the student id of the page still holds',
  async (_, answer) => {
    answerAll(answer, 'getAuthToken', 'getClassCodeStudentId');
    // No token is left in memory because the test above ended with `clearToken`; otherwise a
    // failing host would bring that one back.
    expect(await getToken()).toBeFalsy();
    expect(await getClassCodeStudentId()).toBe('student.1');
  },
);

test('while a host fails the last token and pupil hold, but only for the one who is signed in', async () => {
  const actions = ['getAuthToken', 'storeAuthToken', 'clearAuthToken', 'getClassCodeStudentId'];
  const identity = () => Promise.all([getToken(), getClassCodeStudentId()]);
  answerAll('first', ...actions);
  expect(await identity()).toEqual(['first', 'first']);
  answerAll(FAILURE, ...actions);
  expect(await identity()).toEqual(['first', 'first']);

  answerAll('second', ...actions);
  // Both requests are under way in the old session when `storeToken` starts a new one. They still
  // resolve to 'first', and their late answer isn't kept as the new session's pupil.
  const late = identity();
  sessionStorage.clear();
  await storeToken('second');
  expect(await late).toEqual(['first', 'first']);
  answerAll(FAILURE, ...actions);
  expect(await identity()).toEqual(['second', undefined]);
  // A pupil chosen in the page outranks the host, whose 'first' now changes only the token.
  storeClassUserId('chosen');
  answerAll('first', ...actions);
  expect(await identity()).toEqual(['first', 'chosen']);
  await clearToken();
  // `clearToken` leaves the chosen pupil in the session storage, so that has to be emptied here
  // for both to be undefined.
  sessionStorage.clear();
  answerAll(FAILURE, ...actions);
  expect(await identity()).toEqual([undefined, undefined]);
});

test('a host that keeps the token keeps it alone, and may refuse without a fault in the page', async () => {
  const rejected = vi.fn((event: Event) => event.preventDefault());
  window.addEventListener('unhandledrejection', rejected);
  host.register({ auth: ['storeAuthToken', 'clearAuthToken'] });
  await storeToken('new', true);
  await clearToken();
  // An unhandled rejection is reported with a delay, so the listener stays for a while before it
  // is removed.
  await new Promise((resolve) => setTimeout(resolve, 20));
  window.removeEventListener('unhandledrejection', rejected);
  expect(rejected).not.toHaveBeenCalled();
  expect(sessionStorage.getItem(SESSION_STORAGE_OVERRIDE_KEY)).toBeNull();
  expect(localStorage.getItem(LOCAL_STORAGE_KEY)).toBe('stored');
});
