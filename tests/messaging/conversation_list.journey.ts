import { fingersOn } from '../fingers';
import { expect, test } from '../phone';
import { PARENT, PUPIL, TEACHER, WIDE } from './chat';
import {
  expectAddress,
  expectListeners,
  listRows,
  listTitles,
  named,
  pressBackKey,
  pushFor,
  tapPush,
  timesSent,
} from './conversations_screen';

// C has no messages and so stands last: with A written 60 and B 120 minutes ago, the list reads A,
// B, C. Only B starts with unread messages, two of them.
test.use({ data: { conversations: [named('C'), named('B', 120, 2), named('A', 60)] } });

test('a wide screen opens the latest conversation, and counts what is unread', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  // D is older than B but does have messages, so it goes between B and C. Its one unread message
  // and B's two make the 3 in the title.
  platform.conversations.add(named('D', 180, 1));
  // The platform sorts its answer, which the page must not rely on.
  await page.route(/ov2_gql/, async (route) => {
    const response = await route.fetch();
    const json = await response.json();
    // The optional chaining lets answers to other queries at the same address through as they
    // came.
    json.data?.person?.person?.conversationsConnection?.edges.reverse();
    await route.fulfill({ response, json });
  });
  await page.setViewportSize(WIDE);
  await phone.open('/', { holder: 'teacher' });

  await expect(listTitles(page)).toHaveText(['A', 'B', 'D', 'C']);
  await expectAddress(page, '/c/conversation.A');
  await expect(listRows(page).nth(1).getByTestId(':unreadBadge')).toHaveText('2');
  await expect(listRows(page).first()).toContainText('Family of Mia Novak in Class 3b');
  await expect(page).toHaveTitle('(3) Messages - Orvane');

  // Opening B reads its two messages, so only D's badge is left and the title falls from 3 to 1.
  await listRows(page).nth(1).click();
  await expect(page.getByTestId(':unreadBadge')).toHaveText(['1']);
  await expect(page).toHaveTitle('(1) Messages - Orvane');
  expect(await timesSent(phone, 'finishedLoadingApp')).toBe(1);

  await page.getByTestId(':closeNuxBannerButton').click();
  await expect
    .poll(() => platform.school.people.get(TEACHER)?.seenFeatures)
    .toEqual(['MESSAGING_SHARED_DEVICE_TEACHER']);
  await expect(page.getByTestId(':nuxBanner')).toBeHidden();
  // A request may still be inside the handler when the test ends; its error must not fail the
  // test.
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});

test('a pupil without conversations sees the first one as soon as it is written', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  await page.setViewportSize(WIDE);
  await phone.open('/', { holder: 'pupil' });
  await expectListeners(platform, [PUPIL]);
  // The first load has to end with an empty list, or else that load could bring the message and
  // the test would pass without a live event.
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  const { id } = platform.conversations.add({ authorId: TEACHER, personIds: [PUPIL] });
  platform.conversations.send(id, { authorId: TEACHER, content: 'Welcome' });
  await expect(page.getByText('Welcome')).toBeVisible();
});

test('what was written while the socket was down is there when it returns', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const write = (name: string, content: string) =>
    platform.conversations.send(`conversation.${name}`, { authorId: PARENT, content });
  await phone.open('/', { holder: 'teacher' });
  // The last row is C, which starts without messages.
  await listRows(page).last().tap();
  await expectListeners(platform, [TEACHER]);
  write('C', 'Heard live');
  await expect(page.getByText('Heard live')).toBeVisible();

  const comeBack = platform.live.goDown();
  write('B', 'Missed');
  comeBack();
  // B had two unread messages and gets the missed one, which makes 3. The message in C adds
  // nothing, as C was open when it came.
  await expect(page).toHaveTitle('(3) Messages - Orvane');
  await expect(page.getByText('Heard live')).toBeVisible();
  await page.getByTestId(':messagingBackButton').tap();
  await expect(listTitles(page)).toHaveText(['B', 'C', 'A']);
  await listRows(page).first().tap();
  await expect(page.getByText('Missed')).toBeVisible();
});

test('a catch-up that fails is tried again by itself, without a word', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  await phone.open('/', { holder: 'teacher' });
  await expectListeners(platform, [TEACHER]);
  const comeBack = platform.live.goDown();
  platform.conversations.send('conversation.C', { authorId: PARENT, content: 'Missed' });
  // The first two attempts get a 503, so C can rise from last to first only through a later one,
  // which the test does nothing to start.
  platform.failNext({ of: 'existingConversations', times: 2, status: 503 });
  comeBack();
  await expect(listTitles(page)).toHaveText(['C', 'A', 'B']);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a push opens its conversation once with its message, and the back key leaves only from the list', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  await phone.open('/?class=7', { holder: 'teacher' });
  await expect(listRows(page)).toHaveCount(3);
  await expectListeners(platform, [TEACHER]);
  // With events held back the text cannot come over the socket, so it has to be loaded when the
  // push opens the conversation.
  platform.live.holdEvents();
  platform.conversations.send('conversation.B', { authorId: PARENT, content: 'Missed' });
  await tapPush(page, 'conversation.B');
  await tapPush(page, 'conversation.B');
  await expectAddress(page, '/c/conversation.B?class=7');
  await expect(page.getByText('Missed')).toBeVisible();

  // Two fast presses lead to the list and no further. Only the next press, made on the list, asks
  // the host to exit.
  await pressBackKey(page, 2);
  await expect(listRows(page)).toHaveCount(3);
  await expectAddress(page, '/c/?class=7');
  expect(await timesSent(phone, 'exit')).toBe(0);
  await pressBackKey(page);
  expect(await timesSent(phone, 'exit')).toBe(1);
});

test('a page that opens in a conversation has a way back to the list', async ({ phone }) => {
  await phone.open('/c/conversation.B', { holder: 'teacher' });
  await phone.page.getByTestId(':messagingBackButton').tap();
  await expect(listRows(phone.page)).toHaveCount(3);
});

test('Go Back in an alert leads to the list, which can be loaded again, and not out of the page', async ({
  phone,
}) => {
  const { page } = phone;
  let isListDown = true;
  // The flag is read at each request, so setting it to false below heals the list without a new
  // route. Other queries go on to the platform.
  await page.route(/ov2_gql/, (route) =>
    isListDown && route.request().postData()?.includes('query conversations(')
      ? route.fulfill({ status: 500 })
      : route.continue(),
  );
  await phone.open('/c/conversation.B', { holder: 'teacher' });
  const goBack = page.getByRole('button', { name: 'Go Back' });
  await goBack.tap();
  await expectAddress(page, '/c/');
  // The page now starts on the list itself, so Go Back has no conversation to close and must still
  // not exit.
  await page.reload();
  await goBack.tap();
  await expect(goBack).toHaveCount(0);
  await expectAddress(page, '/c/');
  expect(await timesSent(phone, 'exit')).toBe(0);

  await expect(page.getByText('Cannot load, please try again')).toBeVisible();
  isListDown = false;
  await page.getByTestId(':retryListButton').tap();
  await expect(listRows(page)).toHaveCount(3);
});

test('an entry beyond the first page is opened; an unknown one gives way to the latest', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  // These twenty are newer than A and B, which puts B in place 22, while the list loads 15 at a
  // time.
  for (let minutes = 1; minutes <= 20; minutes++) {
    platform.conversations.add(named(`new-${minutes}`, minutes));
  }
  await page.setViewportSize(WIDE);
  await phone.open('/', {
    holder: 'teacher',
    answers: { handleNativeEntry: { pushNotification: pushFor('conversation.B') } },
  });
  await expect(page.getByText('Second in B')).toBeVisible();
  await expectAddress(page, '/c/conversation.B');

  await tapPush(page, 'conversation.gone');
  await expect(page.getByRole('dialog')).toBeVisible();
  await expectAddress(page, '/c/conversation.new-1');
});

test('the list loads until its pane is full, anew when it is pulled, and keeps its place', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  for (let minutes = 1; minutes <= 50; minutes++) {
    platform.conversations.add(named(`new-${minutes}`, minutes));
  }
  await page.setViewportSize({ width: 400, height: 2400 });
  await phone.open('/', { holder: 'teacher' });
  // Three loads of 15 out of 53 conversations: the pane is this high so that one load cannot fill
  // it.
  await expect(listRows(page)).toHaveCount(45);
  await page.setViewportSize({ width: 400, height: 800 });

  // Nobody is told of a conversation that is added this way.
  platform.conversations.add(named('Unannounced', 0));
  const fingers = await fingersOn(page);
  await fingers.drag([
    { x: 200, y: 200 },
    { x: 200, y: 400 },
  ]);
  await expect(listTitles(page).first()).toHaveText('Unannounced');
  await expect(listRows(page)).toHaveCount(15);
  // Tapping scrolls the last of the 15 rows into view if need be, and it must still be in view
  // after the way back.
  await listRows(page).nth(14).tap();
  await pressBackKey(page);
  await expect(listRows(page).nth(14)).toBeInViewport();
});
