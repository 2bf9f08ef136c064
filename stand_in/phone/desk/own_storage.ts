/** Pages of one origin share their web storage. Two phones don't: the second keeps its own in memory. */
export function createOwnStorage() {
  const storages = { localStorage: memoryStorage(), sessionStorage: memoryStorage() };
  return (page: Window): void => {
    for (const [name, value] of Object.entries(storages))
      Object.defineProperty(page, name, { value });
  };
}

function memoryStorage(): Storage {
  const entries = new Map<string, string>();
  return {
    get length() {
      return entries.size;
    },
    key: (index) => [...entries.keys()][index] ?? null,
    getItem: (key) => entries.get(key) ?? null,
    setItem: (key, value) => void entries.set(key, String(value)),
    removeItem: (key) => void entries.delete(key),
    clear: () => entries.clear(),
  };
}
