/** What the phone keeps over a restart: the work that the creative tool saved. */

const DATABASE = 'stand_in_phone';
const STORE = 'memory';

function open(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open(DATABASE, 1);
    // Runs only when the browser has no database of this version yet. The store has no key path,
    // so each put must pass its key separately.
    request.onupgradeneeded = () => request.result.createObjectStore(STORE);
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

/**
 * Settles with the transaction, not the request, so a resolved write has been committed.
 */
async function run<T>(
  mode: IDBTransactionMode,
  use: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T> {
  const database = await open();
  try {
    return await new Promise((resolve, reject) => {
      const transaction = database.transaction(STORE, mode);
      const request = use(transaction.objectStore(STORE));
      transaction.oncomplete = () => resolve(request.result);
      transaction.onabort = () => reject(transaction.error);
    });
  } finally {
    // Each call has its own connection, closed after a failure too.
    database.close();
  }
}

export const putStored = (key: string, value: unknown) =>
  run('readwrite', (store) => store.put(value, key));

export const getStored = (key: string): Promise<unknown> =>
  run('readonly', (store) => store.get(key));

/** In one step: of two changes at the same time neither is lost. */
export const updateStored = (key: string, changed: (value: unknown) => unknown) =>
  run('readwrite', (store) => {
    const known = store.get(key);
    // Writing inside the get's success handler keeps both steps in one transaction. An absent key
    // gives changed undefined, and the promise resolves with the value before the change.
    known.onsuccess = () => store.put(changed(known.result), key);
    return known;
  });

export const clearStored = () => run('readwrite', (store) => store.clear());
