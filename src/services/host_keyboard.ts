import { useCallback } from 'react';
import type { Action } from 'react-sweet-state';
import { type ChannelEvent, useChannel } from '../bridge/native_bridge';
import { createGqlHook, createGqlStore, type GqlState } from './graphql/create_gql_store';

interface KeyboardState extends GqlState {
  /** In pixels. */
  mobileKeyboardHeight: number;
  /** In seconds. */
  mobileKeyboardAnimationDuration: number;
}

const initialState: KeyboardState = {
  mobileKeyboardHeight: 0,
  mobileKeyboardAnimationDuration: 0,
};

const actions = {
  _updateKeyboardState:
    ({ keyboardHeight, keyboardAnimationDuration }: ChannelEvent): Action<KeyboardState> =>
    ({ setState }) => {
      setState({
        mobileKeyboardHeight: Number(keyboardHeight) || 0,
        mobileKeyboardAnimationDuration: Number(keyboardAnimationDuration) || 0,
      });
    },
};

/** How much of the page the phone's own keyboard covers, and how long it takes to come and go. */
export const useMobileKeyboard = createGqlHook(
  createGqlStore({ name: 'mobileKeyboard', initialState, actions }),
);

/** Used once, near the page's root. */
export function useMobileKeyboardListener(): void {
  const [, { _updateKeyboardState }] = useMobileKeyboard();
  const follow = useCallback(
    (event: ChannelEvent) => {
      if (event.type === 'keyboardHeightChanged') _updateKeyboardState(event);
    },
    [_updateKeyboardState],
  );
  useChannel('keyboard', follow);
}
