/*
 * Checks over HTTP who may read or write which conversation. Each test gets its own running
 * platform, which is closed afterwards. A row of the table names an account, a document and an
 * optional query string, and expects the type that comes back, so refusals are ordinary data here
 * and not HTTP errors.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { tokenOf } from './school/tokens.ts';
import { type Platform, startPlatform } from './server.ts';

let platform: Platform;

beforeEach(async () => {
  platform = await startPlatform({ pages: (request, response) => response.end(request.url) });
});
afterEach(() => platform.close());

/**
 * The account signs the call through its token, while the search part can name another person to
 * act as.
 */
async function ask(accountId: string, query: string, search = '') {
  const answer = await fetch(`${platform.origin}/ov2_gql${search}`, {
    method: 'POST',
    headers: { authorization: `Bearer ${tokenOf(accountId)}`, 'content-type': 'application/json' },
    body: JSON.stringify({ query }),
  });
  return answer.json();
}

/**
 * The alias "it" gives reads and writes the same answer shape, so one expectation fits every row.
 */
const read = (id: string) =>
  `{ it: conversation(input: {conversationId: "${id}"}) { __typename } }`;
const write = (id: string) =>
  `mutation { it: sendMessage(input: {conversationId: "${id}", content: "Hi", tempId: "1"}) { __typename } }`;

// Journeys prove nothing about rights unless the stand-in refuses what the platform refuses.
test.each([
  ['person.parent-1', read('conversation.1'), '', 'ConversationPayload'],
  ['person.parent-2', read('conversation.1'), '', 'NotAllowed'],
  ['person.unknown', read('conversation.1'), '', 'InvalidAuth'],
  ['person.teacher-1', write('conversation.3'), '', 'SendMessagePayload'],
  ['person.parent-1', write('conversation.3'), '', 'NotAllowed'],
  ['class.1', read('conversation.4'), '?class_user_id=person.pupil-1', 'ConversationPayload'],
  ['person.teacher-2', read('conversation.4'), '?switch_user_id=person.pupil-1', 'InvalidAuth'],
])('%s asks %s%s and gets %s', async (accountId, query, search, type) => {
  expect(await ask(accountId, query, search)).toEqual({ data: { it: { __typename: type } } });
});

test('a document that the schema does not allow is refused whole', async () => {
  const answer = await ask('person.teacher-1', '{ person(input: {}) { shoeSize } }');
  // Expects exactly one error and no data beside it.
  expect(answer).toEqual({ errors: [expect.anything()] });
});
