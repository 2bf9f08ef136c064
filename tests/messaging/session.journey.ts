import { gzipSync } from 'node:zlib';
import { expect, test } from '../phone';
import { PUPIL, TEACHER, WIDE } from './chat';
import {
  expectAddress,
  expectListeners,
  listRows,
  listTitles,
  timesSent,
} from './conversations_screen';

const SCRIPT_BUDGET_BYTES = 350_000;

test('a teacher views the app as a pupil, until the page is loaded again', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  await page.setViewportSize(WIDE);
  await phone.open(`/?switchUserId=${PUPIL}&class=7`, { holder: 'teacher' });
  const viewingAs = 'You are currently viewing Orvane as Mia Novak.';
  await expect(page.getByRole('dialog')).toContainText(viewingAs);
  await page.getByTestId(':okAlertButton').click();
  await expect(page.getByTestId(':viewAsBanner')).toHaveText(viewingAs);
  // The address keeps "class" but drops "switchUserId", so the reload below brings back the
  // teacher.
  await expectAddress(page, '/c/conversation.4?class=7');

  await expectListeners(platform, [PUPIL]);
  platform.conversations.send('conversation.4', { authorId: TEACHER, content: 'For Mia' });
  await expect(page.getByText('For Mia')).toBeVisible();

  await page.reload();
  await expect(listTitles(page)).toContainText(['Garden helpers']);
  await expect(page.getByTestId(':viewAsBanner')).toBeHidden();
});

test('a class device asks who holds it, and then names that pupil', async ({ phone, platform }) => {
  const { page } = phone;
  await phone.open('/', { holder: 'classDevice' });
  await expect(page).toHaveTitle('Choose a Student - Orvane');
  const flagLoads = () => platform.requests().filter(({ path }) => path === '/api/app/features');
  // Requests from before the choice cannot name a pupil. They have to be over before the count is
  // taken, or a late one would land in the part checked below.
  await expect.poll(flagLoads).not.toEqual([]);
  await page.waitForLoadState('networkidle');
  const before = platform.requests().length;

  await page.getByRole('button', { name: 'Mia Novak' }).tap();
  await expect(listTitles(page)).toHaveText(['Ada Marsh']);
  await expect(page.getByTestId(':newConversationButton')).toBeHidden();
  await expectListeners(platform, [PUPIL]);
  const named = platform
    .requests()
    .slice(before)
    .filter(({ path }) => path.startsWith('/api/') || path === '/ov2_gql')
    .map(({ headers, query }) => headers.classcodestudentid ?? query.class_user_id);
  // A request that names nobody would add undefined to the set and fail the test.
  expect(new Set(named)).toEqual(new Set([PUPIL]));
  expect(platform.live.subscriptions[0]?.credentials.classCodeStudentId).toBe(PUPIL);
});

test('a failed load can be tried again or given up, and a dead token signs out', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const of = '/api/auth/auth_or_class_user_info';
  platform.failNext({ of, status: 500 });
  await phone.open('/', { holder: 'parent' });
  await page.getByTestId(':retryAlertButton').tap();
  await expect(listRows(page).first()).toBeVisible();

  platform.failNext({ of, status: 500 });
  await page.reload();
  // Escape on the alert gives up, which asks the host to close the page.
  await page.getByTestId(':retryAlertButton').press('Escape');
  await expect.poll(() => timesSent(phone, 'exit')).toBe(1);

  // A draft of somebody else is planted, to show that signing out empties the whole storage and
  // not just the entries of this person.
  await page.evaluate(() => localStorage.setItem('messaging:draftText:someone', '"Private"'));
  platform.failNext({ of, errorCode: 610 });
  await page.reload();
  await expect.poll(() => timesSent(phone, 'exitForLogin')).toBe(1);
  expect(await timesSent(phone, 'clearAuthToken')).toBe(1);
  expect(await page.evaluate(() => localStorage.length)).toBe(0);
});

// A path on this site is followed. One that begins with two slashes names another host, so the
// list opens instead. In the last case "webappref" disappears while "class" stays.
for (const [query, address] of [
  ['redirectAfterLogin=/c/conversation.2', '/c/conversation.2'],
  ['redirectAfterLogin=//elsewhere.example/c/conversation.2', '/c/'],
  ['webappref=https%253A%252F%252Fa.example&class=7', '/c/?class=7'],
] as const) {
  test(`"?${query}" ends at ${address}`, async ({ phone }) => {
    await phone.open(`/?${query}`, { holder: 'parent' });
    await expectAddress(phone.page, address);
  });
}

test('the conversations screen stays within its budget of script', async ({ phone }) => {
  const { page } = phone;
  const scripts: Promise<Buffer>[] = [];
  // Listens before the page opens, so the first script counts too.
  page.on('response', (response) => {
    if (response.request().resourceType() === 'script') scripts.push(response.body());
  });
  await page.setViewportSize(WIDE);
  // Plain texts: the item viewer and the lookup of links come with the first message that needs them.
  await phone.open('/c/conversation.5', { holder: 'teacher' });
  await expect(page.getByText('That settles the plan')).toBeVisible();
  // Scripts that load late must be in the list before the sizes are added up.
  await page.waitForLoadState('networkidle');
  const sizes = (await Promise.all(scripts)).map((script) => gzipSync(script).length);
  // There is no starting value, so a run that caught no script throws instead of passing with 0.
  expect(sizes.reduce((sum, size) => sum + size)).toBeLessThan(SCRIPT_BUDGET_BYTES);
});
