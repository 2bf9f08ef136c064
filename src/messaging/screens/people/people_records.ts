import type { RequestState } from '../../../services/request_state';
import type { Class, Organization, Person } from '../../core/records';

export interface ClassDetails extends Class {
  /** The id of its organisation. */
  org?: string;
  studentIds?: string[];
}

export interface PersonDetails extends Person {
  attendsIds?: string[];
  attends?: ClassDetails[];
  teachesIds?: string[];
  teaches?: ClassDetails[];
  children?: (Person & { attends?: ClassDetails[] })[];
  childrenAttendsIds?: string[];
  orgAdminOrgs?: Organization[];
  orgAdminOrgIds?: string[];
  orgFamilyOrgs?: Organization[];
  orgFamilyOrgIds?: string[];
  orgTeachesOrgs?: Organization[];
  orgTeachesOrgIds?: string[];
  studentActiveOrgs?: Organization[];
  studentActiveOrgIds?: string[];
}

export interface PeopleSearchEntry extends Person {
  canMessageUser?: boolean;
  /** Listed under `primaryUser`, as a parent of theirs. */
  isSecondaryResult?: boolean;
  isLastSecondaryResult?: boolean;
  primaryUser?: Pick<Person, 'id' | 'displayName'>;
}

export interface RelatedUsers {
  parents?: PeopleSearchEntry[];
}

export interface PersonCacheEntry<Fields = PersonDetails> {
  requestState: RequestState;
  /** The server's payload. Absent while it loads, after a failure, and where the server refuses. */
  person?: { __typename?: string; person?: Fields };
}

/** By person id. */
export type PersonCache<Fields = PersonDetails> = Record<string, PersonCacheEntry<Fields>>;
