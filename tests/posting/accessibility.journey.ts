/*
 * Walks through responding, reading, commenting and signing in, and runs the accessibility checker
 * at each stop. `choose` works the controls by keyboard, and an expectation usually waits for the
 * new state before the checker looks, since a check of a half-drawn screen would prove little.
 * Aborted requests bring up the states that appear only after a failure. The second test also uses
 * a few plain clicks to get from screen to screen.
 */
import { expectAccessible } from '../accessibility';
import { choose } from '../keyboard';
import { ACTIVITY, expect, POSTS, test } from './visitor';

test('a response of two pages is made, read and commented on by keyboard, and the checker finds nothing', async ({
  visitor,
  tool,
  page,
}) => {
  const { keyboard } = page;
  // Set before the page opens, so that the first load of this picture fails and the retry button
  // appears. The limit of one lets the retry through.
  await page.route(/garden_3/, (route) => route.abort(), { times: 1 });
  await visitor.open(ACTIVITY);
  await choose(page, ':retry-picture');
  await expect(page.getByTestId(':retry-picture')).toHaveCount(0);
  await choose(page, ':addResponseButton');
  // The focus has to be in the field already, because the name is typed without choosing it first.
  await expect(page.getByTestId(':respondentNameField')).toBeFocused();
  await expectAccessible(page, 'name');
  // The line break presses Enter, which sends the name.
  await keyboard.type('Nora\n');
  await tool.settle();
  await choose(page, ':view-instructions-modal-button');
  await expect(page.getByTestId(':activityPostCard')).toBeVisible();
  await expectAccessible(page, 'instructions');
  await keyboard.press('Escape');
  await choose(page, ':view-multipage-nav', ':add-page');
  await tool.settle();
  await choose(page, ':green-check');
  await expect(page.getByTestId(':savePostButton')).toBeVisible();
  await expectAccessible(page, 'save');
  await choose(page, ':savePostButton');
  await expect(page.getByTestId(':postCard')).toBeVisible();
  await expectAccessible(page, 'activity');

  // A list brings only first pages: the second is fetched, and again when a refresh has dropped it.
  await page.route(
    ({ pathname }) => pathname === POSTS,
    (route) => route.abort(),
    { times: 1 },
  );
  // The abort above hits the fetch of the second page. Closing the alert leaves a page with a
  // retry button, whose own fetch then gets through.
  await choose(page, ':next-page');
  await choose(page, ':cancelAlertButton');
  await expectAccessible(page, 'missing page');
  await choose(page, ':retryLoadPostButton');
  const secondPage = page.getByRole('img', { name: /page 2$/ });
  await expect(secondPage).toBeVisible();
  // A handle stays with this one element, while the locator would also accept a new picture put in
  // its place.
  const shown = await secondPage.elementHandle();
  // Counted before the comments, so that a higher number later shows that the posts were fetched
  // again.
  const { length: loads } = visitor.callsTo(POSTS);
  await choose(page, ':openPostButton');

  const post = page.getByRole('dialog');
  // Looked up within the dialog, since the activity behind it has a comment field with the same
  // id.
  await post.getByTestId(':addCommentTextField').fill('It grows!');
  // Two steps lead from the field to the button that sends. A control put between them would get
  // the Enter instead.
  await keyboard.press('Tab');
  await keyboard.press('Tab');
  await keyboard.press('Enter');
  await expect(post.getByTestId(':comment')).toBeVisible();
  await expectAccessible(page, 'post');
  await keyboard.press('Escape');
  // The dialog must be gone before the next lookup, which searches the whole page for the same
  // field.
  await expect(post).toHaveCount(0);

  await page.getByTestId(':addCommentTextField').fill('Thank you');
  await choose(page, ':loginFormSubmitButton');
  await expect.poll(() => visitor.callsTo(POSTS).length).toBeGreaterThan(loads);
  // What is in view stays meanwhile: a video would begin anew.
  expect(await shown?.isVisible()).toBe(true);
  await choose(page, ':addCommentAttachmentButton');
  await expect(page.getByTestId(':choose-type-canvas')).toBeVisible();
  await expectAccessible(page, 'chooser');
  await choose(page, ':choose-type-canvas');
  await tool.settle();
  await choose(page, ':green-check', ':savePostButton');
  await page.getByTestId(':postAttachmentCard').scrollIntoViewIfNeeded();
  await expectAccessible(page, 'attachment');
});

test('the checker finds nothing on the ways to sign in, nor on a lesson', async ({
  visitor,
  page,
}) => {
  await visitor.open('/login');
  await choose(page, ':signupLink');
  // Also waits for the form, because focusing needs the field to be there.
  await page.getByTestId(':signupFormEmailField').focus();
  await expectAccessible(page, 'sign-up');
  await page.goBack();
  await visitor.click(':studentLoginTab');
  await expectAccessible(page, 'sign-in');
  await visitor.goTo('/lesson/L1');
  // The card shows that the lesson has loaded, so the checker sees its content.
  await expect(page.getByTestId(':tryLessonCard')).toBeVisible();
  await expectAccessible(page, 'lesson');
  await choose(page, ':tryLessonCard');
  await expect(page.getByRole('dialog')).toBeVisible();
  await expectAccessible(page, 'lesson sign-up');
});
