/*
 * Checks the texts that describe people and conversations, from plain records and the real text
 * tables, without rendering or a server. The fixtures share one small world: the viewer teaches
 * the classes ants and bees of one school, and owls is a class of that school which the viewer
 * does not teach. Table rows then vary one person or conversation at a time, so that a row shows
 * which rule wins when several could apply.
 */
import { isValidElement } from 'react';
import { expect, test } from 'vitest';
import type { Translate } from '../../../services/texts/i18n';
import common from '../../../services/texts/tables/common.json';
import messaging from '../../../services/texts/tables/messaging.json';
import { isGroupConversation, participantsExcludingUser } from '../../core/conversations';
import type { Conversation } from '../../core/records';
import { conversationColorHash } from './conversation_avatar';
import { conversationParticipantIds, conversationTitle } from './participants';
import type { PersonDetails } from './people_records';
import { participantRoleLabels } from './role_labels';

const texts: Record<string, unknown> = { ...common, ...messaging };
/**
 * Fills each {{name}} from the values. A value that is not passed shows up as "undefined" in the
 * result, so a forgotten one fails the comparison.
 */
const t: Translate = (key, values) =>
  String(texts[key]).replace(/{{(\w+)}}/g, (_, name) => String(values?.[name]));

const viewer = { person_id: 'me', teaches_ids: ['ants', 'bees'], org_teaches_orgs_ids: ['school'] };
/**
 * The lower-case name is deliberate input for the ordering: by code units "Bees" (B is 66) comes
 * before "ants" (a is 97), which a locale-aware sort would reverse.
 */
const ants = { id: 'ants', className: 'ants', org: 'school' };
const bees = { id: 'bees', className: 'Bees', org: 'school' };
const owls = { id: 'owls', className: 'Owls', org: 'school' };
const mia = { id: 'mia', displayName: 'Mia' };

const entryOf = (details: Partial<PersonDetails>) => ({
  requestState: { isLoading: false },
  person: { person: { id: 'ada', displayName: 'Ada', ...details } },
});

/**
 * Only ants lists Mia as a student. With Mia as context it therefore beats Bees, which wins
 * otherwise.
 */
const teacher = {
  teachesIds: ['ants', 'bees'],
  teaches: [{ ...ants, studentIds: ['mia'] }, bees],
};
/**
 * Al sorts before Mia, and his class Owls is dropped because it is not in `childrenAttendsIds`,
 * which leaves "Al in Bees".
 */
const parent = {
  childrenAttendsIds: ['ants', 'bees'],
  children: [
    { ...mia, attends: [ants] },
    { id: 'al', displayName: 'Al', attends: [owls, bees] },
  ],
};
const admin = { orgAdminOrgIds: ['school'], orgAdminOrgs: [{ id: 'school', name: 'Willow' }] };

// The second row has the admin's school id but no school record to name, so the label falls
// through to the teacher's. In the last two rows Owls is no shared class: it counts through the
// school when `orgTeachesOrgIds` is there, and then without naming Mia, and gives no label when it
// is not.
test.each([
  [{ ...teacher, ...admin }, undefined, 'Admin, Willow'],
  [{ ...teacher, orgAdminOrgIds: ['school'] }, undefined, 'Teacher in Bees'],
  [teacher, mia, 'Teacher of Mia in ants'],
  [parent, undefined, 'Family of Al in Bees'],
  [parent, mia, 'Family of Mia in ants'],
  [{ attendsIds: ['ants'], attends: [ants, owls] }, undefined, 'Student in ants'],
  [{ teachesIds: ['owls'], teaches: [owls], orgTeachesOrgIds: ['school'] }, mia, 'Teacher in Owls'],
  [{ teachesIds: ['owls'], teaches: [owls] }, undefined, ''],
])('relationship %#', (details, student, label) => {
  expect(participantRoleLabels(t, [entryOf(details)], viewer, student, false)).toBe(label);
});

test('labels tell names and blocks, and are a placeholder until somebody is known', () => {
  // The gap in the middle is skipped without leaving a stray comma. Bo is known but shares nothing
  // with the viewer, so he has a name and no label.
  const entries = [entryOf(teacher), undefined, entryOf({ id: 'bo', displayName: 'Bo' })];
  const labels = (withNames: boolean, isBlocked: boolean) =>
    participantRoleLabels(t, entries, viewer, undefined, withNames, () => isBlocked);
  expect(labels(true, false)).toBe('Ada (Teacher in Bees), Bo');
  expect(labels(true, true)).toBe('Ada (Blocked, Teacher in Bees), Bo (Blocked)');
  // Without names, Bo has no label to attach the block to and is left out altogether.
  expect(labels(false, true)).toBe('(Blocked) Teacher in Bees');
  expect(isValidElement(participantRoleLabels(t, [undefined], viewer, undefined, true))).toBe(true);
});

const among = (...ids: string[]) => ({
  edges: ids.map((id) => ({ personId: id, person: { id, displayName: id.toUpperCase() } })),
});
const closedByAda = {
  isClosedToGroup: true,
  authorId: 'ada',
  author: { id: 'ada', displayName: 'Ada' },
};
/**
 * Bo is both named and a family member, so his id must come out once. The teacher x must not come
 * out, as TEACHER is not among the roles addressed.
 */
const toClass: Partial<Conversation> = {
  peopleConnection: among('me', 'bo'),
  classesConnection: {
    edges: [
      {
        classId: 'bees',
        class: {
          className: 'Bees',
          studentIds: ['al'],
          familyIds: ['bo', 'cy'],
          teacherIds: ['x'],
        },
        roles: ['STUDENT', 'FAMILY'],
      },
    ],
  },
};

test.each<[Partial<Conversation>, string, string[]]>([
  [{ peopleConnection: among('me', 'bo') }, 'BO', ['bo']],
  [{ ...toClass, label: 'Trip' }, 'Trip', ['bo', 'al', 'cy']],
  [toClass, 'BO, STUDENT - Bees, FAMILY - Bees', ['bo', 'al', 'cy']],
  [{ ...closedByAda, peopleConnection: among('me') }, 'Ada & Undisclosed Recipients', ['ada']],
])('title and participants %#', (fields, title, ids) => {
  const conversation = { id: 'c', ...fields };
  const others = participantsExcludingUser(conversation, 'me');
  const isGroup = isGroupConversation(conversation);
  expect(conversationTitle(t, 'me', conversation, isGroup, others)).toBe(title);
  expect(conversationParticipantIds('me', conversation)).toEqual(ids);
});

test('the colour hash may leave the range of 32 bits', () => {
  // 96354 is 97 * 961 + 98 * 31 + 99. The second value lies below -2147483648, so cutting the
  // result to 32 bits would change it.
  expect(['abc', 'abcdefghij'].map(conversationColorHash)).toEqual([96354, -4929284955]);
});
