/*
 * Opens single components in the showcase and tries them by touch, keyboard and window size.
 * Components write what happened to window.reports, and the tests compare that list as a whole, so
 * an end that is told twice or in the wrong order fails as well. openShowcase returns the readers
 * for elements, reports and focus; since it loads the page anew, each call starts with a list of
 * its own.
 */
import type { Locator } from '@playwright/test';
import type { PageName } from '../src/bridge/page_build';
import { expect, type PhoneUser, stopClock, test } from './phone';

/** Opens the showcase of one component, on the creative tool's page or as another page is built. */
async function openShowcase(
  { open, page }: PhoneUser,
  show: string,
  { as = 'creative_tool', answers }: { as?: PageName; answers?: Record<string, unknown> } = {},
) {
  await open('showcase/library', { search: `?show=${show}&page=${as}`, answers });
  return {
    get: (testID: string) => page.getByTestId(testID),
    reports: () => page.evaluate(() => window.reports),
    // Gives the test id of the focused element, or null if it has none, so that focus can be
    // compared with plain names.
    focused: () => page.evaluate(() => document.activeElement?.getAttribute('data-testid')),
  };
}

async function boxOf(element: Locator) {
  const box = await element.boundingBox();
  if (!box) throw new Error('Nothing is drawn there.');
  return box;
}

test('a picture dialog fits its window, keeps the focus and tells its end once', async ({
  phone,
}) => {
  const { page } = phone;
  const { get, reports, focused } = await openShowcase(phone, 'graphic_modal');
  const [opener, first, second] = [
    get(':two-buttons'),
    get(':re-record'),
    get(':start-new-recording'),
  ];
  const card = page.getByRole('dialog', { name: 'Re-Record Your Kelvora?' });

  await opener.focus();
  await page.keyboard.press('Enter');
  // The buttons count as above each other only with the same left edge, and as beside each other
  // only with the same top, so a layout that is merely shifted gives false for both.
  const layout = async () => {
    const [{ width }, a, b] = [await boxOf(card), await boxOf(first), await boxOf(second)];
    return { width, isAbove: a.y < b.y && a.x === b.x, isBeside: a.x < b.x && a.y === b.y };
  };
  // The buttons stand one above the other at 500 pixels and side by side from 600. The card is as
  // wide as the window up to 640, but 600 in a window of 768. The low window of 360 checks that
  // the second button is still wholly in view.
  for (const [width, height, expected] of [
    [500, 900, { width: 500, isAbove: true, isBeside: false }],
    [600, 900, { width: 600, isAbove: false, isBeside: true }],
    [640, 360, { width: 640, isAbove: false, isBeside: true }],
    [768, 900, { width: 600, isAbove: false, isBeside: true }],
  ] as const) {
    await page.setViewportSize({ width, height });
    await expect.poll(layout).toEqual(expected);
    await expect(second).toBeInViewport({ ratio: 1 });
  }

  // The exit button stands at both ends because Tab has to come round to it after the three
  // controls. The loop's last press moves on to ':re-record', so Escape is pressed from inside the
  // card.
  const round = [':exit-button', ':re-record', ':start-new-recording', ':exit-button'];
  for (const control of round) {
    expect(await focused()).toBe(control);
    await page.keyboard.press('Tab');
  }
  await page.keyboard.press('Escape');
  await expect(card).toHaveCount(0);
  expect(await focused()).toBe(':two-buttons');

  await opener.tap();
  await second.tap();
  await expect(card).toHaveCount(0);
  // The first entry is from Escape. The button tells its own action first and the closing after
  // it, once.
  expect(await reports()).toEqual([
    ['closed', 'undefined'],
    ['new recording'],
    ['closed', 'undefined'],
  ]);
});

test('a countdown shows each second and can be given up, but not by a press beside it', async ({
  phone,
}) => {
  const { page } = phone;
  const { get, reports } = await openShowcase(phone, 'countdown_overlay');
  await expect(get(':count-down')).toBeVisible();
  // The clock is stopped before the countdown begins, so each text stays until runFor moves the
  // time on by a second. Four such steps use up '3' to 'GO!', and then the message must be gone.
  const clock = await stopClock(page);
  const message = page.getByText(/Record your screen/);

  await get(':count-down').tap();
  for (const second of ['3', '2', '1', 'GO!']) {
    await expect(message).toHaveText(`Record your screen and voice in... ${second}`);
    await clock.runFor(1000);
  }
  await expect(message).toHaveCount(0);

  for (const [width, height] of [
    [500, 500],
    [640, 300],
  ] as const) {
    await page.setViewportSize({ width, height });
    await get(':count-down').tap();
    // This tap, 5 pixels from the lower right corner, lies beside the countdown and must not end
    // it; otherwise the cancel button would no longer be there to tap.
    await page.touchscreen.tap(width - 5, height - 5);
    await get(':cancel-countdown-button').tap();
    await expect(message).toHaveCount(0);
  }
  await get(':count-down').tap();
  await expect(message).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(message).toHaveCount(0);
  // Four countdowns were started: one ran to its end, two were cancelled by the button and one by
  // Escape, which gives one true and three times false.
  expect(await reports()).toEqual([true, false, false, false].map((isOver) => ['record', isOver]));
});

test('a sheet is closed from beside it, and keeps the focus until then', async ({ phone }) => {
  const { page } = phone;
  const { get, reports, focused } = await openShowcase(phone, 'bottom_popover_menu');
  const field = get(':add-text-caption');
  await get(':open').tap();
  await expect(field).toBeFocused();
  // Nothing is selected or moved first, so the result also shows that the cursor stands behind the
  // caption that is already there.
  await page.keyboard.type(' of mine');
  await expect(field).toHaveValue('A caption of mine');

  // Focus starts in the field, so the third Tab has to bring it back there instead of leaving the
  // sheet.
  for (const control of [':close-sheet', ':record', ':add-text-caption']) {
    await page.keyboard.press('Tab');
    expect(await focused()).toBe(control);
  }
  const { x, y } = await boxOf(field);
  // A point 20 pixels left of the field is outside the field but still on the sheet, so it stays
  // open. The tap at 200, 300 falls beside the sheet and closes it.
  await page.touchscreen.tap(x - 20, y);
  await expect(field).toBeVisible();
  await page.touchscreen.tap(200, 300);
  await expect(field).toHaveCount(0);

  await get(':open').tap();
  await expect(field).toBeFocused();
  // Ten line breaks and a window only 150 pixels high leave little room, and the record button
  // must still take a tap.
  await page.keyboard.type('\n'.repeat(10));
  await page.setViewportSize({ width: 740, height: 150 });
  await get(':record').tap();
  await page.keyboard.press('Escape');
  await expect(field).toHaveCount(0);
  // Recording doesn't close the sheet: its report stands alone, and the closing comes from the
  // Escape after it. Each closing names the kind of event that caused it.
  expect(await reports()).toEqual([
    ['closed by', 'touchend'],
    ['record'],
    ['closed by', 'keydown'],
  ]);
});

test('a carousel goes round, by its buttons, its dots and the arrow keys', async ({ phone }) => {
  const { page } = phone;
  const { get } = await openShowcase(phone, 'carousel');
  const shows = (number: number) => expect(page.getByText(`${number} / 3`)).toBeVisible();
  // Going back from the first page leads to the third, and forward from there to the first, so
  // both ends are joined.
  await get(':prev-page').tap();
  await shows(3);
  await page.keyboard.press('ArrowRight');
  await shows(1);
  await page.keyboard.press('ArrowLeft');
  await shows(3);
  await page.getByRole('button', { name: 'Page 2' }).tap();
  await shows(2);
  await get(':next-page').tap();
  await shows(3);
  await expect(get(':next-page'), 'only the one with several items').toHaveCount(1);
});

test('alerts are the host’s on the phone’s own pages, and in the page elsewhere', async ({
  phone,
}) => {
  const asked = async () =>
    (await phone.messages()).filter(({ action }) => action === 'confirmAlertRequested');
  // Any answer but the two known ones has to count as a failure and not as a refusal; 'later'
  // stands for such an answer.
  for (const [answer, isConfirmed] of [
    ['confirmed', true],
    ['denied', false],
    ['later', 'failed'],
  ] as const) {
    const answers = { confirmAlertRequested: answer };
    const { get, reports } = await openShowcase(phone, 'alert', { answers });
    await get(':confirm').tap();
    await expect.poll(reports).toEqual([['confirm', isConfirmed]]);
    // The list must match in length too, so the host is asked exactly once for each press.
    expect(await asked()).toMatchObject([
      {
        parameters: {
          alertTitle: 'Large Files are Slow to Upload',
          alertOptions: { type: 'active', confirmLabel: 'Continue uploading' },
        },
      },
    ]);
  }

  const { get, reports } = await openShowcase(phone, 'alert', { as: 'messaging' });
  for (const [button, isConfirmed] of [
    [get(':confirm-alert-confirm-button'), true],
    [get(':confirm-alert-cancel-button'), false],
  ] as const) {
    await get(':confirm').tap();
    // The tags are expected as visible characters: text given to the alert must not become markup.
    await expect(phone.page.getByRole('alertdialog')).toContainText('<b>working</b>');
    await button.tap();
    // The page isn't loaded again between the two presses, so reports pile up and only the last
    // one belongs to this press.
    await expect.poll(async () => (await reports()).at(-1)).toEqual(['confirm', isConfirmed]);
  }
  expect(await asked()).toEqual([]);
});
