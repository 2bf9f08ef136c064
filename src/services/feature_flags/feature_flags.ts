import { type Action, createHook, createStateHook, createStore } from 'react-sweet-state';
import type { RequestState } from '../request_state';
import { NOT_LOADING } from '../request_state';
import { get } from '../rest/rest_client';

/** By the server's names. A flag that is not set is left to its reader. */
export type FeatureFlagMap = Record<string, boolean | number | string | undefined>;

interface FeatureFlagsState {
  requestState: RequestState;
  /** None until the first load has succeeded. */
  featureFlags?: FeatureFlagMap;
  /** How many maps have come for the person who is signed in. */
  deliveryCount: number;
}

type Thunk<Result = void> = Action<FeatureFlagsState, unknown, Result>;

/** Does nothing while a load is running. */
const load =
  (): Thunk<Promise<void>> =>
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
      deliveryCount: getState().deliveryCount + (error ? 0 : 1),
    });
  };

const actions = {
  load,
  /** The flags stay known, but none is set. */
  clearUserData:
    (): Thunk =>
    ({ getState, setState }) => {
      const names = Object.keys(getState().featureFlags ?? {});
      setState({
        requestState: NOT_LOADING,
        featureFlags: Object.fromEntries(names.map((name) => [name, undefined])),
        deliveryCount: 0,
      });
    },
  /** Flags don't depend on the role. */
  clearRoleData:
    (_role?: string): Thunk =>
    () => {},
};

const initialState: FeatureFlagsState = { requestState: NOT_LOADING, deliveryCount: 0 };

const FeatureFlagsStore = createStore({ name: 'featureFlags', initialState, actions });

export const useLoadedFeatureFlags = createHook(FeatureFlagsStore, {
  selector: ({ featureFlags }) => featureFlags,
});

/** Zero while the map is none that a load delivered. */
export const useFeatureFlagDeliveryCount = createStateHook(FeatureFlagsStore, {
  selector: ({ deliveryCount }) => deliveryCount,
});

export const useFeatureFlagsRequest = createHook(FeatureFlagsStore, {
  selector: ({ requestState }) => requestState,
});

export const useLoadedFeatureFlag = createHook(FeatureFlagsStore, {
  selector: ({ featureFlags }, serverName: string | undefined) =>
    serverName ? featureFlags?.[serverName] : undefined,
});
