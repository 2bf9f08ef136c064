import type { ApiError } from './rest/api_error';

/** The state of a store's request. One that never ran is not loading. */
export interface RequestState {
  isLoading: boolean;
  error?: ApiError;
  /** Runs the failed action again. */
  retry?(): void;
}

export const NOT_LOADING: RequestState = { isLoading: false };
