/*
 * Works out the answer to a page's call and sends it, or sends a planned failure in its place. A
 * call is recorded first, then matched against the planned failures, then routed by its path to
 * GraphQL, QR codes, lessons, REST or file storage. The routes return a Reply, which writes the
 * response, so that the work can be done before a wait and the sending after it, or not at all.
 * For REST and GraphQL, an answer found in the data wins over the built-in one.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { buffer } from 'node:stream/consumers';
import { setTimeout as wait } from 'node:timers/promises';
import { getOperationAST, parse } from 'graphql';
import encodeQR from 'qr';
import { GRAPHQL_PATH } from '../service_paths.ts';
import { executeOperation } from './graphql/execute.ts';
import type { PlannedFailure } from './planned_failures.ts';
import { findAnswer } from './platform_data.ts';
import type { PlatformState } from './platform_state.ts';
import { LESSON_SERVICE_PATH, readLesson } from './posts/lesson_service.ts';
import type { ReceivedRequest } from './request_log.ts';
import { ENDPOINTS } from './rest/endpoints.ts';
import { Refusal } from './rest/rest_call.ts';
import type { Caller } from './school/school.ts';
import type { Uploads } from './uploads.ts';

/** Sends an answer that is already worked out. It can be called later, or never. */
type Reply = (response: ServerResponse) => void;

const QR_CODE_PATH = '/api/qr_code/generate';
const SERVICE_FOLDERS = ['/api/', '/uploads/', LESSON_SERVICE_PATH];

export function isServicePath(path: string): boolean {
  return path === GRAPHQL_PATH || SERVICE_FOLDERS.some((folder) => path.startsWith(folder));
}

/** Answers one call of a page as the platform would, unless a failure is planned for it. */
export async function answerServiceCall(
  state: PlatformState,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  // Set before every way out, so that preflight answers, planned failures and refusals carry these
  // headers too. Without them a browser would hide the status from a page of another origin.
  allowOtherOrigins(request, response);
  if (request.method === 'OPTIONS') {
    response.writeHead(204).end();
    return;
  }
  const url = new URL(request.url ?? '/', `http://${request.headers.host}`);
  const body = await buffer(request);
  const received = state.log.record(request, url, body);
  const operationName = url.pathname === GRAPHQL_PATH ? readOperationName(received) : undefined;
  const carryOut = async (): Promise<Reply> => {
    if (url.pathname === GRAPHQL_PATH) return answerGraphql(state, received, operationName);
    if (url.pathname === QR_CODE_PATH) return drawQrCode(received);
    if (url.pathname.startsWith(LESSON_SERVICE_PATH)) return answerLessonCall(received);
    if (url.pathname.startsWith('/api/')) return answerRest(state, url, received);
    return answerStorageCall(state.uploads, url, received, body);
  };

  const failure = state.failures.takeFor(url.pathname, operationName);
  // A failure that is carried out changes the state before the wait, so the page may be told of an
  // error though the work was done. If that failure is only a wait, the reply worked out here is
  // sent after it. Otherwise the work starts after the wait, and not at all when a failure is
  // sent.
  const earlyReply = failure?.isCarriedOut ? await carryOut() : undefined;
  await failure?.until;
  if (failure?.waitMs) await wait(failure.waitMs);
  if (failure && sendFailure(response, failure)) return;
  const reply = earlyReply ?? (await carryOut());
  reply(response);
}

const withJson =
  (value: unknown): Reply =>
  (response) =>
    sendJson(response, value);

const withStatus =
  (status: number, text?: string): Reply =>
  (response) =>
    response.writeHead(status).end(text);

/**
 * The pupil in the query wins over the one in the header. `identify` then uses `classUserId` for
 * the token of a class device and `switchUserId` for any other.
 */
function identifyCaller({ school }: PlatformState, { headers, query }: ReceivedRequest): Caller {
  return school.identify({
    token: headers.authorization?.replace(/^Bearer /, ''),
    classUserId: query.class_user_id ?? headers.classcodestudentid?.toString(),
    switchUserId: query.switch_user_id,
  });
}

async function answerRest(
  state: PlatformState,
  { origin }: URL,
  request: ReceivedRequest,
): Promise<Reply> {
  const name = `${request.method} ${request.path}`;
  const given = await findAnswer(state.data, 'rest', request, name);
  if (given) return withJson({ status: 'OK', response: given.value });
  const endpoint = ENDPOINTS[name];
  if (!endpoint) return withStatus(404, `No answer for ${name}`);
  try {
    const { query, body } = request;
    const caller = identifyCaller(state, request);
    const response = await endpoint({ ...state, caller, query, body, origin });
    // JSON drops undefined properties, so without the null the key "response" would be missing
    // when an endpoint returns nothing.
    return withJson({ status: 'OK', response: response ?? null });
  } catch (error) {
    // A refusal travels with HTTP status 200 and says "ERROR" in its body. Other errors go on to
    // the server's request handler, which answers with 500.
    if (!(error instanceof Refusal)) throw error;
    return withJson({ status: 'ERROR', error_dict: error.toErrorDict() });
  }
}

async function answerGraphql(
  state: PlatformState,
  request: ReceivedRequest,
  operationName = '',
): Promise<Reply> {
  const given = await findAnswer(state.data, 'graphql', request, operationName);
  if (given) return withJson({ data: given.value });
  const operation = JSON.parse(request.body ?? '');
  return withJson(executeOperation(state, identifyCaller(state, request), operation));
}

function readOperationName({ body = '' }: ReceivedRequest): string | undefined {
  const { query, operationName } = JSON.parse(body);
  // Read from the parsed query, so a body without `operationName` still gives a name when its
  // document holds a single named operation.
  return getOperationAST(parse(query), operationName)?.name?.value;
}

function drawQrCode({ query }: ReceivedRequest): Reply {
  if (!query.data) return withStatus(400);
  const picture = encodeQR(query.data, 'svg');
  return (response) => response.writeHead(200, { 'content-type': 'image/svg+xml' }).end(picture);
}

function answerLessonCall(request: ReceivedRequest): Reply {
  const answer = readLesson(request);
  return typeof answer === 'number' ? withStatus(answer) : withJson(answer);
}

function answerStorageCall(
  uploads: Uploads,
  { origin, pathname }: URL,
  { method, headers, query }: ReceivedRequest,
  content: Buffer,
): Reply {
  // Without the query, the addresses with the permissions "first" and "retry" lead to the same
  // stored entry.
  const address = origin + pathname;
  if (method === 'PUT') {
    // The address itself holds the permission: storage takes no other credentials beside it.
    const isAllowed = !headers.authorization && query.permission;
    const type = headers['content-type'] ?? '';
    const isStored = isAllowed && uploads.store(address, { type, content });
    return withStatus(isStored ? 200 : 403);
  }
  // An address that was given out but not yet filled reads as undefined and gets a 404, like an
  // unknown one.
  const file = uploads.read(address);
  if (!file) return withStatus(404);
  return (response) => response.writeHead(200, { 'content-type': file.type }).end(file.content);
}

/** Whether the failure was an answer of its own, and not only a wait. */
function sendFailure(
  response: ServerResponse,
  { status, errorCode, body }: PlannedFailure,
): boolean {
  // Only one kind is sent: a status goes before an error code, and that before a body. A failure
  // with none of them, such as one with only `waitMs`, leaves the response open, so the call is
  // then answered as usual.
  if (status) response.writeHead(status).end();
  else if (errorCode) sendJson(response, { status: 'ERROR', error_dict: describeError(errorCode) });
  else if (body !== undefined) response.writeHead(200).end(body);
  return response.writableEnded;
}

function describeError(code: number) {
  const message = `The platform answered with the error ${code}.`;
  return new Refusal(code, 'That did not work', message, `planned error ${code}`).toErrorDict();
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
