import type { PersonRecord } from './records';

type IdList = string[] | undefined;

const joined = (...lists: IdList[]): string[] => lists.flatMap((list) => list ?? []);

const hasAny = (...lists: IdList[]): boolean => lists.some((list) => list?.length);

export const orgIdsOfUser = (user: PersonRecord) =>
  joined(
    user.org_admin_org_ids,
    user.org_teaches_orgs_ids,
    user.student_active_org_ids,
    user.org_family_org_ids,
  );

export const classIdsOfUser = (user: PersonRecord) =>
  joined(user.teaches_ids, user.attends_ids, user.access_to_classes_ids);

/** As its teacher or its pupil, whichever of the two the person is signed in as. */
export const isInClass = (user: PersonRecord, classId: string) =>
  joined(user.teaches_ids, user.attends_ids).includes(classId);

export const isTeacher = (user: PersonRecord) =>
  hasAny(user.teaches_ids, user.archived_teaches_ids);

export const isParent = (user: PersonRecord) => hasAny(user.children_ids);

export const hasOrgs = (user: PersonRecord) => hasAny(orgIdsOfUser(user));

export const isOrgAdmin = (user: PersonRecord) => hasAny(user.org_admin_org_ids);

/** Whether the person attends a class and belongs to no organisation, even if they also teach. */
export const isStudentOnly = (user: PersonRecord) =>
  hasAny(user.attends_ids, user.archived_attends_ids) && !hasOrgs(user);
