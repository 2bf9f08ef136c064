/** People and classes as the REST interface writes them. */
import { idOf, type Person, type School, type SchoolClass } from '../school/school.ts';

/**
 * Picks two fields by name, so a person's email and password stay out of every record built on
 * this one.
 */
export const personRecord = ({ id, name }: Person) => ({ person_id: id, display_name: name });

/** On a class device this record stands for whoever is signed in, so it tells their role too. */
const studentRecord = (school: School, student: Person) => ({
  ...personRecord(student),
  attends_ids: school.attendedBy(student).map(idOf),
  student_active_org_ids: school.orgIdsOf(student).student,
});

/**
 * Pupils are written with their class and organisation ids, teachers with id and name only. An
 * icon "bean.png" becomes "/media/bean.png", a path without the origin, unlike the addresses in
 * posts.
 */
export function classRecord(school: School, schoolClass: SchoolClass) {
  const { id, name, gradeLevel, color, icon, signInMode, studentIds, teacherIds } = schoolClass;
  return {
    class_id: id,
    name,
    grade_level: gradeLevel,
    icon_url: icon && `/media/${icon}`,
    theme: { color },
    student_sign_in_mode: signInMode,
    students: { objects: school.peopleOf(studentIds).map((one) => studentRecord(school, one)) },
    teachers: { objects: school.peopleOf(teacherIds).map(personRecord) },
  };
}

/** What people are told of themselves. */
export function userRecord(school: School, person: Person) {
  // Holds full class records, so each class brings its pupils and teachers along.
  const list = (classes: SchoolClass[]) => ({
    objects: classes.map((schoolClass) => classRecord(school, schoolClass)),
  });
  // Each of these lists is fetched once and written twice, as records and as ids, which keeps both
  // in the same order. Classes of a person's children stand under access_to_classes, apart from
  // those the person attends.
  const teaches = school.taughtBy(person);
  const attends = school.attendedBy(person);
  const childrenAttend = school.attendedByChildrenOf(person);
  const orgIds = school.orgIdsOf(person);
  return {
    ...personRecord(person),
    seen_feature_nux: person.seenFeatures ?? [],
    teaches: list(teaches),
    teaches_ids: teaches.map(idOf),
    attends: list(attends),
    attends_ids: attends.map(idOf),
    access_to_classes: list(childrenAttend),
    access_to_classes_ids: childrenAttend.map(idOf),
    children_ids: person.childIds ?? [],
    org_admin_org_ids: orgIds.admin,
    org_teaches_orgs_ids: orgIds.teacher,
    org_family_org_ids: orgIds.family,
    student_active_org_ids: orgIds.student,
  };
}
