import type { ApiError } from './rest/api_error';

/** How far a request of a store has come. One that never ran is not loading. */
export interface RequestState {
  isLoading: boolean;
  error?: ApiError;
  /** Runs the failed action again. */
  retry?(): void;
}

/** An action was called at the wrong time. */
export class StoreError extends Error {
  constructor(storeName: string, actionName: string, message: string) {
    super(`Error in store \`${storeName}\` at action \`${actionName}\`: ${message}`);
  }
}

export function assertStatus(
  storeName: string,
  actionName: string,
  status: string,
  ...allowed: string[]
): void {
  if (allowed.includes(status)) return;
  const expected = `(expected one of [${allowed.join(', ')}])`;
  throw new StoreError(
    storeName,
    actionName,
    `can't ${actionName} in status ${status} ${expected}`,
  );
}

export function assertNotLoading(
  storeName: string,
  actionName: string,
  requestName: string,
  requestState?: RequestState,
): void {
  if (!requestState?.isLoading) return;
  const cause = `can't ${actionName} while request ${requestName} is already loading`;
  throw new StoreError(storeName, actionName, cause);
}
