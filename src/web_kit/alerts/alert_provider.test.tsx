/*
 * Tries the alert provider in a browser: alerts are raised through the hooks, buttons are pressed
 * by their labels, and the tests check what is still shown and which callbacks ran. A provider
 * with mocked `logout` and `goBack` is mounted before each test and shared through variables. The
 * later tests mount another for the hook that they try, and feed it by changing local variables
 * before a redraw.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { mountHook } from '../../../tests/mount_hook';
import { NOT_LOADING, type RequestState } from '../../services/request_state';
import { ApiError, type RequestReason, type SuggestedAction } from '../../services/rest/api_error';
import { useApiErrorAlert } from '../../services/rest/api_error_alert';
import { AlertProvider } from './alert_provider';
import { type Alerts, useAlert } from './use_alert';
import { useRequestStateErrorAlert } from './use_request_state_error_alert';

let logout: (() => void) | undefined;
let goBack: () => void;
let alerts: Alerts;
let end: () => void;

beforeEach(() => {
  logout = vi.fn();
  goBack = vi.fn();
  const { latest, unmount } = mountHook(useAlert, (user) => (
    <AlertProvider logout={logout} goBack={goBack}>
      {user}
    </AlertProvider>
  ));
  // Taken once, since the provider memoizes these functions and they go on working through its
  // later renders.
  alerts = latest();
  end = unmount;
});

afterEach(() => end());

const press = (label: string) => userEvent.click(page.getByRole('button', { name: label }));
/**
 * Undefined when no dialog is open, which is how the tests see that the alerts are gone.
 */
const shownTitle = () => document.querySelector('[role=dialog] h2')?.textContent;
const shownButtons = () =>
  [...document.querySelectorAll('[role=dialog] button')].map(({ textContent }) => textContent);

/**
 * Each call makes a new error object, but the texts are equal, so the provider answers such alerts
 * together.
 */
const failure = (suggestedAction?: SuggestedAction) =>
  new ApiError('refused', { suggestedAction, uiTitle: { key: 'genericErrorTitle' } });

// The last row suggests nothing, so the alert has no buttons of its own and the dialog adds "OK".
test.each<[RequestReason, SuggestedAction | undefined, boolean, string[]]>([
  ['userAction', 'retry', true, ['Cancel', 'Retry']],
  ['userAction', 'retry', false, ['Cancel']],
  ['pageLoad', 'retry', true, ['Go Back', 'Retry']],
  ['pageLoad', 'cancel', true, ['Go Back']],
  ['userAction', 'logout', true, ['Sign In']],
  ['userAction', undefined, true, ['OK']],
])(
  'after a %s whose failure suggests %s (can be retried: %s) the buttons are %j',
  async (reason, action, canRetry, labels) => {
    const retry = vi.fn();
    const onClose = vi.fn();
    alerts.presentApiError(reason, failure(action), canRetry ? retry : undefined, onClose);
    await expect.poll(shownButtons).toEqual(labels);
    expect(shownTitle()).toBe('Sorry, something went wrong.');
    // The last label is "Retry" wherever that is offered, and otherwise the only button.
    const pressed = labels.at(-1) ?? '';
    await press(pressed);
    expect(shownTitle()).toBeUndefined();
    expect(onClose).toHaveBeenCalledExactlyOnceWith(pressed === 'Retry');
    expect(retry).toHaveBeenCalledTimes(pressed === 'Retry' ? 1 : 0);
    expect(logout).toHaveBeenCalledTimes(pressed === 'Sign In' ? 1 : 0);
    // Polled because the provider puts the step back into a timeout, after the alert has closed.
    await expect.poll(() => goBack).toHaveBeenCalledTimes(pressed === 'Go Back' ? 1 : 0);
  },
);

test('an alert that a button raises stays; one that others cover comes back, and is answered', async () => {
  const onClose = vi.fn();
  alerts.presentAlert({ title: 'First', onClose });
  // "Delete" adds the offline alert while its own dialog is still open. The list goes from First,
  // Delete? to First, Delete?, offline, and closing removes just the middle one. Escape then
  // uncovers First.
  alerts.presentConfirmationAlert('Delete?', () => alerts.presentOfflineErrorAlert(), 'Delete');
  await expect.poll(shownButtons).toEqual(['Cancel', 'Delete']);
  await press('Delete');
  expect(shownTitle()).toBe('No Internet Connection');
  await userEvent.keyboard('{Escape}');
  expect(shownTitle()).toBe('First');
  expect(onClose).not.toHaveBeenCalled();
  await press('OK');
  expect(shownTitle()).toBeUndefined();
  expect(onClose).toHaveBeenCalledOnce();
});

// The numbers are the retries expected of each request, and the last column is the title shown
// afterwards. "Go Back" leaves the page, so it closes the unrelated alert as well.
test.each([
  ['userAction', 'Retry', 1, 'Other'],
  ['userAction', 'Cancel', 0, 'Other'],
  ['pageLoad', 'Go Back', 0, undefined],
] as const)(
  'of requests that fail together in a %s, one "%s" answers all',
  async (reason, label, retries, next) => {
    const requests = [1, 2, 3].map(() => ({ retry: vi.fn(), onClose: vi.fn() }));
    // Raised first, so it lies beneath the three failures and shows only when they are gone.
    alerts.presentAlert({ title: 'Other' });
    for (const { retry, onClose } of requests) {
      alerts.presentApiError(reason, failure('retry'), retry, onClose);
    }
    await press(label);
    expect(shownTitle()).toBe(next);
    for (const { retry, onClose } of requests) {
      // The pressed alert runs its retry from the dialog, the other two from the provider's
      // `close`: one call each, not two for the first.
      expect(retry).toHaveBeenCalledTimes(retries);
      expect(onClose).toHaveBeenCalledExactlyOnceWith(retries > 0);
    }
    await expect.poll(() => goBack).toHaveBeenCalledTimes(next ? 0 : 1);
  },
);

test('each error of a request is shown once, however often its screens are drawn', async () => {
  let error = failure('cancel');
  const screen = mountHook(
    () => useApiErrorAlert('userAction', error, () => {}),
    (user) => <AlertProvider>{user}</AlertProvider>,
  );
  await press('Cancel');
  screen.redraw();
  expect(shownTitle()).toBeUndefined();
  // A new error object counts as a new failure, while the redraw above kept the old one.
  error = failure('logout');
  screen.redraw();
  // This provider was given no `logout`, so the button only closes the alert.
  await press('Sign In');
  expect(shownTitle()).toBeUndefined();
  screen.unmount();
});

test('an alert goes when its failure is mended, though not while it is tried again', async () => {
  const failed = { isLoading: false, error: failure('retry') };
  let state: RequestState = failed;
  const screen = mountHook(
    () => {
      useRequestStateErrorAlert('pageLoad', state);
      return useAlert();
    },
    (user) => <AlertProvider>{user}</AlertProvider>,
  );
  // A retry is suggested, but the state holds no function for it, so only the way back is offered.
  await expect.poll(shownButtons).toEqual(['Go Back']);
  // The error is gone from the state here, yet the hook keeps the last one until loading ends.
  state = { isLoading: true };
  screen.redraw();
  expect(shownButtons()).toEqual(['Go Back']);
  state = NOT_LOADING;
  screen.redraw();
  await expect.poll(shownTitle).toBeUndefined();

  state = failed;
  screen.redraw();
  screen.latest().presentAlert({ title: 'Another' });
  await expect.poll(shownTitle).toBe('Another');
  // The mended alert lies under Another and is withdrawn from there, leaving the upper one in
  // place.
  state = NOT_LOADING;
  screen.redraw();
  await press('OK');
  screen.unmount();
});

test('an error is shown once somebody waits for it, and its alert calls the latest retry', async () => {
  const error = failure('retry');
  const [first, latest] = [vi.fn(), vi.fn()];
  // Nobody waits for a background action, so its failure raises no alert until the reason changes.
  let [reason, retry]: [RequestReason, () => void] = ['backgroundAction', first];
  const screen = mountHook(
    () => useApiErrorAlert(reason, error, retry),
    (user) => <AlertProvider>{user}</AlertProvider>,
  );
  reason = 'userAction';
  screen.redraw();
  await expect.poll(shownButtons).toEqual(['Cancel', 'Retry']);
  // Replaced while the alert is already open: the button must call this one, not the one it was
  // raised with.
  retry = latest;
  screen.redraw();
  await press('Retry');
  expect([first.mock.calls.length, latest.mock.calls.length]).toEqual([0, 1]);
  screen.unmount();
});
