import { useState } from 'react';

type Change<State> = Partial<State> | ((current: State) => Partial<State>);

/** A record of state; its setter takes the fields that change and stays the same function. */
export function useSetState<State extends object>(
  initial = {} as State,
): [State, (change: Change<State>) => void] {
  const [state, replace] = useState(initial);
  const [merge] = useState(
    () => (change: Change<State>) =>
      replace((current) => ({
        ...current,
        ...(typeof change === 'function' ? change(current) : change),
      })),
  );
  return [state, merge];
}
