/*
 * Drives the tracking hooks through mounted components and checks both ends: what listeners hear
 * and what would go out over the network. `fetch` is replaced for the whole file, so the records
 * are read back from the bodies of its calls. Whether analytics is on, the key and the user id
 * live in modules, so each test starts from the state that `beforeEach` restores.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { mount } from '../../../tests/mount';
import { ServiceSettings } from '../../bridge/service_settings';
import {
  addTrackingListener,
  initAnalytics,
  trackApp,
  trackScreen,
  useTracking,
  useTrackingUserId,
  useTrackingUserProperty,
} from './tracking';

const sent = vi.spyOn(window, 'fetch').mockResolvedValue(new Response());
vi.spyOn(console, 'log').mockImplementation(() => {});
/**
 * Reads the bodies back from JSON, so a property that was `undefined` is absent here while `null`
 * is kept.
 */
const sentRecords = () => sent.mock.calls.map(([, request]) => JSON.parse(String(request?.body)));

beforeEach(() => {
  Object.assign(ServiceSettings, {
    analyticsAddress: 'https://events.example',
    analyticsKey: 'production',
    analyticsTestKey: 'test',
  });
  // Switching off first matters: `initAnalytics(true)` does nothing while analytics is already on,
  // so the next test would otherwise keep the earlier client and user id.
  initAnalytics(false);
  sent.mockClear();
});

function Send({ onSend }: { onSend?: (text: string) => number }) {
  const handler = useTracking().instrument('send', onSend, { textLength: 2 });
  return <button type="button" onClick={() => results.push(handler('hi'))} />;
}
const results: unknown[] = [];
const Page = trackApp('messaging', 'android')(trackScreen('conversations')(Send));

function SignedIn({ as }: { as?: string }) {
  useTrackingUserId('p1');
  useTrackingUserProperty('authRole', as);
  return <Page />;
}

test('an event carries what its surroundings say, and reaches listeners with analytics off', () => {
  const heard = vi.fn();
  const stopListening = addTrackingListener(heard);
  mount(<Page onSend={(text) => text.length} />)
    .host.querySelector('button')
    ?.click();
  // Without a handler the event is still tracked, and the instrumented call returns `undefined`.
  mount(<Page />)
    .host.querySelector('button')
    ?.click();
  stopListening();
  expect(results).toEqual([2, undefined]);
  const properties = { app: 'messaging', platform: 'android', screen: 'conversations' };
  const expected = ['send', { ...properties, textLength: 2 }];
  expect(heard.mock.calls).toEqual([expected, expected]);
  expect(sent).not.toHaveBeenCalled();
});

test('analytics keep the key they were started with, and send and clear a user property once', async () => {
  initAnalytics(true);
  // Ignored, as analytics is already on: the key stays the one picked for the default `local`.
  initAnalytics(true, 'prod');
  const { host, update } = mount(<SignedIn as="teacher" />);
  // The same role again leaves the effect's dependencies unchanged, so no second record is sent.
  // The list below must match in length, so an extra one would fail.
  update(<SignedIn as="teacher" />);
  host.querySelector('button')?.click();
  update(<SignedIn />);
  await expect
    .poll(sentRecords)
    .toMatchObject([
      { apiKey: 'test', userId: 'p1', userProperties: { authRole: 'teacher' } },
      { apiKey: 'test', userId: 'p1', eventType: 'send', eventProperties: { textLength: 2 } },
      { userProperties: { authRole: null } },
    ]);
});
