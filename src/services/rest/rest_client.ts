import { readStored } from '../../basics/browser_storage';
import { ServiceSettings } from '../../bridge/service_settings';
import { OV_SWITCH_USER_ID_KEY } from '../../bridge/session_keys';
import { getClassCodeStudentId, getToken, VIEW_AS_LOGGED_OUT_TOKEN } from '../../bridge/token';
import {
  type ApiError,
  type ApiResult,
  BackendError,
  ClientNetworkError,
  type ErrorDict,
  HttpError,
  ParseError,
} from './api_error';
import { withDeadline } from './deadline';

type Params = Record<string, unknown>;

export interface ApiPayload {
  method: string;
  /** They go into the query string. Entries without a value are skipped. */
  params?: Params;
  /** Only with the method "POST". */
  body?: string;
  customHeaders?: Record<string, string>;
  customConfig?: RequestInit;
}

/** The parameters alone, or a whole payload: an object with one of the reserved keys. */
export type ApiArgument = Partial<ApiPayload> | Params;

interface ApiEnvelope<Result> {
  status: string;
  response: Result;
  error_dict?: ErrorDict;
}

const GQL_PATH = '/ov2_gql';
const TOKEN_CHECK_PATH = '/api/auth/is_token_valid';

const ReservedApiPayloadKeys = ['params', 'method', 'body', 'customHeaders'];

export function constructPayload(method: string, arg?: ApiArgument): ApiPayload {
  if (!arg) return { method };
  const isPayload = ReservedApiPayloadKeys.some((key) => key in arg);
  return isPayload ? { method, ...arg } : { method, params: { ...arg } };
}

export function get<Result>(path: string, arg?: ApiArgument) {
  return httpApi<Result>(path, constructPayload('GET', arg));
}

/** The server reads parameters from the query string here too. A body is given as `{ body }`. */
export function post<Result>(path: string, arg?: ApiArgument) {
  return httpApi<Result>(path, constructPayload('POST', arg));
}

/** One call of the platform's JSON API. It never rejects. */
export async function httpApi<Result>(
  path: string,
  payload: ApiPayload,
): Promise<ApiResult<Result>> {
  try {
    const envelope = await api<ApiEnvelope<Result> | null>(path, payload);
    if (envelope?.status !== 'OK') throw new BackendError(envelope?.error_dict);
    return { result: envelope.response };
  } catch (error) {
    return failedRequest(path, error);
  }
}

/** Only the path is written down: a query can hold what nobody may read in a log. */
export function failedRequest(path: string, error: unknown): { error: ApiError } {
  console.error(`API request \`${path}\` failed:`, error);
  return { error: error as ApiError };
}

/** Sends one request and returns the JSON of its answer, or rejects with what went wrong. */
export async function api<Answer>(path: string, payload: ApiPayload): Promise<Answer> {
  const { method, body } = payload;
  const isGql = path.includes(GQL_PATH);
  if (!isGql && !path.startsWith('/api/')) {
    throw new Error(`use fetch instead of api for non-api requests (${path})`);
  }
  if (body !== undefined && method !== 'POST') {
    throw new Error(`Can't send body with ${method} request`);
  }
  return withDeadline(request<Answer>(path, payload, isGql));
}

async function request<Answer>(path: string, payload: ApiPayload, isGql: boolean): Promise<Answer> {
  const { method, body, customHeaders, customConfig } = payload;
  const { identityHeaders, identityParams } = await readIdentity(isGql);
  const headers = new Headers({ 'content-type': 'application/json', ...identityHeaders });
  for (const [name, value] of Object.entries(customHeaders ?? {})) headers.set(name, value);
  const query = toQuery({ ...payload.params, ...identityParams });
  const options = { method, ...customConfig, headers, ...(body !== undefined && { body }) };

  const address = isGql ? gqlAddress(path) : ServiceSettings.apiBase + path;
  const response = await send(`${address}?${query}`, options);
  if (response.status === 403 && path !== TOKEN_CHECK_PATH) return handle403Error(response);
  if (!response.ok) throw new HttpError(response);
  return response.json().catch((failure) => {
    throw new ParseError(failure);
  });
}

export async function send(address: string, options: RequestInit): Promise<Response> {
  try {
    return await fetch(address, options);
  } catch (failure) {
    throw new ClientNetworkError(failure);
  }
}

/** Stores post to the page's own server, except in a build that names another for each environment. */
function gqlAddress(path: string): string {
  return ServiceSettings.buildPlatform === 'web' ? path : ServiceSettings.apiBase + GQL_PATH;
}

/** Who calls: the signed-in person, the student whom a teacher views as, the student of a class code. */
async function readIdentity(isGql: boolean) {
  const [token, studentId] = await Promise.all([getToken(), getClassCodeStudentId()]);
  const switchUserId = readStored('session', OV_SWITCH_USER_ID_KEY);
  return {
    identityHeaders: {
      ...(token && token !== VIEW_AS_LOGGED_OUT_TOKEN && { Authorization: `Bearer ${token}` }),
      ...(studentId && isGql && { classCodeStudentId: studentId }),
    },
    identityParams: {
      ...(switchUserId && { switch_user_id: switchUserId }),
      ...(studentId && !isGql && { class_user_id: studentId, user_id: studentId }),
    },
  };
}

function toQuery(params: Params): URLSearchParams {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(params)) {
    if (value !== undefined) query.append(name, String(value));
  }
  return query;
}

/**
 * A refusal means that the call was not allowed or that the token is dead: the server knows which.
 *
 * @public
 */
export async function handle403Error(response: Response): Promise<never> {
  const { result } = await post<{ auth_user_id?: string; auth_class_id?: string }>(
    TOKEN_CHECK_PATH,
  );
  const isTokenGood = Boolean(result?.auth_user_id || result?.auth_class_id);
  throw new HttpError(response, isTokenGood ? 'cancel' : 'logout');
}
