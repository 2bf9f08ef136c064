import { readData } from './read_data.ts';
import { ownerOfToken } from './tokens.ts';

export interface Person {
  id: string;
  name: string;
  email?: string;
  password?: string;
  childIds?: string[];
  adminOfOrgIds?: string[];
  /** A pupil without any is "only a student", who may not begin a conversation. */
  activeInOrgIds?: string[];
  /** The banners that the person has closed. */
  seenFeatures?: string[];
}

export interface SchoolClass {
  id: string;
  name: string;
  orgId?: string;
  gradeLevel: string;
  color: string;
  /** A file of the folder "media". */
  icon?: string;
  /** What pupils type, or show as a QR code, to sign a device in. */
  code?: string;
  signInMode?: string;
  teacherIds: string[];
  studentIds: string[];
}

export interface Organization {
  id: string;
  name: string;
}

export type ClassRole = 'STUDENT' | 'FAMILY' | 'TEACHER';

/** What a request or a socket says of who calls. */
export interface Credentials {
  token?: string;
  classUserId?: string;
  switchUserId?: string;
}

/** Who calls. Nobody is an empty record. */
export interface Caller {
  /** In whose name: the pupil, where a teacher views as one or a class device has chosen one. */
  person?: Person;
  /** Whose token it is: a person's, … */
  account?: Person;
  /** … or that of a class device. */
  deviceClass?: SchoolClass;
}

const DISTRICT = { orgId: 'org.2', classCount: 1000 };
const GRADES = ['Pre-K', 'K', ...Array.from({ length: 12 }, (_, index) => `${index + 1}`)];

const byId = <Entry extends { id: string }>(entries: Entry[]) =>
  new Map(entries.map((entry) => [entry.id, entry]));

/** The people and classes of a small school, and who may act for whom. */
export class School {
  readonly organizations: Map<string, Organization>;
  readonly classes: Map<string, SchoolClass>;
  readonly people: Map<string, Person>;

  constructor() {
    const { organizations, classes, people } = readData<{
      organizations: Organization[];
      classes: SchoolClass[];
      people: Person[];
    }>('school');
    this.organizations = byId(organizations);
    this.classes = byId([...classes, ...districtClasses()]);
    this.people = byId(people);
  }

  /** The kind becomes part of the id, such as "teacher" in "person.teacher-12". */
  addPerson(kind: string, fields: Omit<Person, 'id'>): Person {
    const person = { id: `person.${kind}-${this.people.size + 1}`, ...fields };
    this.people.set(person.id, person);
    return person;
  }

  addClass(fields: Pick<SchoolClass, 'name' | 'gradeLevel' | 'teacherIds' | 'studentIds'>) {
    const number = this.classes.size + 1;
    const schoolClass = {
      id: `class.${number}`,
      code: `NEW${number}`,
      color: '#396FBF',
      ...fields,
    };
    this.classes.set(schoolClass.id, schoolClass);
    return schoolClass;
  }

  /** A pupil whom the token's owner may not act for is nobody. */
  identify({ token, classUserId, switchUserId }: Credentials): Caller {
    const ownerId = ownerOfToken(token) ?? '';
    const account = this.people.get(ownerId);
    const deviceClass = this.classes.get(ownerId);
    const caller = { account, deviceClass };
    const personId = (deviceClass ? classUserId : switchUserId) || account?.id;
    const isAllowed = personId && this.mayActFor(caller, personId);
    return { ...caller, person: isAllowed ? this.people.get(personId) : undefined };
  }

  /** People act for themselves, teachers and class devices for their pupils too. */
  mayActFor({ account, deviceClass }: Caller, personId: string): boolean {
    if (account?.id === personId) return true;
    const classes = deviceClass ? [deviceClass] : account ? this.taughtBy(account) : [];
    return classes.some(({ studentIds }) => studentIds.includes(personId));
  }

  peopleOf(ids: string[] = []): Person[] {
    return ids.flatMap((id) => this.people.get(id) ?? []);
  }

  parentsOf(childId: string): Person[] {
    return [...this.people.values()].filter(({ childIds }) => childIds?.includes(childId));
  }

  taughtBy({ id }: Person): SchoolClass[] {
    return [...this.classes.values()].filter(({ teacherIds }) => teacherIds.includes(id));
  }

  attendedBy({ id }: Person): SchoolClass[] {
    return [...this.classes.values()].filter(({ studentIds }) => studentIds.includes(id));
  }

  attendedByChildrenOf({ childIds }: Person): SchoolClass[] {
    return [...new Set(this.peopleOf(childIds).flatMap((child) => this.attendedBy(child)))];
  }

  memberIds({ teacherIds, studentIds }: SchoolClass, role: ClassRole): string[] {
    if (role !== 'FAMILY') return role === 'TEACHER' ? teacherIds : studentIds;
    return [...new Set(studentIds.flatMap((id) => this.parentsOf(id).map(idOf)))];
  }

  isStaff(person: Person): boolean {
    return Boolean(person.adminOfOrgIds?.length) || this.taughtBy(person).length > 0;
  }

  isPupil(person: Person): boolean {
    return this.attendedBy(person).length > 0;
  }

  /** The organisations to which a person belongs, by the reason for it. */
  orgIdsOf(person: Person) {
    const orgIds = (classes: SchoolClass[]) => [
      ...new Set(classes.flatMap(({ orgId }) => orgId ?? [])),
    ];
    return {
      admin: person.adminOfOrgIds ?? [],
      teacher: orgIds(this.taughtBy(person)),
      family: orgIds(this.attendedByChildrenOf(person)),
      student: person.activeInOrgIds ?? [],
    };
  }
}

export const idOf = ({ id }: { id: string }) => id;

/** A directory as long as the platform ever sends one. */
function districtClasses(): SchoolClass[] {
  return Array.from({ length: DISTRICT.classCount }, (_, index) => ({
    id: `class.district-${index + 1}`,
    name: `Room ${index + 1}`,
    orgId: DISTRICT.orgId,
    gradeLevel: GRADES[index % GRADES.length] ?? 'other',
    color: '#396FBF',
    teacherIds: [],
    studentIds: [],
  }));
}
