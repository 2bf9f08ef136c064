/*
 * Goes through messaging by keyboard alone and runs the accessibility checker on each screen, menu
 * and dialog it passes. Much of what is tested is where the focus lands: several steps press Enter
 * without tabbing first, so they work only if the right control already has the focus. The last
 * test turns to failures, both of a screen and outside it, and reads the reports that reach the
 * platform.
 */
import { expectAccessible } from '../accessibility';
import { pressByKeyboard } from '../keyboard';
import { expect, test } from '../phone';
import { chatOn, openChat, WIDE } from './chat';
import { listRows, timesSent } from './conversations_screen';

test('a teacher reads, writes and moderates by keyboard alone', async ({ phone, platform }) => {
  const { page } = phone;
  const { keyboard } = page;
  const chat = chatOn(page);
  await phone.open('/', { holder: 'teacher' });
  await expect(listRows(page).first()).toContainText('Family of');
  await expectAccessible(page, 'list');

  await pressByKeyboard(listRows(page).filter({ hasText: 'Garden helpers' }));
  await pressByKeyboard(chat.box);
  // pressByKeyboard ends with Enter, also in a text box; Backspace takes back what that typed.
  await keyboard.press('Backspace');
  await keyboard.type('Thank you');
  // Set before the button is pressed, so that the first sending fails. Pressing the failed status
  // then sends the message again.
  platform.failNext({ of: 'sendMessage', status: 500 });
  await pressByKeyboard(chat.sendButton);
  await expect(chat.status('Thank you')).toContainText('Failed');
  await expectAccessible(page, 'conversation');
  await pressByKeyboard(chat.status('Thank you'));
  await expect(chat.status('Thank you')).toHaveText('Sent');

  const seenBy = chat.status('Who can help');
  await pressByKeyboard(seenBy);
  await expectAccessible(page, 'message info');
  // Closes the message info, after which the focus must be back on the status that opened it.
  await keyboard.press('Enter');
  await expect(seenBy).toBeFocused();

  const menuButton = chat.row('second week').getByTestId(':messageMenuButton');
  await pressByKeyboard(menuButton);
  await expectAccessible(page, 'message menu');
  // End goes to the last entry of the menu, which here leads to blocking. The Enter after the
  // check confirms the dialog.
  await keyboard.press('End');
  await keyboard.press('Enter');
  await expectAccessible(page, 'block dialog');
  await keyboard.press('Enter');
  // Blocking changes the text of the row, so it is looked up by the new one. The focus must not
  // get lost with the old content.
  await expect(chat.row('User Blocked').getByTestId(':messageMenuButton')).toBeFocused();

  await pressByKeyboard(chat.row('Thank you').getByTestId(':messageMenuButton'));
  // For one's own message the entry that has the focus on opening is the one that removes it.
  await keyboard.press('Enter');
  await expectAccessible(page, 'remove dialog');
  await keyboard.press('Enter');
  await expect(chat.texts.last()).toHaveText('You removed this message');
  await expectAccessible(page, 'blocked and removed');

  await pressByKeyboard(page.getByTestId(':openConversationInfoDrawer'));
  await expectAccessible(page, 'conversation info');
  await pressByKeyboard(page.getByTestId(':closeConversationInfoButton'));
  await page.setViewportSize(WIDE);
  await expect(page.getByTestId(':messagingBackButton').locator('img')).toBeVisible();
  await expectAccessible(page, 'both panes');
});

test('the checker finds nothing around a private reply', async ({ phone }) => {
  const { page } = phone;
  const answers = { createNewItem: { itemId: 'item.1' } };
  const chat = await openChat(phone, 'parent', '/c/conversation.3', { answers });
  await expectAccessible(page, 'closed conversation');
  await pressByKeyboard(page.getByTestId(':replyToSenderButton'));
  await pressByKeyboard(page.getByTestId(':addAttachmentButton'));
  // No text was typed: the attachment that the host's answer names is enough to send a reply.
  await expect(chat.sendButton).toBeEnabled();
  await expectAccessible(page, 'reply with attachment');
});

test('the checker finds nothing on a class device', async ({ phone }) => {
  const { page } = phone;
  await phone.open('/', { holder: 'classDevice' });
  await expect(page.getByRole('button', { name: 'Mia Novak' })).toBeVisible();
  await expectAccessible(page, 'choose a student');
  await pressByKeyboard(page.getByTestId(':navBarAuthUserIcon'));
  await expectAccessible(page, 'account menu');
});

test('a screen that fails is told to the host and takes feedback, and what fails outside is reported', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const of = '/api/error_reports';
  // Without its script the screen can't be rendered, which brings up the error screen.
  await page.route('**/debug_conversations-*.js', (route) => route.abort());
  const answers = { getAppConfig: { rozaApiEndpoint: platform.origin } };
  await phone.open('/debugConversations', { holder: 'teacher', answers });
  await expect(page.getByRole('alert')).toHaveText('Uh oh. Something went wrong.');
  expect(await timesSent(phone, 'failedToRender')).toBe(1);
  await expectAccessible(page, 'error screen');

  await pressByKeyboard(page.getByTestId(':reportFeedbackButton'));
  // Typed without going to a field, so the dialog must have put the focus there.
  await page.keyboard.type('It went blank');
  platform.failNext({ of, status: 500 });
  await pressByKeyboard(page.getByTestId(':sendFeedbackButton'));
  await expect(page.getByRole('dialog')).toContainText('could not be sent');
  await expectAccessible(page, 'feedback dialog');
  // The dialog stayed open with its text after the failure, so a second press is enough.
  await pressByKeyboard(page.getByTestId(':sendFeedbackButton'));
  await expect(page.getByRole('dialog')).toBeHidden();
  const reports = () =>
    platform
      .requests()
      .filter(({ path }) => path === of)
      .map(({ body = '' }) => JSON.parse(body));
  expect(reports().at(-1)).toMatchObject({ comments: 'It went blank' });

  const countBefore = reports().length;
  await page.evaluate(() => {
    const fail = () => {
      throw new Error('thrown again and again');
    };
    // Thrown from microtasks, the errors reach the window and don't make evaluate itself fail.
    queueMicrotask(fail);
    queueMicrotask(fail);
    Promise.reject('never caught');
  });
  // The array must match in length too: three failures give two reports, as the repeated error is
  // told once. What was rejected is a plain string and so has no "Error:" before it.
  await expect
    .poll(() => reports().slice(countBefore))
    .toMatchObject([{ error: 'Error: thrown again and again' }, { error: 'never caught' }]);
});
