/*
 * Tests the items, notes, files and links that come with messages, by touch and by keyboard. Most
 * tests put a conversation on the platform with openWith and then work with its cards and the
 * dialog they open. The outcome is read in three places: on the screen, in the messages sent to
 * the host app, and in the requests that reached the platform. Anything that should fail or wait
 * is arranged before the step that asks for it.
 */
import type { Locator, Page } from '@playwright/test';
import type { Platform } from '../../stand_in/platform/server';
import { expectAccessible } from '../accessibility';
import { fingersOn } from '../fingers';
import { choose, pressByKeyboard } from '../keyboard';
import { expect, type PhoneUser, test } from '../phone';
import { gate, openChat, PARENT, TEACHER, variablesOf } from './chat';
import { expectAddress, pressBackKey, timesSent } from './conversations_screen';

// The points that the fingers touch are chosen for this size; x = 200 is the middle.
test.use({ viewport: { width: 400, height: 800 } });

const ADDRESS = '/c/conversation.shown';

/** The parent opens a conversation in which the teacher has sent these. */
async function openWith(
  phone: PhoneUser,
  platform: Platform,
  ...messages: { content?: string; itemId?: string }[]
) {
  // The teacher and the text "Look" are defaults, which a message overrides with its own values.
  platform.conversations.add({
    id: 'conversation.shown',
    authorId: TEACHER,
    personIds: [PARENT],
    messages: messages.map((message) => ({ authorId: TEACHER, content: 'Look', ...message })),
  });
  const chat = await openChat(phone, 'parent', ADDRESS);
  const { page } = phone;
  return { ...chat, card: page.getByTestId(':attachmentCard'), dialog: page.getByRole('dialog') };
}

/**
 * Reads the horizontal scale from the computed transform of the zoomed layer; no transform counts
 * as 1. Polled, so a zoom may take its time, but it must end at exactly this scale.
 */
const expectScale = (page: Page, scale: number) =>
  expect
    .poll(() =>
      page
        .getByTestId('pan-zoom-component')
        .evaluate(
          ({ children: [layer] }) => layer && new DOMMatrix(getComputedStyle(layer).transform).a,
        ),
    )
    .toBe(scale);

/**
 * A position past zero shows that the medium really plays, which a pressed button would not.
 */
const expectPlaying = (media: Locator) =>
  expect
    .poll(() => media.evaluate(({ currentTime }: HTMLMediaElement) => currentTime))
    .toBeGreaterThan(0);

/** What the page asks the browser to open. */
async function watchOpenings(page: Page) {
  const opened: unknown[][] = [];
  // Takes the place of window.open, so no tab opens and the arguments are kept. The returned array
  // goes on filling as the page calls it.
  await page.exposeFunction('open', (...values: unknown[]) => opened.push(values));
  return opened;
}

test('an item opens full size, pages, zooms and plays under the finger', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const { card, dialog } = await openWith(phone, platform, { itemId: 'item.1' });
  const fingers = await fingersOn(page);
  await expect(card).toContainText('1 / 3');
  await card.getByTestId(':open-item-modal').tap({ position: { x: 20, y: 20 } });
  await expectAddress(page, `${ADDRESS}/item/item.1`);

  await dialog.getByRole('button', { name: 'Listen to audio' }).tap();
  await expectPlaying(dialog.locator('audio'));
  await fingers.tap({ x: 200, y: 150 });
  await expect(dialog.getByRole('slider')).toBeHidden();

  // From the first page a swipe to the right goes round to the last.
  await fingers.swipeRight();
  await expect(dialog).toContainText('3 / 3');
  await fingers.doubleTap({ x: 200, y: 400 });
  await expectScale(page, 3);
  await expect(dialog.getByTestId(':next-page')).toHaveCount(0);
  // While zoomed in, a swipe must not turn the page. That shows below, where the dialog is still
  // at 3 / 3 after zooming out.
  await fingers.swipeLeft();
  await fingers.doubleTap({ x: 200, y: 400 });
  await expectScale(page, 1);
  await expect(dialog).toContainText('3 / 3');
  await fingers.swipeRight();
  await expect(dialog).toContainText('2 / 3');
  const at = (y: number) => ({ x: 200, y });
  // The fingers start 60 pixels apart and end 400 apart, more than six times as far, yet the scale
  // stops at 3.
  await fingers.drag([at(370), at(200)], [at(430), at(600)]);
  await expectScale(page, 3);

  // The first step back only undoes the zoom; the next one closes the dialog.
  await pressBackKey(page);
  await expectScale(page, 1);
  await page.goBack();
  await expect(dialog).toHaveCount(0);
  await card.getByTestId(':watch-video').tap();
  await expectPlaying(dialog.locator('video'));
  await pressBackKey(page);
  await expectAddress(page, ADDRESS);
  // Cards, dialog and video together asked the platform for the message just once.
  expect(variablesOf(platform, 'message')).toHaveLength(1);
});

test('of two cards of one item the keys turn and open the focused one, and zoom it', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const { keyboard } = page;
  const itemId = 'item.1';
  const { card, dialog } = await openWith(phone, platform, { itemId }, { itemId });
  await card.last().getByTestId(':next-page').focus();
  // Both cards show the same item, but each keeps its own page: only the focused one moves to 2 /
  // 3.
  await keyboard.press('ArrowRight');
  await expect(card).toContainText(['1 / 3', '2 / 3']);
  await card.last().getByTestId(':open-item-modal').press('Enter');
  await expect(dialog).toContainText('2 / 3');
  // One close button means one dialog, though two cards could answer to the item in the address.
  await expect(page.getByTestId(':closeDialogButton')).toHaveCount(1);
  await keyboard.press('ArrowRight');
  await expect(dialog).toContainText('3 / 3');
  await keyboard.press('+');
  await expectScale(page, 3);
  await keyboard.press('-');
  await expectScale(page, 1);
  await keyboard.press('Escape');
  await expectAddress(page, ADDRESS);
  // The card takes over the page at which its dialog was left; the other is still at the first.
  await expect(card).toContainText(['1 / 3', '3 / 3']);
});

test('by keyboard: a voice and a video play, and the item is saved', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const { card, dialog } = await openWith(phone, platform, { itemId: 'item.1' });
  await expect(card).toContainText('1 / 3');
  await choose(page, ':open-item-modal');
  await expect(dialog).toContainText('1 / 3');
  await pressByKeyboard(dialog.getByTestId(':follow-audio'));
  await expectPlaying(dialog.locator('audio'));
  await expectAccessible(page, 'item with its voice');
  await pressByKeyboard(dialog.getByTestId(':next-page'));
  await pressByKeyboard(dialog.getByTestId(':watch-video'));
  await expectPlaying(dialog.locator('video'));
  await pressByKeyboard(dialog.getByTestId(':closeDialogButton'));
  await expect(dialog).toHaveCount(0);

  await choose(page, ':openMoreOptionsMenu');
  // The entry has the focus as soon as the menu opens, so Enter alone saves.
  await expect(page.getByTestId(':saveItemButton')).toBeFocused();
  await expectAccessible(page, 'item menu');
  await page.keyboard.press('Enter');
  await expect.poll(() => timesSent(phone, 'downloadItem')).toBe(1);
});

test('Save waits for the missing pages, and hands over what only a newer app knows', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const [first, ...others] = platform.items.get('item.1')?.pages ?? [];
  // The action is of a kind made up for this test. It must reach the host unchanged and not be
  // dropped on the way.
  const fromNewerApp = { compositeImageMap: [{ actions: [{ action: 'quiz', payload: 7 }] }] };
  const changed = { id: 'item_page.1', compositeImageMapJson: JSON.stringify(fromNewerApp) };
  platform.items.save({ id: 'item.1', pages: [{ ...first, ...changed }, ...others] });
  const { card } = await openWith(phone, platform, { itemId: 'item.1' });
  const answer = gate();
  // Holds the answer with the other pages until the gate opens, so Save is chosen while they are
  // still missing.
  platform.failNext({ of: 'message', until: answer.until });
  await card.getByTestId(':next-page').tap();
  await card.getByTestId(':openMoreOptionsMenu').tap();
  await page.getByRole('menuitem', { name: 'Save Item' }).tap();
  await expect(page.getByText('Download processing...')).toBeInViewport();
  answer.open();

  const downloads = async () =>
    (await phone.messages()).filter(({ action }) => action === 'downloadItem');
  const objects = [1, 2, 3].map((number) => ({ item_page_id: `item_page.${number}` }));
  // Only the first page was given a map. The host gets it as an object, though the platform stores
  // it as JSON text.
  Object.assign(objects[0] ?? {}, { composite_image_map: fromNewerApp });
  await expect
    .poll(downloads)
    .toMatchObject([
      { parameters: { item: { item_id: 'item.1', num_pages: 3, pages: { objects } } } },
    ]);
  // Turning the page and saving both needed the missing pages, and shared one request.
  expect(variablesOf(platform, 'message')).toHaveLength(1);
});

test('the item of a message that has failed pages and is saved; a double tap opens one editor', async ({
  phone,
  platform,
}) => {
  // The host never answers createNewItem, so the first request is still open when the second tap
  // of the last step comes.
  const chat = await openChat(phone, 'teacher', '/c/conversation.5?itemId=item.1', {
    unanswered: ['createNewItem'],
  });
  // Some phones tell each tap of a double tap as a first one.
  const tapTwice = (testId: string) =>
    phone.page.getByTestId(testId).evaluate((button: HTMLElement) => {
      button.click();
      button.click();
    });
  await tapTwice(':editAttachmentButton');
  expect(await timesSent(phone, 'editItem')).toBe(1);
  // The message stays unsent, and its card must still turn pages and save.
  platform.failNext({ of: 'sendMessage', status: 500 });
  await chat.send('Look');
  await expect(chat.status('Look')).toContainText('Failed to send');
  await chat.row('Look').getByTestId(':next-page').tap();
  await expect(chat.row('Look').getByTestId(':watch-video')).toBeVisible();
  await chat.row('Look').getByTestId(':openMoreOptionsMenu').tap();
  await phone.page.getByTestId(':saveItemButton').tap();
  await expect.poll(() => timesSent(phone, 'downloadItem')).toBe(1);

  await tapTwice(':addAttachmentButton');
  expect(await timesSent(phone, 'createNewItem')).toBe(1);
});

test('a note opens, an older kind says why not, and a file opens only from the web', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const opened = await watchOpenings(page);
  // A file with two oddities: its source is a script that merely contains the name of Google Docs,
  // so no button for that may appear, and its map is broken JSON, which must not keep the card
  // from showing.
  const file = platform.items.save({
    attachment: { url: 'https://farm.example/a.pdf', sourceUrl: 'javascript:"docs.google.com"' },
    pages: [{ id: 'page', compositeImageUrl: '/media/garden_1.jpg', compositeImageMapJson: '{' }],
  });
  const ids = ['item.video', 'item.voice', 'item.note', 'item.older', file.id];
  const items = ids.map((itemId) => ({ itemId, content: 'See https://plants.example' }));
  const { card, dialog } = await openWith(phone, platform, ...items);
  await expect(card).toHaveCount(ids.length);
  await expect(page.getByTestId(':linkPreview')).toHaveCount(ids.length);
  await expectAccessible(page, 'cards of every kind');

  await page.getByRole('button', { name: 'View Original' }).tap();
  await expect(page.getByRole('button', { name: 'View Google Doc' })).toHaveCount(0);
  // Exactly one opening, in a new tab that gets neither a handle on this page nor its address as
  // referrer.
  await expect
    .poll(() => opened)
    .toEqual([['https://farm.example/a.pdf', '_blank', 'noopener,noreferrer']]);

  await page.getByRole('button', { name: 'View Note Attachment' }).tap();
  await expect(dialog).toContainText('The key hangs in the shed.');
  await expectAccessible(page, 'note');
  await page.getByRole('button', { name: 'Close Modal' }).tap();
  await page.getByTestId(':openLegacyItemButton').tap();
  await expect(page.getByText('Unable to Load Full Attachment')).toBeVisible();
});

test('an address is looked up once; a refused one opens nowhere, a failed one stays a link', async ({
  phone,
  platform,
}) => {
  const { page } = phone;
  const opened = await watchOpenings(page);
  // Stopped in the browser, so this lookup never reaches the platform and is missing from the
  // count at the end.
  await page.route(/link_details.*down\.example/, (route) => route.abort());
  const texts = [
    'First https://plants.example/water',
    'Again https://plants.example/water',
    'Refused https://rude.example',
    'Failed https://down.example',
  ];
  const { row } = await openWith(phone, platform, ...texts.map((content) => ({ content })));
  const preview = (text: string) => row(text).getByTestId(':linkPreview');

  await expect(preview('Again')).toHaveText('Welcome to plants.example');
  // A refused address gets neither a working preview nor a link in the text, while one whose
  // lookup failed stays an ordinary link with an empty preview.
  await expect(preview('Refused')).toBeDisabled();
  await expect(row('Refused').locator('a')).toHaveCount(0);
  await expect(preview('Failed')).toHaveText('');
  await expect(row('Failed').locator('a')).toHaveAttribute('href', 'https://down.example');
  await preview('First').tap();
  await expect.poll(() => opened.map(([url]) => url)).toEqual(['https://plants.example/water']);
  const lookups = platform.requests().filter(({ path }) => path === '/api/util/link_details');
  // Four messages hold three addresses. The repeated one is looked up once and the refused one
  // once, which makes two; the third was stopped before it got here.
  expect(lookups).toHaveLength(2);
});
