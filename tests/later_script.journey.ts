/*
 * Holds back the scripts that the drawing tool and the post viewer load later, and checks what a
 * person sees meanwhile. Both tests intercept the script's address before the screen opens, so
 * that even the first request is caught.
 */
import type { Route } from '@playwright/test';
import { expect, test } from './creative_tool/tool';
import { open } from './one_up/viewer';
import { PLAIN, post } from './posts';

test('a drawing goes on while the second script fails, and the dialog opens once it comes', async ({
  tool,
}) => {
  const { page } = tool;
  // Read anew at each request, so once this is false the next attempt gets through.
  let isMissing = true;
  await page.route('**/creative_tool_later.js', (route) =>
    isMissing ? route.abort() : route.continue(),
  );
  await tool.open();
  await tool.draw([50, 50], [200, 150]);
  await tool.usePageMenu(':page-settings-button');
  await expect(page.getByText('Trying again')).toBeVisible();
  // Asked for twice while the script is missing, yet only one dialog may open below.
  await tool.usePageMenu(':page-settings-button');
  await tool.draw([50, 150], [200, 50]);

  isMissing = false;
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await expect(page.getByText('Trying again')).toHaveCount(0);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  const drawn = await tool.record();
  await tool.press(':undo-button');
  expect(await tool.record()).not.toEqual(drawn);
  await tool.press(':redo-button');
  expect(await tool.record()).toEqual(drawn);
});

test('a video whose player comes late says so, and shows when it is there', async ({ phone }) => {
  const { page } = phone;
  // Resolves with the intercepted request itself, which stays unanswered until the test lets it
  // continue.
  const held = new Promise<Route>((resolve) => {
    void page.route('**/one_up_later.js', resolve);
  });
  const { swipeLeft } = await open(phone, post(PLAIN, { video_url: '/media/bean.webm' }));
  await swipeLeft();
  await expect(page.getByText('Loading…')).toBeVisible();
  await (await held).continue();
  await expect(page.locator('video')).toBeVisible();
  await expect(page.getByText('Loading…')).toHaveCount(0);
});
