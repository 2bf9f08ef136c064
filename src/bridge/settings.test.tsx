/*
 * Checks which GraphQL environment start-up settles on and which addresses the settings hook then
 * reports. Both tests share one settings record, so their order counts: the last `initSettings`
 * call of the first test ends on 'prod', and the second starts from the production address.
 */
import { afterAll, expect, test, vi } from 'vitest';
import { mountHook } from '../../tests/mount_hook';

// The settings module reads this value while it loads, so it has to be stored before the dynamic
// import; a static import would run first.
sessionStorage.setItem('gqlEnv', 'latest');
const { initSettings, useSettings } = await import('./settings');

afterAll(() => sessionStorage.clear());

const phone = (buildType: 'debug' | 'release', rozaApiEndpoint?: string) => ({
  buildType,
  rozaApiEndpoint,
  isClassApp: true,
  version: '1.0',
  build: '1',
  osMajorNumber: 14,
});

test('a build under test follows its phone app, a released one the choice of the tab', () => {
  expect(initSettings().gqlEnv).toBe('latest');
  expect(initSettings(phone('debug')).gqlEnv).toBe('latest');
  expect(initSettings(phone('release', 'https://beta.orvane.example')).gqlEnv).toBe('latest');
  const envs = [
    'http://10.0.2.2:7999',
    'https://qa2.orvane.example',
    'https://beta.orvane.example',
    'https://sec.orvane.example',
    'https://somewhere.example',
  ].map((origin) => initSettings(phone('debug', origin)).gqlEnv);
  expect(envs).toEqual(['local', 'latest', 'beta', 'sec', 'prod']);
});

test('each environment has its addresses, or those of production', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const settings = mountHook(() => useSettings());
  const [, { setGqlEnv, setPrNumber }] = settings.latest();
  const gqlHttpUrl = () => settings.latest()[0].gqlHttpUrl;
  expect(gqlHttpUrl()).toBe('https://app.orvane.example/ov2_gql');

  setGqlEnv('pr');
  setPrNumber('42');
  await expect.poll(gqlHttpUrl).toBe('https://pr-42.orvane.example/ov2_gql');
  expect(settings.latest()[0].gqlWsUrl).toBe('wss://pr-42.orvane.example/ws');
  expect([sessionStorage.gqlEnv, sessionStorage.prNumber]).toEqual(['pr', '42']);

  // Reflect.apply gets past the parameter type, which would reject 'staging'. The refused value
  // must reach neither the store nor the session storage.
  Reflect.apply(setGqlEnv, undefined, ['staging']);
  expect(warn.mock.calls.flat().join()).toContain(
    'Cannot set gql env to invalid env staging, must be one of local,dev,pr,latest,beta,sec,prod',
  );
  settings.redraw();
  expect([settings.latest()[0].gqlEnv, sessionStorage.gqlEnv]).toEqual(['pr', 'pr']);

  // The PR number is still 42 here, but only 'pr' uses it.
  setGqlEnv('dev');
  await expect.poll(gqlHttpUrl).toBe('https://app.orvane.example/ov2_gql');
});
