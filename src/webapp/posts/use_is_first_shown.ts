import { useId, useLayoutEffect } from 'react';
import { ExternalStore, useStoreState } from '../../library/external_store';

/** The mounted users of the hook, in the order in which they came. */
const mounted = new ExternalStore<{ users: { id: string; key: string }[] }>({ users: [] });

/** Of the mounted components that give the same key, exactly one is told yes. */
export function useIsFirstShown(key: string): boolean {
  const id = useId();
  useLayoutEffect(() => {
    mounted.setState({ users: [...mounted.state.users, { id, key }] });
    return () => mounted.setState({ users: mounted.state.users.filter((user) => user.id !== id) });
  }, [id, key]);
  return useStoreState(mounted).users.find((user) => user.key === key)?.id === id;
}
