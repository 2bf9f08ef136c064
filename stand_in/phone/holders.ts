import { ownerOfToken, tokenOf } from '../platform/school/tokens';
import type { Answers } from './answers';

/** Who can hold the phone, and the id of their account at the stand-in school. */
export const HOLDERS = {
  teacher: { name: 'Teacher', accountId: 'person.teacher-1' },
  parent: { name: 'Parent', accountId: 'person.parent-1' },
  pupil: { name: 'Pupil', accountId: 'person.pupil-1' },
  admin: { name: 'Head of school', accountId: 'person.admin-1' },
  classDevice: { name: 'Class device', accountId: 'class.1' },
  nobody: { name: 'Nobody', accountId: undefined },
};

export type Holder = keyof typeof HOLDERS;

/** By the kind that a person's id names. All others are pupils. */
const ROLES: Record<string, string> = { teacher: 'teacher', parent: 'family', admin: 'org_admin' };

export const roleOf = (accountId = '') => ROLES[accountId.split(/[.-]/)[1] ?? ''] ?? 'student';

/**
 * What the native app knows of who is signed in. A token that the page hands it is kept in the
 * window's name, which outlasts a reload and is no part of the storage that a sign-out clears.
 */
export function accountAnswers(page: Window, holder: Holder): Answers {
  const { accountId } = HOLDERS[holder];
  const token = (): string | null => {
    if (page.name.startsWith('{')) return JSON.parse(page.name).authToken;
    return accountId ? tokenOf(accountId) : null;
  };
  const keep = (authToken: unknown) => {
    page.name = JSON.stringify({ authToken });
    return 'kept';
  };
  return {
    getAuthToken: token,
    storeAuthToken: ({ authToken }) => keep(authToken),
    clearAuthToken: () => keep(null),
    getRole() {
      const ownerId = ownerOfToken(token() ?? '');
      return ownerId ? roleOf(ownerId) : null;
    },
    getLastAccessedClassId: () => (token() ? 'class.1' : null),
  };
}
