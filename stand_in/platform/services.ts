import type { IncomingMessage, ServerResponse } from 'node:http';
import { buffer } from 'node:stream/consumers';
import { setTimeout as wait } from 'node:timers/promises';
import { getOperationAST, parse } from 'graphql';
import type { PlannedFailure, PlannedFailures } from './planned_failures.ts';
import { findAnswer, type PlatformData } from './platform_data.ts';
import type { ReceivedRequest, RequestLog } from './request_log.ts';
import type { Uploads } from './uploads.ts';

export interface PlatformState {
  data: Partial<PlatformData>;
  requests: RequestLog;
  failures: PlannedFailures;
  uploads: Uploads;
}

const GRAPHQL_PATH = '/ov2_gql';
const UPLOAD_PERMISSION_CALL = 'POST /api/item/request_asset_upload';

export function isServicePath(path: string): boolean {
  return path === GRAPHQL_PATH || path.startsWith('/api/') || path.startsWith('/uploads/');
}

/** Answers one call of a page as the platform would, unless a failure is planned for it. */
export async function answerServiceCall(
  state: PlatformState,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  allowOtherOrigins(request, response);
  if (request.method === 'OPTIONS') {
    response.writeHead(204).end();
    return;
  }
  const url = new URL(request.url ?? '/', `http://${request.headers.host}`);
  const body = await buffer(request);
  const received = state.requests.record(request, url, body);
  const operationName = url.pathname === GRAPHQL_PATH ? readOperationName(received) : undefined;

  const failure = state.failures.takeFor(url.pathname, operationName);
  if (failure?.waitMs) await wait(failure.waitMs);
  if (failure && sendFailure(response, failure)) return;

  if (url.pathname.startsWith('/uploads/')) {
    answerStorageCall(state.uploads, url, received, body, response);
  } else if (url.pathname === GRAPHQL_PATH) {
    sendJson(response, await answerGraphql(state, received, operationName));
  } else {
    await answerRest(state, url, received, response);
  }
}

async function answerRest(
  { data, uploads }: PlatformState,
  url: URL,
  request: ReceivedRequest,
  response: ServerResponse,
): Promise<void> {
  const call = `${request.method} ${request.path}`;
  const answer = await findAnswer(data, 'rest', request, call);
  if (answer) {
    sendJson(response, { status: 'OK', response: answer.value });
  } else if (call === UPLOAD_PERMISSION_CALL) {
    const permission = uploads.permit(request.query.file_extension ?? '', url.origin);
    sendJson(response, { status: 'OK', response: permission });
  } else {
    response.writeHead(404).end(`No answer for ${call}`);
  }
}

async function answerGraphql(
  { data }: PlatformState,
  request: ReceivedRequest,
  operationName = 'without a name',
): Promise<unknown> {
  const answer = await findAnswer(data, 'graphql', request, operationName);
  if (answer) return { data: answer.value };
  return { errors: [{ message: `No answer for the operation ${operationName}` }], data: null };
}

function readOperationName({ body = '' }: ReceivedRequest): string | undefined {
  const { query, operationName } = JSON.parse(body);
  return getOperationAST(parse(query), operationName)?.name?.value;
}

function answerStorageCall(
  uploads: Uploads,
  { origin, pathname }: URL,
  { method, headers, query }: ReceivedRequest,
  content: Buffer,
  response: ServerResponse,
): void {
  const address = origin + pathname;
  if (method === 'PUT') {
    // The address itself holds the permission: storage takes no other credentials beside it.
    const isAllowed = !headers.authorization && query.permission;
    const type = headers['content-type'] ?? '';
    const isStored = isAllowed && uploads.store(address, { type, content });
    response.writeHead(isStored ? 200 : 403).end();
    return;
  }
  const file = uploads.read(address);
  if (file) response.writeHead(200, { 'content-type': file.type }).end(file.content);
  else response.writeHead(404).end();
}

/** Whether the failure was an answer of its own, and not only a wait. */
function sendFailure(
  response: ServerResponse,
  { status, errorCode, body }: PlannedFailure,
): boolean {
  if (status) response.writeHead(status).end();
  else if (errorCode) sendJson(response, { status: 'ERROR', error_dict: describeError(errorCode) });
  else if (body !== undefined) response.writeHead(200).end(body);
  return response.writableEnded;
}

function describeError(code: number) {
  return {
    error_code: code,
    error_title: 'That did not work',
    error_message: `The platform answered with the error ${code}.`,
    error_debug_message: `planned error ${code}`,
  };
}

/** Pages opened from a file address, and pages of another server, reach the platform too. */
function allowOtherOrigins(request: IncomingMessage, response: ServerResponse): void {
  response.setHeader('access-control-allow-origin', '*');
  response.setHeader('access-control-allow-methods', 'GET, POST, PUT');
  const headers = request.headers['access-control-request-headers'];
  if (headers) response.setHeader('access-control-allow-headers', headers);
}

export function sendJson(response: ServerResponse, value: unknown): void {
  response.writeHead(200, { 'content-type': 'application/json' }).end(JSON.stringify(value));
}
