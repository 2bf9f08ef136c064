/*
 * Follows teachers through longer work in the web app: announcing, editing and copying posts,
 * assigning an activity and making a class of its responses. The steps run through the page, while
 * the results are also read from the platform's stored posts and requests. Where two people or
 * tabs take part, they share one platform, so what one does can appear to the other. Failures and
 * gates are set up before the press that sends the request they are meant for.
 */
import { resolve } from 'node:path';
import { expectAccessible } from '../accessibility';
import { gate } from '../messaging/chat';
import { CLASS_HOME, expect, POSTS, SHOWCASE, test, WebApp } from './web_app';

test('an announcement outlasts a stray tap and a failure, and then stands in its strip', async ({
  app,
  platform,
}) => {
  await app.open(CLASS_HOME);
  await app.press('Send Announcement');
  const message = app.page.getByTestId(':announcementMessageField');
  await expect(app.page.getByTestId(':savePostButton')).toBeDisabled();
  await message.fill('No school on Monday.');
  // A click beside the dialog, which must not throw the text away.
  await app.page.mouse.click(10, 400);
  platform.failNext({ of: `${POSTS}/save`, status: 500 });
  // Send fails, and Cancel answers the question about the failure. The Escape after it leaves the
  // dialog, so the text found on reopening has been kept as a draft.
  await app.press('Send', 'Cancel');
  await app.page.keyboard.press('Escape');
  await app.press('Send Announcement');
  await expect(message).toHaveValue('No school on Monday.');
  await app.press('Send');
  await expect(app.page.getByTestId(':announcement')).toHaveText('No school on Monday.');
  await expect(message).toBeHidden();
  await app.press('Send Announcement');
  // Once the announcement is sent, its draft has to be gone, or the next one would begin with the
  // old text.
  await expect(message).toHaveValue('');
});

test('an announcement that fails after its author has signed out is not left to the next teacher', async ({
  app,
  platform,
}) => {
  const { page } = app;
  const answer = gate();
  // The failure is held until the other teacher has signed in, which is the moment when it could
  // reach the wrong person.
  platform.failNext({ of: `${POSTS}/save`, status: 500, until: answer.until });
  await app.open('/');
  await page.getByTestId(':classCard').first().click();
  await app.press('Send Announcement');
  await page.getByTestId(':announcementMessageField').fill('No school on Monday.');
  await app.press('Send');
  // The request has to be on its way before the author leaves; otherwise signing out might prevent
  // it and nothing would fail later.
  await expect.poll(() => app.callsTo(`${POSTS}/save`)).toHaveLength(1);
  await page.goBack();
  await app.press('Account Menu');
  await page.getByTestId(':signOutMenuItem').click();
  await page.getByTestId(':loginFormEmailField').fill('ben@school.example');
  await page.getByTestId(':loginFormPasswordField').fill('bean-stalk');
  await page.keyboard.press('Enter');
  await expect(page.getByTestId(':classCard')).toHaveText('Class 5a');
  // The log entry is the sign that the app has dealt with the failure. Listening starts before the
  // gate opens, so the entry can't slip by.
  const failure = page.waitForEvent('console', (entry) => /save` failed/.test(entry.text()));
  answer.open();
  await failure;
  // An alert would lie over it.
  await app.press('Account Menu');
});

test('a teacher edits a post, makes one copy of it, and adds a new one', async ({
  app,
  platform,
}) => {
  const { page } = app;
  const journal = app.cardsOf('Class Journal');
  // Counts the groups on the first page, as each drawn stroke is stored as one. The result is
  // undefined for a post or canvas that doesn't exist.
  const strokeCountOf = (postId: string) =>
    platform.posts.find(postId)?.pages[0]?.canvas?.objects.filter(({ type }) => type === 'group')
      .length;
  // Works on the first card of the journal, so the order of the posts decides which one is edited
  // or copied.
  async function choose(action: string) {
    await journal.first().getByTestId(':postOptionsButton').click();
    await page.getByRole('menu').getByTestId(`:${action}PostMenuItem`).click();
  }

  await app.open(CLASS_HOME);
  await choose('edit');
  await app.expectAddress('/post/post.5/edit/drawing');
  await app.tool.settle();
  await expectAccessible(page, 'edit post');
  await app.drawAndSave();
  await app.expectAddress(CLASS_HOME);
  expect(strokeCountOf('post.5')).toBe(1);

  // New posts are numbered by how many there are: with eight stored, the copy is expected as
  // post.9. It must be worked out before the copy is made.
  const copyId = `post.${platform.posts.all().length + 1}`;
  await choose('duplicate');
  await app.expectAddress(`/post/${copyId}/edit/drawing`);
  await app.drawAndSave();
  await expect(journal).toHaveCount(3);
  // The copy was made after the edit, so it begins with that stroke and gains one of its own; the
  // original must keep its single stroke.
  expect([strokeCountOf('post.5'), strokeCountOf(copyId)]).toEqual([1, 2]);
  // One start means one copy, even though the tool opened and saved it. The next check shows that
  // post.5 was fetched once and the copy not at all.
  expect(app.callsTo(`${POSTS}/start_response`)).toHaveLength(1);
  expect(app.callsTo(POSTS).map(({ query }) => query.post_id)).toEqual(['post.5']);

  await app.open('/create/');
  await page.getByRole('link', { name: 'Class 3b' }).click();
  await page.getByRole('button', { name: 'Drawing' }).click();
  await app.drawAndSave();
  await expect(journal).toHaveCount(4);
});

test('a page that nobody touched stays as it is stored when another one is edited', async ({
  app,
  platform,
}) => {
  // Keeps the stored page objects from before the edit, for the comparison at the end.
  const [drawn, untouched] = platform.posts.find('post.4')?.pages ?? [];
  await app.open('/post/post.4/edit/drawing');
  await app.drawAndSave();
  await app.expectAddress(CLASS_HOME);
  const pages = platform.posts.find('post.4')?.pages;
  expect(pages?.[0]?.pictureId).not.toBe(drawn?.pictureId);
  // toBe asks for the very same object, so a page that was saved again with equal content would
  // fail here.
  expect(pages?.[1]).toBe(untouched);
});

test('an activity goes from the library to a pupil, and the response to the teacher', async ({
  app,
  platform,
  otherPhone,
}) => {
  const { page } = app;
  const library = page.frameLocator('iframe');
  await app.open('/');
  await app.press('Browse Activity Library');
  await app.expectAddress('/activities/science');
  await library.getByRole('link', { name: 'Maths' }).click();
  // Following a link inside the frame has to change the address of the page around it, so that the
  // reload below returns to the same shelf.
  await app.expectAddress('/activities/maths?grade=3');
  await page.reload();
  await library.getByRole('button', { name: 'New activity' }).click();
  await expect(page.getByRole('dialog')).toContainText('createPrompt');
  await app.press('OK');
  await library.getByRole('button', { name: 'Read the Chart' }).click();
  await page.getByTestId(':assignClassSelect').click();
  await page.getByRole('option', { name: 'Class 3b' }).click();
  await app.press('Assign', 'Get Link and QR Code', 'Show student instructions');

  // The newest post is the activity just assigned; its short code forms the addresses that teacher
  // and pupil visit from here on.
  const activity = platform.posts.all().at(-1);
  expect(activity).toMatchObject({ name: 'Read the Chart', classId: 'class.1' });
  await app.expectAddress(`/activity/${activity?.shortCode}`);
  // decode() rejects when the picture can't be shown, so a broken QR code fails the test even
  // though its element is there.
  await page.getByAltText('QR Code').evaluate((picture: HTMLImageElement) => picture.decode());
  await expectAccessible(page, 'student instructions');
  await page.keyboard.press('Escape');

  // A second browser page on the same platform, so that the pupil's answer can reach the teacher's
  // open page.
  const pupil = new WebApp(await otherPhone(), platform);
  await pupil.page.setViewportSize({ width: 1280, height: 800 });
  await pupil.open(CLASS_HOME, 'pupil');
  await pupil.page.getByTestId(':addResponseButton').first().click();
  await pupil.drawAndSave();
  await pupil.expectAddress(`/activity/${activity?.shortCode}`);
  // A single step back must lead to the class, which means that the drawing tool left no entry of
  // its own in the history.
  await pupil.page.goBack();
  await pupil.expectAddress(CLASS_HOME);

  // The teacher's page has stayed open all along; the focus prompts it to look for the response.
  await app.setFocus('focus');
  const response = app.cardsOf('Responses');
  await expect(response).toContainText('Mia Novak');
  await expectAccessible(page, 'activity as its owner');
  await response.getByTestId(':approvePostButton').click();
  await expect(response.getByTestId(':approvePostButton')).toHaveCount(0);
  await pupil.open(CLASS_HOME, 'pupil');
  await expect(pupil.cardsOf('Class Journal').first()).toContainText('Read the Chart');
});

test('a link can’t make the library’s frame load an address outside the library', async ({
  app,
}) => {
  // Each %2F stands for a slash, so once decoded the address would climb out of the library with
  // "../". The app has to fall back to the science shelf.
  await app.open('/activities/..%2F..%2F..%2Fapi%2Fapp%2Ffeatures');
  await app.expectAddress('/activities/science');
});

test('a teacher makes a class of an activity, shows its code and views it as a pupil', async ({
  app,
  platform,
  context,
}) => {
  const { page } = app;
  const response = { ownerId: 'person.pupil-2', parentId: 'post.2', publishedAt: 1_700_000_000 };
  // A response by a pupil to post.2. The new class must take over both: the response turns up in
  // its journal, and its author is offered in the student view.
  platform.posts.add({ type: 'journal', ...response });
  await app.open('/activity/Bugs42');
  await app.press('Create Class');
  await expect(page.getByTestId(':createClassClassNameField')).toBeVisible();
  await expectAccessible(page, 'create class');
  const answer = gate();
  platform.failNext({ of: '/api/falvendo/class/create', until: answer.until });
  await page.getByRole('dialog').getByTestId(':loginFormSubmitButton').click();
  // A click beside the dialog while the class is still being made; the new class must open
  // regardless once the answer arrives.
  await page.mouse.click(10, 400);
  answer.open();
  await expect(page).toHaveTitle('Ada Marsh’s Class - Orvane');
  await expect(app.cardsOf('Class Journal')).toContainText('Omar Haddad');

  await app.press('Account Menu');
  await page.getByTestId(':showClassCodeMenuItem').click();
  // A Map keeps the order of insertion, so the last value is the class that was just created.
  const created = [...platform.school.classes.values()].at(-1);
  await expect(page.getByRole('dialog')).toContainText(created?.code ?? 'a code');
  await page.reload();

  await app.press('Switch to Student View');
  await expect(page.getByTestId(':chooseStudentButton')).toBeVisible();
  await expectAccessible(page, 'choose a student');
  // The student view opens in a tab of its own. Adding the script to the context makes it run
  // there too, before the scripts of that page, so it has to be added before the press.
  await context.addInitScript({ path: resolve(import.meta.dirname, '../../build/phone.js') });
  const opened = context.waitForEvent('page');
  await page.getByTestId(':chooseStudentButton').click();
  const tab = await opened;
  await tab.getByRole('button', { name: 'OK' }).click();
  await expect(tab).toHaveURL(`${platform.origin}${SHOWCASE}/class/${created?.id}`);
  await expect(tab.getByTestId(':viewAsBanner')).toContainText('Omar Haddad');
  // The pupil's own strip holds the one response, so the new class and the chosen student both
  // took effect.
  await expect(tab.locator('#myWorkRef').getByTestId(':postCard')).toHaveCount(1);
});
