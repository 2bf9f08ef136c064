import type { Page } from '@playwright/test';
import type { Holder } from '../../stand_in/phone/holders';
import { expectAccessible } from '../accessibility';
import { choose } from '../keyboard';
import { expect, type PhoneUser, stopClock, test } from '../phone';
import { chatOn, gate, PARENT, TEACHER, variablesOf, WIDE } from './chat';
import {
  broadcast,
  expectAddress,
  expectListeners,
  holdAttachments,
  listRows,
  listTitles,
  pressBackKey,
  tapPush,
  timesSent,
} from './conversations_screen';

// Phone size is the default here; tests that need the list beside the draft switch to the wide
// size themselves.
test.use({ viewport: { width: 400, height: 800 } });

const ONLY_TO_ME = 'See & respond only to you';

/**
 * Returns only once the search field is visible, so callers can type at once.
 */
async function openComposer(phone: PhoneUser, holder: Holder) {
  await phone.open('/c/draft', { holder });
  const composer = composerOn(phone.page);
  await expect(composer.search).toBeVisible();
  return composer;
}

/**
 * Locators are looked up anew at each use, so this may be called before the composer is on the
 * screen, and its result stays good after a reload. The message box, the send button and the sent
 * texts come from chatOn.
 */
function composerOn(page: Page) {
  const search = page.getByTestId(':recipientsInput');
  const options = page.getByRole('option');
  return {
    ...chatOn(page),
    search,
    options,
    names: page.getByTestId(':searchResultName'),
    chips: page.getByTestId(':recipientChip'),
    addClasses: page.getByTestId(':showDirectoryButton'),
    label: page.getByTestId(':conversationLabelInput'),
    onlyToMe: page.getByRole('radio', { name: ONLY_TO_ME }),
    // Filling replaces the earlier search text. The filter makes the tap wait for an option with
    // this name, so options left from the last search are passed over. The first match is taken
    // because conversations with the same person may be offered below it.
    async addPerson(name: string) {
      await search.fill(name);
      await options.filter({ hasText: name }).first().tap();
    },
  };
}

/**
 * Without "exact" a name would also match every longer label that contains it.
 */
const tick = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true });

const storedDrafts = (page: Page) =>
  page.evaluate(() => Object.keys(localStorage).filter((key) => key.startsWith('messaging:')));

test('a search waits for a pause in typing, and lists a parent under the pupil', async ({
  phone,
  platform,
}) => {
  const composer = await openComposer(phone, 'teacher');
  // With the clock stopped, the time between the two keys is exactly 150 ms, however slow the
  // machine is. That is too short a pause to search for "a", so "ab" must be the one search the
  // platform gets.
  const clock = await stopClock(phone.page);
  await composer.search.press('a');
  await clock.runFor(150);
  await composer.search.press('b');
  await clock.runFor(200);
  await clock.resume();
  await expect(composer.names).toHaveText(['Zoe Abara']);
  expect(variablesOf(platform, 'peopleSearch')).toEqual([{ searchText: 'ab' }]);

  await composer.search.fill('Haddad');
  await expect(composer.names).toHaveText(['Omar Haddad', 'Samir Haddad']);
  await expect(composer.options.last()).toContainText('Family of Omar Haddad in Class 3b');

  platform.failNext({ of: 'peopleSearch', status: 500 });
  await composer.search.fill('Chen');
  await expect(phone.page.getByText('Cannot load, please try again')).toBeVisible();
});

test('while a new name is searched for, Enter adds nobody of the last search', async ({
  phone,
  platform,
}) => {
  const composer = await openComposer(phone, 'teacher');
  await composer.search.fill('Eva');
  await expect(composer.names).toHaveText(['Eva Novak']);
  // The answer for "Okafor" is held back, so Enter is pressed while Eva is still the last result
  // known. Had that Enter added her, the final check would find two chips instead of Ben's alone.
  const { until, open: answer } = gate();
  platform.failNext({ of: 'peopleSearch', until });
  await composer.search.fill('Okafor');
  await composer.search.press('Enter');
  answer();
  await expect(composer.names).toHaveText(['Ben Okafor']);
  await composer.search.press('Enter');
  await expect(composer.chips).toHaveText(['Ben Okafor']);
});

test('a teacher writes to a pupil and a class, and a failed start loses nothing', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const composer = await openComposer(phone, 'teacher');
  await composer.addPerson('Mia Novak');
  await expect(composer.label).toHaveCount(0);
  await composer.addClasses.tap();
  // Two roles in one class make two recipients, hence "2 selected" below.
  for (const name of ['Teachers', 'Family Members', 'Class 3b']) await tick(page, name).tap();
  await expect(page.getByText('2 selected')).toBeVisible();
  await page.getByRole('button', { name: 'Add Selected' }).tap();
  await expectAddress(page, '/c/draft');
  await composer.box.fill('Boots on Friday');
  // With several recipients a teacher has to choose who sees the replies; until then the hint
  // stands there and nothing can be sent.
  await expect(composer.sendButton).toBeDisabled();
  const hint = page.getByText('Recipients can: …');
  await expect(hint).toBeVisible();
  await composer.onlyToMe.tap();
  await expect(hint).toHaveCount(0);

  platform.failNext({ of: 'startConversation', status: 500 });
  await composer.sendButton.tap();
  await page.getByRole('button', { name: 'Cancel' }).tap();
  // Checked twice: after the failed start, and after a reload, when the draft can come only from
  // storage. The groups stand in the order of their names here, although "Teachers" was ticked
  // first.
  async function expectWholeDraft() {
    const groups = ['Family Members in Class 3b', 'Teachers in Class 3b'];
    await expect(composer.chips).toHaveText(['Mia Novak', ...groups]);
    await expect(composer.box).toHaveValue('Boots on Friday');
    await expect(composer.onlyToMe).toBeChecked();
  }
  await expectWholeDraft();
  await page.setViewportSize(WIDE);
  await page.reload();
  await expectWholeDraft();

  // Both waits come before the start: the sixth row has to appear while the answer is still
  // withheld, and five rows must be there first for the sixth to mean anything.
  await expectListeners(platform, [TEACHER]);
  await expect(listTitles(page)).toHaveCount(5);
  const { until, open: loseAnswer } = gate();
  // The platform does start the conversation, but the page gets a 504 in place of the answer.
  // Retry must therefore end in the conversation that exists already: the list stays at 6 rows and
  // does not grow to 7.
  platform.failNext({ of: 'startConversation', isCarriedOut: true, until, status: 504 });
  await composer.sendButton.tap();
  await expect(page.getByText('Starting Conversation...')).toBeVisible();
  await expect(listTitles(page)).toHaveCount(6);
  loseAnswer();
  await page.getByRole('button', { name: 'Retry' }).tap();
  await expect(composer.texts).toHaveText(['Boots on Friday']);
  await expect(listTitles(page)).toHaveCount(6);
  // The two chips of Class 3b are sent as one entry with two roles. The unused label goes out as
  // an empty text, not left out.
  expect(variablesOf(platform, 'startConversation').at(-1)).toEqual({
    isClosedToGroup: true,
    personRecipients: ['person.pupil-1'],
    classRecipients: [{ classId: 'class.1', roles: ['FAMILY', 'TEACHER'] }],
    label: '',
    initialMessageContent: 'Boots on Friday',
  });
  // A finished start removes the whole draft, so the next one begins empty.
  expect(await storedDrafts(page)).toEqual([]);
});

test('a double tap on "Add Selected" leaves the message below it unsent', async ({ phone }) => {
  const { page } = phone;
  const composer = await openComposer(phone, 'teacher');
  for (const name of ['Eva Novak', 'Ben Okafor']) await composer.addPerson(name);
  // The draft is made ready to send before the directory opens over it. Otherwise a second tap
  // that fell through would meet a disabled button and prove nothing.
  await composer.onlyToMe.tap();
  await composer.box.fill('Boots');
  await composer.addClasses.tap();
  for (const name of ['Teachers', 'Class 3b']) await tick(page, name).tap();
  const addSelected = page.getByRole('button', { name: 'Add Selected' });
  // The place is measured beforehand, because the button is gone by the second tap.
  const { x = 0, y = 0 } = (await addSelected.boundingBox()) ?? {};
  const tap = () => page.touchscreen.tap(x + 20, y + 10);
  // No time passes for the page between the taps, so any pause it measures by its clock cannot
  // have run out. Had the second tap sent "Boots", that text would stand before "Boots on Friday"
  // at the end.
  const clock = await stopClock(page);
  await tap();
  await expect(addSelected).toHaveCount(0);
  await tap();
  await clock.resume();
  await composer.box.fill('Boots on Friday');
  await composer.sendButton.tap();
  await expect(composer.texts).toHaveText(['Boots on Friday']);
});

test('a screen that did not load and a start that fails behind the back key are both told', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const script = /new_conversation_composer/;
  await page.route(script, (route) => route.abort());
  await phone.open('/c/', { holder: 'parent' });
  await page.getByTestId(':newConversationButton').tap();
  await expect(page.getByText('Could not connect to Orvane')).toBeVisible();
  // The script can be loaded again only from here on, so the composer appears through the retry.
  await page.unroute(script);
  await page.getByTestId(':retryAlertButton').tap();

  const composer = composerOn(page);
  await composer.addPerson('Ben Okafor');
  const { until, open: fail } = gate();
  platform.failNext({ of: 'startConversation', until, status: 500 });
  await composer.send('Hello');
  // The person is back on the list when the start fails. The alert must show there all the same,
  // and its retry must lead into the new conversation.
  await pressBackKey(page);
  await expectAddress(page, '/c/');
  fail();
  await page.getByTestId(':retryAlertButton').tap();
  await expect(composer.texts).toHaveText(['Hello']);
});

test('a start with only an attachment is covered, and ends in no other conversation', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  // The item comes with the address, so the draft can be sent while its message box is empty.
  await phone.open('/c/draft?itemId=item.1', { holder: 'teacher' });
  const composer = composerOn(page);
  await composer.addPerson('Ben Okafor');
  const { until, open: answer } = gate();
  platform.failNext({ of: 'startConversation', until });
  await composer.sendButton.tap();
  const cover = page.getByText('Starting Conversation...');
  await expect(cover).toBeVisible();

  // The push leads elsewhere while the start is under way. Its late answer has to take away the
  // cover without pulling the person out of the conversation just opened.
  await tapPush(page, 'conversation.1');
  answer();
  await expect(cover).toHaveCount(0);
  await expectAddress(page, '/c/conversation.1');
});

test('a photo that the host stores late waits in the conversation for which it was taken', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const composer = await openComposer(phone, 'teacher');
  const attached = page.getByText('Item Attached');
  // Each call gives the host a new pending answer and returns the function that settles just that
  // one, so two photos can be under way at once. "times" is the total asked for so far; waiting
  // for it makes sure this request holds its own answer before the next call replaces it.
  async function askForPhoto(times: number) {
    const store = await holdAttachments(page);
    await page.getByRole('button', { name: 'Add Attachment' }).tap();
    await expect.poll(() => timesSent(phone, 'createNewItem')).toBe(times);
    return store;
  }
  await composer.addPerson('Ben Okafor');
  const storeFirst = await askForPhoto(1);
  await composer.send('To Ben');
  await expect(composer.texts).toHaveText(['To Ben']);
  await pressBackKey(page);

  await page.getByTestId(':newConversationButton').tap();
  await composer.addPerson('Wen Chen');
  const storeSecond = await askForPhoto(2);
  // Ben's photo arrives while the draft for Wen is open. It must not slip into that draft, so the
  // second start may carry no item.
  await storeFirst('item.1');
  const { until, open: answer } = gate();
  platform.failNext({ of: 'startConversation', until });
  await composer.send('To Wen');
  await expect.poll(() => variablesOf(platform, 'startConversation')).toHaveLength(2);
  expect(variablesOf(platform, 'startConversation')[1]).not.toHaveProperty('initialMessageItemId');
  // Wen's photo arrives after her start was sent and before the answer. It has to move from the
  // draft into the conversation that the answer opens.
  await storeSecond('item.note');
  await expect(attached).toBeVisible();
  answer();
  await expect(composer.texts).toHaveText(['To Wen']);
  await expect(attached).toBeVisible();
  await pressBackKey(page);

  // Ben's photo waited in his conversation, so sending without any text delivers it there. This is
  // the one message sent this way, as the first texts went out with their starts.
  await listRows(page).filter({ hasText: 'Ben Okafor' }).first().tap();
  await composer.sendButton.tap();
  await expect
    .poll(() => variablesOf(platform, 'sendMessage'))
    .toMatchObject([{ itemId: 'item.1' }]);
});

test('by keyboard: recipients come and go, and their conversation is offered', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const { keyboard } = page;
  const composer = await openComposer(phone, 'teacher');
  await composer.search.focus();
  for (const name of ['Eva', 'Ben']) {
    await keyboard.type(name);
    await expect(composer.names).toHaveText([new RegExp(name)]);
    // Eva's conversation is offered below Ben, and must not take his place.
    await keyboard.press('Enter');
  }
  await expect(composer.chips).toHaveText(['Eva Novak', 'Ben Okafor']);

  // One step back from the search field is the button that opens the directory.
  await keyboard.press('Shift+Tab');
  await keyboard.press('Enter');
  await expect(tick(page, 'Class 3b')).toBeVisible();
  // The keys tick a role and a class and confirm, which takes the chips from two to four. Any
  // change in the order in which the directory takes focus breaks this sequence.
  for (const key of 'Tab Tab Space Tab Tab Tab Tab Enter Tab Tab Tab Enter'.split(' ')) {
    await keyboard.press(key);
  }
  await expect(composer.chips).toHaveCount(4);
  await expect(composer.addClasses).toBeFocused();
  await keyboard.press('Tab');
  // In an empty search field Backspace takes away the last chip: 4 becomes 3, 2 and then 1. Each
  // count is awaited before the next key.
  for (const left of [3, 2, 1]) {
    await keyboard.press('Backspace');
    await expect(composer.chips).toHaveCount(left);
  }
  await expect(composer.chips).toHaveText(['Eva Novak']);

  // Eva is a recipient already, so a search that fits her name too lists only the other two.
  await keyboard.type('Novak');
  await expect(composer.names).toHaveText(['Mia Novak', 'Tom Novak']);
  await composer.search.fill('a');
  await expect(composer.options.first()).toContainText('Ben Okafor');
  // The first option is highlighted without an arrow key, which is why Enter alone can choose it.
  await expect(composer.options.first()).toHaveClass(/Mui-focused/);

  await keyboard.press('Escape');
  await keyboard.type('Eva');
  // Eva herself is not offered again, so the one option left is the conversation that exists with
  // her.
  await expect(composer.options).toHaveText([/Eva NovakFamily of Mia Novak/]);
  await expect(page.getByText('Existing Conversations')).toBeVisible();
  await keyboard.press('Enter');
  await expectAddress(page, '/c/conversation.1');
  expect(variablesOf(platform, 'existingConversations').at(-1)).toEqual({
    personRecipients: [PARENT],
    classRecipients: [],
  });
});

test('by keyboard: a class is written to, from a draft with damaged entries', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const { keyboard } = page;
  // Runs before the page's own scripts, so the composer finds these entries at its first start.
  // The function is carried over into the page and cannot see this file's constants, hence the
  // argument.
  await page.addInitScript((personId) => {
    const store = (field: string, list: unknown[]) =>
      localStorage.setItem(`messaging:${field}:${personId}`, JSON.stringify(list));
    const classFilter = { id: 'class.1', className: 'Class 3b' };
    // The first three entries have no id and are dropped. The last has an id but no name, so it
    // stays and its chip shows the id.
    store('draftPersonRecipients', [null, 'Eva', {}, { id: 'person.parent-1', displayName: {} }]);
    // An entry without its class is dropped, which leaves one group.
    store('draftClassRoleKeyRecipients', [{ role: 'FAMILY' }, { classFilter, role: 'FAMILY' }]);
  }, TEACHER);
  const composer = await openComposer(phone, 'teacher');
  await expect(composer.chips).toHaveText([PARENT, 'Family Members in Class 3b']);

  await choose(page, ':showDirectoryButton');
  await expect(tick(page, 'Class 3b')).toBeVisible();
  await expectAccessible(page, 'class directory');
  await keyboard.press('Escape');
  await expect(composer.addClasses).toBeFocused();
  await keyboard.press('Tab');
  await keyboard.type('Haddad');
  await expect(composer.options.last()).toContainText('Family of');
  await expectAccessible(page, 'new conversation with search results');

  await choose(page, ':conversationLabelInput');
  await keyboard.type('Trip');
  // Space picks the first choice and the arrow moves on to the other one, so isClosedToGroup ends
  // up false. The last Tab leads to the message box.
  for (const key of ['Tab', 'Space', 'ArrowDown', 'Tab']) await keyboard.press(key);
  await keyboard.type('Boots on Friday');
  await choose(page, ':sendButton');
  await expect(composer.texts).toHaveText(['Boots on Friday']);
  expect(variablesOf(platform, 'startConversation')).toMatchObject([
    { label: 'Trip', isClosedToGroup: false },
  ]);
});

test('a parent writes to the staff without group settings, and a pupil starts nothing', async ({
  phone,
  otherPhone,
  platform,
}) => {
  const composer = await openComposer(phone, 'parent');
  await composer.search.fill('Wen');
  // Someone who takes no replies is still listed, but cannot be chosen.
  await expect(composer.options).toHaveText([/Replies turned off/]);
  await expect(composer.options).toBeDisabled();
  await composer.addPerson('Ada Marsh');
  await composer.addPerson('Ben Okafor');
  await expect(composer.chips).toHaveCount(2);
  // Two recipients would bring a teacher the label and the choice of replies. A parent gets
  // neither, and the label is then missing from the request, not empty.
  await expect(composer.addClasses.or(composer.label).or(composer.onlyToMe)).toHaveCount(0);
  await composer.send('Hello');
  await expect(composer.texts).toHaveText(['Hello']);
  const [sent] = variablesOf(platform, 'startConversation');
  expect(sent).toMatchObject({ isClosedToGroup: false });
  expect(sent).not.toHaveProperty('label');

  const pupil = await otherPhone();
  await pupil.open('/c/draft', { holder: 'pupil' });
  await expectAddress(pupil.page, '/c/');
  // The list has to be there first, since a page that is still loading has no such button either.
  await expect(listTitles(pupil.page).first()).toBeVisible();
  await expect(pupil.page.getByRole('button', { name: 'New Conversation' })).toHaveCount(0);
});

test("the phone's keyboard leaves the field that is typed in", async ({ phone }) => {
  const composer = await openComposer(phone, 'teacher');
  // Two people are needed: with one alone there is no label field that the keyboard could hide.
  await composer.addPerson('Eva Novak');
  await composer.addPerson('Wen Chen');
  await composer.box.tap();
  // The keyboard covers the lower 400 of 800 pixels, so the send button has to end at 400 or
  // above.
  await broadcast(phone.page, 'keyboard', { type: 'keyboardHeightChanged', keyboardHeight: 400 });
  await expect(composer.search).toBeHidden();
  await expect(composer.label).toBeHidden();
  await expect(composer.box).toBeFocused();
  const { y = 0, height = 0 } = (await composer.sendButton.boundingBox()) ?? {};
  expect(y + height).toBeLessThanOrEqual(400);
});

test("a district's directory is windowed, loaded once, and keeps ticks over its filters", async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const composer = await openComposer(phone, 'admin');
  const rows = page.getByTestId(':classFilterListItem');
  const filter = page.getByRole('combobox', { name: '2. Select Classes' });
  const count = page.getByTestId(':groupSelectedCount');
  const loads = () =>
    platform.requests().filter(({ body }) => body?.includes('organization(')).length;

  await composer.addClasses.tap();
  await tick(page, 'Students').tap();
  await tick(page, 'Class 3b').tap();
  // Rows far down are not in the page until the list is scrolled to them; fewer than 25 exist at a
  // time.
  await page.getByTestId(':classList').evaluate((list) => list.scrollTo(0, list.scrollHeight));
  await tick(page, 'Room 1000').tap();
  expect(await rows.count()).toBeLessThan(25);

  await filter.selectOption('5th Grade');
  await expect(rows.filter({ hasText: 'Class 3b' })).toHaveCount(0);
  await rows.first().tap();
  // One role is ticked, so each class counts once: Class 3b, Room 1000 and this one make 3. Ticks
  // on classes that the filter hides still count.
  await expect(count).toHaveText('3 selected');
  await filter.selectOption('12th Grade');
  await page.getByRole('button', { name: 'Select All' }).tap();
  await expect(count).toHaveText('74 selected');
  await filter.selectOption('All Classes');
  await expect(tick(page, 'Class 3b')).toBeChecked();
  await page.getByRole('button', { name: 'Select All' }).tap();
  await expect(count).toHaveText('1002 selected');

  // The back key closes the directory but not the draft, and the ticks that were not added are
  // forgotten. The classes themselves are kept, so opening it again loads nothing.
  await pressBackKey(page);
  await expectAddress(page, '/c/draft');
  await composer.addClasses.tap();
  await expect(tick(page, 'Class 3b')).not.toBeChecked();
  expect(loads()).toBe(1);

  // Only the newest chips are in the page, and the keys lead on to the older ones.
  await tick(page, 'Teachers').tap();
  await page.getByRole('button', { name: 'Select All' }).tap();
  await page.getByRole('button', { name: 'Add Selected' }).tap();
  await expect(page.getByTestId(':hiddenRecipients')).toHaveText('+1000');
  expect(await composer.chips.count()).toBeLessThan(100);
  await composer.search.focus();
  // The 1002 chips have the indexes 0 to 1001. The first press goes from the field to 1001, so the
  // hundredth reaches 902, a chip that was not in the page at the start.
  for (let count = 0; count < 100; count++) await page.keyboard.press('ArrowLeft');
  await expect(composer.chips.and(page.locator('[data-item-index="902"]'))).toBeFocused();
});

test('a directory that fails to load closes, and loads at the next opening', async ({ phone }) => {
  const { page } = phone;
  const composer = await openComposer(phone, 'admin');
  await page.route(/ov2_gql/, (route) =>
    route.request().postData()?.includes('organization(')
      ? route.fulfill({ status: 500 })
      : route.fallback(),
  );
  await composer.addClasses.tap();
  const alertButton = page.getByRole('button', { name: 'Go Back' });
  await expect(alertButton).toBeVisible();
  await expectAddress(page, '/c/draft');
  await page.unrouteAll();
  // Closes the alert. The failure must not be remembered, so the next opening asks the platform
  // again.
  await page.keyboard.press('Escape');
  await composer.addClasses.tap();
  await expect(tick(page, 'Class 3b')).toBeVisible();
  await expect(alertButton).toHaveCount(0);
});
