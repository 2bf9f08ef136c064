import { createHook, createSelector, createStateHook, defaultRegistry } from 'react-sweet-state';
import type { RequestState } from '../../../services/request_state';
import { NOT_LOADING } from '../../../services/request_state';
import type { AuthState } from './auth_state';
import { AuthStore } from './auth_store';
import { isClassSignIn } from './own_classes';
import type { ClassRecord, PersonRecord } from './records';

export interface Auth extends AuthState {
  /** Whom the screens are shown to: the student being viewed as, else whoever is signed in. */
  user?: PersonRecord;
  role?: string;
  /** Somebody who answers an activity under a name is a user without one. */
  hasAccount: boolean;
}

const selectUser = ({ switchUser, authUser }: AuthState) => switchUser ?? authUser;

const selectAuth = createSelector(
  (state: AuthState) => state,
  (state): Auth => ({
    ...state,
    user: selectUser(state),
    role: state.switchRole ?? state.authRole,
    hasAccount: Boolean(state.authUser) && state.status !== 'AUTHED_TEMP_ACTIVITY_USER',
  }),
);

export const useAuth = createHook(AuthStore, { selector: selectAuth });

/**
 * Returns a function that tells whether the user of this render is still signed in. It is for work that
 * may outlast its screen on a shared device: `useAuth` tells nothing new once that is gone.
 */
export function useIsStillSignedIn(): () => boolean {
  const [{ user }] = useAuth();
  return () => {
    const state = defaultRegistry.getStore(AuthStore).storeState.getState();
    return selectUser(state)?.person_id === user?.person_id;
  };
}

function classesOf(state: AuthState): ClassRecord[] {
  const { status, authClass, authUser, authRole, switchUser, switchRole } = state;
  if (isClassSignIn(state)) return authClass ? [authClass] : [];
  if (status === 'AUTHED_USER' && authRole === 'teacher') return authUser?.teaches?.objects ?? [];
  if (status === 'AUTHED_USER' && authRole === 'student') return authUser?.attends?.objects ?? [];
  if (status === 'AUTHED_SWITCH_USER' && authRole === 'teacher' && switchRole === 'student') {
    const attended = switchUser?.attends?.objects ?? [];
    return attended.filter(({ class_id }) => authUser?.teaches_ids?.includes(class_id));
  }
  return [];
}

/** The classes that the person may act in. Those of a family member are not among them. */
export const useClasses: () => ClassRecord[] = createStateHook(AuthStore, { selector: classesOf });

export interface ClassInfo {
  classInfo?: ClassRecord;
  requestState: RequestState;
  classId?: string;
}

const useClassInfoRequests = createStateHook(AuthStore, {
  selector: (state) => state.loadClassInfoRequests,
});

export function useClassInfo(classId: string | undefined): ClassInfo {
  const classes = useClasses();
  const requests = useClassInfoRequests();
  return {
    classInfo: classes.find(({ class_id }) => class_id === classId),
    requestState: (classId && requests[classId]) || NOT_LOADING,
    classId,
  };
}
