/*
 * Walks through the drawing tool by keyboard and runs the accessibility checker on menus, pickers
 * and dialogs while they are open. The checker's findings are soft failures, so one bad screen
 * doesn't end the walk. The order of the steps matters, as Escape closes one screen before the
 * next is opened. The first test ends by looking for what was made in the finished post, the
 * second by leaving without one.
 */
import { expectAccessible } from '../accessibility';
import { choose } from '../keyboard';
import { expect, test } from './tool';

test('a post is made by keyboard alone, and the checker finds nothing on the way', async ({
  tool,
  page,
}) => {
  const { keyboard } = page;
  await tool.open({}, { tool: { opening: 'activity' } });
  await choose(page, ':label-button');
  await keyboard.type('Bean');
  await keyboard.press('Escape');

  await choose(page, ':more-options-menu');
  await expectAccessible(page, 'tool menu');
  await choose(page, ':show-shape-picker', ':shape-arrow');
  await expectAccessible(page, 'shapes');
  await keyboard.press('Escape');
  await choose(page, ':more-options-menu', ':show-background-picker');
  await choose(page, ':object-background-button-color-#BCE8F1');
  await expectAccessible(page, 'backgrounds');
  await keyboard.press('Escape');
  await choose(page, ':more-options-menu', ':show-link-adder');
  // The line break at the end presses Enter, which submits the address.
  await keyboard.type('rude.example.com\n');
  await expect(page.getByText('Link is not appropriate for the classroom.')).toBeVisible();
  await expectAccessible(page, 'link');
  await keyboard.press('Escape');

  await choose(page, ':eraser-tool', ':eraser-tool');
  await expectAccessible(page, 'pen sizes');
  await keyboard.press('Enter');
  await choose(page, ':page-actions', ':page-settings-button');
  await expect(page.getByRole('dialog')).toBeVisible();
  await expectAccessible(page, 'page settings');
  await keyboard.press('Escape');
  // Waits until the settings are gone. Otherwise their dialog could pass for the one with the
  // shortcuts, which is looked for by the same role.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await keyboard.press('Control+/');
  await expect(page.getByRole('dialog')).toBeVisible();
  await expectAccessible(page, 'shortcuts');
  await keyboard.press('Escape');

  await choose(page, ':add-page');
  await tool.settle();
  await choose(page, ':green-check');
  await expect.poll(() => tool.sent('finishDraftingDrawingItem')).toHaveLength(1);
  const [finished] = await tool.sent('finishDraftingDrawingItem');
  // The quotes around "arrow" make it match a whole string of the JSON, not a part of a longer
  // word.
  for (const made of ['Bean', '"arrow"', '#BCE8F1']) {
    expect(JSON.stringify(finished)).toContain(made);
  }
});

test('the question before leaving is answered by keyboard, and the checker finds nothing on the host’s dialogs', async ({
  tool,
  page,
  phone,
}) => {
  await tool.open({}, { tool: { opening: 'pictures' } });
  await phone.command('onShowAssetUploadsProgress', 0.4);
  await expect(page.getByRole('dialog')).toBeVisible();
  await expectAccessible(page, 'upload');
  await phone.command('onHideAssetUploadsProgress');

  await choose(page, ':exit-button');
  await expect(page.getByText('Delete 3 Pages?')).toBeVisible();
  await expectAccessible(page, 'leaving');
  // Escape must only withdraw the question. The second round answers it, and just one cancel
  // message is expected after both.
  await page.keyboard.press('Escape');
  await expect(page.getByText('Delete 3 Pages?')).toBeHidden();
  await choose(page, ':exit-button', ':delete-post');
  await expect.poll(() => tool.sent('cancelDraftingDrawingItem')).toHaveLength(1);
});
