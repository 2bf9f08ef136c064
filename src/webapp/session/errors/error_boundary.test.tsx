/*
 * Checks that the error boundary recovers from a store error that passes, shows its error screen
 * for one that persists or for any other error, and reports what it catches. A child component
 * throws on demand, while a mocked `fetch` stands in for the report server and counts the reports.
 * The second test spaces two store errors apart to show that one recovery does not use up the
 * next.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { mount } from '../../../../tests/mount';
import { ServiceSettings } from '../../../bridge/service_settings';
import { StoreError } from '../../../services/store_error';
import { ErrorBoundary } from './error_boundary';
import { setUpErrorReporting } from './error_reporting';

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const FALLBACK = 'Uh oh. Something went wrong.';
const storeError = new StoreError('auth', 'load', 'too early');

/**
 * Asks again at each render, so a test can let one render fail and a later one succeed.
 */
function Child({ errorNow }: { errorNow(): Error | undefined }) {
  const error = errorNow();
  if (error) throw error;
  return 'Working';
}

// The child throws while fewer than `failureCount` reports have been sent. With 1, the first
// report ends the failure, and a new attempt would succeed; the last row still expects the error
// screen, which shows that other errors get no such attempt. With infinity the attempt fails as
// well, which makes two reports.
test.each([
  ['a store error that passes', storeError, 1, 'Working', 1],
  ['a store error that stays', storeError, Number.POSITIVE_INFINITY, FALLBACK, 2],
  ['any other error', new Error('broken'), 1, FALLBACK, 1],
])(
  'after %s the page recovers or shows its error screen',
  async (_, error, failureCount, shown, reportCount) => {
    // React logs caught errors to the console; this keeps them out of the test output.
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const fetch = vi.spyOn(window, 'fetch').mockResolvedValue(new Response());
    ServiceSettings.errorReportsAddress = '/reports';
    setUpErrorReporting('prod', 'android/App/1/2');

    const { host, unmount } = mount(
      <ErrorBoundary>
        <Child errorNow={() => (fetch.mock.calls.length < failureCount ? error : undefined)} />
      </ErrorBoundary>,
    );
    await expect.poll(() => host.textContent).toContain(shown);
    expect(fetch).toHaveBeenCalledTimes(reportCount);
    expect(JSON.parse(String(fetch.mock.calls[0]?.[1]?.body))).toMatchObject({
      error: String(error),
      release: 'android/App/1/2',
      extra: { componentStack: expect.stringContaining('Child') },
    });
    unmount();
  },
);

test('a later store error is survived as the first was', async () => {
  // Only `Date` is faked. `expect.poll` needs real timers to go on checking.
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const errors: Error[] = [];
  const page = () => (
    <ErrorBoundary>
      <Child errorNow={() => errors.pop()} />
    </ErrorBoundary>
  );
  const { host, update, unmount } = mount(page());
  for (const _ of ['first', 'second']) {
    // React renders what fails a second time, before it gives up.
    errors.push(storeError, storeError);
    update(page());
    // The text alone would prove nothing, as it reads the same before the failure. The empty array
    // shows that both errors were really thrown.
    await expect.poll(() => [host.textContent, errors.length]).toEqual(['Working', 0]);
    // Puts a minute between the two errors by the clock, without waiting for it.
    vi.setSystemTime(Date.now() + 60_000);
  }
  unmount();
});
