/*
 * Runs the request hooks against a platform opened afresh for each test and follows a failure to
 * whoever shows it: the native host once it has registered for alerts, else the page's own alert
 * context. Failures are queued with failNext before a hook runs, and the requests the platform
 * received are read back to check what was sent. The host registration, the Android bridge and the
 * service address are shared by the tests, so they are set or cleared around each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { commands } from 'vitest/browser';
import { mountHook } from '../../../tests/mount_hook';
import { nativeBridgeMessageHandler as host } from '../../bridge/native_bridge';
import { ServiceSettings } from '../../bridge/service_settings';
import { useApiPostWithAlert } from '../alerting_requests';
import { ApiErrorAlertContext, type PresentApiError } from './api_error_alert';
import { useGet } from './use_fetch';

const PATH = '/api/person/list';

let origin: string;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  origin = await commands.openPlatform({
    rest: { [`GET ${PATH}`]: 'all', [`POST ${PATH}`]: 'all' },
  });
  ServiceSettings.apiBase = origin;
});

afterEach(async () => {
  host.register({});
  delete window.androidBridge_alert;
  vi.restoreAllMocks();
  await commands.closePlatform(origin);
});

const queries = async () => (await commands.requestsTo(origin)).map(({ query }) => query);

test('a host that can is asked once about each failure, and its answer is followed', async () => {
  const questions: { messageId: string; parameters: unknown }[] = [];
  window.androidBridge_alert = { postMessage: (text) => questions.push(JSON.parse(text)) };
  host.register({ alert: ['apiErrorAlert'] });
  // Two failures are needed: one for the run itself and one for the retry that the host's first
  // answer starts.
  await commands.failNext(origin, { of: PATH, status: 502, times: 2 });
  const onCancel = vi.fn();
  const screen = mountHook(() => useGet(PATH, { page: 1 }, 'pageLoad', onCancel));

  // The page given to the hook and this order are merged, while a value that is the text
  // "undefined" is dropped, which leaves page=1 and order=name.
  await screen.latest().run({ order: 'name', filter: 'undefined' });
  await expect.poll(() => questions).toHaveLength(1);
  expect(questions[0]?.parameters).toEqual({
    requestReason: 'pageLoad',
    errorTitle: { key: 'genericErrorTitle' },
    errorMessage: { key: 'genericErrorMessage', options: { error: '502 Bad Gateway' } },
    suggestedAction: 'retry',
  });
  // A redraw keeps the same failure object, so it is no reason to ask the host again.
  screen.redraw();
  host.respond(questions[0]?.messageId ?? '', 'retry');
  await expect.poll(() => questions).toHaveLength(2);
  expect(onCancel).not.toHaveBeenCalled();
  host.respond(questions[1]?.messageId ?? '', 'cancel');
  await expect.poll(() => onCancel.mock.calls).toHaveLength(1);
  const query = { page: '1', order: 'name' };
  expect(await queries()).toEqual([query, query]);
  screen.unmount();
});

test('the page shows each failure once, and its retry sends the same again', async () => {
  const alerts: Parameters<PresentApiError>[] = [];
  const onCancel = vi.fn();
  const present: PresentApiError = (...alert) => {
    alerts.push(alert);
    return () => {};
  };
  const mountRequest = (reason: 'userAction' | 'backgroundAction') =>
    mountHook(
      () => useApiPostWithAlert(PATH, undefined, reason, () => onCancel()),
      (user) => <ApiErrorAlertContext value={present}>{user}</ApiErrorAlertContext>,
    );
  // Used up in this order: the background run, the user's run, and the retry of the user's run.
  await commands.failNext(origin, { of: PATH, errorCode: 7, times: 3 });
  const unasked = mountRequest('backgroundAction');
  const screen = mountRequest('userAction');

  await unasked.latest().run();
  await screen.latest().run({ id: 1 }, undefined, undefined, '{"a":1}');
  screen.redraw();
  await expect.poll(() => alerts).toHaveLength(1);
  const [reason, error, retry, onClose] = alerts[0] ?? [];
  expect([reason, error?.code]).toEqual(['userAction', 7]);
  // Retrying and closing are separate callbacks. Closing with true says that a retry is on its
  // way, so onCancel must stay uncalled.
  retry?.();
  onClose?.(true);
  await expect.poll(() => alerts).toHaveLength(2);
  expect(onCancel).not.toHaveBeenCalled();
  alerts[1]?.[3]?.(false);
  expect(onCancel).toHaveBeenCalledOnce();
  const sent = (await commands.requestsTo(origin)).map(({ query, body }) => [query, body]);
  // The first request is the background run, which has no fields of its own. The other two must be
  // equal, as the retry repeats both parameters and body.
  expect(sent.slice(1)).toEqual([
    [{ id: '1' }, '{"a":1}'],
    [{ id: '1' }, '{"a":1}'],
  ]);
  unasked.unmount();
  screen.unmount();
});

test('a run that a newer one has overtaken leaves no trace', async () => {
  await commands.failNext(origin, { of: PATH, waitMs: 200, status: 500 });
  const screen = mountHook(() => useGet(PATH));
  const slow = screen.latest().run();
  // The first run must have reached the platform before the second starts, or the second could
  // take the delayed failure.
  await expect.poll(queries).toHaveLength(1);
  await screen.latest().run();
  const settled = { isLoading: false, data: { result: 'all' } };
  await expect.poll(screen.latest).toMatchObject(settled);
  // Only after the overtaken run has ended can the check below show that its error was thrown
  // away.
  await slow;
  screen.redraw();
  expect(screen.latest()).toMatchObject(settled);
  screen.unmount();
});
