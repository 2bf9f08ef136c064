import type { PlatformState } from '../platform_state.ts';
import type { Caller, Person, SchoolClass } from '../school/school.ts';

export interface RestCall extends PlatformState {
  caller: Caller;
  /** Parameters travel in the query string, for POST too. */
  query: Record<string, string | undefined>;
  body?: string;
  origin: string;
}

/** By method and path. Each gives the "response" of its answer, or throws a `Refusal`. */
export type Endpoints = Record<string, (call: RestCall) => unknown>;

export const ERROR_CODE = { BAD_REQUEST: 400, NOT_ALLOWED: 612, NOT_FOUND: 404, SIGNED_OUT: 610 };

/** A call that the platform understood and won't carry out. */
export class Refusal extends Error {
  readonly code: number;
  readonly title: string;
  readonly debugMessage?: string;

  constructor(code: number, title: string, message: string, debugMessage?: string) {
    super(message);
    this.code = code;
    this.title = title;
    this.debugMessage = debugMessage;
  }

  toErrorDict() {
    return {
      error_code: this.code,
      error_title: this.title,
      error_message: this.message,
      error_debug_message: this.debugMessage,
    };
  }
}

export const signedOut = () =>
  new Refusal(ERROR_CODE.SIGNED_OUT, 'You are signed out', 'Please sign in again.');

export const notAllowed = (message: string) =>
  new Refusal(ERROR_CODE.NOT_ALLOWED, 'That is not allowed', message);

export const badRequest = (message: string) =>
  new Refusal(ERROR_CODE.BAD_REQUEST, 'Bad request', message);

export const notFound = (what: string) =>
  new Refusal(ERROR_CODE.NOT_FOUND, 'Not found', `We could not find this ${what}.`);

/** The person in whose name the call is made. */
export function requirePerson({ caller }: RestCall): Person {
  if (!caller.person) throw signedOut();
  return caller.person;
}

export function requireParameter({ query }: RestCall, name: string): string {
  const value = query[name];
  if (!value) throw badRequest(`"${name}" is missing.`);
  return value;
}

/** The class that the call names, which has to be one of the caller's own as a teacher. */
export function requireTaughtClass(call: RestCall): SchoolClass {
  const classId = requireParameter(call, 'class_id');
  const taught = call.school.taughtBy(requirePerson(call)).find(({ id }) => id === classId);
  if (!taught) throw notAllowed('You do not teach this class.');
  return taught;
}
