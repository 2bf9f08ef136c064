/*
 * Walks through a five-page post with key presses alone: a plain picture, an outside link, a
 * voice, a video and a link to a page that is gone. Focus stays where the last step left it, so
 * the steps of the first test depend on their order. The accessibility scan is repeated on each
 * page as it is reached. A shorter test checks where focus goes once a video is closed.
 */
import AxeBuilder from '@axe-core/playwright';
import type { Locator } from '@playwright/test';
import { expect, stopClock, test } from '../phone';
import { linkTo, PLAIN, pageWith, post } from '../posts';

import { BEAN, open, timeOf, untilItPlays, VOICE } from './viewer';

test('everything works from the keyboard, and assistive technology can read it', async ({
  phone: { page, ...phone },
}) => {
  const url = 'https://garden.example/';
  const { said } = await open(
    { page, ...phone },
    post(
      PLAIN,
      pageWith(linkTo('external', url, 'Our garden')),
      pageWith(VOICE),
      pageWith(BEAN),
      pageWith(linkTo('absolute_page', 'ref.gone')),
    ),
  );
  const { keyboard } = page;
  const focusedId = () => page.evaluate(() => document.activeElement?.getAttribute('data-testid'));
  const tabTo = async (testId: string) => {
    // Tab is pressed at most 12 times, and not at all when the element already has focus. The
    // check afterwards shows which element was reached instead.
    for (let stop = 0; stop < 12 && (await focusedId()) !== testId; stop++) {
      await keyboard.press('Tab');
    }
    expect(await focusedId()).toBe(testId);
  };
  // Pairs of rule and markup come back instead of a count, so a failed comparison with the empty
  // list prints the elements concerned.
  const findSeriousProblems = async () => {
    const { violations } = await new AxeBuilder({ page }).analyze();
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .flatMap(({ id, nodes }) => nodes.map(({ html }) => [id, html]));
  };

  const turnTo = async (pageNumber: number, key: 'ArrowRight' | 'Enter') => {
    await keyboard.press(key);
    await expect(page.getByText(`${pageNumber} / 5`)).toBeVisible();
  };

  const clock = await stopClock(page);
  await tabTo(':open-item-modal');
  await keyboard.press('Enter');
  await clock.runFor(600);
  expect(await said()).toEqual([['handleOnPress']]);
  // No clock time is run between the two presses, so they count as a pair. The first pair zooms
  // in, the second zooms out again.
  for (const willZoom of [true, false]) {
    await keyboard.press('Enter');
    await keyboard.press('Enter');
    await expect.poll(async () => (await said()).pop()).toEqual(['handleDoubleTap', { willZoom }]);
  }
  await clock.resume();
  expect(await findSeriousProblems()).toEqual([]);

  await turnTo(2, 'ArrowRight');
  await tabTo(':follow-link');
  await expect(page.getByText(url)).toBeVisible();
  expect(await findSeriousProblems()).toEqual([]);
  await keyboard.press('Enter');
  await expect
    .poll(async () => (await said()).pop())
    .toEqual(['followExternalLink', { externalUrl: url }]);

  await turnTo(3, 'ArrowRight');
  await tabTo(':follow-audio');
  await keyboard.press('Enter');
  await seekIn(page.locator('audio'));

  await tabTo(':next-page');
  await turnTo(4, 'Enter');
  await tabTo(':watch-video');
  await keyboard.press('Enter');
  await seekIn(page.locator('video'));

  async function seekIn(media: Locator) {
    await untilItPlays(media);
    await tabTo(':seek-media');
    await keyboard.press('Space');
    const time = await timeOf(media);
    for (let step = 0; step < 10; step++) await keyboard.press('ArrowRight');
    // Ten steps add up to half a second, so one arrow press moves 0.05 seconds. Space comes first
    // because a time that ran on would spoil the comparison.
    expect(await timeOf(media)).toBeCloseTo(time + 0.5, 1);
    expect(await findSeriousProblems()).toEqual([]);
  }

  await tabTo(':next-page');
  await turnTo(5, 'Enter');
  await tabTo(':follow-link');
  await expect(page.getByText('Deleted Page')).toBeVisible();
  expect(await findSeriousProblems()).toEqual([]);
});

test('the keyboard comes back to a video that it has left', async ({ phone }) => {
  await open(phone, post(pageWith(BEAN)));
  const watch = phone.page.getByTestId(':watch-video');
  await watch.press('Enter');
  await expect(watch).toBeHidden();
  await phone.page.getByTestId(':exit-video-playback').press('Enter');
  await expect(watch).toBeFocused();
});
