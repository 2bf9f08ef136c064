import { useCallback } from 'react';
import { type GqlOperation, useGqlPost } from './graphql/gql_api';
import type { RequestReason } from './rest/api_error';
import { useApiErrorAlert } from './rest/api_error_alert';
import type { ApiArgument } from './rest/rest_client';
import { useGet, usePost } from './rest/use_fetch';
import { type DeferredRequest, useRequest } from './rest/use_request';

/** A GraphQL query or mutation of a screen. Its failures are shown in the page. */
export function useGqlQuery<Result>(
  operation: GqlOperation,
  requestReason: RequestReason = 'userAction',
  onCancel?: () => void,
  raw = false,
): DeferredRequest<Result> {
  const { gqlPost } = useGqlPost();
  const send = useCallback((sent: GqlOperation) => gqlPost<Result>(sent, raw), [gqlPost, raw]);
  return useWithAlert(useRequest(operation, send, onCancel), requestReason);
}

/** As `useGet`, with failures shown in the page too. */
export function useApiGetWithAlert<Result>(
  path: string,
  arg?: ApiArgument,
  requestReason: RequestReason = 'userAction',
  onCancel?: () => void,
): DeferredRequest<Result> {
  return useWithAlert(useGet<Result>(path, arg, requestReason, onCancel), requestReason);
}

/** As `usePost`, with failures shown in the page too. */
export function useApiPostWithAlert<Result>(
  path: string,
  arg?: ApiArgument,
  requestReason: RequestReason = 'userAction',
  onCancel?: () => void,
): DeferredRequest<Result> {
  return useWithAlert(usePost<Result>(path, arg, requestReason, onCancel), requestReason);
}

function useWithAlert<Result>(request: DeferredRequest<Result>, requestReason: RequestReason) {
  const { error, retryHandler, onDismissError } = request.data ?? {};
  // The host may have a Retry too. While that runs, one in the page would send the request twice.
  const shownError = request.isLoading ? undefined : error;
  useApiErrorAlert(requestReason, shownError, retryHandler, undefined, onDismissError);
  return request;
}
