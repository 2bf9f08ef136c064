/*
 * Runs the REST client and the file upload against a platform server that is opened anew for each
 * test, then compares what arrived there with what the caller got back. The tests store a token
 * and session keys, plan failures by path, make calls and read the recorded requests in order of
 * arrival. Since `apiBase`, the token and the session storage are shared by the whole page, the
 * tests can't overlap, and the cleanup after one keeps its identity out of the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { commands } from 'vitest/browser';
import type { PlannedFailure } from '../../../stand_in/platform/planned_failures';
import { tokenOf } from '../../../stand_in/platform/school/tokens';
import { ServiceSettings } from '../../bridge/service_settings';
import { OV_CLASS_USER_ID_KEY, OV_SWITCH_USER_ID_KEY } from '../../bridge/session_keys';
import { clearToken, storeToken } from '../../bridge/token';
import { readBuiltInTable } from '../texts/text_tables';
import { isTranslationKey, type TranslationKey } from '../texts/translation_key';
import { ClientNetworkError } from './api_error';
import { api, get, post } from './rest_client';
import { uploadFileToS3 } from './upload_file_to_s3';

const TOKEN_CHECK = '/api/auth/is_token_valid';
const FLAGS = '/api/app/features';

const OK_WITHOUT_USER = '{"status":"OK","response":{}}';

beforeEach(async () => {
  // Failed calls are logged by `failedRequest`; the spy keeps that out of the output and lets the
  // last upload test assert on it.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  ServiceSettings.apiBase = await commands.openPlatform();
});

afterEach(async () => {
  vi.restoreAllMocks();
  sessionStorage.clear();
  await clearToken();
  await commands.closePlatform(ServiceSettings.apiBase);
});

const requests = () => commands.requestsTo(ServiceSettings.apiBase);
const fail = (of: string, how: Omit<PlannedFailure, 'of'>) =>
  commands.failNext(ServiceSettings.apiBase, { of, ...how });

/**
 * The client's own errors carry a translation key, while a title from the server's `error_dict` is
 * plain text and passes through unchanged.
 */
async function inEnglish(text?: TranslationKey | string): Promise<unknown> {
  return isTranslationKey(text) ? (await readBuiltInTable('common'))[text.key] : text;
}

test('a call says who makes it, and parameters travel in the query', async () => {
  await storeToken('T1');
  sessionStorage.setItem(OV_CLASS_USER_ID_KEY, 's1');
  sessionStorage.setItem(OV_SWITCH_USER_ID_KEY, 'p 2');
  // Identity is spread after the caller's parameters, so `s1` replaces `p9`. An undefined value is
  // dropped, but null and arrays go through `String`: `null` and `1,2`.
  await post(TOKEN_CHECK, { user_id: 'p9', a: undefined, b: null, c: [1, 2] });
  // Counts as GraphQL because it contains `/ov2_gql`; the host given here is replaced by
  // `apiBase`, which is why the platform records the call.
  await api('https://elsewhere.example/ov2_gql', { method: 'POST', body: '{"query":"{a}"}' });
  await storeToken('viewAsLoggedOut', true);
  await get(FLAGS, { customHeaders: { 'Content-Type': 'text/plain' } });

  const [rest, gql, signedOut] = await requests();
  expect(rest).toMatchObject({
    method: 'POST',
    headers: { authorization: 'Bearer T1', 'content-type': 'application/json' },
    query: { user_id: 's1', class_user_id: 's1', switch_user_id: 'p 2', b: 'null', c: '1,2' },
  });
  expect(rest).not.toHaveProperty('body');
  expect(rest?.query).not.toHaveProperty('a');
  expect(gql).toMatchObject({
    path: '/ov2_gql',
    headers: { authorization: 'Bearer T1', classcodestudentid: 's1' },
    query: { switch_user_id: 'p 2' },
    body: '{"query":"{a}"}',
  });
  // For GraphQL the student of the class code travels as a header instead of as `user_id`.
  expect(gql?.query).not.toHaveProperty('user_id');
  expect(signedOut?.headers).toMatchObject({ 'content-type': 'text/plain' });
  expect(signedOut?.headers).not.toHaveProperty('authorization');
});

// Rows leave out what equals the defaults below: code -1, as for unreadable JSON, and `retry`, as
// for a 5xx status. 611 is among the codes that mean signed out, 612 is just past them.
test.each([
  { how: 'status 502', failure: { status: 502 }, code: 502, title: 'Sorry, something went wrong.' },
  {
    how: 'status 404',
    failure: { status: 404 },
    code: 404,
    suggestedAction: 'cancel',
    title: 'Sorry, that content could not be found.',
  },
  { how: 'no JSON', failure: { body: '<p>Busy</p>' }, title: 'Uh oh, something went wrong.' },
  { how: 'error 611', failure: { errorCode: 611 }, code: 611, suggestedAction: 'logout' },
  { how: 'error 612', failure: { errorCode: 612 }, code: 612, suggestedAction: 'cancel' },
])(
  'an answer with $how says what the user can do',
  async ({ failure, code = -1, suggestedAction = 'retry', title = 'That did not work' }) => {
    await fail(FLAGS, failure);
    const { error } = await get(FLAGS);
    expect(error).toMatchObject({ code, suggestedAction });
    expect(await inEnglish(error?.uiTitle)).toBe(title);
  },
);

test('an unreachable server asks for a look at the connection', async () => {
  const origin = ServiceSettings.apiBase;
  await commands.closePlatform(origin);
  const { error } = await get(FLAGS);
  expect(error).toBeInstanceOf(ClientNetworkError);
  expect(error?.suggestedAction).toBe('retry');
  expect(await inEnglish(error?.uiTitle)).toBe('Could not connect to Orvane');
  expect(await inEnglish(error?.uiMessage)).toBe(
    'Please check your Internet connection and try again.',
  );
});

// Without a planned failure the check answers for the teacher's token. An OK without
// `auth_user_id` or `auth_class_id` counts as a dead token, just like a failed check.
test.each([
  { check: 'finds a user', failure: undefined, suggestedAction: 'cancel' },
  { check: 'finds nobody', failure: { body: OK_WITHOUT_USER }, suggestedAction: 'logout' },
  { check: 'is refused as well', failure: { status: 403 }, suggestedAction: 'logout' },
])(
  'a refusal leads to one check of the token: when it $check, "$suggestedAction"',
  async ({ failure, suggestedAction }) => {
    await storeToken(tokenOf('person.teacher-1'));
    await fail(FLAGS, { status: 403 });
    if (failure) await fail(TOKEN_CHECK, failure);
    const { error } = await get(FLAGS);
    expect(error).toMatchObject({ code: 403, suggestedAction });
    const calls = (await requests()).map(({ method, path }) => `${method} ${path}`);
    // The check's own 403 must not start another check, or one refusal would lead to a chain of
    // them.
    expect(calls).toEqual([`GET ${FLAGS}`, `POST ${TOKEN_CHECK}`]);
  },
);

test('what the client refuses itself is never sent', async () => {
  // `body` is a reserved key, so the argument is read as a payload and not as parameters. Both
  // calls throw before `fetch`, and `httpApi` turns that into a returned error.
  const [withBody, elsewhere] = await Promise.all([get(FLAGS, { body: '{}' }), get('/assets/a')]);
  expect(withBody.error?.message).toBe("Can't send body with GET request");
  expect(elsewhere.error?.message).toContain('(/assets/a)');
  expect(await requests()).toEqual([]);
});

test('a file goes to storage on its own, with one more try at the second address', async () => {
  await storeToken('T1');
  await fail('/uploads', { status: 500 });
  const captions = 'WEBVTT\n\n00:00.000 --> 00:01.000\nGrüße';
  const { result } = await uploadFileToS3(new File([captions], 'a.b.vtt', { type: 'text/vtt' }));

  const [permission, ...uploads] = await requests();
  expect(permission?.query).toEqual({ file_extension: 'vtt' });
  expect(uploads.map(({ query }) => query.permission)).toEqual(['first', 'retry']);
  for (const { method, body, headers } of uploads) {
    expect([method, body, headers['content-type']]).toEqual(['PUT', captions, 'text/vtt']);
    // `T1` is stored above so that a token sent along to storage would show here.
    expect(headers).not.toHaveProperty('authorization');
  }
  const stored = await fetch(result?.signedUrl ?? '');
  expect(await stored.text()).toBe(captions);
  expect(result?.signedUrl).toContain(result?.s3Id);
});

test('an upload that fails twice is an error, and its address stays out of the console', async () => {
  // Covers both addresses, so no try is left.
  await fail('/uploads', { status: 503, times: 2 });
  const { error } = await uploadFileToS3(new File(['x'], 'photo', { type: 'image/png' }));
  expect(error).toMatchObject({ code: 503, suggestedAction: 'retry' });
  expect((await requests()).map(({ method }) => method)).toEqual(['POST', 'PUT', 'PUT']);
  expect(console.error).not.toHaveBeenCalled();
});
