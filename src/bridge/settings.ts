/*
 * Decides which GraphQL environment the web app talks to and gives components its addresses. The
 * tab's stored choice makes the first record, which the host's configuration may override before
 * the store takes it over. From then on the actions change the store and the session storage
 * together. The hook's selector works out the addresses from the state, so they are not kept in
 * it.
 */
import { type Action, createHook, createStore } from 'react-sweet-state';
import { readStored, writeStored } from '../basics/browser_storage';
import type { ValueOf } from '../basics/value_of';
import { ServiceSettings } from './service_settings';

const GQL_ENVS = ['local', 'dev', 'pr', 'latest', 'beta', 'sec', 'prod'] as const;

export type GqlEnv = (typeof GQL_ENVS)[number];

/** @public */
export const BuildType = {
  Debug: 'debug',
  Beta: 'beta',
  Release: 'release',
  TestFlight: 'testFlight',
} as const;

/** What the host answers to "getAppConfig". */
export interface NativeAppConfig {
  buildType: ValueOf<typeof BuildType>;
  /** The web-app origin that the host's build belongs to. */
  rozaApiEndpoint?: string;
  isClassApp: boolean;
  version: string;
  build: string;
  osMajorNumber: number;
}

export interface Settings {
  gqlEnv: GqlEnv;
  prNumber?: string;
  nativeAppConfig?: NativeAppConfig;
}

const GQL_ENV_KEY = 'gqlEnv';
const PR_NUMBER_KEY = 'prNumber';

/** The store takes this record as its first state. Until then `initSettings` may complete it. */
const settings: Settings = {
  gqlEnv: readGqlEnv(),
  prNumber: readStored('session', PR_NUMBER_KEY) || undefined,
};

/**
 * Runs while the module loads, so the list and the key it uses must stand above the record that
 * calls it. A stored value outside the list, or none, gives 'prod'.
 */
function readGqlEnv(): GqlEnv {
  const stored = readStored('session', GQL_ENV_KEY);
  return GQL_ENVS.find((env) => env === stored) ?? 'prod';
}

function gqlEnvOfOrigin(origin: string): GqlEnv {
  const { latest, qa1, qa2, beta, sec } = ServiceSettings.webAppOrigins;
  if (origin.includes(':7999')) return 'local';
  if ([latest, qa1, qa2].includes(origin)) return 'latest';
  if (origin === beta) return 'beta';
  if (origin === sec) return 'sec';
  return 'prod';
}

const TEST_BUILDS: string[] = [BuildType.Debug, BuildType.Beta, BuildType.TestFlight];

/** Called once at start-up, before anything reads the store. */
export function initSettings(nativeAppConfig?: NativeAppConfig): Settings {
  if (!nativeAppConfig) return settings;
  settings.nativeAppConfig = nativeAppConfig;
  const { buildType, rozaApiEndpoint } = nativeAppConfig;
  // A release build, or a host that names no origin, keeps the environment read from the tab. An
  // override isn't written to the session storage.
  if (rozaApiEndpoint && TEST_BUILDS.includes(buildType)) {
    settings.gqlEnv = gqlEnvOfOrigin(rozaApiEndpoint);
  }
  return settings;
}

const actions = {
  /** The choice lasts as long as the tab. */
  setGqlEnv:
    (gqlEnv: GqlEnv): Action<Settings> =>
    ({ setState }) => {
      if (!GQL_ENVS.includes(gqlEnv)) {
        const names = GQL_ENVS.join(',');
        console.warn(`Cannot set gql env to invalid env ${gqlEnv}, must be one of ${names}`);
        return;
      }
      setState({ gqlEnv });
      writeStored('session', GQL_ENV_KEY, gqlEnv);
    },
  setPrNumber:
    (prNumber: string): Action<Settings> =>
    ({ setState }) => {
      setState({ prNumber });
      writeStored('session', PR_NUMBER_KEY, prNumber);
    },
};

/** An environment without addresses of its own is served by production. */
function withEndpoints(state: Settings) {
  const { gqlEnv, prNumber } = state;
  const { [gqlEnv]: own, prod } = ServiceSettings.gqlEndpoints;
  const ownAddress = (address: string) => {
    if (gqlEnv !== 'pr') return address;
    // The replacement is a function, since a string would have patterns such as `$&` expanded.
    // Without a number the result is empty, and `||` below takes the production address.
    return prNumber ? address.replace('{number}', () => prNumber) : '';
  };
  return {
    ...state,
    gqlHttpUrl: ownAddress(own.httpUrl) || prod.httpUrl,
    gqlWsUrl: ownAddress(own.wsUrl) || prod.wsUrl,
  };
}

export const useSettings = createHook(
  createStore({ name: 'settings', initialState: settings, actions }),
  { selector: withEndpoints },
);
