import { readStored, removeStored } from '../../../basics/browser_storage';
import {
  CURRENT_ROLE_KEY,
  LAST_ACTIVE_ROLE_KEY,
  OV_CLASS_USER_ID_KEY,
  OV_SWITCH_USER_ID_KEY,
} from '../../../bridge/session_keys';
import {
  askForToken,
  getClassCodeStudentId,
  getRole,
  hasSessionOverrideToken,
  VIEW_AS_LOGGED_OUT_TOKEN,
} from '../../../bridge/token';
import { NOT_LOADING } from '../../../services/request_state';
import type { ApiError, ApiResult } from '../../../services/rest/api_error';
import { withDeadline } from '../../../services/rest/deadline';
import { get } from '../../../services/rest/rest_client';
import { retryQueue } from '../logging/retry_queue';
import {
  type AuthAction,
  type AuthState,
  type AuthStatus,
  beginRequest,
  isRememberedVisitor,
  rememberRole,
  requireStatus,
  visitorSession,
} from './auth_state';
import { readSession } from './read_session';
import type { ClassRecord, PersonRecord } from './records';
import { logout } from './sign_out';

interface AuthAnswer {
  auth_user?: PersonRecord | null;
  auth_class?: ClassRecord | null;
  switch_user?: PersonRecord | null;
}

type Session = Partial<AuthState>;

const inTime = <Result>(call: Promise<ApiResult<Result>>): Promise<ApiResult<Result>> =>
  withDeadline(call).catch((error: ApiError) => ({ error }));

const TOKEN_RETRY_MS = 250;
const MAX_TOKEN_ATTEMPTS = 4;

/** None if the host goes on failing, as some do whenever nobody is signed in. */
const findToken = () =>
  retryQueue(askForToken, TOKEN_RETRY_MS, MAX_TOKEN_ATTEMPTS)().then(
    (token) => ({ token }),
    () => undefined,
  );

/** Makes an action that finds out whose token the page holds. */
function loadBy(fetchSession: () => Promise<ApiResult<Session>>) {
  const action =
    (clearUserData: () => void, clearRoleData: () => void): AuthAction<Promise<void>> =>
    async ({ getState, setState, dispatch }) => {
      requireStatus(getState(), 'load', 'LOADING');
      dispatch(beginRequest('load', 'loadAuthRequest'));
      setState({ clearUserData, clearRoleData });

      const retry = () => dispatch(action(clearUserData, clearRoleData));
      const fail = (error: ApiError) =>
        setState({ loadAuthRequest: { isLoading: false, error, retry } });

      // A host that stays silent has not said that there is no token.
      const asked = await inTime<{ token?: string } | undefined>(
        findToken().then((result) => ({ result })),
      );
      if (asked.error) return fail(asked.error);
      if (!asked.result) {
        // Nobody has signed out, so drafts and unsent messages wait for their writer. But whoever
        // signs in now must not act as the pupil who was chosen before.
        removeStored('session', OV_SWITCH_USER_ID_KEY);
        removeStored('session', OV_CLASS_USER_ID_KEY);
        return setState({ status: 'LOGGED_OUT', loadAuthRequest: NOT_LOADING });
      }
      const { token } = asked.result;
      if (!token) return dispatch(logout());
      if (token === VIEW_AS_LOGGED_OUT_TOKEN) {
        return setState({
          status: 'LOGGED_OUT',
          switchRole: 'student',
          loadAuthRequest: NOT_LOADING,
        });
      }

      const { result, error } = await inTime(fetchSession());
      if (!error) {
        return setState({
          ...readSession(result),
          authActivity: undefined,
          loadAuthRequest: NOT_LOADING,
        });
      }
      if (error.suggestedAction === 'logout') return dispatch(logout());
      fail(error);
    };
  return action;
}

function statusOf(user?: PersonRecord, signedInClass?: ClassRecord): AuthStatus {
  if (signedInClass) return user ? 'AUTHED_CLASS_USER' : 'AUTHED_CLASS';
  return user ? 'AUTHED_USER' : 'LOGGED_OUT';
}

/** Takes the role from the host. */
export const load = loadBy(async () => {
  // A reload ends the view as a student: requests must not go on in a name that no screen shows.
  removeStored('session', OV_SWITCH_USER_ID_KEY);
  const studentId = await getClassCodeStudentId();
  const authRole = (await getRole()) || undefined;
  const { result, error } = await get<AuthAnswer | null>('/api/auth/auth_or_class_user_info', {
    user_id: (authRole === 'student' && studentId) || undefined,
  });
  if (error) return { error };
  const authUser = result?.auth_user ?? undefined;
  const authClass = result?.auth_class ?? undefined;
  // The choice of a pupil ends with the class device's own sign-in.
  if (!authClass) removeStored('session', OV_CLASS_USER_ID_KEY);
  if (isRememberedVisitor(authUser)) return { result: visitorSession(authUser) };
  return { result: { status: statusOf(authUser, authClass), authUser, authClass, authRole } };
});

/** Takes the role from the browser's storage. */
export const loadUsingFalvendoAuth = loadBy(async () => {
  const role = readStored('session', CURRENT_ROLE_KEY) || resumeLastRole();
  const { result, error } = await get<AuthAnswer | null>('/api/falvendo/auth');
  return error ? { error } : { result: sessionInRole(result ?? {}, role) };
});

/** A new tab goes on in the role that was last used in any tab. */
function resumeLastRole(): string | undefined {
  const role = readStored('local', LAST_ACTIVE_ROLE_KEY);
  if (!role) return undefined;
  rememberRole(role);
  if (role !== 'teacher') removeStored('session', OV_SWITCH_USER_ID_KEY);
  if (role !== 'student') removeStored('session', OV_CLASS_USER_ID_KEY);
  return role;
}

function sessionInRole(answer: AuthAnswer, authRole: string | undefined): Session {
  const authUser = answer.auth_user ?? undefined;
  const authClass = answer.auth_class ?? undefined;
  const switchUser = answer.switch_user;
  if (switchUser && authRole === 'teacher') {
    return { status: 'AUTHED_SWITCH_USER', authUser, authRole, switchUser, switchRole: 'student' };
  }
  if (authClass && authRole === 'student') {
    return { status: statusOf(authUser, authClass), authClass, authUser, authRole };
  }
  if (hasSessionOverrideToken() || isRememberedVisitor(authUser)) return visitorSession(authUser);
  if (authClass && !authUser) return { status: 'AUTHED_CLASS', authClass, authRole: 'student' };
  return { status: 'AUTHED_USER', authUser, authRole };
}
