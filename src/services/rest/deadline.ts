/** On a bad network a request can stay open for good, and with it a dialog or a spinner that waits for it. */

import { withTimeout } from '../with_timeout';
import { ApiError, ClientNetworkError } from './api_error';

export const ANSWER_TIMEOUT_MS = 60_000;

/** Slower than any connection that still works: 5 kB a second. */
const SLOWEST_BYTES_PER_MS = 5;

/** Rejects with a network error once the request has had time to send its bytes and be answered. */
export function withDeadline<Result>(request: Promise<Result>, bytes = 0): Promise<Result> {
  return withTimeout(request, ANSWER_TIMEOUT_MS + bytes / SLOWEST_BYTES_PER_MS).catch((failure) => {
    throw failure instanceof ApiError ? failure : new ClientNetworkError(failure);
  });
}
