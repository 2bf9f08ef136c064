/*
 * Keeps the class records within the signed-in state up to date: one action swaps a listed class
 * for its full record from the server, the other appends a class to a teacher's list. The role
 * picks the list, except in a class sign-in, where the single `authClass` stands in for it. Both
 * build new objects around the old ones and leave those unchanged. Loads are tracked by class id
 * in `loadClassInfoRequests`, and an entry goes away once its load succeeds.
 */
import { get } from '../../../services/rest/rest_client';
import { type AuthAction, type AuthState, requireStatus } from './auth_state';
import { readClass } from './read_session';
import type { ClassRecord } from './records';

type ClassListName = 'teaches' | 'attends' | 'access_to_classes';

/** Where a person's record lists the classes of each role. */
export const CLASS_LIST_OF_ROLE = new Map<string | undefined, ClassListName>([
  ['teacher', 'teaches'],
  ['student', 'attends'],
  ['family', 'access_to_classes'],
]);

export const isClassSignIn = ({ status }: AuthState) =>
  status === 'AUTHED_CLASS' || status === 'AUTHED_CLASS_USER';

/**
 * A list that was never loaded counts as one without the class, so the answer is false and not an
 * error.
 */
function isOwnClass(state: AuthState, listName: ClassListName, classId: string): boolean {
  const classes = isClassSignIn(state) ? [state.authClass] : state.authUser?.[listName]?.objects;
  return classes?.some((own) => own?.class_id === classId) ?? false;
}

function withClassReplaced(
  state: AuthState,
  listName: ClassListName,
  loaded: ClassRecord,
): Partial<AuthState> {
  if (isClassSignIn(state)) return { authClass: loaded };
  const { authUser } = state;
  const list = authUser?.[listName];
  if (!authUser || !list) return {};
  // The class keeps its place in the list. If sign-in data has lost the list, the empty result
  // above makes the caller's spread change nothing.
  const objects = list.objects.map((own) => (own.class_id === loaded.class_id ? loaded : own));
  return { authUser: { ...authUser, [listName]: { ...list, objects } } };
}

/** Replaces one of the signed-in person's classes by its full record. Other ids are ignored. */
export const loadClassInfo =
  (classId: string): AuthAction<Promise<void>> =>
  async ({ getState, setState, dispatch }) => {
    const before = getState();
    requireStatus(
      before,
      'loadClassInfo',
      'AUTHED_USER',
      'AUTHED_SWITCH_USER',
      'AUTHED_CLASS',
      'AUTHED_CLASS_USER',
    );
    // A second call returns at once and does not wait for the first. An entry that failed has
    // `isLoading` false, so its retry gets past this line.
    if (before.loadClassInfoRequests[classId]?.isLoading) return;
    const listName = CLASS_LIST_OF_ROLE.get(before.authRole);
    if (!listName || !isOwnClass(before, listName, classId)) return;

    // The identity of this object marks the attempt. Signing out empties the map and a newer load
    // puts in another object, so a late answer finds that the entry is no longer its own.
    const started = { isLoading: true };
    setState({ loadClassInfoRequests: { ...before.loadClassInfoRequests, [classId]: started } });
    const { result, error } = await get<ClassRecord>('/api/class/info_v2', { class_id: classId });

    // Read afresh, because loads of other classes may have changed the map during the wait;
    // writing back `before` would undo them.
    const { [classId]: request, ...others } = getState().loadClassInfoRequests;
    // The person has signed out meanwhile.
    if (request !== started) return;
    if (error) {
      const failed = { isLoading: false, error, retry: () => dispatch(loadClassInfo(classId)) };
      return setState({ loadClassInfoRequests: { ...others, [classId]: failed } });
    }
    const loaded = readClass(result);
    // An answer without a class id leaves `loaded` undefined: the request ends and the class stays
    // as it was.
    setState({
      loadClassInfoRequests: others,
      ...(loaded && withClassReplaced(getState(), listName, loaded)),
    });
  };

export const addNewClass =
  (newClass: ClassRecord): AuthAction =>
  ({ getState, setState }) => {
    requireStatus(getState(), 'addNewClass', 'AUTHED_USER');
    const { authUser } = getState();
    if (!newClass.teachers) {
      throw new Error('To add a new class, the teachers on that class must be loaded');
    }
    if (!authUser?.teaches) {
      throw new Error('To add a new class, the auth user teaches list must be loaded');
    }
    if (!newClass.teachers.objects.some(({ person_id }) => person_id === authUser.person_id)) {
      throw new Error('To add a new class, the auth user must be a teacher on that class');
    }
    const { teaches, teaches_ids = [] } = authUser;
    // Adding a class twice changes nothing. The list and its ids grow together below, as readers
    // of the state use either.
    if (teaches_ids.includes(newClass.class_id)) return;
    setState({
      authUser: {
        ...authUser,
        teaches: { ...teaches, objects: [...teaches.objects, newClass] },
        teaches_ids: [...teaches_ids, newClass.class_id],
      },
    });
  };
