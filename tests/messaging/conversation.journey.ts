/*
 * Drives one conversation of the messaging page in a browser and checks what the user sees as well
 * as what the platform was asked. Most journeys open a conversation from the seeds below and steer
 * the platform with `failNext`, `gate` and the live events. They then compare the page with the
 * calls that `variablesOf` reads back. A fault has to be registered before the action whose call
 * it should hit, and a gate keeps that call pending until the journey has brought the page into
 * the state it wants to test.
 */
import type { ConversationSeed } from '../../stand_in/platform/school/conversations';
import { expect, stopClock, test } from '../phone';
import { chatOn, gate, openChat, PARENT, TEACHER, untilLive, variablesOf, WIDE } from './chat';
import {
  broadcast,
  expectAddress,
  holdAttachments,
  listRows,
  pressBackKey,
  tapPush,
  timesSent,
} from './conversations_screen';

/**
 * Both messages come from the parent, so the teacher starts with nothing of their own in the list
 * and can block the author of both. Several journeys compare the whole list, beginning with First
 * and Second. The age of the newer message is also part of a button name further down, "Ada Marsh
 * 10 minutes ago", so changing it breaks that lookup.
 */
const DIRECT: ConversationSeed = {
  id: 'conversation.direct',
  authorId: TEACHER,
  personIds: [PARENT],
  messages: [
    { authorId: PARENT, content: 'First', minutesAgo: 20 },
    { authorId: PARENT, content: 'Second', minutesAgo: 10 },
  ],
};
const ADDRESS = `/c/${DIRECT.id}`;
/**
 * Anchored at the end only: any origin fits, but an address with a query behind the id does not.
 * That is how a journey can tell that `?itemId=` has gone.
 */
const ADDRESS_AT_END = /conversation\.direct$/;

/**
 * The id takes just the last character of the author's id: `person.teacher-2` gives
 * `conversation.closed-2`. Authors that end alike collide, as `person.admin-1` and
 * `person.teacher-1` both give `conversation.closed-1`, so a caller who adds such an author must
 * set another id.
 */
const closedBy = (authorId: string, content: string): ConversationSeed => ({
  id: `conversation.closed-${authorId.slice(-1)}`,
  authorId,
  personIds: [PARENT, 'person.parent-2'],
  label: content,
  isClosedToGroup: true,
  messages: [{ authorId, content, minutesAgo: 60 }],
});

// The parent is in all three conversations, but has a direct one with the first teacher only. A
// private reply to Ada Marsh therefore leads into DIRECT, while one to Ben Okafor has to start a
// new conversation. The reply journeys depend on this difference.
test.use({
  data: {
    conversations: [
      DIRECT,
      closedBy(TEACHER, 'Boots on Friday'),
      closedBy('person.teacher-2', 'Who comes on the trip?'),
    ],
  },
});

test('a sent message shows at once and only once, whether answer or event comes first', async ({
  phone,
  platform,
}) => {
  const chat = await openChat(phone, 'teacher', `${ADDRESS}?class=7`);
  await untilLive(platform);

  const request = gate();
  // Without a status the call is merely delayed and then succeeds. As the events are held too,
  // "Sending..." can be observed for as long as needed, and after `request.open()` only the answer
  // can turn it into "Sent". The event follows when the message is already confirmed.
  platform.failNext({ of: 'sendMessage', until: request.until });
  const releaseEvents = platform.live.holdEvents();
  await chat.send('Hello');
  await expect(chat.status('Hello')).toHaveText('Sending...');
  await expect(chat.box).toHaveValue('');
  await expect(chat.box).toBeFocused();
  request.open();
  await expect(chat.status('Hello')).toHaveText('Sent');
  releaseEvents();

  const answer = gate();
  // The reverse order: the platform carries out the call but keeps back its answer, so "Sent" can
  // only come from the event. The late answer is let go afterwards and must not add a second
  // "Again".
  platform.failNext({ of: 'sendMessage', isCarriedOut: true, until: answer.until });
  await chat.box.fill('Again');
  await chat.box.press('Control+Enter');
  await expect(chat.status('Again')).toHaveText('Sent');
  answer.open();

  platform.conversations.send('conversation.direct', { authorId: PARENT, content: 'Thanks' });
  await expect(chat.texts).toHaveText(['First', 'Second', 'Hello', 'Again', 'Thanks']);
  expect(variablesOf(platform, 'sendMessage')[0]).toEqual({
    conversationId: DIRECT.id,
    content: 'Hello',
    tempId: expect.stringMatching(/^\d+$/),
  });
  await expect(phone.page).toHaveURL(`${platform.origin}${ADDRESS}?class=7`);
});

test('a message that failed is marked in the list and sent again by a tap, and the next draft survives', async ({
  phone,
  platform,
}) => {
  const chat = await openChat(phone, 'teacher', ADDRESS);
  const request = gate();
  // The failure is held until the user has left the conversation, so that it has to be told in the
  // list, by the "Message not sent" button.
  platform.failNext({ of: 'sendMessage', status: 500, until: request.until });
  await chat.send('Hello');
  await pressBackKey(phone.page);
  request.open();
  await phone.page.getByRole('button', { name: 'Message not sent' }).tap();
  await expect(chat.status('Hello')).toHaveText('Failed to send. Tap to try again');
  await chat.box.fill('next');
  await chat.status('Hello').tap();
  await expect(chat.status('Hello')).toHaveText('Sent');
  const [first, second] = variablesOf(platform, 'sendMessage');
  // The variables include `tempId`, so equality means that the second attempt carries the same one
  // as the first and is no new message.
  expect(second).toEqual(first);

  // With room for it, the box has the focus from the start.
  await phone.page.setViewportSize(WIDE);
  await phone.page.reload();
  await expect(chat.box).toBeFocused();
  // Typed without touching the box first. "next one" comes out only if the draft was restored, the
  // box has the focus and the caret stands behind the text.
  await phone.page.keyboard.type(' one');
  await expect(chat.box).toHaveValue('next one');
  await expect(chat.texts).toHaveText(['First', 'Second', 'Hello']);
});

test('on a phone a draft leaves the keyboard closed, and whoever goes on with it writes behind it', async ({
  phone,
}) => {
  const { page } = phone;
  // An init script runs again on every load, so the changed method is also in place after the
  // reload below. If the page sets the caret while it restores a draft, the box now takes the
  // focus, and `not.toBeFocused` would catch it. It has to be a `function`, not an arrow, because
  // `this` is the text area.
  await page.addInitScript(() => {
    const { prototype } = HTMLTextAreaElement;
    const { setSelectionRange } = prototype;
    // As in the web views of iPhones.
    prototype.setSelectionRange = function (...range) {
      setSelectionRange.apply(this, range);
      this.focus();
    };
  });
  const chat = await openChat(phone, 'teacher', ADDRESS);
  await chat.box.fill('next');
  await page.reload();
  await expect(chat.box).toHaveValue('next');
  await expect(chat.box).not.toBeFocused();
  // Shift+Tab enters the box from the control behind it. A tap would put the caret where the
  // finger lands and so prove nothing about where the page had left it.
  await page.getByRole('button', { name: 'Add Attachment' }).focus();
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.type(' one');
  await expect(chat.box).toHaveValue('next one');
});

test('a reload loses no message that was not confirmed, and doubles none', async ({
  phone,
  platform,
}) => {
  const answers = { createNewItem: { itemId: 'item.1' } };
  const chat = await openChat(phone, 'teacher', ADDRESS, { answers });
  // With the live connection down no event can confirm "Arrived", and the gate in the next line is
  // never opened, so no answer can either. The message is on the platform while the page still has
  // to show it as being sent.
  const comeBack = platform.live.goDown();
  platform.failNext({ of: 'sendMessage', isCarriedOut: true, until: gate().until });
  await chat.send('Arrived');
  // Two seeded messages and "Arrived" make three. Only when the platform has them is the next
  // fault registered, so that it hits "Lost" and not the call before it.
  await expect
    .poll(() => platform.conversations.get('conversation.direct')?.messages)
    .toHaveLength(3);
  platform.failNext({ of: 'sendMessage', status: 500 });
  await phone.page.getByRole('button', { name: 'Add Attachment' }).tap();
  await expect(phone.page.getByText('Item Attached')).toBeVisible();
  await chat.send('Lost');
  await expect(chat.status('Arrived')).toHaveText('Sending...');
  await expect(chat.status('Lost')).toHaveText('Failed to send. Tap to try again');

  await phone.page.reload();
  comeBack();
  await expect(chat.texts).toHaveText(['First', 'Second', 'Arrived', 'Lost']);
  await expect(chat.box).toHaveValue('');
  await chat.status('Lost').tap();
  await expect(chat.status('Lost')).toHaveText('Sent');
  // The calls are "Arrived", "Lost" and the second try of "Lost". Had the reload sent "Arrived"
  // again, that call would stand in third place and the comparison would fail. The attachment has
  // to survive the reload along with the text.
  const [, lost, again] = variablesOf(platform, 'sendMessage');
  expect(again).toEqual({ ...lost, itemId: 'item.1' });
});

test('a private reply quotes the closed conversation, and shows in no other', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  await page.setViewportSize(WIDE);
  const chat = await openChat(phone, 'parent', '/c/conversation.closed-2');
  const bar = page.getByTestId(':linkedConversationBar');
  await expect(chat.box).toHaveCount(0);
  await page.getByRole('button', { name: 'Reply to Ben Okafor' }).click();
  await expect(page).toHaveURL(/\/c\/reply$/);
  await page.reload();
  await expect(bar).toHaveText('Replying to Ben OkaforWho comes on the trip?');

  platform.failNext({ of: 'startConversation', status: 500 });
  await chat.send('We do');
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(chat.box).toHaveValue('We do');
  // This gate is never opened, so the call is still unanswered when the page reloads. The poll for
  // two calls makes sure that it had left the page by then; the text must come back as an unsent
  // draft.
  platform.failNext({ of: 'startConversation', status: 500, until: gate().until });
  await chat.sendButton.click();
  await expect.poll(() => variablesOf(platform, 'startConversation')).toHaveLength(2);
  await page.reload();
  await expect(chat.box).toHaveValue('We do');
  await chat.sendButton.click();
  await expect(page).toHaveURL(/\/c\/conversation\.new-/);
  await expect(chat.rows).toHaveText([/Replying to:Who comes on the trip\?We do/]);
  await expect(bar).toHaveCount(0);
  expect(variablesOf(platform, 'startConversation')[2]).toMatchObject({
    personRecipients: ['person.teacher-2'],
    linkedConversationId: 'conversation.closed-2',
    linkedConversationSnippet: 'Who comes on the trip?',
  });
  // Going back from the new conversation reaches the announcement and not `/c/reply`, so the reply
  // page must not remain in the history once its conversation has started.
  await page.goBack();
  await expect(page).toHaveURL(/closed-2$/);

  // With this teacher there is a conversation already. Going back skips the list, which clears the store.
  await page.goForward();
  await page.getByTestId(':conversationListItem').filter({ hasText: 'Boots on Friday' }).click();
  await page.getByRole('button', { name: 'Reply to Ada Marsh' }).click();
  await expect(page).toHaveURL(ADDRESS_AT_END);
  await expect(bar).toContainText('Boots on Friday');
  // The first step back leads from DIRECT to the announcement of Ada Marsh, the second to the new
  // conversation with Ben Okafor. The quotation that waits in DIRECT must not show there, nor go
  // out with the next message.
  await page.goBack();
  await page.goBack();
  await expect(chat.texts).toHaveText(['We do']);
  await expect(bar).toHaveCount(0);
  await chat.send('Both of us');
  await expect(chat.status('Both of us')).toHaveText('Sent');
  // Index 0 is "Both of us", because "We do" went out with `startConversation` and not with
  // `sendMessage`.
  expect(variablesOf(platform, 'sendMessage')[0]).not.toHaveProperty('linkedConversationId');
});

for (const { way, from } of [
  { way: 'Ada Marsh 10 minutes ago', from: '/c/' },
  { way: 'Reply to Ada Marsh', from: '/c/conversation.closed-1' },
]) {
  test(`a double tap on "${way}" leaves the half-written message in the conversation unsent`, async ({
    phone,
    platform,
  }) => {
    const { page } = phone;
    await page.setViewportSize({ width: 360, height: 640 });
    // They move the conversation's row down to where Send will be.
    const authorId = 'person.teacher-2';
    const newer = { authorId, personIds: [PARENT], messages: [{ authorId, content: 'New' }] };
    for (let count = 0; count < 6; count++) platform.conversations.add(newer);
    const chat = await openChat(phone, 'parent', ADDRESS);
    await chat.box.fill('Boots');
    // The place of Send is measured in the open conversation and kept for the page the double tap
    // starts from. The viewport must stay the same in between, or the second tap would miss the
    // button.
    const { x = 0, y = 0 } = (await chat.sendButton.boundingBox()) ?? {};
    const tap = () => page.touchscreen.tap(x + 10, y + 15);
    await page.goto(platform.origin + from);
    await expect(page.getByRole('button', { name: way })).toBeVisible();

    // With the page's clock stopped, exactly 50 milliseconds pass for the page between the two
    // taps, however slow the machine is. The second tap lands on a visible Send button and must
    // still do nothing; once the clock runs again, the same button has to work.
    const clock = await stopClock(page);
    await tap();
    await expect(page).toHaveURL(ADDRESS_AT_END);
    await clock.runFor(50);
    await expect(chat.sendButton).toBeVisible();
    await tap();
    await expect(chat.box).toHaveValue('Boots');
    await clock.resume();
    await chat.box.fill('Boots on Friday');
    await chat.sendButton.tap();
    await expect(chat.texts).toHaveText(['First', 'Second', 'Boots on Friday']);
  });
}

test('a private reply waits for its author while the announcement is read again', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const third = closedBy('person.admin-1', 'No school on Monday');
  platform.conversations.add({ ...third, id: 'conversation.closed-3' });
  await phone.open('/c/', { holder: 'parent' });
  const { box, sendButton } = chatOn(page);
  for (const [announcement, author] of [
    ['Who comes on the trip?', 'Ben Okafor'],
    ['No school on Monday', 'Greta Lund'],
    // With this teacher there is a conversation already.
    ['Boots on Friday', 'Ada Marsh'],
  ] as const) {
    await listRows(page).filter({ hasText: announcement }).tap();
    const replyButton = page.getByRole('button', { name: `Reply to ${author}` });
    // The first round finds an empty box and leaves "Dear Ben Okafor", the second finds that text
    // again. As the empty box is expected anew for each author, a draft that leaked from one reply
    // into another would fail here.
    for (const kept of ['', `Dear ${author}`]) {
      await replyButton.tap();
      await expect(box).toHaveValue(kept);
      await box.fill(`Dear ${author}`);
      await pressBackKey(page);
      await expect(replyButton).toBeVisible();
    }
    await pressBackKey(page);
  }
  const replyTo = async (announcement: string) => {
    await listRows(page).filter({ hasText: announcement }).tap();
    await page.getByTestId(':replyToSenderButton').tap();
  };
  const backToList = async () => {
    await pressBackKey(page);
    await expect(page.getByTestId(':replyToSenderButton')).toBeVisible();
    await pressBackKey(page);
  };
  // It has made room for the reply to somebody else.
  await replyTo('Who comes on the trip?');
  await expect(box).toHaveValue('Dear Ben Okafor');
  platform.failNext({ of: 'startConversation', status: 500 });
  await sendButton.tap();
  await page.getByRole('button', { name: 'Cancel' }).tap();

  // A photo for it may come while somebody else is answered, and its author may write first.
  const storeAttachment = await holdAttachments(page);
  await page.getByRole('button', { name: 'Add Attachment' }).tap();
  await expect.poll(() => timesSent(phone, 'createNewItem')).toBe(1);
  await backToList();
  await replyTo('No school on Monday');
  await storeAttachment('item.1');
  await backToList();
  // Now Ben Okafor has a conversation with the parent, so replying to him opens that one instead
  // of the reply page. The list has to show it first. Both the text and the photo of the waiting
  // draft must move over to it.
  const { id } = platform.conversations.add({ authorId: 'person.teacher-2', personIds: [PARENT] });
  platform.conversations.send(id, { authorId: 'person.teacher-2', content: 'Good morning' });
  await expect(listRows(page).first()).toContainText('Ben Okafor');
  await replyTo('Who comes on the trip?');
  await expectAddress(page, `/c/${id}`);
  await expect(box).toHaveValue('Dear Ben Okafor');
  await expect(page.getByText('Item Attached')).toBeVisible();
});

test('a private reply goes to the person in its header alone, after a class was written to in vain', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  await page.setViewportSize(WIDE);
  const closed = closedBy('person.teacher-2', 'Who comes on the trip?');
  const { id } = platform.conversations.add({ ...closed, personIds: [TEACHER] });
  const chat = await openChat(phone, 'teacher', `/c/${id}`);
  await page.getByTestId(':replyToSenderButton').click();
  await chat.box.fill('Only for you');

  await page.getByTestId(':newConversationButton').click();
  await page.getByTestId(':showDirectoryButton').click();
  for (const name of ['Family Members', 'Class 3b']) {
    await page.getByRole('checkbox', { name, exact: true }).check();
  }
  await page.getByRole('button', { name: 'Add Selected' }).click();
  await page.getByRole('radio').first().check();
  platform.failNext({ of: 'startConversation', status: 500 });
  await chat.send('For all');
  await page.getByRole('button', { name: 'Cancel' }).click();

  await page.goBack();
  await expect(page.getByTestId(':conversationHeader')).toContainText('Ben Okafor');
  await chat.sendButton.click();
  await expect(chat.texts).toHaveText(['Only for you']);
  // `toEqual` also fails on additional fields that have a value, so recipients left over from the
  // failed message to the class would be noticed.
  expect(variablesOf(platform, 'startConversation').at(-1)).toEqual({
    isClosedToGroup: false,
    personRecipients: ['person.teacher-2'],
    initialMessageContent: 'Only for you',
    linkedConversationId: id,
    linkedConversationSnippet: 'Who comes on the trip?',
  });
});

test('a push while a private reply starts shows its own quotation, and leads back to the list', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  await phone.open('/c/', { holder: 'parent' });
  const replyTo = async (announcement: string) => {
    await listRows(page).filter({ hasText: announcement }).tap();
    await page.getByTestId(':replyToSenderButton').tap();
  };
  const bar = page.getByTestId(':linkedConversationBar');
  await replyTo('Boots on Friday');
  await expect(bar).toBeVisible();
  await pressBackKey(page);
  await expect(bar).toHaveCount(0);
  await pressBackKey(page);

  await replyTo('Who comes on the trip?');
  const { until, open: answer } = gate();
  // The start of the conversation stays unanswered while the push opens DIRECT. When the answer
  // comes at last, it must neither take the user away nor replace the quotation of "Boots on
  // Friday", which DIRECT kept from the first reply.
  platform.failNext({ of: 'startConversation', until });
  await chatOn(page).send('We do');
  await tapPush(page, 'conversation.direct');
  await expect(bar).toContainText('Boots on Friday');
  answer();
  await expect(page.getByText('Starting Conversation...')).toHaveCount(0);
  await expect(bar).toContainText('Boots on Friday');
  await pressBackKey(page);
  await expectAddress(page, '/c/');
});

test('seen status, removal, the replies switch and a block reach the other phone', async ({
  phone,
  otherPhone,
  platform,
}) => {
  const teacher = await openChat(phone, 'teacher', ADDRESS);
  const parent = await openChat(await otherPhone(), 'parent', ADDRESS);
  const { page } = teacher;
  // Both pages have to listen before anything is sent, since each change below is expected on the
  // other phone without a reload.
  await untilLive(platform, 2);

  await teacher.send('Oops');
  await expect(teacher.status('Oops')).toHaveText('Seen by Eva Novak');
  await teacher.status('Oops').tap();
  await expect(page.getByTestId(':messageInfoDrawer').getByRole('listitem')).toHaveText(
    'Eva Novak',
  );
  await page.getByTestId(':closeMessageInfoButton').tap();
  await expect(page).toHaveURL(ADDRESS_AT_END);

  // The removal and its first retry fail, the second retry succeeds; hence the two taps on the
  // retry button.
  platform.failNext({ of: 'removeMessage', times: 2, status: 500 });
  await teacher.chooseFromMenu(teacher.row('Oops'), 'Remove Message');
  await teacher.confirm();
  await page.getByTestId(':retryAlertButton').tap();
  await page.getByTestId(':retryAlertButton').tap();
  await expect(teacher.texts.last()).toHaveText('You removed this message');
  await expect(parent.texts.last()).toHaveText('Message removed by Ada Marsh');

  const repliesAreOff = parent.page.getByText('Replies are turned off for this conversation');
  await page.getByTestId(':openConversationInfoDrawer').tap();
  await page.getByText('Allow replies').tap();
  await expect(repliesAreOff).toBeVisible();
  await page.getByText('Allow replies').tap();
  await expect(parent.box).toBeVisible();
  await page.getByTestId(':closeConversationInfoButton').tap();

  await teacher.chooseFromMenu(teacher.row('First'), 'Block Eva Novak');
  await teacher.confirm();
  // First and Second are both by the blocked parent and get covered, while the teacher's own
  // removed message stays as it was. Showing one of them must uncover that one alone and outlast a
  // reload.
  await expect(teacher.texts).toHaveText(['User Blocked', 'User Blocked', /removed/]);
  await expect(repliesAreOff).toBeVisible();
  await teacher.chooseFromMenu(teacher.rows.nth(1), 'Show Message');
  await page.reload();
  await expect(teacher.texts).toHaveText(['User Blocked', 'Second', /removed/]);
});

test('an attachment can be sent without a text once it has loaded, or could not be', async ({
  phone,
  platform,
}) => {
  const answers = { createNewItem: { itemId: 'item.1' } };
  const chat = await openChat(phone, 'teacher', ADDRESS, { answers });
  const item = gate();
  platform.failNext({ of: 'item', until: item.until });
  await phone.page.getByRole('button', { name: 'Add Attachment' }).tap();
  await expect(phone.page.getByText('Item Attached')).toBeVisible();
  await expect(chat.sendButton).toBeDisabled();
  item.open();
  await chat.sendButton.tap();

  // The row is found by its position, because a message without a text gives `row` nothing to look
  // for.
  await expect(chat.rows.last().getByTestId(':messageStatus')).toHaveText('Sent');
  await expect(phone.page.getByText('Item Attached')).toHaveCount(0);
  expect(variablesOf(platform, 'sendMessage')).toMatchObject([{ content: '', itemId: 'item.1' }]);

  platform.failNext({ of: 'item', status: 503 });
  await phone.page.getByRole('button', { name: 'Add Attachment' }).tap();
  await phone.page.getByRole('button', { name: 'Cancel' }).tap();
  await chat.sendButton.tap();
  await expect.poll(() => variablesOf(platform, 'sendMessage')).toHaveLength(2);
});

test('an item from the address can be deleted, also without flags, and a refusal of the host is told', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const createNewItem = { kind: 'error', name: 'No camera', message: 'Allow it in the settings.' };
  // The clock must be installed before the page opens, so that the page's timers are under its
  // control when it jumps ahead by 15 seconds further down.
  await page.clock.install();
  platform.failNext({ of: '/api/app/features', status: 500, times: 2 });
  await openChat(phone, 'teacher', `${ADDRESS}?itemId=item.note`, { answers: { createNewItem } });
  // It stays in this person's draft alone.
  await expect(page).toHaveURL(ADDRESS_AT_END);
  await page.getByRole('button', { name: 'Delete Attachment' }).tap();
  await page.getByRole('button', { name: 'Delete', exact: true }).tap();
  await expect
    .poll(() => platform.requests().find(({ path }) => path === '/api/item/delete')?.query)
    .toMatchObject({ item_id: 'item.note' });

  await page.clock.fastForward(15_000);
  await page.getByRole('button', { name: 'Add Attachment' }).tap();
  await expect(page.getByRole('dialog')).toContainText('No cameraAllow it in the settings.');
});

test('older messages load until the pane is full, and up to the very beginning', async ({
  phone,
  platform,
}) => {
  const { id } = platform.conversations.add({
    authorId: TEACHER,
    personIds: [PARENT],
    earlierMessages: 45,
  });
  await phone.page.setViewportSize({ width: 1200, height: 2000 });
  const chat = await openChat(phone, 'teacher', `/c/${id}`);
  await expect
    .poll(() => chat.list.evaluate((list) => list.scrollHeight > list.clientHeight))
    .toBe(true);
  await expect(chat.texts.last()).toBeInViewport();

  await expect(async () => {
    // Zero is the newest end of this list and older messages lie at negative offsets. Each load
    // makes the list longer and moves its far end, so the block scrolls again until the beginning
    // is in view. The short timeout keeps a round that came too early from using up the time.
    await chat.list.evaluate((list) => list.scrollTo({ top: -list.scrollHeight }));
    const beginning = phone.page.getByText('This is the very beginning of your conversation.');
    await expect(beginning).toBeInViewport({ timeout: 200 });
  }).toPass();
  await expect(chat.texts).toHaveText(Array.from({ length: 45 }, (_, n) => `Message ${n + 1}`));
});

test('older messages that failed to load are asked for at each coming to the end, and only there told', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const { id } = platform.conversations.add({
    authorId: TEACHER,
    personIds: [PARENT],
    earlierMessages: 60,
  });
  const asked = () => variablesOf(platform, 'conversation').length;
  platform.failNext({ of: 'conversation', times: 3, status: 503 });
  // The wait is set up before the page opens, since the response may come during opening and would
  // then be missed. This first failure must stay silent: the tap on the box would not get through
  // a dialog.
  const failedAhead = page.waitForResponse((response) => response.status() === 503);
  const chat = await openChat(phone, 'teacher', `/c/${id}`);
  await failedAhead;
  await chat.box.tap();

  // It returns to the newest message first, so that each scroll to the old end is a new arrival
  // there.
  const comeToEnd = async () => {
    await chat.list.evaluate((list) => list.scrollTo({ top: 0 }));
    await expect(chat.texts.last()).toBeInViewport();
    await chat.list.evaluate((list) => list.scrollTo({ top: -list.scrollHeight }));
  };
  // The silent load ahead was call 1, so the two arrivals make calls 2 and 3. Escape closes the
  // alert without a retry, which keeps the count exact. The three faults are then used up, and the
  // next arrival gets its messages.
  for (const times of [2, 3]) {
    await comeToEnd();
    await page.getByTestId(':retryAlertButton').press('Escape');
    await expect(page.getByRole('dialog')).toHaveCount(0);
    expect(asked()).toBe(times);
  }
  await comeToEnd();
  await expect(chat.texts.getByText('Message 31', { exact: true })).toBeAttached();
});

test('a long conversation keeps few rows in the page, and the reader in their place', async ({
  phone,
  platform,
}) => {
  const { id } = platform.conversations.add({
    authorId: TEACHER,
    personIds: [PARENT],
    earlierMessages: 260,
  });
  const chat = await openChat(phone, 'teacher', `/c/${id}`);
  await untilLive(platform);
  const read = chat.texts.getByText('Message 90', { exact: true });
  // Scrolls up in small steps until the message is in the page. From Message 90 to Message 260
  // there are 171 messages, so fewer than 120 rows means that some of those passed on the way have
  // been taken out again.
  await expect
    .poll(
      async () => {
        await chat.list.evaluate((list) => list.scrollBy({ top: -300 }));
        return read.count();
      },
      { intervals: [20] },
    )
    .toBe(1);
  await read.scrollIntoViewIfNeeded();
  expect(await chat.rows.count()).toBeLessThan(120);

  const topOfRead = async () => (await read.boundingBox())?.y ?? 0;
  const before = await topOfRead();
  const write = () => platform.conversations.send(id, { authorId: PARENT, content: 'News' });
  // Waits until the page has reported the newest message as seen, and only then measures. Measured
  // earlier, the position might be right merely because the message had not arrived yet. Less than
  // two pixels of shift are allowed for rounding.
  async function expectInPlace(newest: { id: string }) {
    await expect
      .poll(() => variablesOf(platform, 'updateConvReadStatus').at(-1)?.lastSeenMessageId)
      .toBe(newest.id);
    await expect.poll(async () => Math.abs((await topOfRead()) - before)).toBeLessThan(2);
  }
  await expectInPlace(write());
  const comeBack = platform.live.goDown();
  // Writes 29 messages, and the one after the loop makes 30 that the page has to catch up on at
  // once when the connection returns.
  for (let missed = 1; missed < 30; missed++) write();
  const newest = write();
  comeBack();
  await expectInPlace(newest);

  await chat.send('Mine');
  await expect(chat.row('Mine')).toBeInViewport();
});

test('a failure is told once, wherever the user is, and not whenever its conversation is opened', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const chat = await openChat(phone, 'teacher', ADDRESS);
  const { until, open: fail } = gate();
  platform.failNext({ of: 'updateConversationReplies', status: 500, until });
  await page.getByTestId(':openConversationInfoDrawer').tap();
  await page.getByText('Allow replies').tap();
  await pressBackKey(page);
  await expect(page.getByText('Allow replies')).toBeHidden();
  await pressBackKey(page);
  await expect(listRows(page).first()).toBeVisible();
  // The failure is let go only when both the drawer and the conversation are closed, so its alert
  // has to appear over the list. After Cancel, opening the conversation and sending in it must not
  // bring it back.
  fail();
  await page.getByRole('button', { name: 'Cancel' }).tap();
  await listRows(page).first().tap();
  await chat.send('Hello');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('on a phone on its side the text box stays above the keyboard', async ({ phone }) => {
  const { page } = phone;
  await page.setViewportSize({ width: 740, height: 360 });
  const chat = await openChat(phone, 'teacher', '/c/conversation.closed-1');
  // A height of 360 less a keyboard of 200 leaves 160 pixels, of which the conversation gets 96.
  // The ratio of 1 demands that the whole Send button is visible, not just its edge.
  await broadcast(page, 'keyboard', { type: 'keyboardHeightChanged', keyboardHeight: 200 });
  await expect(page.getByTestId(':conversationView')).toHaveCSS('height', '96px');
  await expect(chat.sendButton).toBeInViewport({ ratio: 1 });
});

test('any text shows as typed and inside the pane, and only web addresses are links', async ({
  phone,
}) => {
  const chat = await openChat(phone, 'teacher', ADDRESS);
  const texts = [
    '<img src=x onerror=alert(1)> <b>&amp;</b> {{name}}',
    '👩‍👩‍👧‍👦🎉 مرحبا بالعالم',
    'W'.repeat(5000),
    'javascript:alert(1) ftp://files.example/a ada@school.example https://plants.example/water',
  ];
  for (const text of texts) await chat.send(text);
  await expect(chat.texts).toHaveText(['First', 'Second', ...texts]);

  const links = chat.texts.getByRole('link');
  await expect(links).toHaveText(['https://plants.example/water']);
  await expect(links).toHaveAttribute('rel', 'noopener noreferrer');
  // Collects each text that leaves the window at either side or is wider inside than its own box.
  // The 5000 letters without a space are the hard case, as they offer no place to break the line.
  const overflowing = await chat.texts.evaluateAll((all) =>
    all.filter((text) => {
      const { left, right } = text.getBoundingClientRect();
      return left < 0 || right > innerWidth || text.scrollWidth > text.clientWidth;
    }),
  );
  expect(overflowing).toEqual([]);
});
