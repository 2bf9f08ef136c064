/** Changes of the person or the role within one sign-in. */

import { removeStored, writeStored } from '../../../basics/browser_storage';
import { OV_CLASS_USER_ID_KEY, OV_SWITCH_USER_ID_KEY } from '../../../bridge/session_keys';
import { storeClassUserId } from '../../../bridge/token';
import { NOT_LOADING } from '../../../services/request_state';
import { get } from '../../../services/rest/rest_client';
import { type AuthAction, beginRequest, rememberRole, requireStatus } from './auth_state';
import { readPerson } from './read_session';
import type { PersonRecord } from './records';

/**
 * Picks the pupil who uses a class device, from the students already loaded with the class. If
 * that list is missing, every id is refused as not in the class.
 */
export const setClassUser =
  (personId: string): AuthAction =>
  ({ getState, setState }) => {
    requireStatus(getState(), 'setClassUser', 'AUTHED_CLASS', 'AUTHED_CLASS_USER');
    const students = getState().authClass?.students?.objects;
    const authUser = students?.find(({ person_id }) => person_id === personId);
    if (!authUser) throw new Error("Can't set class user to a student not in the class");
    // Stored only after the check, so a refused id leaves the earlier choice in place.
    storeClassUserId(personId);
    const previous = getState().authUser;
    // Only a change from one pupil to another drops the data. The first choice has no previous
    // pupil, and choosing the same one again keeps what is loaded.
    if (previous && previous.person_id !== personId) getState().clearRoleData();
    setState({ status: 'AUTHED_CLASS_USER', authUser });
  };

export const unsetClassUser =
  (): AuthAction =>
  ({ getState, setState }) => {
    requireStatus(getState(), 'unsetClassUser', 'AUTHED_CLASS_USER');
    removeStored('session', OV_CLASS_USER_ID_KEY);
    setState({ status: 'AUTHED_CLASS', authUser: undefined });
    getState().clearRoleData();
  };

/**
 * Works only outside a view as a student, which has a status of its own and must be ended first.
 */
export const setUserRole =
  (role: string): AuthAction =>
  ({ getState, setState }) => {
    requireStatus(getState(), 'setUserRole', 'AUTHED_USER');
    getState().clearRoleData();
    rememberRole(role);
    setState({ authRole: role });
  };

/**
 * The status stays `AUTHED_USER` until the server agrees. A failure therefore leaves the teacher's
 * session as it was, and the retry passes the same checks again.
 */
export const setSwitchUser =
  (switchUserId: string): AuthAction<Promise<void>> =>
  async ({ getState, setState, dispatch }) => {
    const { authRole } = getState();
    requireStatus(getState(), 'setSwitchUser', 'AUTHED_USER');
    if (authRole !== 'teacher') throw new Error(`can't viewAs in role ${authRole}`);
    dispatch(beginRequest('setSwitchUser', 'switchUserRequest'));
    // Kept to recognise this attempt after the wait: signing out, or a newer call, puts another
    // object in its place.
    const request = getState().switchUserRequest;
    const { result, error } = await get<{ switch_user: PersonRecord }>(
      '/api/falvendo/auth/can_view_as',
      { switch_user_id: switchUserId },
    );
    // The teacher has signed out meanwhile.
    if (getState().switchUserRequest !== request) return;
    if (error) {
      const retry = () => dispatch(setSwitchUser(switchUserId));
      return setState({ switchUserRequest: { isLoading: false, error, retry } });
    }
    // Written only once the server has allowed the view, so a refused id never reaches storage.
    writeStored('session', OV_SWITCH_USER_ID_KEY, result.switch_user.person_id);
    getState().clearRoleData();
    // `authUser` and `authRole` remain the teacher's, with the student beside them. That is why
    // `unsetSwitchUser` can return to the teacher without asking the server.
    setState({
      status: 'AUTHED_SWITCH_USER',
      switchUser: readPerson(result.switch_user),
      switchRole: 'student',
      switchUserRequest: NOT_LOADING,
    });
  };

export const unsetSwitchUser =
  (): AuthAction =>
  ({ getState, setState }) => {
    requireStatus(getState(), 'unsetSwitchUser', 'AUTHED_SWITCH_USER');
    removeStored('session', OV_SWITCH_USER_ID_KEY);
    // `switchRole` has to go too: `useAuth` prefers it to `authRole`, and the teacher would still
    // be shown as a student.
    setState({ status: 'AUTHED_USER', switchUser: undefined, switchRole: undefined });
    getState().clearRoleData();
  };
