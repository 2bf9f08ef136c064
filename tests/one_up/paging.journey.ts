/*
 * Turns the pages of a post by swipe, button and link, and compares what the page tells its host
 * with an expected list. `open` shows the post and hands back the fingers and `said`, which leaves
 * out the first two messages, so the lists start after the opening. Reported page indexes count
 * from 0, labels and item ids from 1. Where nothing may be told, a test lets time pass first,
 * because a late message would otherwise go unnoticed.
 */
import { expect, stopClock, test } from '../phone';
import { linkTo, PLAIN, pageWith, post } from '../posts';

import { open } from './viewer';

test('swipes go round, links to pages do not', async ({ phone }) => {
  const { drag, swipeLeft, said } = await open(
    phone,
    post(PLAIN, PLAIN, pageWith(linkTo('relative_page', 'next_page'))),
  );
  // Two fingers are never quite still, and what looks unzoomed has to be.
  const thumb = { x: 100, y: 400 };
  const finger = { x: 200, y: 400 };
  // The distance between the fingers grows from 100 to 103, a scale of 1.03. If that counted as a
  // zoom, the swipes below would move the picture instead of turning pages.
  await drag([thumb, thumb], [finger, { ...finger, x: 203 }]);
  await swipeLeft();
  await swipeLeft();
  const link = phone.page.getByTestId(':follow-link');
  await expect(link).toHaveAccessibleName('Deleted Page');
  // The first tap shows the label, the second would follow the link if it led somewhere. The third
  // page has no next one, so neither tap may add a `didPage`.
  await link.tap();
  await expect(phone.page.getByText('Deleted Page')).toBeVisible();
  await link.tap();
  // As short as a swipe can be, which a finger might have meant as a tap.
  await drag([
    { x: 200, y: 700 },
    { x: 185, y: 700 },
  ]);
  await expect(phone.page.getByText('1 / 3')).toBeVisible();
  // A tap is told with a delay, so a swipe mistaken for one would show up only after a while.
  await phone.page.waitForTimeout(600);
  await expect.poll(said).toEqual([
    ['didPage', { pageIndex: 1 }],
    ['didPage', { pageIndex: 2 }],
    ['didPage', { pageIndex: 0 }],
  ]);
});

test('pages may be turned faster than they are drawn', async ({ phone }) => {
  const { swipeRight, said } = await open(phone, post(PLAIN, PLAIN, PLAIN));
  const next = phone.page.getByTestId(':next-page');
  // Both clicks run in one script, so the browser can't draw between them: index 0 becomes 1, then
  // 2.
  await next.evaluate((button: HTMLElement) => {
    button.click();
    button.click();
    // On and back in one moment.
    addEventListener('pointerup', () => button.click(), { capture: true, once: true });
  });
  // When the finger lifts, the capturing listener clicks first and goes round from 2 to 0. The
  // swipe then turns back from 0 to 2, which makes the list 1, 2, 0, 2.
  await swipeRight();
  await expect.poll(said).toEqual([1, 2, 0, 2].map((pageIndex) => ['didPage', { pageIndex }]));
  await expect(phone.page.getByTestId(':item-page.3')).toBeInViewport({ ratio: 1 });
});

test('a link shows where it leads before it is followed, which is to the web only', async ({
  phone,
}) => {
  const url = 'http://garden.example/beans';
  const { said, swipeLeft } = await open(
    phone,
    post(
      pageWith(linkTo('external', 'garden.example/beans', 'All about beans')),
      pageWith(linkTo('external', 'intent://garden.example#Intent;end', 'All about beans')),
    ),
  );
  const link = phone.page.getByTestId(':follow-link');
  await link.tap();
  await expect(phone.page.getByText('All about beans')).toBeVisible();
  await expect(phone.page.getByText(url)).toBeVisible();
  await phone.page.waitForTimeout(600);
  // The first tap has only opened the label, so the host has heard nothing yet.
  expect(await said()).toEqual([]);
  await link.tap();
  await expect.poll(said).toEqual([['followExternalLink', { externalUrl: url }]]);
  await swipeLeft();
  await expect(link).toHaveAccessibleName('Deleted Page');
  // Two taps would follow a link to the web. This address has another scheme, so the count stays
  // at two: the followed link and the turned page.
  for (let press = 0; press < 2; press++) await link.tap();
  await phone.page.waitForTimeout(600);
  expect(await said()).toHaveLength(2);
});

test('a tap that a swipe overtakes is not told', async ({ phone }) => {
  const { tap, swipeLeft, said } = await open(phone, post(PLAIN, PLAIN));
  const clock = await stopClock(phone.page);
  await tap({ x: 200, y: 400 });
  await swipeLeft();
  // Longer than a lone tap needs to be told, so a report still pending after the swipe would come
  // out here.
  await clock.runFor(1000);
  await expect.poll(said).toEqual([['didPage', { pageIndex: 1 }]]);
});
