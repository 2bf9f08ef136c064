import type { PersonRecord } from '../../../../webapp/session/auth/records';
import { orgIdsOfUser } from '../../../../webapp/session/auth/user_roles';
import type { PersonDetails } from '../../people/people_records';

/** The name of an organisation that both belong to: by the person's highest role, then the first by name. */
export function sharedOrganizationName(
  user: PersonRecord,
  person: PersonDetails,
): string | undefined {
  const userOrgIds = orgIdsOfUser(user);
  const memberships = [
    [person.orgAdminOrgIds, person.orgAdminOrgs],
    [person.orgTeachesOrgIds, person.orgTeachesOrgs],
    [person.orgFamilyOrgIds, person.orgFamilyOrgs],
    [person.studentActiveOrgIds, person.studentActiveOrgs],
  ] as const;
  return memberships.flatMap(([ids = [], organizations = []]) =>
    organizations
      .filter(({ id }) => ids.includes(id) && userOrgIds.includes(id))
      .flatMap(({ name }) => name || [])
      .sort(),
  )[0];
}
