import type { ClassRole } from '../../core/records';

/** The keys of the texts that name everybody of a role, in the order in which roles are offered. */
export const CLASS_ROLE_NAME_KEYS: Record<ClassRole, string> = {
  TEACHER: 'common:teachers',
  FAMILY: 'common:familyMembers',
  STUDENT: 'common:students',
};
