/*
 * Goes through the ways of signing in, by password, class code and sign-up, and checks where each
 * one leads and what it leaves untouched. The tests start from an activity, a lesson or the login
 * page itself and look at the page title, the address and the calls that were sent. A visitor's
 * stay under a mere name is put at risk by a failed and by a late sign-in, and has to end only
 * with one that succeeds.
 */
import { gate } from '../messaging/chat';
import { ACTIVITY, expect, test } from './visitor';

const CONVERSATIONS_TITLE = /Messages - Orvane$/;

test('a password is checked when its field is left, and Enter signs in once it is long enough', async ({
  visitor,
  page,
  phone,
}) => {
  // An address that begins with two slashes names another host. The sign-in has to end on the page
  // of conversations at the platform's own origin, as the last line of the test confirms.
  await visitor.open('/login?redirectAfterLogin=//other.host/x');
  await expect(page).toHaveTitle('Sign In - Orvane');
  const password = page.getByTestId(':loginFormPasswordField');
  const hint = page.getByText('Your password must be at least 8 characters');
  await page.getByTestId(':loginFormEmailField').fill('ada@school.example');
  // Seven characters are one too few, but the hint waits until the field is left, so as not to
  // disturb the typing.
  await password.fill('bean-st');
  await expect(hint).toBeHidden();
  await password.blur();
  await expect(hint).toBeVisible();
  await expect(page.getByTestId(':loginFormSubmitButton')).toBeDisabled();

  // Eight characters are enough to be sent, though the password is wrong. Together with the right
  // one this makes the two calls counted below.
  await password.fill('bean-sta');
  await password.press('Enter');
  await expect(page.getByText('The email or the password is not right.')).toBeVisible();
  await visitor.click(':cancelAlertButton');
  await password.fill('bean-stalk');
  await password.press('Enter');

  await expect(page).toHaveTitle(CONVERSATIONS_TITLE);
  expect(visitor.callsTo('/api/auth/login')).toHaveLength(2);
  expect((await phone.messages()).map(({ action }) => action)).toContain('storeAuthToken');
  expect(new URL(page.url()).origin).toBe(visitor.platform.origin);
});

test('a class code leads to the choice of a student', async ({ visitor, page }) => {
  await visitor.open('/');
  await visitor.click(':studentLoginTab');
  await expect(page.getByTestId(':loginFormEmailField')).toBeFocused();
  await page.getByTestId(':classTextLoginField').fill('BEANS3');
  // The email field had the focus and was left empty for the class code. That alone must not bring
  // up its error.
  await expect(page.getByText('Valid email is required')).toBeHidden();
  await visitor.click('classTextLoginSubmitButton');
  await expect(page).toHaveTitle('Choose a Student - Orvane');
});

test('a teacher signs up, and the way back to the activity is kept until then', async ({
  visitor,
  page,
}) => {
  await visitor.open(`${ACTIVITY}/respond`);
  await visitor.click(':respondSignInButton', ':signupLink');
  await expect(page).toHaveTitle('Sign Up - Orvane');
  const { searchParams } = new URL(page.url());
  expect(searchParams.get('redirectAfterLogin')).toBe(`${ACTIVITY}/respond/drawing`);

  await page.getByTestId(':signupFormDisplayNameField').fill('Ivo Berg');
  // An apostrophe and a domain without a dot are accepted.
  await page.getByTestId(':signupFormEmailField').fill("i.o'berg@school");
  await page.getByTestId(':signupFormPasswordField').fill('long enough');
  const confirmation = page.getByTestId(':signupFormConfirmPasswordField');
  await confirmation.fill('long');
  await confirmation.blur();
  await expect(page.getByText('Passwords do not match')).toBeVisible();
  await confirmation.fill('long enough');
  await confirmation.press('Enter');

  // The new teacher is signed in but doesn't belong to the class of the activity. The page says so
  // at the address that the sign-up had kept.
  await expect(page).toHaveTitle('You’re not signed in to this class - Orvane');
  expect(new URL(page.url()).pathname).toBe(`${ACTIVITY}/respond/drawing`);
  expect(visitor.callsTo('/api/person/teacher/create')).toMatchObject([
    { query: { display_name: 'Ivo Berg', signup_source: 'falvendo' } },
  ]);
});

test('a visitor is told what a sign-in ends, and keeps it until one succeeds', async ({
  visitor,
  tool,
  page,
  platform,
}) => {
  await visitor.startResponse();
  await visitor.goTo('/');
  await expect(page.getByTestId(':visitEndsNotice')).toContainText('You are here as Nora');
  await page.getByTestId(':loginFormEmailField').fill('mia@school.example');
  const password = page.getByTestId(':loginFormPasswordField');
  // The wrong password is refused, which must leave the visit as Nora in place.
  await password.fill('bean-sta');
  await password.press('Enter');
  await visitor.click(':cancelAlertButton', ':studentLoginTab');
  const answer = gate();
  // The answer to the class code is held back until the visitor has gone on to respond. Arriving
  // that late, it must not end the visit, which the notice proves afterwards.
  platform.failNext({ of: '/api/auth/join_class', until: answer.until });
  await page.getByTestId(':classTextLoginField').fill('BEANS3');
  await visitor.click('classTextLoginSubmitButton');
  await visitor.goTo(`${ACTIVITY}/respond`);
  await tool.settle();
  // The wait has to begin before the gate opens, or the response could slip by unnoticed.
  const late = page.waitForResponse(/join_class/);
  answer.open();
  await late;
  await visitor.goTo('/');
  await expect(page.getByTestId(':visitEndsNotice')).toBeVisible();
  await page.getByTestId(':loginFormEmailField').fill('mia@school.example');
  await password.fill('bean-stalk');
  await password.press('Enter');
  await expect(page).toHaveTitle(CONVERSATIONS_TITLE);
});

test('a lesson is read in the language of its link, and tried after the sign-in', async ({
  visitor,
  page,
  platform,
}) => {
  platform.failNext({ of: '/lesson_service', status: 503 });
  await visitor.open('/lesson/L1?locale=es');
  await expect(visitor.alertButtons()).toHaveText(['Go Back', 'Retry']);
  await visitor.click(':retryAlertButton');

  await expect(page.getByRole('heading', { level: 1 })).toHaveText('De frijol a planta');
  // An image that failed to load would have a natural width of 0, so this shows that the picture
  // really arrived.
  await expect(page.getByAltText('Un dibujo del huerto')).toHaveJSProperty('naturalWidth', 1600);
  await expect(page.getByText('Observar y registrar')).toBeVisible();
  await visitor.click(':tryLessonCard', ':loginLink');
  await expect(page).toHaveTitle('Sign In to Try “De frijol a planta” - Orvane');
  await page.getByTestId(':loginFormEmailField').fill('ada@school.example');
  await page.getByTestId(':loginFormPasswordField').fill('bean-stalk');
  await page.keyboard.press('Enter');
  // The teacher needs a class before the lesson can be tried. The button is gone once one has been
  // created in the dialog.
  await visitor.click(':createClassButton');
  await page.getByRole('dialog').getByTestId(':loginFormSubmitButton').click();
  await expect(page.getByTestId(':createClassButton')).toHaveCount(0);
  await expect(page.getByText('How to use this activity')).toBeVisible();
  // Trying the lesson has added a post, the latest on the platform, and it belongs to the teacher
  // who signed in on the way.
  expect(platform.posts.all().at(-1)).toMatchObject({ ownerId: 'person.teacher-1' });
});
