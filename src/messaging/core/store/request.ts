import type { DocumentNode } from 'graphql';
import { requireGqlPost } from '../../../services/graphql/create_gql_store';
import { NOT_LOADING, type RequestState } from '../../../services/request_state';
import { ParseError } from '../../../services/rest/api_error';
import { readPayload } from '../graphql/read_payload';
import type { StoreApi } from './state';

export interface StoreRequest<Result> {
  query: DocumentNode;
  variables: Record<string, unknown>;
  /** The schema lets any field be null. An answer without what was asked for counts as a failure. */
  isComplete?(result: Result): unknown;
  /** Told when the request starts and when it ends. */
  setRequestState?(requestState: RequestState): void;
  /** Goes into the request state of a failure. */
  retry?(): void;
  onResult?(result: Result): void;
  onError?(failure: RequestState): void;
}

/**
 * Posts one operation for an action, and returns its result. If the store is cleared meanwhile the
 * answer belongs to somebody who has left: then nothing is called, and there is no result.
 */
export async function request<Result>(
  { getState }: StoreApi,
  { query, variables, isComplete, setRequestState, retry, onResult, onError }: StoreRequest<Result>,
): Promise<Result | undefined> {
  const { session } = getState();
  const gqlPost = requireGqlPost(getState(), 'messaging');

  setRequestState?.({ isLoading: true });
  const { result, error } = await gqlPost<Result>({ query, variables });
  if (getState().session !== session) return undefined;

  const payload = readPayload(result);
  if (!payload || (isComplete && !isComplete(payload))) {
    const cause = error ?? new ParseError('The answer lacks what was asked for');
    const failure = { isLoading: false, error: cause, retry };
    setRequestState?.(failure);
    onError?.(failure);
    return undefined;
  }
  setRequestState?.(NOT_LOADING);
  onResult?.(payload);
  return payload;
}

/** Waits until no list request runs. False if the store was cleared meanwhile. */
export async function listSettled({ getState }: StoreApi): Promise<boolean> {
  const { session } = getState();
  while (getState().requestState.isLoading) await getState().listRequest;
  return getState().session === session;
}
