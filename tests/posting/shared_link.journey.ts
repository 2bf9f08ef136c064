/*
 * Follows a shared activity link on a phone-sized screen, once for each kind of person who may
 * hold the device, and then checks the layout while the phone's keyboard is open. The first part
 * registers one test per follower: respond, reload before drawing, save, and edit the saved
 * response. In the second the host's keyboard messages stand for a real keyboard, and the height
 * they report stays in force until another is sent.
 */
import type { Post } from '../../stand_in/platform/posts/posts';
import { broadcast } from '../messaging/conversations_screen';
import { ACTIVITY, expect, objectsOf, test } from './visitor';

test.use({ viewport: { width: 360, height: 640 } });

const FOLLOWERS = [
  { holder: 'nobody', name: 'Nora' },
  { holder: 'pupil', name: 'Mia Novak' },
  { holder: 'teacher', name: 'Ada Marsh' },
  { holder: 'classDevice', name: 'Omar Haddad' },
] as const;

for (const { holder, name } of FOLLOWERS) {
  test(`a link leads to a saved response over a reload, and to editing it: ${holder}`, async ({
    visitor,
    tool,
    page,
    phone,
    platform,
  }) => {
    // The owner of an activity is shown how to hand it out, and not how to respond.
    platform.posts.change(platform.posts.find('post.1') as Post, { ownerId: 'person.admin-1' });
    // The host could name the pupil of a class device, but has none.
    await phone.open(ACTIVITY, { holder, answers: { getClassCodeStudentId: null } });
    // The class device isn't tied to one pupil, so the name has to be picked before the activity
    // can be answered.
    if (holder === 'classDevice') await page.getByRole('button', { name }).click();
    await visitor.click(':addResponseButton');
    if (holder === 'nobody') await visitor.giveName(name);
    await tool.settle();
    await page.reload();
    // On a shared tablet it may be the next child.
    if (holder === 'nobody') await visitor.giveName(name);
    await tool.settle();
    await visitor.drawStroke();
    await visitor.save();
    const response = await visitor.savedResponse();

    // The name singles out the follower's own card, whose menu is then used for editing.
    const card = page.getByTestId(':postCard').filter({ hasText: name });
    await card.getByTestId(':postOptionsButton').click();
    await visitor.click(':editPostMenuItem');
    await tool.settle();
    await tool.draw([100, 300], [250, 320]);
    await visitor.save();
    await expect(page).toHaveTitle('Parts of a Plant - Orvane');
    await expect(card).toBeVisible();
    expect(objectsOf(response, 'group')).toHaveLength(2);
  });
}

test("the phone's keyboard leaves the field that is typed in and its button in sight, and the drawing its size", async ({
  visitor,
  tool,
  page,
}) => {
  const KEYBOARD_HEIGHT = 260;
  const openKeyboard = (keyboardHeight = KEYBOARD_HEIGHT) =>
    broadcast(page, 'keyboard', { type: 'keyboardHeightChanged', keyboardHeight });
  // The browser's viewport stays 640 high, as the keyboard is only announced by a message. Being
  // in the viewport is thus not enough: the lower edge must also lie at 380 or above, which is 640
  // less 260. It is polled because the layout may still be moving.
  async function expectInSight(...testIDs: string[]) {
    for (const testID of testIDs) {
      const control = page.getByTestId(testID);
      await expect(control).toBeInViewport({ ratio: 1 });
      const bottom = () => control.evaluate((element) => element.getBoundingClientRect().bottom);
      await expect.poll(bottom, testID).toBeLessThanOrEqual(640 - KEYBOARD_HEIGHT);
    }
  }

  await visitor.open(`${ACTIVITY}/respond`);
  await page.getByTestId(':respondentNameField').tap();
  await openKeyboard();
  await expectInSight(':respondentNameField', ':respondentNameDoneButton');
  await visitor.giveName();
  await tool.settle();
  // No message has closed the keyboard yet, and still the canvas reaches down to the full 640.
  const { y, height } = await tool.canvasBox();
  expect(y + height).toBe(640);

  await visitor.goTo(ACTIVITY);
  await page.getByTestId(':addCommentTextField').tap();
  await expectInSight(':addCommentTextField', ':loginFormSubmitButton');
  await visitor.goTo('/activity/AbC123/respond/link');
  await expectInSight(':external-link-textinput');

  // A height of 0 reports the keyboard as closed. The sign-up page therefore opens at full height,
  // and has to make room only after its last field has been tapped.
  await openKeyboard(0);
  await visitor.goTo('/signup/teacher');
  await page.getByTestId(':signupFormConfirmPasswordField').tap();
  await openKeyboard();
  await expectInSight(':signupFormConfirmPasswordField', ':loginFormSubmitButton');
});
