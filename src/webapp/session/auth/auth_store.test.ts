import { defaultRegistry } from 'react-sweet-state';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { commands } from 'vitest/browser';
import { mountHook } from '../../../../tests/mount_hook';
import { NativeBridge } from '../../../bridge/native_bridge';
import { ServiceSettings } from '../../../bridge/service_settings';
import { OV_CLASS_USER_ID_KEY } from '../../../bridge/session_keys';
import { getClassCodeStudentId, getToken } from '../../../bridge/token';
import { NOT_LOADING } from '../../../services/request_state';
import { ANSWER_TIMEOUT_MS } from '../../../services/rest/deadline';
import { AuthStore } from './auth_store';
import { useClasses } from './use_auth';

const PASSWORD = 'bean-stalk';

let origin: string;

beforeEach(async () => {
  origin = await commands.openPlatform();
  ServiceSettings.apiBase = origin;
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

afterEach(async () => {
  vi.useRealTimers();
  localStorage.clear();
  sessionStorage.clear();
  vi.restoreAllMocks();
  await commands.closePlatform(origin);
});

/** The store of a page that has just been opened. */
async function openPage(loader: 'load' | 'loadUsingFalvendoAuth' = 'load') {
  defaultRegistry.stores.clear();
  const { actions, storeState } = defaultRegistry.getStore(AuthStore);
  const clear = { userData: vi.fn(), roleData: vi.fn() };
  await actions[loader](clear.userData, clear.roleData);
  return { ...actions, state: storeState.getState, clear };
}

test('a sign-in that failed is tried again, lasts over a reload, and ends without a trace', async () => {
  const page = await openPage();
  await commands.failNext(origin, { of: '/api/auth/login', status: 500 });
  const wish = { assignActivity: true };
  const first = page.login('teacher', 'ada@school.example', PASSWORD, wish);
  await expect(page.login('teacher', 'a', 'b')).rejects.toThrow('loginRequest is already loading');
  await first;
  expect(page.state()).toMatchObject({ status: 'LOGGED_OUT', loginRequest: { isLoading: false } });
  expect(JSON.stringify(vi.mocked(console.error).mock.calls)).not.toContain(PASSWORD);
  await page.state().loginRequest.retry?.();
  expect(page.state()).toMatchObject({
    status: 'AUTHED_USER',
    authRole: 'teacher',
    afterLoginContext: wish,
  });

  const reloaded = await openPage();
  expect(reloaded.state().authUser?.display_name).toBe('Ada Marsh');
  reloaded.logout();
  expect(reloaded.state()).toMatchObject({ status: 'LOGGED_OUT', authUser: undefined });
  expect([localStorage.length, sessionStorage.length]).toEqual([0, 0]);
  expect(reloaded.clear.userData).toHaveBeenCalledOnce();
  expect(reloaded.logout).toThrow("can't logout in status LOGGED_OUT");
});

test('a list of the person that is none costs nothing else', async () => {
  const page = await openPage();
  await page.login('teacher', 'ada@school.example', PASSWORD);
  const sound = { person_id: 'ada', attends: { objects: [{ class_id: 'bees' }] } };
  const auth_user = {
    ...sound,
    seen_feature_nux: 7,
    teaches: { objects: 'none' },
    attends: { objects: [5, ...sound.attends.objects] },
  };
  const body = JSON.stringify({ status: 'OK', response: { auth_user } });
  await commands.failNext(origin, { of: '/api/auth/auth_or_class_user_info', body });
  expect((await openPage()).state().authUser).toEqual(sound);
});

test('a host that never tells the token ends in a failure, and signs nobody out', async () => {
  localStorage.setItem('draft', 'Kept');
  vi.spyOn(NativeBridge, 'canSendMessage').mockReturnValue(true);
  vi.spyOn(NativeBridge, 'sendMessage').mockReturnValue(new Promise(() => {}));
  vi.useFakeTimers();
  const opening = openPage();
  await vi.advanceTimersByTimeAsync(ANSWER_TIMEOUT_MS);
  expect((await opening).state().loadAuthRequest.error?.suggestedAction).toBe('retry');
  expect(localStorage.getItem('draft')).toBe('Kept');
});

test('an error of the host deletes nothing, and if it goes on people can sign in', async () => {
  await (await openPage()).login('teacher', 'ada@school.example', PASSWORD);
  localStorage.setItem('draft', 'Kept');
  sessionStorage.setItem(OV_CLASS_USER_ID_KEY, 'person.pupil-2');
  let hostToken = await getToken();
  let failures = 1;
  vi.spyOn(NativeBridge, 'canSendMessage').mockReturnValue(true);
  vi.spyOn(NativeBridge, 'sendMessage').mockImplementation(async ({ action }): Promise<never> => {
    if (action !== 'getAuthToken') return undefined as never;
    if (failures-- > 0) throw { kind: 'error' };
    return hostToken as never;
  });
  vi.spyOn(NativeBridge, 'sendIfSupported').mockImplementation((message) => {
    if (message.action === 'clearAuthToken') hostToken = undefined;
    if (message.action === 'storeAuthToken') hostToken = message.parameters?.authToken;
    return true;
  });
  expect((await openPage()).state().authUser?.display_name).toBe('Ada Marsh');

  failures = Number.POSITIVE_INFINITY;
  vi.useFakeTimers();
  const opening = openPage();
  await vi.advanceTimersByTimeAsync(ANSWER_TIMEOUT_MS);
  vi.useRealTimers();
  const page = await opening;
  expect(page.state()).toMatchObject({ status: 'LOGGED_OUT', loadAuthRequest: NOT_LOADING });
  expect([localStorage.getItem('draft'), hostToken]).toEqual(['Kept', expect.any(String)]);
  expect(await getClassCodeStudentId()).toBeUndefined();
  await page.login('student', 'mia@school.example', PASSWORD);
  failures = 0;
  expect((await openPage()).state().authUser?.display_name).toBe('Mia Novak');
});

test('a teacher who views as a pupil sees the classes of both', async () => {
  const page = await openPage();
  await page.login('teacher', 'ada@school.example', PASSWORD);
  const classes = mountHook(useClasses);
  await Promise.all(['class.1', 'class.2', 'class.9'].map((id) => page.loadClassInfo(id)));
  await expect
    .poll(() => classes.latest().map(({ students }) => students?.objects.length))
    .toEqual([3, 2]);

  await page.setSwitchUser('person.pupil-1');
  expect(page.clear.roleData).toHaveBeenCalledOnce();
  await expect.poll(() => classes.latest().map(({ name }) => name)).toEqual(['Class 3b']);
  classes.unmount();
  expect((await openPage('loadUsingFalvendoAuth')).state()).toMatchObject({
    status: 'AUTHED_SWITCH_USER',
    switchUser: { display_name: 'Mia Novak' },
  });
});

test('an answer that comes after the sign-out signs nobody in', async () => {
  const page = await openPage();
  await page.login('teacher', 'ada@school.example', PASSWORD);
  const answer = { status: 'OK', response: { switch_user: { person_id: 'person.pupil-1' } } };
  vi.spyOn(window, 'fetch').mockResolvedValue(Response.json(answer));
  const switching = page.setSwitchUser('person.pupil-1');
  page.logout();
  await switching;
  expect(page.state()).toMatchObject({ status: 'LOGGED_OUT', switchUser: undefined });
});

test('a class signs in by its code, and only its own pupils can be chosen', async () => {
  const page = await openPage();
  await page.classQrLogin('WRONG1');
  expect(page.state().classQrLoginRequest.error).toBeDefined();
  expect(page.state().classTextLoginRequest.error).toBeUndefined();
  await page.classTextLogin('BEANS3');
  expect(() => page.setClassUser('person.pupil-4')).toThrow('not in the class');
  page.setClassUser('person.pupil-2');
  expect((await openPage()).state()).toMatchObject({
    status: 'AUTHED_CLASS_USER',
    authUser: { display_name: 'Omar Haddad' },
  });
});

test("trying an activity as a visitor leaves the teacher's own token in place", async () => {
  const page = await openPage();
  await page.login('teacher', 'ada@school.example', PASSWORD);
  const ownToken = await getToken();
  page.viewAsLoggedOutUser();
  const visitor = await openPage();
  expect(visitor.state()).toMatchObject({ status: 'LOGGED_OUT', switchRole: 'student' });
  await visitor.processTempActivityLogin({ post_id: 'post.1' }, { person_id: 'guest' }, 'guest');
  expect(await getToken()).toBe('guest');
  visitor.logout();
  expect(visitor.clear.userData).toHaveBeenCalledOnce();
  expect((await openPage()).state()).toMatchObject({ status: 'LOGGED_OUT', switchRole: 'student' });
  sessionStorage.clear();
  expect(await getToken()).toBe(ownToken);
});

test('a visitor stays one over a reload, and until a sign-in has succeeded', async () => {
  const page = await openPage();
  const answer = await fetch(
    `${origin}/api/falvendo/post/start_response?post_id=Bugs42&respondent_name=Nora`,
    { method: 'POST' },
  );
  const { temp_user: nora, auth_token: token } = (await answer.json()).response;
  const late = page.classTextLogin('BEANS3');
  await page.processTempActivityLogin({ post_id: 'post.2' }, nora, token);
  await late;

  const reloaded = await openPage();
  const visiting = { status: 'AUTHED_TEMP_ACTIVITY_USER', authUser: { display_name: 'Nora' } };
  expect(reloaded.state()).toMatchObject(visiting);
  await reloaded.login('teacher', 'ada@school.example', 'mistyped');
  expect(reloaded.state()).toMatchObject(visiting);
  await reloaded.login('teacher', 'ada@school.example', PASSWORD);
  expect(reloaded.clear.userData).toHaveBeenCalledOnce();
  expect(reloaded.state()).toMatchObject({ status: 'AUTHED_USER', switchUser: undefined });
  expect((await openPage()).state()).toMatchObject({ authUser: { display_name: 'Ada Marsh' } });
});
