import Fuse, { type IFuseOptions } from 'fuse.js';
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

/** A fuzzy search for a grade. It looks at names too, as some classes have no grade. */
const GRADE_SEARCH: IFuseOptions<ClassFilter> = {
  shouldSort: true,
  threshold: 0.6,
  location: 0,
  distance: 100,
  minMatchCharLength: 1,
  keys: [
    { name: 'gradeLevel', weight: 0.7 },
    { name: 'className', weight: 0.3 },
  ],
};

export const firstFilterOf = (user: PersonRecord): QueryFilter =>
  isOrgAdmin(user) ? ALL_CLASSES : MY_CLASSES;

export const filterOptionsOf = (t: Translate, user: PersonRecord): ClassListFilter[] =>
  FILTERS.filter(([queryFilter]) => queryFilter !== ALL_CLASSES || isOrgAdmin(user)).map(
    ([queryFilter, textKey]) => ({ queryFilter, displayText: t(`common:${textKey}`) }),
  );

/** Returns a function that finds the classes that a filter shows. Those of a grade come best match first. */
export function createClassFinder(allClasses: ClassFilter[], user: PersonRecord) {
  const search = new Fuse(allClasses, GRADE_SEARCH);
  const taughtIds = new Set(user.teaches?.objects.map(({ class_id }) => class_id));
  return (queryFilter: QueryFilter): ClassFilter[] => {
    if (queryFilter === ALL_CLASSES) return allClasses;
    if (queryFilter === MY_CLASSES) return allClasses.filter(({ id }) => taughtIds.has(id));
    return search.search(queryFilter).map(({ item }) => item);
  };
}
