/*
 * Trades credentials for a token, then stores it and puts the person or class into the state. The
 * teacher and class sign-ins only describe their request as a `SignIn`; `signIn` runs it, ends a
 * temporary visit if there is one, and saves the token and role before it publishes the session.
 * The request object in the state ties an answer to its attempt, so replacing that object is
 * enough to cancel. A temporary activity user arrives with a token and is signed in without a
 * request.
 */
import { storeToken } from '../../../bridge/token';
import { post } from '../../../services/rest/rest_client';
import {
  type AfterLoginContext,
  type AuthAction,
  type AuthRequestName,
  type AuthState,
  beginRequest,
  NO_SIGN_IN_REQUESTS,
  rememberRole,
  rememberVisitor,
  requireStatus,
  visitorSession,
} from './auth_state';
import { readSession } from './read_session';
import type { ActivityRecord, ClassRecord, PersonRecord } from './records';
import { logout } from './sign_out';

interface UserAnswer {
  user_token: string;
  person: PersonRecord;
}

interface ClassAnswer {
  class_token: string;
  class: ClassRecord;
}

/** One way to get a token. */
interface SignIn<Answer> {
  action: 'login' | 'classLogin';
  request: AuthRequestName;
  path: string;
  params: Record<string, unknown>;
  role: string;
  /**
   * Splits the answer in two: `token` goes to storage, and the rest is merged into the state.
   */
  read(answer: Answer): { token: string } & Partial<AuthState>;
}

const signIn =
  <Answer>(way: SignIn<Answer>, afterLoginContext?: AfterLoginContext): AuthAction<Promise<void>> =>
  async ({ getState, setState, dispatch }) => {
    const { action, request, path, params, role } = way;
    // A temporary visitor may sign in without signing out first; any other signed-in status
    // throws.
    requireStatus(getState(), action, 'LOGGED_OUT', 'AUTHED_TEMP_ACTIVITY_USER');
    dispatch(beginRequest(action, request));
    // Must follow `beginRequest`, which puts this attempt's entry in place. Read earlier, it would
    // be the old entry, and the comparison after the wait would reject the attempt's own answer.
    const started = getState()[request];
    const { result, error } = await post<Answer>(path, params);
    // Somebody has signed in or out meanwhile.
    if (getState()[request] !== started) return;
    if (error) {
      // Repeats the request with the same `params`, so the form need not be filled in again.
      const retry = () => dispatch(signIn(way, afterLoginContext));
      return setState({ [request]: { isLoading: false, error, retry } });
    }
    const { token, ...session } = way.read(result);
    // Not before: a mistyped password must not cost visitors what they may still change.
    if (getState().status !== 'LOGGED_OUT') dispatch(logout());
    // Must come after `logout`, which clears the token and both browser storages; a token or role
    // saved before it would be lost.
    storeToken(token);
    rememberRole(role);
    setState({
      ...readSession(session),
      authRole: role,
      // Left by a view as a signed-out student, it would outrank the role of whoever signs in.
      switchRole: undefined,
      afterLoginContext,
      ...NO_SIGN_IN_REQUESTS,
    });
  };

/**
 * The role is both sent to the server and, once the sign-in succeeds, remembered as the role to
 * act in.
 */
export const login = (
  role: string,
  email: string,
  password: string,
  afterLoginContext?: AfterLoginContext,
) =>
  signIn<UserAnswer>(
    {
      action: 'login',
      request: 'loginRequest',
      path: '/api/auth/login',
      params: { email, password, role, classes: true },
      role,
      read: ({ user_token, person }) => ({
        token: user_token,
        status: 'AUTHED_USER',
        authUser: person,
      }),
    },
    afterLoginContext,
  );

export const signupTeacher = (
  displayName: string,
  email: string,
  password: string,
  signupSource?: string,
  afterLoginContext?: AfterLoginContext,
) =>
  signIn<UserAnswer>(
    {
      action: 'login',
      request: 'loginRequest',
      path: '/api/person/teacher/create',
      params: { display_name: displayName, email, password, signup_source: signupSource },
      role: 'teacher',
      // A new teacher has no classes yet. The empty list says so, and without it `addNewClass`
      // would throw, as it takes a missing list for one not loaded.
      read: ({ user_token, person }) => ({
        token: user_token,
        status: 'AUTHED_USER',
        authUser: { ...person, teaches: { objects: [] } },
      }),
    },
    afterLoginContext,
  );

const CLASS_LOGINS = {
  qr_code: { request: 'classQrLoginRequest', codeName: 'qr_code' },
  text_code: { request: 'classTextLoginRequest', codeName: 'class_code' },
} as const;

/**
 * `codeName` serves as the last part of the path and as the parameter's name: `text_code` posts
 * `class_code` to `/api/auth/join_class/class_code`. Each kind has its own request entry, so an
 * error shows up under the kind that was tried.
 */
function _classLogin(kind: keyof typeof CLASS_LOGINS, code: string) {
  const { request, codeName } = CLASS_LOGINS[kind];
  return signIn<ClassAnswer>({
    action: 'classLogin',
    request,
    path: `/api/auth/join_class/${codeName}`,
    params: { [codeName]: code },
    role: 'student',
    // `setState` merges, so an activity would stay in the state if it were not named here.
    read: (answer) => ({
      token: answer.class_token,
      status: 'AUTHED_CLASS',
      authClass: answer.class,
      authActivity: undefined,
    }),
  });
}

export const classQrLogin = (code: string) => _classLogin('qr_code', code);

export const classTextLogin = (code: string) => _classLogin('text_code', code);

/** Signs in somebody who answers one activity without an account. */
export const processTempActivityLogin =
  (activity: ActivityRecord, user: PersonRecord, token: string): AuthAction<Promise<void>> =>
  async ({ getState, setState }) => {
    requireStatus(getState(), 'login', 'LOGGED_OUT');
    // A teacher who tries the activity out keeps the own token in the other tabs.
    const isViewingAsVisitor = getState().switchRole !== undefined;
    // Nothing is awaited: between one respondent and the next the page must not count as signed out.
    storeToken(token, isViewingAsVisitor);
    rememberRole('student');
    // Lets a reload recognise this person: `load` checks the user it gets with
    // `isRememberedVisitor` and then rebuilds the visitor session.
    rememberVisitor(user);
    setState({ ...visitorSession(user), authActivity: activity, ...NO_SIGN_IN_REQUESTS });
  };

/** Their late answers change nothing. */
export const giveUpSignIns =
  (): AuthAction =>
  ({ setState }) => {
    // The posts themselves go on. `signIn` compares request objects when an answer arrives, finds
    // its own gone and stops before it stores a token.
    setState(NO_SIGN_IN_REQUESTS);
  };

export const clearAfterLoginContextKey =
  (key: string): AuthAction =>
  ({ getState, setState }) => {
    // Copies everything but the one key. With no context at all the result is an empty object.
    const { [key]: _cleared, ...afterLoginContext } = getState().afterLoginContext ?? {};
    setState({ afterLoginContext });
  };
