import { clearStored } from '../../../basics/browser_storage';
import {
  clearToken,
  hasSessionOverrideToken,
  storeToken,
  VIEW_AS_LOGGED_OUT_TOKEN,
} from '../../../bridge/token';
import { NOT_LOADING } from '../../../services/request_state';
import { setLanguage } from '../../../services/texts/i18n';
import { type AuthAction, type AuthState, NO_SIGN_IN_REQUESTS, requireStatus } from './auth_state';

const NOBODY: Partial<AuthState> = {
  status: 'LOGGED_OUT',
  authClass: undefined,
  authActivity: undefined,
  authUser: undefined,
  authRole: undefined,
  switchUser: undefined,
  switchRole: undefined,
  loadAuthRequest: NOT_LOADING,
  ...NO_SIGN_IN_REQUESTS,
  switchUserRequest: NOT_LOADING,
  loadClassInfoRequests: {},
};

/** In the tab where a teacher tries an activity out it ends the visit, and not their own sign-in. */
export const logout =
  (): AuthAction =>
  ({ getState, setState, dispatch }) => {
    requireStatus(
      getState(),
      'logout',
      'LOADING',
      'AUTHED_USER',
      'AUTHED_SWITCH_USER',
      'AUTHED_CLASS',
      'AUTHED_CLASS_USER',
      'AUTHED_TEMP_ACTIVITY_USER',
    );
    if (hasSessionOverrideToken()) {
      clearStored('session');
      dispatch(viewAsLoggedOutUser());
      getState().clearUserData();
      return;
    }
    clearToken();
    // First: the switch compares with the stored language, and would find nothing to do after.
    setLanguage('en').catch(console.error);
    clearStored('local');
    clearStored('session');
    setState(NOBODY);
    getState().clearUserData();
  };

/** Shows this tab what a visitor sees. The sign-in of other tabs stays. */
export const viewAsLoggedOutUser =
  (): AuthAction =>
  ({ setState }) => {
    storeToken(VIEW_AS_LOGGED_OUT_TOKEN, true);
    setState({ ...NOBODY, switchRole: 'student' });
  };
