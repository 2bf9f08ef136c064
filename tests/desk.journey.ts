import { type ChildProcess, spawn } from 'node:child_process';
import { expect, test } from '@playwright/test';

let start: ChildProcess;

test.afterEach(() => {
  start.kill();
});

/** What a person gets from `npm start`. */
function startPhone(): Promise<string> {
  start = spawn(process.execPath, ['tools/start.mjs'], { env: { ...process.env, PORT: '0' } });
  return new Promise((resolve, reject) => {
    start.stdout?.on('data', (words) => {
      const [address] = /http:\S+/.exec(String(words)) ?? [];
      if (address) resolve(address);
    });
    start.on('exit', () => reject(new Error('The phone did not start.')));
  });
}

test('a person opens every program on the desk, presses the host’s keys and sees what is said', async ({
  page,
}) => {
  await page.goto(await startPhone());
  const screen = page.frameLocator('iframe');
  const log = page.getByRole('complementary', { name: 'What is said' });
  // The first page waits for every module to be made ready.
  await expect(log).toContainText('didFinishLoading', { timeout: 120_000 });
  await page.getByTestId(':open-messaging.html').click();
  await expect(log).toContainText('GET /api/app/features');
  await page.getByTestId(':open-creative_tool.html').click();
  await expect(screen.getByRole('heading')).toHaveText('Creative tool');
  await page.getByRole('button', { name: 'Back key' }).click();
  await expect(log).toContainText('cancelDraftingDrawingItem');

  await page.getByTestId(':open-bench/library.html').click();
  await screen.getByRole('link', { name: 'alert' }).click();
  await screen.getByTestId(':confirm').click();
  const question = page.getByRole('alertdialog');
  await expect(question).toBeVisible();
  await page.getByTestId(':open-bench/drawing.html').click();
  await expect(screen.getByTestId(':pen')).toBeVisible();
  await expect(question).toBeHidden();
});
