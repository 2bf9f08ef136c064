/** What a person is to the viewer, such as "Teacher in Class 3": by the classes and schools they share. */

import type { Translate } from '../../../services/texts/i18n';
import type { PersonRecord } from '../../../webapp/session/auth/records';
import { classIdsOfUser, orgIdsOfUser } from '../../../webapp/session/auth/user_roles';
import type { Person } from '../../core/records';
import type { ClassDetails, PersonDetails } from './people_records';

/** The student whom a label is phrased around. */
export type ContextStudent = Pick<Person, 'id' | 'displayName'>;

type ClassTest = (candidate: ClassDetails) => boolean;

/** Tells whether an id is in both lists. */
const sharedBy =
  (own: string[] | undefined, viewers: string[]) =>
  (id = '') =>
    Boolean(own?.includes(id)) && viewers.includes(id);

/** The item whose keys come first, compared by code units. */
function firstBy<Item>(items: Item[], keysOf: (item: Item) => unknown[]): Item | undefined {
  // The zero character sorts before any other, so keys compare one after the other and "Al" comes
  // before "Alan" whatever follows. Numbers are compared as text, which is enough for the flags 0
  // and 1.
  const sortKey = (item: Item) => keysOf(item).join('\0');
  // On equal keys the earlier item stays, and an empty list gives undefined.
  return items.reduce<Item | undefined>(
    (first, item) => (first && sortKey(first) <= sortKey(item) ? first : item),
    undefined,
  );
}

/**
 * `isShared` excludes classes, while `preferred` only moves them to the front. For a teacher of
 * ants and Bees the keys start with 1 for both, and Bees wins; if ants is preferred, its key
 * starts with 0 and it wins.
 */
function firstClassName(classes: ClassDetails[] = [], isShared: ClassTest, preferred?: ClassTest) {
  const named = classes.filter((candidate) => candidate.className && isShared(candidate));
  return firstBy(named, (candidate) => [preferred?.(candidate) ? 0 : 1, candidate.className])
    ?.className;
}

function teacherTitle(
  t: Translate,
  person: PersonDetails,
  isShared: ClassTest,
  student?: ContextStudent,
) {
  const hasStudent: ClassTest = ({ studentIds }) =>
    Boolean(student && studentIds?.includes(student.id));
  const className = firstClassName(person.teaches, isShared, hasStudent);
  if (!className) return undefined;
  return student
    ? t('teacherOfStudentTitle', { studentName: student.displayName, className })
    : t('teacherInClassTitle', { className });
}

function familyTitle(
  t: Translate,
  person: PersonDetails,
  isShared: ClassTest,
  student?: ContextStudent,
) {
  // Each child gives at most one pair, made with the first of its shared classes. A child without
  // a name or a shared class gives none.
  const pairs = (person.children ?? []).flatMap(({ id, displayName: studentName, attends }) => {
    const className = firstClassName(attends, isShared);
    return studentName && className ? [{ id, studentName, className }] : [];
  });
  // The context student goes first if there is a pair for them. Otherwise the name decides: Al in
  // Bees comes before Mia in ants.
  const first = firstBy(pairs, ({ id, studentName, className }) => [
    id === student?.id ? 0 : 1,
    studentName,
    className,
  ]);
  return first && t('familyOfStudentTitle', first);
}

function studentTitle(t: Translate, person: PersonDetails, isShared: ClassTest) {
  const className = firstClassName(person.attends, isShared);
  return className && t('studentInClassTitle', { className });
}

function adminTitle(t: Translate, person: PersonDetails, viewerOrgIds: string[]) {
  const isShared = sharedBy(person.orgAdminOrgIds, viewerOrgIds);
  // The school's id must be in both lists and its record must have a name. An id without a record
  // gives no title, and the next relationship is tried.
  const orgs = person.orgAdminOrgs?.filter(({ id, name }) => name && isShared(id)) ?? [];
  const first = firstBy(orgs, ({ name }) => [name]);
  return first && `${t('adminTitle')}, ${first.name}`;
}

export function classRelationshipTitle(
  t: Translate,
  viewer: PersonRecord | undefined,
  person: PersonDetails,
  contextStudent?: ContextStudent,
): string | undefined {
  if (!viewer) return undefined;
  // `classIds` are the ids for one role of the person, so teaching a class cannot pass for
  // attending it.
  const among =
    (classIds?: string[]): ClassTest =>
    ({ id }) =>
      sharedBy(classIds, classIdsOfUser(viewer))(id);
  // The order is the ranking: an admin who also teaches is shown as an admin. Each helper must
  // return undefined when it has nothing, because `??` would stop at an empty string.
  return (
    adminTitle(t, person, orgIdsOfUser(viewer)) ??
    teacherTitle(t, person, among(person.teachesIds), contextStudent) ??
    familyTitle(t, person, among(person.childrenAttendsIds), contextStudent) ??
    studentTitle(t, person, among(person.attendsIds))
  );
}

/** For somebody who shares a school with the viewer, but no class. */
export function orgRelationshipTitle(
  t: Translate,
  viewer: PersonRecord | undefined,
  person: PersonDetails,
): string | undefined {
  if (!viewer) return undefined;
  const within =
    (orgIds?: string[]): ClassTest =>
    ({ org }) =>
      sharedBy(orgIds, orgIdsOfUser(viewer))(org);
  // Admins are missing here because classRelationshipTitle, which is asked first, already covers
  // them. No context student is passed, so a teacher reads "Teacher in Owls" even when the label
  // is wanted around Mia.
  return (
    teacherTitle(t, person, within(person.orgTeachesOrgIds)) ??
    familyTitle(t, person, within(person.orgFamilyOrgIds)) ??
    studentTitle(t, person, within(person.studentActiveOrgIds))
  );
}
