import type { TextKey } from '../../../services/texts/text_tables';
import type { ClassRole } from '../../core/records';

/** The keys of the texts that name everybody of a role, in the order in which roles are offered. */
export const CLASS_ROLE_NAME_KEYS: Record<ClassRole, TextKey> = {
  TEACHER: 'common:teachers',
  FAMILY: 'common:familyMembers',
  STUDENT: 'common:students',
};
