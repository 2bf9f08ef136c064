/*
 * Guards that a store action calls before it does its work: each returns quietly when the moment
 * is right and otherwise throws an error naming store, action and cause.
 */
import type { RequestState } from './request_state';

/** An action was called at the wrong time. */
export class StoreError extends Error {
  constructor(storeName: string, actionName: string, message: string) {
    super(`Error in store \`${storeName}\` at action \`${actionName}\`: ${message}`);
  }
}

/**
 * The comparison is exact, and with no allowed status given every call throws.
 */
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

/**
 * A missing request state counts as not loading.
 */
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
