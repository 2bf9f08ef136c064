/*
 * Walks through the web app as teacher, pupil and parent, and runs the accessibility checker on
 * each screen once it has loaded. The teacher tests press controls by keyboard, so a control that
 * can't be reached or worked that way stops the journey. Each step waits for a sign of the new
 * screen before the check, since the checker would otherwise judge the one before it.
 */
import { expectAccessible } from '../accessibility';
import { pressByKeyboard } from '../keyboard';
import { CLASS_HOME, expect, test, type WebApp } from './web_app';

/**
 * Waits until no progress bar is left, hidden ones included, so that the checker doesn't judge a
 * half-loaded screen.
 */
async function check({ page }: WebApp, screen: string) {
  await expect(page.getByRole('progressbar', { includeHidden: true })).toHaveCount(0);
  await expectAccessible(page, screen);
}

/**
 * The exact name keeps "Send" from matching "Send Announcement" as well. Where several buttons
 * share a name, such as "Approve" on two waiting cards, the first is taken.
 */
async function enter({ page }: WebApp, name: string, role: 'button' | 'link' = 'button') {
  await pressByKeyboard(page.getByRole(role, { name, exact: true }).first());
}

test('a teacher approves, announces and shows the class code by keyboard alone', async ({
  app,
}) => {
  const { page } = app;
  const { keyboard } = page;
  await app.open('/');
  await expect(page.getByTestId(':activityPostCard').first()).toBeVisible();
  await check(app, 'teacher home');
  await enter(app, 'Class 3b');
  await expect(app.cardsOf('Needs Review')).toHaveCount(2);
  await check(app, 'class home');
  await enter(app, 'Approve');
  await expect(app.cardsOf('Class Journal')).toHaveCount(3);

  await enter(app, 'Send Announcement');
  await pressByKeyboard(page.getByTestId(':announcementMessageField'));
  await keyboard.type('Boots!');
  await check(app, 'announcement');
  await enter(app, 'Send');
  await expect(page.getByTestId(':announcement')).toHaveText('Boots!');

  // At this width the drawer is closed and has a button that opens it; at the usual 1280 px it
  // stands open without one.
  await page.setViewportSize({ width: 360, height: 740 });
  await enter(app, 'Open drawer');
  await check(app, 'drawer');
  await keyboard.press('Escape');
  await enter(app, 'Account Menu');
  await keyboard.press('ArrowDown');
  await keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toContainText('Students use this code');
  await check(app, 'class code');
  await keyboard.press('Escape');
  // Closing the dialog must hand the focus back to the menu item that opened it. The Home key
  // after it relies on that: it moves within the menu, to the item that leads to the settings.
  await expect(page.getByTestId(':showClassCodeMenuItem')).toBeFocused();
  await keyboard.press('Home');
  await keyboard.press('Enter');
  await app.expectAddress('/settings');
  await check(app, 'settings');
  expect(await page.evaluate(() => scrollY), 'a new screen starts at its top').toBe(0);
});

test('a teacher assigns an activity by keyboard alone', async ({ app }) => {
  const { page } = app;
  await app.open('/activities/');
  await app.expectAddress('/activities/science');
  await check(app, 'library');
  await pressByKeyboard(page.frameLocator('iframe').getByRole('button', { name: 'Garden Safari' }));
  await expect(page.getByTestId(':assignActivityButton')).toBeVisible();
  await check(app, 'assign');
  await enter(app, 'Assign');
  await expect(page).toHaveURL(/\/activity\/[^/]+$/);
});

test('the screens of pupils and families pass the checker', async ({ app }) => {
  const { page } = app;
  await app.open('/create/', 'pupil');
  await expect(page.getByTestId(':pickClassLink').first()).toBeVisible();
  await check(app, 'class picker');
  await app.open('/', 'pupil');
  // Without first(), the locator must match a single element, so this also checks that the pupil
  // has one class.
  await expect(page.getByTestId(':pickClassLink')).toBeVisible();
  await check(app, 'class list');
  await enter(app, 'Class 3b', 'link');
  await expect(page.getByTestId(':announcement')).toBeVisible();
  await check(app, 'pupil home');
  await enter(app, 'See All');
  await app.expectAddress(`${CLASS_HOME}/feed.announcements`);
  await check(app, 'class feed');
  await app.open('/', 'parent');
  await expect(page.getByTestId(':postCard').first()).toBeVisible();
  await check(app, 'family feed');
});
