/*
 * Works an object's menu on the canvas by presses and keys, then compares the records that get
 * saved. Each test seeds a page with `objects.open`, selects an object by pressing a point, opens
 * its menu from the collapsed button and goes down through entries by test ID. The window's width
 * decides whether a press is a tap or a click. Later steps rely on the selection and stacking
 * order left by earlier ones, so they can't be reordered freely.
 */
import { expectAccessible } from '../../accessibility';
import { byMouseAndFinger, expect, LABEL, PICTURE, test } from './objects';

/**
 * The first test compares the complete list of entries in order, so an entry added by either flag
 * would fail it.
 */
const PLAIN_MENU = { 'enable-lock-size': false, 'canvas-custom-alt-text': false };

test('a picture is locked, unlocked by an undo, duplicated and deleted', async ({
  objects,
  page,
}) => {
  await objects.open([PICTURE], { featureFlags: PLAIN_MENU });
  await objects.pressAt();
  await objects.choose();
  await expect(objects.entries()).toHaveText([
    'Order',
    'Lock',
    'Link',
    'Voice',
    'Duplicate',
    'Delete',
  ]);

  await page.getByTestId(':image-lock-button').click();
  await expect(page.getByRole('alert')).toHaveText('Locked');
  await objects.choose();
  // Entries that a lock turns off stay in the list, marked `aria-disabled`; without them only
  // Unlock may remain.
  await expect(objects.entries().and(page.locator(':not([aria-disabled])'))).toHaveText(['Unlock']);
  expect(await objects.saved()).toMatchObject([{ orvaneLockStatus: 'locked' }]);

  await objects.press(':undo-button');
  await objects.pressAt();
  await objects.choose(':image-duplicate-button');
  // An array given to `toMatchObject` must match in length too, so there is exactly one copy, 30
  // units to the right. Its status shows that the undo took the lock back.
  await expect
    .poll(() => objects.saved())
    .toMatchObject([{ left: 0 }, { left: 30, orvaneLockStatus: 'unlocked' }]);
  await objects.choose(':image-order-button');
  // The copy is what is selected now: sent to the back it moves from index 1 to 0, giving lefts of
  // 30 and 0, and the delete below leaves the original at 0.
  expect(await objects.autosavesOf(() => objects.press(':image-send-to-back'))).toBe(1);
  expect(await objects.saved()).toMatchObject([{ left: 30 }, { left: 0 }]);
  await objects.press(':image-delete-button');
  expect(await objects.saved()).toMatchObject([{ left: 0 }]);
});

byMouseAndFinger(() => {
  test('the submenus restyle, reorder and size-lock a label, each in one report', async ({
    objects,
    page,
  }) => {
    await objects.open([{ ...PICTURE, top: -300 }, LABEL]);
    const pressOnce = async (entry: string) =>
      expect(await objects.autosavesOf(() => objects.press(entry)), entry).toBe(1);
    const reopenWith = async (...entries: string[]) => {
      // The picture covers -200 to 200 across and -450 to -150 down, so this point misses both
      // objects and clears the selection. The next press, at the middle, hits the label.
      await objects.pressAt(-300, -480);
      await objects.pressAt();
      await objects.choose(...entries);
    };

    await objects.pressAt();
    await objects.choose(':image-style-button');
    await pressOnce(':label-comic-font');
    await pressOnce(':label-right-alignment');
    await expectAccessible(page, 'label styles');
    await reopenWith(':image-order-button');
    await pressOnce(':image-send-to-back');
    await expect(page.getByTestId(':image-send-to-back')).toBeVisible();
    // A wide window keeps the parent menu beside its submenu, while a narrow one shows the submenu
    // in its place.
    await expect(page.getByTestId(':image-order-button')).toBeVisible({
      visible: !objects.byFinger,
    });

    await reopenWith(':image-lock-button', ':lock-size');
    await page.keyboard.press('Control+k');
    await expect(page.getByTestId(':context-menu-collapsed')).toBeVisible();
    // The label was seeded second but comes first here, because records run from back to front.
    expect(await objects.saved()).toMatchObject([
      { fontFamily: 'Bangers', textAlign: 'right', orvaneLockStatus: 'move_only' },
      { type: 'image' },
    ]);
  });
});

for (const viewport of [
  { width: 400, height: 800 },
  { width: 740, height: 360 },
  { width: 1280, height: 800 },
]) {
  test(`no menu is cut off or covered at ${viewport.width} by ${viewport.height}, wherever its object lies`, async ({
    objects,
    page,
  }) => {
    await page.setViewportSize(viewport);
    // Just above the pens.
    const lowest = viewport.height > 400 ? 330 : 170;
    const places = [
      [-230, -480],
      [230, -480],
      [0, 0],
      [-230, lowest],
      [230, lowest],
    ] as const;
    await objects.open(
      places.map(([left, top]) => ({ ...LABEL, left, top })),
      { pageCount: 4 },
    );
    const ways = [[':image-style-button'], [':image-link-object', ':page-picker-button']];
    for (const [left, top] of places) {
      await objects.pressAt(left, top);
      for (const way of ways) {
        for (const control of [':context-menu-collapsed', ...way]) {
          await objects.press(control);
          // `hiddenEntries` doesn't wait: with no entries there yet, it would return an empty list
          // and the check would pass.
          await objects.entries().first().waitFor();
          // The list of pages lies over the editor that it belongs to.
          const hidden = (await objects.hiddenEntries()).filter(
            (name) => control !== ':page-picker-button' || /^Link to (Page|Next)/.test(name ?? ''),
          );
          expect(hidden, `after ${control} at ${left}, ${top}`).toEqual([]);
        }
        // The next way starts at the collapsed button without pressing the object again, so the
        // menu has to close here while the object stays selected.
        await page.evaluate(() => {
          const canvas = document.querySelector('[aria-label="Creative Canvas"]');
          for (const type of ['mousedown', 'mouseup'])
            canvas?.dispatchEvent(new MouseEvent(type, { bubbles: true }));
        });
      }
    }
  });
}

test('a screen reader is told of the focused object, and its menus work by keyboard alone', async ({
  objects,
  page,
}) => {
  await objects.open([PICTURE, { ...LABEL, top: 350 }], { pageCount: 2 });
  const spoken = page.locator('[aria-live=assertive] [role=img]');
  const expectFocusOn = (testID: string) => expect(page.getByTestId(testID)).toBeFocused();
  await page.getByTestId(':drawing-canvas').focus();

  await objects.type('Tab');
  await expect(spoken).toHaveAccessibleName('unlabeled image');
  await objects.type('Space');
  await expect(spoken).toHaveAccessibleName('unlabeled image, selected');
  await objects.type('Control+Shift+L');
  await expect(spoken).toHaveAccessibleName('unlabeled image, selected, locked');
  await objects.type('Tab');
  await expect(page.getByRole('button', { name: 'More Options' })).toBeFocused();

  await objects.type('Enter');
  await expectFocusOn(':image-lock-button');
  // The first Enter unlocks the picture, as the saved record confirms at the end; the other keys
  // lead into the order submenu.
  await objects.type('Enter', 'Enter', 'Enter', 'ArrowDown');
  await expectFocusOn(':image-send-to-back');
  await objects.type('Escape');
  await expectFocusOn(':image-order-button');
  await objects.type('Tab', 'Tab', 'Enter');
  await expectFocusOn(':external-link-textinput');
  await objects.type('Tab', 'Enter', 'Tab', 'Tab', 'Enter');
  await expectFocusOn(':context-menu-collapsed');
  await objects.type('Tab');
  await expectFocusOn(':link-action-button');

  // The style menu opens even if its fonts never come.
  await page.evaluate(() => Object.assign(document.fonts, { load: () => new Promise(() => {}) }));
  await objects.type('Tab', 'Space', 'Tab', 'Enter', 'Enter');
  await expectFocusOn(':label-newspaper-font');
  await objects.type('Tab', 'Enter', 'Escape', 'Escape');
  await expectFocusOn(':context-menu-collapsed');
  // Unlike `press`, `type` doesn't settle, so the last changes need this before the records are
  // read.
  await objects.tool.settle();
  expect(await objects.saved()).toMatchObject([
    { top: 0, orvaneLockStatus: 'unlocked', orvaneLink: { destination: 'next_page' } },
    { top: 350, fontFamily: 'Quicksand' },
  ]);
});
