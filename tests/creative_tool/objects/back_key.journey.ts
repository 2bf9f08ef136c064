/*
 * Sends the phone's back key to the tool in many states and checks that one press closes one
 * thing, the topmost. `expectClosedInTurn` is told what is open from top to bottom, and for each
 * it checks that it is visible, goes back and checks that it is gone. In the second test a playing
 * video takes the place of the open menus. Leaving shows in the message
 * `cancelDraftingDrawingItem`, which must not be sent too early.
 */
import type { Locator } from '@playwright/test';
import { itemOf, LINK, storedPage } from '../stored_item';
import { expect, PICTURE, test, VIDEO } from './objects';

test.use({ viewport: { width: 360, height: 640 } });

test('the back key closes what lies on top, one thing a press, and only then asks whether to leave', async ({
  objects,
  tool,
  page,
  phone,
}) => {
  // The three objects lie 350 units apart, so each can be pressed by itself.
  const linked = { ...PICTURE, top: 350, orvaneLink: LINK, audioSrc: '/media/voice_note.mp3' };
  await objects.open([{ ...VIDEO, top: -350 }, PICTURE, linked], { pageCount: 2 });
  const exitQuestion = page.getByTestId(':delete-post');
  const goBack = async () => {
    await phone.command('onBackPressed');
    await tool.settle();
  };
  const expectClosedInTurn = async (...shown: (string | Locator)[]) => {
    for (const each of shown) {
      const control = typeof each === 'string' ? page.getByTestId(each) : each;
      // Only visible matches count, because a closed control may stay in the document hidden.
      await expect(control.filter({ visible: true })).toHaveCount(1);
      await goBack();
      await expect(control.filter({ visible: true })).toHaveCount(0);
    }
    // None of the presses may have gone through to the tool itself.
    await expect(exitQuestion).toHaveCount(0);
  };

  // A video that doesn't play has nothing to close.
  await goBack();
  // The press before has brought up the question about leaving, which is now the topmost thing and
  // is closed by the next one.
  await expectClosedInTurn(':delete-post');

  await objects.pressAt();
  await objects.choose(':image-order-button');
  // The submenu goes first, and the menu from which it was opened has to be visible again before
  // the second press.
  await expectClosedInTurn(':image-send-to-back', ':image-order-button');
  await objects.choose(':image-link-object', ':page-picker-button');
  await expectClosedInTurn(':link-to-next-page-btn', ':page-picker-button');

  await objects.press(':link-action-button');
  await expectClosedInTurn(page.getByText(LINK.destination));
  await objects.press(':audio-action-button');
  await expectClosedInTurn(':play-pause-media');
  await objects.pressAt(0, -350);
  await expectClosedInTurn(':fullscreen-video');

  await objects.press(':pen-tool', ':pen-tool');
  await expectClosedInTurn(':pen-size-select');
  await objects.press(':more-options-menu');
  await expectClosedInTurn(':show-shape-picker');
  await objects.press(':more-options-menu', ':show-shape-picker');
  await expectClosedInTurn(':shape-arrow');
  await objects.press(page.getByTestId(':page-actions').first());
  await expectClosedInTurn(':page-duplicate-button');

  await goBack();
  await expect(exitQuestion).toBeVisible();
  await expectClosedInTurn(':delete-post');
  // The question has been shown and dismissed twice by now, and neither time may the host have
  // been told to leave.
  expect(await tool.sent('cancelDraftingDrawingItem')).toEqual([]);
});

test('the back key ends a page’s own video before it leaves the tool', async ({
  tool,
  page,
  phone,
}) => {
  await tool.open({ item: itemOf(storedPage(1, { video_url: '/media/bean.webm' })) });
  const video = page.locator('video');
  // A video that reaches its end counts as paused too. Looping rules that out, so `paused` can
  // only come from the back key.
  await video.evaluate((video: HTMLVideoElement) => Object.assign(video, { loop: true }).play());
  await phone.command('onBackPressed');
  await expect(video).toHaveJSProperty('paused', true);
  expect(await tool.sent('cancelDraftingDrawingItem')).toEqual([]);
  await phone.command('onBackPressed');
  await expect.poll(() => tool.sent('cancelDraftingDrawingItem')).toHaveLength(1);
});
