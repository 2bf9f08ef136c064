import { useMemo, useRef, useState } from 'react';
import { useLatest } from '../use_latest';
import type { ApiResult } from './api_error';
import type { ApiPayload } from './rest_client';

/** What each call of `run` can add to the payload that the hook was given. */
type RunFields = Pick<ApiPayload, 'params' | 'customHeaders' | 'customConfig' | 'body'>;

/** How a run ended. A failed one can be gone on from. */
export type RequestData<Result> = ApiResult<Result> & {
  /** Sends the request again with the parameters and the body of the failed run. */
  retryHandler?(): void;
  onDismissError?(willRetry: boolean): void;
};

interface RequestState<Result> {
  isLoading: boolean;
  /** Of the newest run, and until that has ended of the one before it. */
  data?: RequestData<Result>;
}

export interface DeferredRequest<Result> extends RequestState<Result> {
  run(
    params?: RunFields['params'],
    customHeaders?: RunFields['customHeaders'],
    customConfig?: RunFields['customConfig'],
    body?: string,
  ): Promise<void>;
}

/**
 * A request that is sent when the screen calls `run`. The payload is held by its JSON form: an equal
 * one passed again changes nothing.
 */
export function useRequest<Result, Payload extends object>(
  payload: Payload & RunFields,
  send: (payload: Payload & RunFields) => Promise<ApiResult<Result>>,
  onCancel?: () => void,
): DeferredRequest<Result> {
  const [state, setState] = useState<RequestState<Result>>({ isLoading: false });
  const newestRun = useRef(0);
  const cancel = useLatest(onCancel);

  const json = JSON.stringify(payload);
  const run = useMemo(() => {
    const held: Payload & RunFields = JSON.parse(json);
    const run: DeferredRequest<Result>['run'] = async (
      params,
      customHeaders,
      customConfig,
      body,
    ) => {
      const thisRun = ++newestRun.current;
      setState(({ data }) => ({ data, isLoading: true }));
      const answer = await send({
        ...held,
        params: withoutUnset({ ...held.params, ...params }),
        customHeaders: { ...held.customHeaders, ...customHeaders },
        customConfig: { ...held.customConfig, ...customConfig },
        body: body ?? held.body,
      });
      if (thisRun !== newestRun.current) return;
      const data = answer.error && {
        ...answer,
        retryHandler: () => run(params, undefined, undefined, body),
        onDismissError: (willRetry: boolean) => {
          if (!willRetry) cancel.current?.();
        },
      };
      setState({ data: data ?? answer, isLoading: false });
    };
    return run;
  }, [json, send]);

  return { ...state, run };
}

function withoutUnset(params: Record<string, unknown>): Record<string, unknown> {
  return Object.fromEntries(
    Object.entries(params).filter(([, value]) => value !== undefined && value !== 'undefined'),
  );
}
