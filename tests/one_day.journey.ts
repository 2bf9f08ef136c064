import { readFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import type { Locator } from '@playwright/test';
import { expect, type Place, type Tool, test } from './creative_tool/tool';
import { answerWith, objectsOn } from './creative_tool/tool_with_assets';
import { openChat, PARENT, TEACHER } from './messaging/chat';
import { recordUntil, withFakeDevices } from './recording/devices';

test.use({ ...withFakeDevices(), viewport: { width: 1024, height: 768 } });

const PUPIL = 'person.pupil-1';
const ADDRESS = 'http://bees.example';
const PHOTO = resolve(import.meta.dirname, '../stand_in/platform/media/garden_5.jpg');

/** Where things are on the page, as fractions of its width and height. */
const PLACES = {
  label: [0.3, 0.2],
  photo: [0.78, 0.25],
  /** Where the photo lay before it was dragged. */
  besidePhoto: [0.2, 0.7],
  video: [0.5, 0.5],
} satisfies Record<string, Place>;

test('a pupil’s post outlasts an interruption, shows in the viewer, and reaches a parent', async ({
  tool,
  phone,
  page,
  platform,
  otherPhone,
}) => {
  test.slow();
  await tool.open({}, { holder: 'pupil' });
  await tool.press(':view-multipage-nav');

  await test.step('strokes, and a label with a voice', async () => {
    await tool.draw([300, 450], [400, 350], [500, 450]);
    await tool.press(':label-button');
    await page.keyboard.type('My bean');
    await page.keyboard.press('Escape');
    await dragNewObject(tool, PLACES.label);
    await tool.press(':context-menu-collapsed', ':edit-object-voice-caption', ':add-voice-caption');
    await recordUntil(page, 1);
    await tool.press(':done-recording');
    await expect(page.getByTestId(':audio-action-button')).toBeVisible();
  });

  await test.step('a photo with a link', async () => {
    const assetUrl = `data:image/jpeg;base64,${await readFile(PHOTO, 'base64')}`;
    await answerWith(tool, { takeCanvasPhoto: { type: 'image', assetUrl } });
    await tool.press(':add-page', ':add-photo-menu', ':add-photo');
    await expect(page.getByTestId(':context-menu-collapsed')).toBeVisible();
    await dragNewObject(tool, PLACES.photo);
    await tool.press(':context-menu-collapsed', ':image-link-object');
    await page.getByTestId(':external-link-textinput').fill(ADDRESS);
    await page.keyboard.press('Enter');
    await expect(page.getByTestId(':link-action-button')).toBeVisible();
  });

  await test.step('a recording', async () => {
    await tool.press(':add-page', ':add-recording', ':complete-countdown-button');
    await recordUntil(page, 1);
    await tool.press(':done-recording');
    await expect.poll(() => objectsOn(tool)).toMatchObject([{ type: 'orvaneVideo' }]);
  });

  await test.step('the app is ended in the middle of a stroke, and resumes', async () => {
    await tool.goToPage(1);
    await tool.press(':pen-tool');
    await tool.putPenDown([300, 500], [500, 500]);
    await phone.command('onWillEnterBackground');
    const before = await tool.pages();
    await tool.restart();
    await page.mouse.up();
    expect(await tool.pages()).toEqual(before);
    const white = [255, 255, 255];
    expect(await tool.colorAt(400, 500), 'the stroke that was under way').not.toEqual(white);
  });

  const { sortedPageIds } = await tool.finish();
  expect(sortedPageIds).toHaveLength(3);
  await expect.poll(() => tool.pages()).toEqual([]);

  await test.step('the viewer', async () => {
    await phone.open('one_up', { holder: 'pupil', tool: { showsSavedPost: true } });
    await tryEveryArea(page.locator('body'), sortedPageIds, async () =>
      (await tool.sent<{ externalUrl: string }>('followExternalLink')).map((to) => to.externalUrl),
    );
  });

  await test.step('the message', async () => {
    const id = 'conversation.home';
    const messages = [{ authorId: PARENT, content: 'What did you make today?' }];
    platform.conversations.add({ id, authorId: TEACHER, personIds: [PUPIL, PARENT], messages });
    const parent = await openChat(await otherPhone(), 'parent', `/c/${id}`);
    const opened: string[] = [];
    await parent.page.exposeFunction('open', (address: string) => opened.push(address));

    const pupil = await openChat(phone, 'pupil', `/c/${id}`);
    await page.getByRole('button', { name: 'Add Attachment' }).click();
    await expect(page.getByText('Item Attached')).toBeVisible();
    await pupil.send('This!');

    const card = parent.row('This!').getByTestId(':attachmentCard');
    await card.getByTestId(':open-item-modal').click({ position: { x: 10, y: 10 } });
    await tryEveryArea(parent.page.getByRole('dialog'), sortedPageIds, async () => opened);
  });
});

/** A new object lies in the middle of the page, and is selected. */
async function dragNewObject(tool: Tool, to: Place): Promise<void> {
  const { width, height } = await tool.canvasBox();
  const [object] = (await objectsOn(tool)).slice(-1);
  const from: Place = [0.5, 0.5];
  if (object?.originY === 'top') {
    from[1] +=
      (((object.top ?? 0) + (object.height ?? 0) / 2) * Math.min(width, height)) / 1024 / height;
  }
  await tool.draw(...[from, to].map(([x, y]): Place => [x * width, y * height]));
}

/** Presses each page of the post where the pupil put its object. */
async function tryEveryArea(view: Locator, pageIds: string[], opened: () => Promise<string[]>) {
  const press = async (pageIndex: number, place: Place) => {
    const picture = view.getByTestId(`:item-${pageIds[pageIndex]}`);
    await expect(picture).toBeInViewport({ ratio: 0.99 });
    await view.page().mouse.click(...(await pointOn(picture, place)));
  };
  const turnPage = () => view.getByTestId(':next-page').click();
  const timeOf = (kind: 'audio' | 'video') => () =>
    view.locator(kind).evaluate(({ currentTime }: HTMLMediaElement) => currentTime);

  await press(0, PLACES.label);
  await expect.poll(timeOf('audio')).toBeGreaterThan(0);
  await turnPage();
  await press(1, PLACES.besidePhoto);
  expect(await opened()).toEqual([]);
  await press(1, PLACES.photo);
  await expect.poll(opened).toEqual([ADDRESS]);
  await turnPage();
  await press(2, PLACES.video);
  await expect.poll(timeOf('video')).toBeGreaterThan(0);
}

/** A picture is fitted into its element. Waits until it has loaded and stands still. */
function pointOn(picture: Locator, place: Place): Promise<Place> {
  return picture.evaluate(async (element, [x, y]): Promise<Place> => {
    const image = element.querySelector('img') as HTMLImageElement;
    await image.decode();
    for (let left: number | undefined; left !== image.getBoundingClientRect().left; ) {
      left = image.getBoundingClientRect().left;
      await new Promise((shown) => requestAnimationFrame(() => requestAnimationFrame(shown)));
    }
    const { left, top, width, height } = image.getBoundingClientRect();
    const scale = Math.min(width / image.naturalWidth, height / image.naturalHeight);
    return [
      left + width / 2 + (x - 0.5) * image.naturalWidth * scale,
      top + height / 2 + (y - 0.5) * image.naturalHeight * scale,
    ];
  }, place);
}
