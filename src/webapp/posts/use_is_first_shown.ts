import { useId, useLayoutEffect, useSyncExternalStore } from 'react';

/** The mounted users of the hook, in the order in which they came. */
let users: { id: string; key: string }[] = [];
const listeners = new Set<() => void>();

function setUsers(changed: typeof users): void {
  users = changed;
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Of the mounted components that give the same key, exactly one is told yes. */
export function useIsFirstShown(key: string): boolean {
  const id = useId();
  useLayoutEffect(() => {
    setUsers([...users, { id, key }]);
    return () => setUsers(users.filter((user) => user.id !== id));
  }, [id, key]);
  return useSyncExternalStore(subscribe, () => users.find((user) => user.key === key)?.id === id);
}
