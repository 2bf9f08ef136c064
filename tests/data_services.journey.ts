/*
 * Checks that the messaging page asks for its flags with the host's token and with the student's
 * id in both user fields, polling because the request may come late.
 */
import { expect, test } from './phone';

test('the messaging page loads its flags in the name of whoever holds the phone', async ({
  phone,
  platform,
}) => {
  await phone.open('messaging', {
    answers: { getAuthToken: 'T1', getClassCodeStudentId: 's1' },
  });
  await expect
    .poll(() => platform.requests().find(({ path }) => path === '/api/app/features'))
    .toMatchObject({
      method: 'GET',
      headers: { authorization: 'Bearer T1', 'content-type': 'application/json' },
      query: { user_id: 's1', class_user_id: 's1' },
    });
});
