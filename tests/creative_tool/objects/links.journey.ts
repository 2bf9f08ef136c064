/*
 * Follows links on objects from the address or page that is chosen to the press that follows them.
 * A web address is first put to the host as `fetchLinkDetails`. Some tests let the phone answer by
 * itself, others list the action as `unanswered` and respond by hand, which lets them place a page
 * change, a press on Done or a newer choice between question and answer. Results are read from the
 * saved objects and from the messages to the host.
 */
import type { Page } from '@playwright/test';
import { answer } from '../../recording/host';
import { answerWith, objectsOn } from '../tool_with_assets';
import { byMouseAndFinger, expect, PICTURE, test } from './objects';

const ONE_HOUR_MS = 3_600_000;

async function enterAddress(page: Page, address: string): Promise<void> {
  // `fill` replaces what the field holds, so a second call corrects an address instead of adding
  // to it.
  await page.getByTestId(':external-link-textinput').fill(address);
  await page.keyboard.press('Enter');
}

test.describe('on a phone', () => {
  test.use({ viewport: { width: 400, height: 800 } });

  test('a web address becomes a link only if the host allows it', async ({
    objects,
    tool,
    page,
  }) => {
    await objects.open([PICTURE]);
    await objects.pressAt();
    await objects.choose(':image-link-object');
    const refusals = {
      'rude.example': 'Link is not appropriate for the classroom.',
      'disabled.example': 'Your teacher has disabled this feature.',
    };
    // The field is still open after a refusal, so the second address goes straight into it.
    // Neither attempt may cause an autosave.
    for (const [address, sentence] of Object.entries(refusals)) {
      const autosaves = await objects.autosavesOf(async () => {
        await enterAddress(page, address);
        await expect(page.getByRole('alert')).toHaveText(sentence);
      });
      expect(autosaves).toBe(0);
    }

    const url = 'http://example.org';
    // This answer has no title, so the `Example.org` expected below has to be made from the
    // address.
    await answerWith(tool, { fetchLinkDetails: { url_status: 'ok_url', url } });
    await objects.pressAt(-150, -100);
    await objects.type('Control+k');
    await page.keyboard.type(' example.org ');
    await objects.type('Enter');
    await expect(page.getByTestId(':link-action-button')).toContainText('Example.org');
    await tool.settle();
    expect((await tool.sent('fetchLinkDetails')).at(-1)).toEqual({ linkURL: url });
    const externalLinkDetails = { title: 'Example.org', url };
    expect(await objects.saved()).toMatchObject([
      { orvaneLink: { type: 'external', destination: url, externalLinkDetails } },
    ]);
  });
});

byMouseAndFinger(() => {
  test('a link to a page is followed in the tool and in the viewer, and knows when the page is gone', async ({
    objects,
    tool,
    page,
    phone,
  }) => {
    await objects.open([{ ...PICTURE, left: 100, top: -150 }], { pageCount: 3 });
    await objects.pressAt(100, -150);
    await objects.choose(':image-link-object', ':page-picker-button');
    // The entries have test ids with two different beginnings, and this selector keeps them in the
    // order of the document.
    const list = page.locator('[data-testid^=":link-to-"], [data-testid^=":link-add-"]');
    await expect(list).toHaveText(['Next', 'Page 2', 'Page 3']);
    await objects.press(list.last());

    const button = page.getByTestId(':link-action-button');
    await expect(button).toHaveAccessibleName('Follow Link to Page 3');
    // The text on the button goes away by itself after a while, so more time is allowed. The
    // accessible name still holds the link's target.
    await expect(button).toHaveText('', { timeout: 10_000 });
    // A mouse shows the details by hovering, a finger by its first tap.
    const title = page.getByText('Page 3', { exact: true });
    await objects.press(...(objects.byFinger ? [button, title] : [button]));
    await expect(button).toHaveCount(0);
    // Index 2 is page 3: following the link has made it the current page.
    expect((await tool.autosave()).autosavedCurrentPageId).toBe((await tool.pages())[2]?.id);

    // The link was just followed, so the page deleted here is its target, page 3. The way back to
    // page 1 is needed to see the button again.
    await tool.usePageMenu(':page-delete-button');
    await tool.goToPage(1);
    await expect(button).toHaveAccessibleName('Deleted Page');
    // Undo brings the page back, and the viewer below must name it as the target again.
    await tool.press(':undo-button');
    await tool.finish();

    await expect.poll(() => tool.pages()).toEqual([]);
    await phone.open('one_up', { tool: { showsSavedPost: true } });
    await expect(page.getByTestId(':follow-link')).toHaveAccessibleName('Follow Link to Page 3');
    const { width = 0, height = 0 } = page.viewportSize() ?? {};
    const zoom = Math.min(width, height) / 1024;
    // The point is reckoned from the middle of the window in the canvas's 1024 units: at 400 by
    // 800 pixels the zoom is about 0.39, so the tap lands at about 278, 322.
    const [x, y] = [width / 2 + 200 * zoom, height / 2 - 200 * zoom];
    // On the picture: the first press shows the details, and a press on them follows.
    await page.touchscreen.tap(x, y);
    await title.tap();
    await expect(page.getByText('3 / 3')).toBeVisible();
  });
});

for (const isMovedMeanwhile of [false, true]) {
  test(`an answer that comes after the page was left is kept for its object${isMovedMeanwhile ? ', which was moved' : ''}`, async ({
    objects,
    tool,
    page,
    phone,
  }) => {
    await objects.open([PICTURE], { pageCount: 2 });
    await page.evaluate(() =>
      Object.assign(window.phone?.options ?? {}, { unanswered: ['fetchLinkDetails'] }),
    );
    await objects.pressAt();
    await objects.choose(':image-link-object');
    await enterAddress(page, 'bees.example');
    // Escape leaves the address field, so that the arrow key moves the object and not the caret.
    if (isMovedMeanwhile)
      for (const key of ['Escape', 'Shift+ArrowRight']) await page.keyboard.press(key);
    await tool.goToPage(2);

    const lookup = (await phone.messages()).find(({ action }) => action === 'fetchLinkDetails');
    // The answer is matched to its question by the message id, and by now another page is on the
    // canvas.
    await phone.command('respond', lookup?.messageId, { url_status: 'ok_url' });
    const links = async () =>
      (await tool.pages()).map(({ fabricData }) =>
        fabricData.objects.flatMap(({ orvaneLink }) => orvaneLink ?? []),
      );
    // One list for each page: the link belongs to the object on page 1, and page 2 stays without
    // any.
    await expect.poll(links).toMatchObject([[{ destination: 'http://bees.example' }], []]);
    await expect(page.getByTestId(':link-action-button')).toHaveCount(0);
    await tool.goToPage(1);
    await expect(page.getByTestId(':link-action-button')).toBeVisible();
    // The move by 5 has to survive the answer, which therefore may not put back the object as it
    // was when the question was sent.
    expect(await objects.saved()).toMatchObject([{ left: isMovedMeanwhile ? 5 : 0 }]);
  });
}

test('Done and the camera are held back by a lookup, though not for ever', async ({
  objects,
  tool,
  page,
  phone,
}) => {
  // Installed before the tool opens, so that the timers it sets are under the test's control from
  // the start.
  await page.clock.install();
  await objects.open([PICTURE]);
  await page.evaluate(() =>
    Object.assign(window.phone?.options ?? {}, { unanswered: ['fetchLinkDetails'] }),
  );
  // This first lookup is never answered. It stands for a host that stays silent.
  await tool.press(':more-options-menu', ':show-link-adder');
  await enterAddress(page, 'silent.example');
  await page.keyboard.press('Escape');

  await objects.pressAt();
  await objects.choose(':image-link-object');
  // Jumps an hour ahead and then stands still. A time limit on the first lookup has run out by
  // then, while none can run out for the second, which is sent with the clock stopped. So it is
  // the second that holds things back.
  await page.clock.pauseAt(Date.now() + ONE_HOUR_MS);
  await enterAddress(page, 'bees.example');
  await expect.poll(() => tool.sent('fetchLinkDetails')).toHaveLength(2);
  await page.getByTestId(':green-check').click();
  await expect.poll(() => tool.sent('okAlertRequested')).toHaveLength(1);
  expect(await tool.sent('onDoneButtonPressed')).toEqual([]);
  for (const testID of [':add-photo-menu', ':add-video']) await page.getByTestId(testID).click();
  expect(await tool.sent('setCurrentCreativeTool')).toEqual([]);
  // Skips the silent lookup and answers only the second.
  const [, lookup] = (await phone.messages()).filter(({ action }) => action === 'fetchLinkDetails');
  await phone.command('respond', lookup?.messageId, { url_status: 'ok_url' });
  // Whatever the tool does by timer after the answer needs a running clock again.
  await page.clock.resume();
  await expect.poll(() => tool.sent('setCurrentCreativeTool')).not.toEqual([]);
  await expect
    .poll(() => objects.saved())
    .toMatchObject([{ orvaneLink: { destination: 'http://bees.example' } }]);
});

test('a corrected address comes once, and a camera that it has held back does not open over a caption', async ({
  tool,
  page,
  phone,
}) => {
  await tool.open({}, { unanswered: ['fetchLinkDetails'] });
  await tool.press(':more-options-menu', ':show-link-adder');
  // The second address is entered while the first is still being looked up, so two answers are
  // outstanding.
  for (const address of ['bee.example', 'bees.example']) await enterAddress(page, address);
  await page.keyboard.press('Escape');
  // The camera is asked for while the lookups hold it back, and then a caption is opened in its
  // place.
  await tool.press(':add-photo-menu', ':add-video', ':add-caption');
  await page.getByTestId(':add-text-caption').fill('Bees');
  // Both lookups are answered, yet only one object may appear, with the corrected address.
  for (let lookup = 0; lookup < 2; lookup++)
    await answer(phone, 'fetchLinkDetails', { url_status: 'ok_url' });
  const corrected = { orvaneLink: { destination: 'http://bees.example' } };
  await expect.poll(() => objectsOn(tool)).toMatchObject([corrected]);
  await page.keyboard.press('Escape');
  await tool.settle();
  expect(await tool.pages()).toMatchObject([{ captionData: { text: 'Bees' } }]);
  // Checked after the caption is closed and the tool has settled: the camera request must have
  // lapsed, not merely been put off.
  expect(await tool.sent('setCurrentCreativeTool')).toEqual([]);
});

test('a damaged link can be seen and replaced, and a late answer does not undo a newer choice', async ({
  objects,
  page,
  phone,
}) => {
  // A number as destination and an object as title: values that the tool has to survive without
  // failing to show the link.
  const orvaneLink = { type: 'external', destination: 7, externalLinkDetails: { title: {} } };
  await objects.open([{ ...PICTURE, orvaneLink }], { pageCount: 2 });
  await page.evaluate(() =>
    Object.assign(window.phone?.options ?? {}, { unanswered: ['fetchLinkDetails'] }),
  );
  const button = page.getByTestId(':link-action-button');
  await button.hover();
  await expect(button).toHaveAccessibleName('Deleted Page');
  await objects.pressAt();
  await objects.choose(':image-link-object');
  await enterAddress(page, 'bee.example');
  // The field changes after the question was sent, so the next answer is for an address that is no
  // longer there. The field must stay open, since another address is entered into it below.
  await page.keyboard.type('/hive');
  await answer(phone, 'fetchLinkDetails', { url_status: 'ok_url' });
  await enterAddress(page, 'bees.example');
  // Cancelled while its lookup is still open; the page chosen next is the newer choice.
  await objects.press(':external-link-cancel-button');
  await expect(page.getByTestId(':external-link-done-button')).toBeVisible();
  await objects.press(':page-picker-button', ':link-to-next-page-btn');

  await answer(phone, 'fetchLinkDetails', { url_status: 'ok_url' });
  // Gives the late answer time to take effect. Without this wait the check could pass before a
  // wrong link was written.
  await objects.tool.settle();
  expect(await objects.saved()).toMatchObject([{ orvaneLink: { destination: 'next_page' } }]);
});
