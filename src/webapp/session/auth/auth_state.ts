import type { Action } from 'react-sweet-state';
import { readStored, writeStored } from '../../../basics/browser_storage';
import {
  CURRENT_ROLE_KEY,
  LAST_ACTIVE_ROLE_KEY,
  VISITOR_ID_KEY,
} from '../../../bridge/session_keys';
import type { RequestState } from '../../../services/request_state';
import { NOT_LOADING } from '../../../services/request_state';
import { assertNotLoading, assertStatus } from '../../../services/store_error';
import type { ActivityRecord, ClassRecord, PersonRecord } from './records';

export type AuthStatus =
  | 'LOADING'
  | 'LOGGED_OUT'
  | 'AUTHED_USER'
  | 'AUTHED_SWITCH_USER'
  | 'AUTHED_CLASS'
  | 'AUTHED_CLASS_USER'
  | 'AUTHED_TEMP_ACTIVITY_USER';

/** Data that the caller of a sign-in passes on to the screens after it. */
export type AfterLoginContext = Record<string, unknown>;

export interface AuthState {
  status: AuthStatus;
  /** The class of a sign-in by class code. */
  authClass?: ClassRecord;
  authActivity?: ActivityRecord;
  authUser?: PersonRecord;
  /** "teacher", "student", "family" or another role of the platform. */
  authRole?: string;
  /** The student whom a teacher is viewing as, or a visitor without an account. */
  switchUser?: PersonRecord;
  switchRole?: string;
  afterLoginContext?: AfterLoginContext;
  loadAuthRequest: RequestState;
  loginRequest: RequestState;
  classTextLoginRequest: RequestState;
  classQrLoginRequest: RequestState;
  switchUserRequest: RequestState;
  /** By class id. A request that succeeded leaves no entry. */
  loadClassInfoRequests: Record<string, RequestState>;
  /** They empty the other stores. The page's root hands them in when it starts the load. */
  clearUserData(): void;
  clearRoleData(): void;
}

export type AuthAction<Result = void> = Action<AuthState, unknown, Result>;

export type AuthRequestName = Extract<keyof AuthState, `${string}Request`>;

export const STORE_NAME = 'auth';

/** Whoever signs in or out so gives up the sign-ins that still wait for their answer. */
export const NO_SIGN_IN_REQUESTS = {
  loginRequest: NOT_LOADING,
  classTextLoginRequest: NOT_LOADING,
  classQrLoginRequest: NOT_LOADING,
};

export const initialAuthState: AuthState = {
  status: 'LOADING',
  loadAuthRequest: NOT_LOADING,
  ...NO_SIGN_IN_REQUESTS,
  switchUserRequest: NOT_LOADING,
  loadClassInfoRequests: {},
  clearUserData() {},
  clearRoleData() {},
};

export function requireStatus(state: AuthState, action: string, ...allowed: AuthStatus[]): void {
  assertStatus(STORE_NAME, action, state.status, ...allowed);
}

/** Marks the request as loading. One that is loading already is refused. */
export const beginRequest =
  (action: string, name: AuthRequestName): AuthAction =>
  ({ getState, setState }) => {
    assertNotLoading(STORE_NAME, action, name, getState()[name]);
    setState({ [name]: { isLoading: true } });
  };

export function rememberRole(role: string): void {
  writeStored('session', CURRENT_ROLE_KEY, role);
  writeStored('local', LAST_ACTIVE_ROLE_KEY, role);
}

/** The state of somebody who answers an activity without an account. */
export const visitorSession = (visitor?: PersonRecord): Partial<AuthState> => ({
  status: 'AUTHED_TEMP_ACTIVITY_USER',
  authUser: visitor,
  switchUser: visitor,
  authRole: 'student',
});

/** The server gives a visitor's token out as any other, and describes its owner like any person. */
export function rememberVisitor({ person_id }: PersonRecord): void {
  writeStored('session', VISITOR_ID_KEY, person_id);
  writeStored('local', VISITOR_ID_KEY, person_id);
}

/** The tabs of one browser can have different visitors. */
export const isRememberedVisitor = (person?: PersonRecord): boolean =>
  person !== undefined &&
  [readStored('session', VISITOR_ID_KEY), readStored('local', VISITOR_ID_KEY)].includes(
    person.person_id,
  );
