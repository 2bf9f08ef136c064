import { useEffect } from 'react';
import {
  type Action,
  type ActionThunk,
  type BoundActions,
  createActionsHook,
  createHook,
  createStore,
  type HookFunction,
  type Selector,
  type Store,
} from 'react-sweet-state';
import { StoreError } from '../store_error';
import { type GqlPost, useGqlPost } from './gql_api';

/** Where a store's actions find `gqlPost`. The store's hook puts it into the state. */
export interface GqlState {
  gqlPost?: GqlPost;
}

export function requireGqlPost({ gqlPost }: GqlState, storeName: string): GqlPost {
  if (!gqlPost) throw new StoreError(storeName, 'gqlPost', 'no hook of the store is mounted');
  return gqlPost;
}

type StoreActions<State> = Record<string, ActionThunk<State, never>>;

const setGqlPost =
  <State extends GqlState>(gqlPost: GqlPost): Action<State> =>
  ({ getState, setState }) => {
    if (getState().gqlPost !== gqlPost) setState({ gqlPost } as Partial<State>);
  };

type GqlActions<State extends GqlState> = { _setGqlPostFunction: typeof setGqlPost<State> };

/** A named store whose actions can post GraphQL. */
export function createGqlStore<State extends GqlState, Actions extends StoreActions<State>>({
  name,
  initialState,
  actions,
}: {
  name: string;
  initialState: State;
  actions: Actions;
}): Store<State, Actions & GqlActions<State>> {
  return createStore({
    name,
    initialState,
    actions: { ...actions, _setGqlPostFunction: setGqlPost<State> },
  });
}

/** The store's hook. It keeps the store's `gqlPost` at the address in the settings. */
export function createGqlHook<
  State extends GqlState,
  Actions extends StoreActions<State> & GqlActions<State>,
  Selected = State,
  Argument = void,
>(
  store: Store<State, Actions>,
  options?: { selector: Selector<State, Argument, Selected> },
): HookFunction<Selected, BoundActions<State, Actions>, Argument> {
  const useStore = createHook(store, options);
  const useGqlActions = createActionsHook<State, GqlActions<State>>(store);
  return (...args) => {
    const { _setGqlPostFunction } = useGqlActions();
    const { gqlPost } = useGqlPost();
    useEffect(() => {
      _setGqlPostFunction(gqlPost);
    }, [_setGqlPostFunction, gqlPost]);
    return useStore(...args);
  };
}

/** A hook for the actions alone: they never change, so it causes no render. */
export function createGqlActionsHook<
  State extends GqlState,
  Actions extends StoreActions<State> & GqlActions<State>,
>(store: Store<State, Actions>) {
  const useNoState = createGqlHook(store, { selector: () => null });
  return () => useNoState()[1];
}
