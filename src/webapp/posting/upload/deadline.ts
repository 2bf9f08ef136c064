/** While a post is saved a dialog covers the only copy of the drawing, so no request may hang for good. */

import { withTimeout } from '../../../library/with_timeout';
import { ApiError, ClientNetworkError } from '../../../services/rest/api_error';

export const ANSWER_TIMEOUT_MS = 60_000;

/** Slower than any connection that still works: 5 kB a second. */
const SLOWEST_BYTES_PER_MS = 5;

/** Rejects with a network error once the request has had time to send its bytes and be answered. */
export function withDeadline<Result>(request: Promise<Result>, bytes = 0): Promise<Result> {
  return withTimeout(request, ANSWER_TIMEOUT_MS + bytes / SLOWEST_BYTES_PER_MS).catch((failure) => {
    throw failure instanceof ApiError ? failure : new ClientNetworkError(failure);
  });
}
