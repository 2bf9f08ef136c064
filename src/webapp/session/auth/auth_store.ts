import { createStore } from 'react-sweet-state';
import { initialAuthState, STORE_NAME } from './auth_state';
import * as loading from './load_session';
import { addNewClass, loadClassInfo } from './own_classes';
import * as signingIn from './sign_in';
import * as signingOut from './sign_out';
import * as switching from './switching';

/**
 * The page's one record of who is signed in, and how. A failure of the server ends in the action's
 * request state, with a retry; an action called at the wrong time throws.
 */
export const AuthStore = createStore({
  name: STORE_NAME,
  initialState: initialAuthState,
  actions: { ...loading, ...signingIn, ...signingOut, ...switching, loadClassInfo, addNewClass },
});
