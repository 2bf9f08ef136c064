/*
 * Defines the filters of the class list and applies the chosen one. An organization's admin starts
 * from all classes and anyone else from their own, and only an admin is offered the first choice.
 * The filtering works on the loaded list alone and asks the server for nothing.
 */
import type { Translate } from '../../../../services/texts/i18n';
import type { PersonRecord } from '../../../../webapp/session/auth/records';
import { isOrgAdmin } from '../../../../webapp/session/auth/user_roles';
import { GradeLevel } from '../../../../webapp/session/shared_enums';
import type { ClassFilter } from '../../../core/drafts/new_conversation_recipients';

const ALL_CLASSES = 'all_classes';
const MY_CLASSES = 'my_classes';

export type QueryFilter = typeof ALL_CLASSES | typeof MY_CLASSES | GradeLevel;

export interface ClassListFilter {
  displayText: string;
  queryFilter: QueryFilter;
}

/**
 * The order here is the order of the options. `satisfies` checks each pair while `as const` keeps
 * the text keys literal.
 */
const FILTERS = [
  [ALL_CLASSES, 'allClasses'],
  [MY_CLASSES, 'myClasses'],
  [GradeLevel.PREK, 'prekGrade'],
  [GradeLevel.K, 'kGrade'],
  [GradeLevel.FIRST, 'firstGrade'],
  [GradeLevel.SECOND, 'secondGrade'],
  [GradeLevel.THIRD, 'thirdGrade'],
  [GradeLevel.FOURTH, 'fourthGrade'],
  [GradeLevel.FIFTH, 'fifthGrade'],
  [GradeLevel.SIXTH, 'sixthGrade'],
  [GradeLevel.SEVENTH, 'seventhGrade'],
  [GradeLevel.EIGHTH, 'eigthGrade'],
  [GradeLevel.NINTH, 'ninthGrade'],
  [GradeLevel.TENTH, 'tenthGrade'],
  [GradeLevel.ELEVENTH, 'eleventhGrade'],
  [GradeLevel.TWELFTH, 'twelfthGrade'],
  [GradeLevel.OTHER, 'otherGrade'],
] as const satisfies [queryFilter: QueryFilter, textKey: string][];

export const firstFilterOf = (user: PersonRecord): QueryFilter =>
  isOrgAdmin(user) ? ALL_CLASSES : MY_CLASSES;

/**
 * An admin gets all 17 entries, anyone else 16.
 */
export const filterOptionsOf = (t: Translate, user: PersonRecord): ClassListFilter[] =>
  FILTERS.filter(([queryFilter]) => queryFilter !== ALL_CLASSES || isOrgAdmin(user)).map(
    ([queryFilter, textKey]) => ({ queryFilter, displayText: t(`common:${textKey}`) }),
  );

/** The classes that a filter shows, in their order. */
export function filterClasses(
  allClasses: ClassFilter[],
  queryFilter: QueryFilter,
  user: PersonRecord,
): ClassFilter[] {
  // This is the caller's own array, not a copy, so the result must not be changed in place.
  if (queryFilter === ALL_CLASSES) return allClasses;
  if (queryFilter === MY_CLASSES) {
    // Without `teaches` the set is empty and no class matches.
    const taughtIds = new Set(user.teaches?.objects.map(({ class_id }) => class_id));
    return allClasses.filter(({ id }) => taughtIds.has(id));
  }
  // A class without a grade level matches no grade, and shows only under the two filters above.
  return allClasses.filter(({ gradeLevel }) => gradeLevel === queryFilter);
}
