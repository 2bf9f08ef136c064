/*
 * Leaves unsent drawings in many ways and checks when a question is asked, and under which post a
 * drawing is finally saved. The visitor and the tool act on the page, while `platform.failNext`
 * decides beforehand how a coming save is answered. With `isCarriedOut` the platform stores the
 * post although the page may hear of a failure or hear nothing yet. A gate holds such an answer
 * back until the test opens it. The `post_id` of each save call then tells whether a post was
 * reused.
 */
import type { Page, Route } from '@playwright/test';
import { gate, WIDE } from '../messaging/chat';
import { pressBackKey, tapPush, timesSent } from '../messaging/conversations_screen';
import { CLASS_HOME, WebApp } from '../webapp/web_app';
import { ACTIVITY, asksBeforeUnload, expect, POSTS, test } from './visitor';

const STAY = ':confirm-alert-cancel-button';
const LEAVE = ':confirm-alert-confirm-button';

/**
 * Goes back from within the page. Playwright's own `goBack` would wait for a navigation, which the
 * question may hold up.
 */
const goBack = (page: Page) => page.evaluate(() => history.back());

test('a response is left without a question only while nothing is unsaved', async ({
  visitor,
  tool,
  page,
  platform,
}) => {
  const respondButton = page.getByTestId(':addResponseButton');
  const question = page.getByRole('dialog', { name: /^Delete \d Page/ });
  async function respond() {
    await respondButton.click();
    await tool.settle();
  }

  // Opened by a link, the tool has no entry to go back to.
  await visitor.startResponse();
  await visitor.click(':exit-button', ':delete-post');
  await respond();
  // Nothing has been drawn yet, so going back leads straight to the activity, where `respond`
  // finds its button again.
  expect(await asksBeforeUnload(page)).toBe(false);
  await goBack(page);
  await respond();

  await visitor.drawStroke();
  // Taken before the attempts to leave, for the comparison after both were called off.
  const drawing = await tool.look();
  const address = page.url();
  expect(await asksBeforeUnload(page)).toBe(true);
  for (const back of [goBack, pressBackKey]) {
    await back(page);
    await question.getByTestId(':exit-button').click();
    await expect(question).toBeHidden();
    // Going back must be undone as well, not just covered by a question, so the address is the one
    // from before.
    expect(page.url()).toBe(address);
  }
  expect(await tool.differenceTo(drawing)).toBe(0);
  await goBack(page);
  await visitor.click(':delete-post');

  await respond();
  await visitor.drawStroke();
  const answer = gate();
  // The post is stored at once, but the answer waits for the gate, which leaves time to walk away
  // during the upload.
  platform.failNext({ of: `${POSTS}/save`, isCarriedOut: true, until: answer.until });
  await visitor.save();
  // Leaving before the request has arrived would test something else: a save that never reached
  // the platform.
  await expect.poll(() => visitor.callsTo(`${POSTS}/save`)).toHaveLength(1);
  // As by a notification. Whoever comes back finds the upload, and can't post the drawing again.
  await visitor.goTo(ACTIVITY);
  await respond();
  await expect(page.getByRole('progressbar')).toBeVisible();
  answer.open();
  await visitor.savedResponse();
  // Once the answer is in, nothing is unsaved and closing the page needs no question.
  expect(await asksBeforeUnload(page)).toBe(false);
});

test('every way back to the phone app asks while a drawing for a comment or a response is unsent', async ({
  visitor,
  tool,
  phone,
  page,
}) => {
  await phone.open('/activity/post.3', { holder: 'pupil' });
  await visitor.click(':addCommentAttachmentButton', ':choose-type-canvas');
  await tool.settle();
  await visitor.drawStroke();
  await visitor.save();
  await expect(page.getByTestId(':postAttachmentCard')).toBeVisible();
  await pressBackKey(page);
  // The first `STAY` answers the back key, the last one the exit item of the menu. The drawing is
  // still there for the next question.
  await visitor.click(STAY, ':navBarAuthUserIcon', ':exitAppMenuItem', STAY);

  // Starting a response would lose the drawing for the comment, so this asks too. `LEAVE` gives it
  // up, and from here on the response is what is unsent.
  await visitor.click(':addResponseButton', LEAVE);
  await tool.settle();
  await visitor.drawStroke();
  await page.setViewportSize(WIDE);
  await tapPush(page, 'conversation.4');
  await visitor.click(':messagingBackButton', STAY);
  // No attempt so far may have reached the host, as each was answered with `STAY`.
  expect(await timesSent(phone, 'exit')).toBe(0);
  await visitor.click(':messagingBackButton', LEAVE);
  await expect.poll(() => timesSent(phone, 'exit')).toBe(1);
});

test('a response whose answer was lost is saved to the same post again, unless that is refused or the drawing is another', async ({
  visitor,
  tool,
  page,
  platform,
}) => {
  const SAVE = `${POSTS}/save`;
  const answer = gate();
  await visitor.startResponse();
  const choosing = page.waitForEvent('filechooser');
  await visitor.click(':add-photo-menu', ':add-file');
  await (await choosing).setFiles('stand_in/platform/media/garden_2.jpg');
  await expect.poll(() => visitor.uploadedFile('jpe?g')).toBeDefined();
  platform.failNext({ of: SAVE, status: 504, isCarriedOut: true, until: answer.until });
  await visitor.save();
  // The platform has the post by now, while the page still waits to hear of it.
  await expect.poll(() => visitor.callsTo(SAVE)).toHaveLength(1);
  // As by a notification.
  await visitor.goTo(ACTIVITY);
  answer.open();
  await visitor.click(':cancelAlertButton', ':addResponseButton');
  await tool.settle();
  // As if a teacher had deleted it.
  platform.failNext({ of: SAVE, errorCode: 404 });
  // Planned failures are used in order. The repeated save is refused with 404, the tool then saves
  // under a new id, and that answer is lost in turn. One press of save thus makes two calls.
  platform.failNext({ of: SAVE, status: 504, isCarriedOut: true });
  await visitor.save();
  await visitor.click(':cancelAlertButton');
  await visitor.goTo(ACTIVITY);
  await visitor.click(':addResponseButton');
  await tool.settle();
  // The stroke makes this another drawing, which must not go to the post of the lost one.
  await visitor.drawStroke();
  await visitor.save();
  await expect(page.getByText('Post Uploaded!')).toBeVisible();
  const postIds = visitor.callsTo(SAVE).map(({ body }) => JSON.parse(body ?? '').post_id);
  // With ids A, B and C the calls are A, A, B, C: the repeat keeps A, the refusal leads to B, the
  // changed drawing to C. That is four calls and three different ids.
  expect(postIds).toHaveLength(4);
  expect(postIds[1]).toBe(postIds[0]);
  expect(new Set(postIds).size).toBe(3);
});

test('a drawing whose answer was lost does not take the place of what its response was edited to', async ({
  visitor,
  tool,
  platform,
}) => {
  const SAVE = `${POSTS}/save`;
  await visitor.startResponse();
  await visitor.drawStroke();
  // The post exists, but the page is told of a failure and keeps the drawing for another try.
  platform.failNext({ of: SAVE, status: 504, isCarriedOut: true });
  await visitor.save();
  await visitor.click(':cancelAlertButton');
  await visitor.goTo(ACTIVITY);
  const savedPosts = () => visitor.callsTo(SAVE).map(({ body }) => JSON.parse(body ?? '').post_id);
  const [response] = savedPosts();
  // The stored post is now changed on its own, so the kept drawing is older than what the post
  // holds.
  await visitor.goTo(`/post/${response}/edit`);
  await tool.settle();
  await visitor.drawStroke();
  await visitor.save();
  await visitor.click(':addResponseButton');
  await tool.settle();
  await visitor.save();
  await expect.poll(savedPosts).toHaveLength(3);
  expect(savedPosts()[1]).toBe(response);
  // Saving the kept drawing under the same id would overwrite the edit, so it needs a post of its
  // own.
  expect(savedPosts()[2]).not.toBe(response);
});

test('an edit is not dropped unasked, and waits for its own person when the sign-in ends', async ({
  phone,
  platform,
  page,
}) => {
  const app = new WebApp(phone, platform);
  async function signInAgain(email: string) {
    // The green check asks for these options. The refusal ends the sign-in, and the alert leads to
    // the login form.
    platform.failNext({ of: `${POSTS}/scope/options`, errorCode: 611 });
    await page.getByTestId(':green-check').click();
    await page.getByTestId(':logoutAlertButton').click();
    await page.getByTestId(':loginFormEmailField').fill(email);
    await page.getByTestId(':loginFormPasswordField').fill('bean-stalk');
    await page.keyboard.press('Enter');
    await app.tool.settle();
  }
  await app.open('/post/post.5/edit/drawing');
  await app.tool.settle();
  await app.tool.press(':pen-tool');
  await app.tool.draw([300, 200], [400, 260], [500, 220]);
  await app.tool.press(':exit-button', STAY);

  await signInAgain('mia@school.example');
  // Somebody else has signed in, and the edit is not theirs: nothing counts as unsaved.
  expect(await asksBeforeUnload(page)).toBe(false);
  // With the first person back, the edit is there again and can be saved without drawing anew.
  await signInAgain('ada@school.example');
  await app.tool.press(':green-check');
  await page.getByTestId(':savePostButton').click();
  await app.expectAddress(CLASS_HOME);
  // A pen stroke is stored as a path, so the word in the post's data shows that the stroke
  // survived both sign-ins.
  expect(JSON.stringify(platform.posts.find('post.5'))).toContain('"path"');
});

test('a load that fails late does not take what was drawn meanwhile with it', async ({
  visitor,
  tool,
  page,
}) => {
  // The resolver serves as the route handler: the request hangs, and the test gets its route to
  // fail it at a moment of its choosing.
  const pagePicture = new Promise<Route>((resolve) =>
    page.route('**/*orvaneCors=1', resolve, { times: 1 }),
  );
  await visitor.open(`${ACTIVITY}/respond`);
  await visitor.giveName();
  // Nothing tells when the canvas begins to take strokes.
  await expect
    .poll(() =>
      tool
        .scribble([
          [300, 200],
          [400, 260],
        ])
        .then(() => asksBeforeUnload(page)),
    )
    .toBe(true);
  // The stroke is on the canvas by now, so the failure meets unsaved work.
  await (await pagePicture).abort();
  // After the error alert the tool would be left, but the stroke brings up the question, and
  // staying keeps it.
  await visitor.click(':ok-alert-ok-button', STAY);
  await tool.settle();
  await visitor.save();
  expect(JSON.stringify(await visitor.savedResponse())).toContain('"path"');
});
