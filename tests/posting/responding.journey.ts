/*
 * Takes a visitor or pupil from the name form to a saved response or comment, and interrupts the
 * way at chosen steps. Many tests queue a failure for one address just before the action that
 * calls it, answer the dialog that follows, and then compare what the platform holds with what was
 * drawn or typed. Counting the calls to one address shows whether a retry sent too much or too
 * little. Where an answer must come late, a gate or a replaced page clock decides the moment, so
 * the order of the steps matters.
 */
import { resolve } from 'node:path';
import type { Page } from '@playwright/test';
import { gate } from '../messaging/chat';
import { ACTIVITY, asksBeforeUnload, expect, objectsOf, POSTS, test } from './visitor';

const PHOTO = resolve(import.meta.dirname, '../../stand_in/platform/media/garden_6.jpg');
const START = `${POSTS}/start_response`;
const SAVE = `${POSTS}/save`;

test('a visitor gives a name, draws and saves, is known the next time, and signs out', async ({
  visitor,
  tool,
  page,
  platform,
}) => {
  await visitor.open(ACTIVITY);
  await visitor.click(':addResponseButton');
  await expect(page.getByText('You’re not signed in to this class')).toBeVisible();
  const told = await tool.messagesOf(() => visitor.giveName());
  expect(told.map(({ action }) => action)).not.toContain('exitForLogin');
  await expect(page).toHaveTitle('Respond to “Parts of a Plant” - Orvane');

  await visitor.drawStroke();
  // The number of the latest request marks where the saving begins, so that the calls made while
  // the tool was opening stay out of the list.
  const callsBefore = platform.requests().at(-1)?.number;
  await visitor.save();
  await expect(page.getByText('Post Uploaded!')).toBeVisible();
  const response = await visitor.savedResponse();
  // Upload addresses are all cut down to one word and the log calls are dropped, which leaves the
  // bare order of the steps. The save has to come after both files are in the storage, or the post
  // would point to something that isn't there yet. Calls after the fifth don't matter here.
  const savingCalls = platform
    .requests(callsBefore)
    .map(({ path }) => path.replace(/^\/uploads\/.*/, 'storage').replace(`${POSTS}/`, ''))
    .filter((name) => name !== '/api/debug/log');
  expect(savingCalls.slice(0, 5)).toEqual([
    'scope/options',
    'request_page_upload',
    'storage',
    'storage',
    'save',
  ]);
  expect(visitor.storedFile(response.pages[0]?.pictureId)?.type).toBe('image/jpeg');
  expect(objectsOf(response, 'image')).toMatchObject([{ src: null }]);
  const picture = page.getByTestId(':openPostButton').locator('img');
  // The size that is named is the page's on screen. Its picture has that shape, with more pixels.
  const { width = 0, height = 0 } = response.pages[0]?.size ?? {};
  // An image that hasn't loaded has a natural size of 0 by 0, and the ratio is then NaN, which
  // matches nothing. Polling therefore also waits for the picture. The two ratios may differ by
  // less than 0.005.
  await expect
    .poll(() => picture.evaluate((img: HTMLImageElement) => img.naturalWidth / img.naturalHeight))
    .toBeCloseTo(width / height);

  await visitor.click(':addResponseButton');
  await tool.settle();
  // The second start carries no name, because the visitor is known by then and wasn't asked again.
  expect(visitor.callsTo(START).map(({ query }) => query.respondent_name)).toEqual([
    'Nora',
    undefined,
  ]);

  await page.goBack();
  await visitor.click(':navBarAuthUserIcon');
  await page.getByRole('menuitem', { name: 'Sign Out' }).click();
  await expect(page.getByTestId(':homeLink')).toHaveText('Orvane');
  await expect(page.getByTestId(':postCard')).toHaveCount(0);
  expect(await page.evaluate(() => localStorage.length + sessionStorage.length)).toBe(0);
});

test('the respondent of one activity becomes that of the next, and what was begun stays with its own', async ({
  visitor,
  tool,
  page,
}) => {
  const OTHER = '/activity/Bugs42';
  await visitor.startResponse();
  await visitor.drawStroke();
  await visitor.goTo(`${OTHER}/respond`);
  await expect(page.getByText('What’s your Name?')).toBeVisible();
  const told = await tool.messagesOf(async () => {
    // Without an argument the name given is Nora, so Noor is a different respondent. The change
    // has to be confirmed in a dialog before the drawing can begin.
    await visitor.giveName('Noor');
    await visitor.click(':confirm-alert-confirm-button');
  });
  expect(told.map(({ action }) => action)).not.toContain('exitForLogin');
  await visitor.drawStroke();
  await visitor.save();
  await expect(page.getByTestId(':postCard')).toContainText('Noor');

  const field = page.getByTestId(':addCommentTextField');
  // Both fields are filled before either is looked at again. If the two activities shared one
  // draft, the first would now show the text of the second.
  for (const address of [ACTIVITY, OTHER]) {
    await visitor.goTo(address);
    await field.fill(`On ${address}`);
  }
  await visitor.goTo(ACTIVITY);
  await expect(field).toHaveValue(`On ${ACTIVITY}`);
});

test('no post is saved without its picture, whichever step of the upload fails', async ({
  visitor,
  tool,
  page,
  platform,
}) => {
  await visitor.startResponse();
  // Two failures are queued so that the upload begun by choosing the photo fails, and so does the
  // attempt that the save makes. The wait for a PUT below makes sure that the first attempt has
  // really been made.
  platform.failNext({ of: '/uploads', status: 500, times: 2 });
  const choosing = page.waitForEvent('filechooser');
  await visitor.click(':add-photo-menu', ':add-file');
  await (await choosing).setFiles(PHOTO);
  await expect.poll(() => platform.requests().some(({ method }) => method === 'PUT')).toBe(true);
  await tool.settle();
  const photoColor = await tool.colorOfPicture('/media/garden_6.jpg');

  await visitor.save();
  await expect(page.getByText('Could not connect to Orvane')).toBeVisible();
  const PERMISSION = '/api/item/request_asset_upload';
  // Now the request for permission fails instead of the storage, so Retry runs into a different
  // step of the same upload. This is the third such request, and still nothing may have been sent
  // to the save address.
  platform.failNext({ of: PERMISSION, errorCode: 612 });
  await visitor.click(':retryAlertButton');
  await expect.poll(() => visitor.callsTo(PERMISSION)).toHaveLength(3);
  await expect(visitor.alertButtons()).toHaveText(['Cancel', 'Retry']);
  expect(visitor.callsTo(SAVE)).toEqual([]);

  // As by a notification. Only the tool can tell what to save.
  await visitor.goTo(ACTIVITY);
  await visitor.click(':retryAlertButton');
  await tool.settle();
  await visitor.save();
  // The first image is the activity's own picture, which is part of a response even without a
  // photo, so it is skipped.
  const [, photo] = objectsOf(await visitor.savedResponse(), 'image');
  expect(visitor.storedFile(photo?.src_S3id)?.content.length).toBeGreaterThan(10_000);

  await visitor.click(':openPostButton');
  const picture = page.getByRole('dialog').getByTestId(':postCard').locator('img').first();
  const middle = await tool.colorOfPicture(await picture.getAttribute('src'));
  // A negative precision widens the tolerance: 10 to the power of 1.5, halved, lets each channel
  // be off by almost 16. The stored picture has been scaled and encoded anew, so equal values
  // can't be expected.
  expect(middle).toEqual(photoColor.map((channel) => expect.closeTo(channel, -1.5)));
});

test('a server that never answers gives the drawing back, and it can still be saved', async ({
  visitor,
  page,
}) => {
  // The clock has to be replaced before the page opens, so that the timeouts of the page run on it
  // and can be skipped through.
  await page.clock.install();
  await visitor.startResponse();
  await visitor.drawStroke();
  // Leaves one matching request without any answer: the handler only notes it and neither
  // continues nor aborts it. Time may be moved on only after the request has been seen, or its
  // timeout might not be running yet. The ten minutes then pass at once. As the route serves a
  // single time, the next attempt reaches the platform.
  const stall = async (address: string, ...buttons: string[]) => {
    let isStalled = false;
    await page.route(address, () => (isStalled = true), { times: 1 });
    await visitor.click(...buttons);
    await expect.poll(() => isStalled).toBe(true);
    await page.clock.fastForward('10:00');
    await expect(page.getByText('Could not connect to Orvane')).toBeVisible();
  };
  await stall('**/scope/options?*', ':green-check');
  // The first stall is cancelled and the saving started afresh, this time to hang on the upload of
  // the JSON file. After that, Retry finds both routes used up and succeeds.
  await stall('**/uploads/*.json?*', ':cancelAlertButton', ':green-check', ':savePostButton');
  await visitor.click(':retryAlertButton');
  expect(JSON.stringify(await visitor.savedResponse())).toContain('"path"');
});

test('the drawing outlasts failing flags, a crash of the tool and the end of the sign-in', async ({
  visitor,
  tool,
  page,
  platform,
}) => {
  await visitor.open(`${ACTIVITY}/respond`);
  await expect(page.getByTestId(':respondentNameField')).toBeVisible();
  platform.failNext({ of: '/api/app/features', status: 500, times: 100 });
  await visitor.giveName();
  await tool.settle();
  await visitor.drawStroke();
  const drawing = await tool.look();

  // From one press to the next no picture can be rendered: the tool fails on its menu at the latest.
  await page.evaluate(() => {
    const { createElement } = document;
    let presses = 0;
    // Listening in the capture phase counts a press before the page's own handlers react to it.
    addEventListener('pointerdown', () => presses++, true);
    document.createElement = function (this: Document, name: string) {
      // Only between the first and the second press does creating an image fail. The press on the
      // photo menu makes the count 1 and breaks the tool, and the press on the retry button makes
      // it 2, so the restarted tool can draw again.
      if (name === 'img' && presses === 1) throw new Error('No memory left');
      return createElement.call(this, name);
    };
  });
  await visitor.click(':add-photo-menu', ':retryToolButton');
  await tool.settle();
  expect(await tool.differenceTo(drawing)).toBeLessThan(0.0005);

  platform.failNext({ of: SAVE, errorCode: 611 });
  await visitor.save();
  await visitor.click(':logoutAlertButton');
  await visitor.giveName();
  // The name form has to lead to a second start and the token has to be passed on a second time
  // before the next save, which could otherwise still go out under the sign-in that has ended.
  await expect.poll(() => visitor.callsTo(START)).toHaveLength(2);
  await expect.poll(() => tool.sent('storeAuthToken')).toHaveLength(2);
  await visitor.save();
  const canvas = (await visitor.savedResponse()).pages[0]?.canvas;
  expect(JSON.stringify(canvas)).toContain('"path"');
});

test('a pupil whose sign-in has ended signs in again, and goes on with the drawing', async ({
  visitor,
  tool,
  phone,
  page,
  platform,
}) => {
  await phone.open('/activity/post.3/respond', { holder: 'pupil' });
  await tool.settle();
  await visitor.drawStroke();
  // Taken before the save is refused, so that the canvas after the new sign-in can be compared
  // with it. Nothing is drawn in between.
  const drawing = await tool.look();
  platform.failNext({ of: SAVE, errorCode: 610 });
  await visitor.save();
  await visitor.click(':logoutAlertButton', ':studentLoginTab');
  await page.getByTestId(':loginFormEmailField').fill('mia@school.example');
  await page.getByTestId(':loginFormPasswordField').fill('bean-stalk');
  await page.keyboard.press('Enter');
  await tool.settle();
  expect(await tool.differenceTo(drawing)).toBeLessThan(0.0005);
});

test('a comment with a drawing stays in its form until the server has it, and is posted once', async ({
  visitor,
  tool,
  page,
  platform,
}) => {
  await visitor.startResponse();
  await visitor.goTo(ACTIVITY);
  await visitor.click(':loginFormSubmitButton');
  await expect(page.getByText('Please type a comment or add an attachment')).toBeVisible();
  await visitor.click(':okAlertButton');
  const field = page.getByTestId(':addCommentTextField');
  await field.fill('First');
  await visitor.click(':loginFormSubmitButton');
  await expect(page.getByTestId(':comment')).toHaveCount(1);

  await field.fill('Look!');
  // Each of these ways out leaves the form without an attachment: closing the choice, leaving the
  // note, and leaving the empty canvas, followed by a visit to the settings. The typed text has to
  // survive them all.
  await visitor.click(':addCommentAttachmentButton', ':closeDialogButton');
  await visitor.click(':addCommentAttachmentButton', ':choose-type-note', ':leaveToolButton');
  await visitor.click(':addCommentAttachmentButton', ':choose-type-canvas');
  await tool.settle();
  await visitor.click(':exit-button', ':navBarAuthUserIcon', ':settingsMenuItem', ':goBackButton');
  await expect(field).toHaveValue('Look!');
  await visitor.click(':addCommentAttachmentButton', ':choose-type-canvas');
  await tool.settle();
  await visitor.drawStroke();
  await visitor.save();
  await expect(page.getByTestId(':postAttachmentCard')).toBeVisible();
  // The one call is that of the first comment. Saving in the tool only attaches the drawing to the
  // form, and nothing is posted until the form is submitted. Until then the page asks before it is
  // unloaded.
  expect(visitor.callsTo(SAVE)).toHaveLength(1);
  expect(await asksBeforeUnload(page)).toBe(true);
  await visitor.click(':addResponseButton', ':confirm-alert-cancel-button');

  platform.failNext({ of: SAVE, status: 500 });
  await visitor.click(':loginFormSubmitButton');
  await expect(visitor.alertButtons()).toHaveText(['Cancel', 'Retry']);
  await expect(field).toHaveValue('Look!');
  await expect(page.getByTestId(':postAttachmentCard')).toBeVisible();
  // Here the platform stores the comment but answers with an error, so the form can't know that it
  // has arrived. The next Retry has to find that out without posting again. The count shows it:
  // the first comment is one call, the plain failure the second, this one the third, and it stays
  // at three.
  platform.failNext({ of: SAVE, status: 504, isCarriedOut: true });
  await visitor.click(':retryAlertButton');
  await expect.poll(() => visitor.callsTo(SAVE)).toHaveLength(3);
  await visitor.click(':retryAlertButton');
  await expect(field).toHaveValue('');
  await expect(page.getByTestId(':comment')).toHaveText([/First/, /Look!/]);
  await expect(page.getByTestId(':comment').last().locator('img')).toBeVisible();
  expect(visitor.callsTo(SAVE)).toHaveLength(3);
  expect(await asksBeforeUnload(page)).toBe(false);
});

test('a comment whose page is left before the answer is posted once, also by a Retry elsewhere', async ({
  visitor,
  tool,
  page,
  platform,
}) => {
  await visitor.startResponse();
  await visitor.goTo(ACTIVITY);
  const field = page.getByTestId(':addCommentTextField');
  // The first comment has no status, so its answer is merely late. The second is carried out as
  // well but reported as a failure, which brings up the Retry on another page.
  for (const [text, status] of [['First'], ['Second', 504]] as const) {
    const answer = gate();
    platform.failNext({ of: SAVE, status, isCarriedOut: true, until: answer.until });
    await field.fill(text);
    // The second button leaves the page while the answer is still held back by the gate.
    await visitor.click(':loginFormSubmitButton', ':addResponseButton');
    await tool.settle();
    answer.open();
    if (status) await visitor.click(':retryAlertButton');
    await page.goBack();
    await expect(field).toHaveValue('');
    await expect(page.getByTestId(':comment').last()).toContainText(text);
  }
  // One call for each text: the Retry must not have sent the second comment again.
  expect(visitor.callsTo(SAVE)).toHaveLength(2);
});

test('a sign-out asks before it ends an upload, which is not left to the next person', async ({
  visitor,
  tool,
  page,
  platform,
}) => {
  // Signs the sender out while an upload is held back, lets the next person in under a new name,
  // and only then has the upload answered. The late answer, good or bad, therefore meets somebody
  // to whom the upload doesn't belong.
  async function giveTabletTo(next: string, send: () => Promise<unknown>, status?: number) {
    const upload = gate();
    platform.failNext({ of: '/uploads', status, isCarriedOut: true, until: upload.until });
    await send();
    await visitor.click(':navBarAuthUserIcon');
    await page.getByRole('menuitem', { name: 'Sign Out' }).click();
    await visitor.click(':confirm-alert-confirm-button', ':addResponseButton');
    await visitor.giveName(next);
    await tool.settle();
    upload.open();
  }
  await visitor.startResponse();
  // Omar takes over while an upload is about to succeed, Eva while one is about to fail.
  for (const [next, status] of [['Omar'], ['Eva', 500]] as const) {
    await visitor.goTo(ACTIVITY);
    await visitor.click(':addCommentAttachmentButton', ':choose-type-canvas');
    await tool.settle();
    await visitor.drawStroke();
    await visitor.save();
    await giveTabletTo(next, () => visitor.click(':loginFormSubmitButton'), status);
  }
  await giveTabletTo('Ben', async () => {
    await visitor.drawStroke();
    await visitor.save();
    // The progress bar shows that the saving is under way before the page is left. Without this
    // wait the sign-out might come before there is an upload to interrupt.
    await expect(page.getByRole('progressbar')).toHaveAttribute('aria-valuenow', '33');
    await visitor.goTo(ACTIVITY);
  });
  await visitor.save();
  await expect(page.getByText('Post Uploaded!')).toBeVisible();
  await expect(visitor.alertButtons()).toHaveCount(0);
  // Both comments were given up by their sign-outs, so neither may have been posted later on
  // behalf of the next person.
  expect(platform.posts.all().filter(({ type }) => type === 'comment')).toHaveLength(0);
});

test('a stalled font keeps nobody waiting, and a page gets the kind of caption that can be saved', async ({
  visitor,
  tool,
  page,
}) => {
  await page.clock.install();
  // An empty handler never answers, so the font stays pending. The clock is moved on only once the
  // request has been seen, when the waiting has begun.
  await page.route('**/quicksand*', () => {});
  const stalled = page.waitForRequest('**/quicksand*');
  await visitor.open(`${ACTIVITY}/respond`);
  await visitor.giveName();
  await stalled;
  await page.clock.fastForward(10_000);
  await tool.settle();

  await tool.press(':add-caption');
  await page.getByTestId(':add-text-caption').fill('My bean');
  await expect(page.getByText('Record Voice')).toHaveCount(0);
  await page.keyboard.press('Escape');
  await visitor.save();
  expect((await visitor.savedResponse()).pages).toMatchObject([{ caption: 'My bean' }]);
});

test('a response that cannot start offers what fits the failure', async ({
  visitor,
  page,
  platform,
}) => {
  platform.failNext({ of: POSTS, status: 502 });
  await visitor.open(`${ACTIVITY}/respond`);
  await visitor.click(':retryAlertButton');

  // An answer that signs nobody in leads back to the name.
  platform.failNext({ of: START, body: JSON.stringify({ status: 'OK', response: null }) });
  await visitor.giveName();
  await expect(page.getByTestId(':respondentNameField')).toHaveValue('');

  // The buttons depend on the failure. Code 611 offers only a new sign-in, 612 only the way back,
  // and a 502 also a Retry, since the same call may succeed later.
  platform.failNext({ of: START, errorCode: 611 });
  await visitor.giveName();
  await expect(visitor.alertButtons()).toHaveText(['Sign In']);
  await visitor.click(':logoutAlertButton');
  await expect(visitor.alertButtons()).toHaveCount(0);

  platform.failNext({ of: START, errorCode: 612 });
  await visitor.giveName();
  await expect(visitor.alertButtons()).toHaveText(['Go Back']);

  await page.reload();
  platform.failNext({ of: START, status: 502 });
  await visitor.giveName();
  await expect(visitor.alertButtons()).toHaveText(['Go Back', 'Retry']);
  // The scripts are cut off before Retry, so the start itself now succeeds and it is the tool that
  // fails to open.
  const reconnect = await loseScripts(page);
  await visitor.click(':retryAlertButton');
  await expect(page.getByTestId(':retryToolButton')).toBeVisible();
  // The five are the empty answer, the codes 611 and 612, the 502 and its Retry. Opening the tool
  // again afterwards needs no further start.
  expect(visitor.callsTo(START)).toHaveLength(5);

  // The tool's scripts didn't load either.
  reconnect();
  await visitor.click(':retryToolButton');
  await expect(page.getByTestId(':drawing-canvas')).toBeVisible();
});

/** Until it is told to reconnect. As in older web views, a module whose request fails is lost for good. */
async function loseScripts(page: Page) {
  let isOffline = true;
  const lost = new Set<string>();
  await page.route('**/messaging/*.js', (route, request) => {
    // Remembers the address of each script that failed while offline. It goes on failing after the
    // reconnect, so a retry gets through only if it asks for the script under another address.
    if (isOffline && request.resourceType() === 'script') lost.add(request.url());
    return isOffline || lost.has(request.url()) ? route.abort() : route.continue();
  });
  return () => {
    isOffline = false;
  };
}
