import { type Action, createHook, createStore } from 'react-sweet-state';
import { get } from '../rest/rest_client';
import type { RequestState } from '../store_error';

/** By the server's names. A flag that is not set is left to its reader. */
export type FeatureFlagMap = Record<string, boolean | number | string | undefined>;

interface FeatureFlagsState {
  requestState: RequestState;
  /** None until the first load has succeeded. */
  featureFlags?: FeatureFlagMap;
}

type Step<Result = void> = Action<FeatureFlagsState, unknown, Result>;

/** Does nothing while a load is running. */
const load =
  (): Step<Promise<void>> =>
  async ({ getState, setState, dispatch }) => {
    if (getState().requestState.isLoading) return;
    const requestState = { isLoading: true };
    setState({ requestState });
    const { result, error } = await get<FeatureFlagMap>('/api/app/features');
    // Another request state means that the flags were cleared meanwhile: these are someone else's.
    if (getState().requestState !== requestState) return;
    setState({
      requestState: { isLoading: false, error, retry: () => dispatch(load()) },
      featureFlags: error ? getState().featureFlags : result,
    });
  };

const actions = {
  load,
  /** The flags stay known, but none is set. */
  clearUserData:
    (): Step =>
    ({ getState, setState }) => {
      const names = Object.keys(getState().featureFlags ?? {});
      setState({
        requestState: { isLoading: false },
        featureFlags: Object.fromEntries(names.map((name) => [name, undefined])),
      });
    },
  /** Flags don't depend on the role. */
  clearRoleData:
    (_role?: string): Step =>
    () => {},
};

const initialState: FeatureFlagsState = { requestState: { isLoading: false } };

const FeatureFlagsStore = createStore({ name: 'featureFlags', initialState, actions });

export const useLoadedFeatureFlags = createHook(FeatureFlagsStore, {
  selector: ({ featureFlags }) => featureFlags,
});

export const useLoadedFeatureFlag = createHook(FeatureFlagsStore, {
  selector: ({ featureFlags }, serverName: string | undefined) =>
    serverName ? featureFlags?.[serverName] : undefined,
});
