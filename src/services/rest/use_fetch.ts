/*
 * Gives a screen a request it can run, and passes each failed result to the native host when that
 * can show it. The GET and POST forms only build the payload; state, retries and overtaken runs
 * are left to useRequest. The host's answer flows back through the callbacks that useRequest
 * attached to the failed result.
 */
import { useCallback, useEffect, useEffectEvent } from 'react';
import { NativeBridge, type NativeMessage, NativeNamespace } from '../../bridge/native_bridge';
import type { RequestReason } from './api_error';
import { type ApiArgument, type ApiPayload, constructPayload, httpApi } from './rest_client';
import { type RequestData, useRequest } from './use_request';

/**
 * A REST request of a screen. A host that can show its failures is asked to.
 *
 * @public
 */
export function useFetch<Result>(
  path: string,
  payload: ApiPayload,
  requestReason: RequestReason = 'userAction',
  onCancel?: () => void,
) {
  // Has to stay the same function between renders, since useRequest builds a new run whenever send
  // changes.
  const send = useCallback((sent: ApiPayload) => httpApi<Result>(path, sent), [path]);
  const request = useRequest(payload, send, onCancel);
  // Reads the current requestReason without making it a dependency, so a changed reason alone asks
  // nothing.
  const notifyHost = useEffectEvent((failed: RequestData<Result>) => {
    askHostAboutFailure(failed, requestReason);
  });
  const { data } = request;
  // Each failed run brings a new data object, so a failed retry is asked about again, while a
  // redraw or a loading change is not.
  useEffect(() => {
    if (data?.error) notifyHost(data);
  }, [data]);
  return request;
}

export function useGet<Result>(
  path: string,
  arg?: ApiArgument,
  requestReason?: RequestReason,
  onCancel?: () => void,
) {
  return useFetch<Result>(path, constructPayload('GET', arg), requestReason, onCancel);
}

export function usePost<Result>(
  path: string,
  arg?: ApiArgument,
  requestReason?: RequestReason,
  onCancel?: () => void,
) {
  return useFetch<Result>(path, constructPayload('POST', arg), requestReason, onCancel);
}

function askHostAboutFailure(failed: RequestData<unknown>, requestReason: RequestReason): void {
  const question: NativeMessage = {
    namespace: NativeNamespace.Alert,
    action: 'apiErrorAlert',
    parameters: {
      requestReason,
      errorTitle: failed.error?.uiTitle,
      errorMessage: failed.error?.uiMessage,
      suggestedAction: failed.error?.suggestedAction,
    },
  };
  if (!NativeBridge.canSendMessage(question)) return;
  const followAnswer = (answer: unknown) => {
    // Any answer but "retry" counts as giving up, and leads to onCancel.
    const willRetry = answer === 'retry';
    if (willRetry) failed.retryHandler?.();
    failed.onDismissError?.(willRetry);
  };
  // A host that could not ask leaves the error to the screen.
  NativeBridge.sendMessage(question).then(followAnswer, () => {});
}
