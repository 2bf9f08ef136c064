/*
 * Holds the picked people and class roles in one react-sweet-state store and edits them through
 * thunks that replace whole arrays instead of changing a held one. People are matched by id and
 * stay in order; class roles are matched by class id plus role and are sorted whenever some are
 * added. The payload generator only reads this state and groups the class roles into one entry per
 * class.
 */
import { type Action, createActionsHook, createHook, createStore } from 'react-sweet-state';
import type { ClassRecipient, ClassRole, Person } from '../records';

/** A class of the class directory. */
export interface ClassFilter {
  id: string;
  className?: string;
  gradeLevel?: string;
  iconUrl?: string;
}

/** Everybody who has that role in that class. */
export interface ClassRoleKey {
  classFilter: ClassFilter;
  role: ClassRole;
}

interface RecipientsState {
  /** In the order of adding. */
  personRecipients: Person[];
  /** By class id, then by role. */
  classRoleKeyRecipients: ClassRoleKey[];
}

type Thunk<Result = void> = Action<RecipientsState, void, Result>;

/**
 * The store's start and every reset use this same object, so its arrays must not be changed in
 * place.
 */
const initialState: RecipientsState = { personRecipients: [], classRoleKeyRecipients: [] };

const compareTexts = (a: string, b: string) => Number(a > b) - Number(a < b);

/**
 * Only class id and role count: two keys that differ just in className or iconUrl are equal. Roles
 * are compared only if the ids give 0, which is falsy.
 */
const compareKeys = (a: ClassRoleKey, b: ClassRoleKey) =>
  compareTexts(a.classFilter.id, b.classFilter.id) || compareTexts(a.role, b.role);

const resetRecipients =
  (): Thunk =>
  ({ setState }) =>
    setState(initialState);

const actions = {
  // Takes both lists as they are, neither sorted nor freed of duplicates.
  initDraftConversationRecipients:
    (personRecipients: Person[], classRoleKeyRecipients: ClassRoleKey[]): Thunk =>
    ({ setState }) =>
      setState({ personRecipients, classRoleKeyRecipients }),

  addClassRoleKeys:
    (keys: ClassRoleKey[]): Thunk =>
    ({ getState, setState }) => {
      // The spread makes a new array, because sort works in place and would otherwise reorder the
      // held state. The sort is stable and held keys stand first, so of two equal keys the held
      // one survives the filter.
      const sorted = [...getState().classRoleKeyRecipients, ...keys].sort(compareKeys);
      setState({
        classRoleKeyRecipients: sorted.filter((key, index) => {
          // After sorting, equal keys are neighbours, so a look at the previous one finds every
          // duplicate. The first key has no previous one and stays.
          const previous = sorted[index - 1];
          return !previous || compareKeys(previous, key) !== 0;
        }),
      });
    },

  removeClassRoleKey:
    (key: ClassRoleKey): Thunk =>
    ({ getState, setState }) => {
      const held = getState().classRoleKeyRecipients;
      setState({ classRoleKeyRecipients: held.filter((other) => compareKeys(other, key) !== 0) });
    },

  addPerson:
    (person: Person): Thunk =>
    ({ getState, setState }) => {
      const held = getState().personRecipients;
      // A person who is already held keeps their place and their held details, even if the new
      // record differs.
      if (!held.some(({ id }) => id === person.id)) {
        setState({ personRecipients: [...held, person] });
      }
    },

  removePerson:
    (person: Person): Thunk =>
    ({ getState, setState }) =>
      setState({
        personRecipients: getState().personRecipients.filter(({ id }) => id !== person.id),
      }),

  generateClassRoleKeyApiPayload:
    (): Thunk<ClassRecipient[]> =>
    ({ getState }) => {
      const rolesByClass = new Map<string, ClassRole[]>();
      for (const { classFilter, role } of getState().classRoleKeyRecipients) {
        // The keys (c1, FAMILY), (c1, STUDENT) and (c2, TEACHER) become c1 with [FAMILY, STUDENT]
        // and c2 with [TEACHER].
        rolesByClass.set(classFilter.id, [...(rolesByClass.get(classFilter.id) ?? []), role]);
      }
      return Array.from(rolesByClass, ([classId, roles]) => ({ classId, roles }));
    },

  resetRecipients,
  clearUserData: resetRecipients,
  clearRoleData: (_role?: string) => resetRecipients(),
};

/** Whom the conversation that is being composed goes to. */
export const draftConversationRecipientsStore = createStore({
  name: 'draftConversationRecipients',
  initialState,
  actions,
});

export const useDraftConversationRecipients = createHook(draftConversationRecipientsStore);

export const useRecipientsActions = createActionsHook(draftConversationRecipientsStore);
