/*
 * Copies and pastes with key presses through the browser's clipboard, and judges the outcome by
 * the objects on the page and the number of autosaves. One journey pastes a label made in the
 * tool, the other plain text from outside it.
 */
import { expect, test } from './tool';
import { autosaveCount, objectsOn } from './tool_with_assets';

test.use({ permissions: ['clipboard-read', 'clipboard-write'] });

test('copies of a label fan out from it, one autosave each', async ({ tool, page }) => {
  await tool.open();
  await page.keyboard.press('t');
  await page.keyboard.type('Bean');
  await page.keyboard.press('Escape');
  await page.keyboard.press('h');
  await tool.settle();
  const autosaves = await autosaveCount(tool);

  await page.keyboard.press('ControlOrMeta+c');
  for (const copies of [1, 2, 3]) {
    await page.keyboard.press('ControlOrMeta+v');
    await expect.poll(() => objectsOn(tool)).toHaveLength(1 + copies);
    await tool.settle();
    // Settling before the count lets a late second autosave of the same paste show up here.
    expect(await autosaveCount(tool)).toBe(autosaves + copies);
  }
  const [original, ...copies] = await objectsOn(tool);
  // With the label at left 100 the copies belong at 120, 140 and 160, so a paste steps on from the
  // one before.
  expect(copies).toMatchObject(
    [20, 40, 60].map((step) => ({
      text: original?.text,
      left: expect.closeTo(Number(original?.left) + step, 1),
      top: expect.closeTo(Number(original?.top) + step, 1),
    })),
  );
});

test('text from another program becomes a label, in the hand', async ({ tool, page }) => {
  await tool.open();
  await page.evaluate(() => navigator.clipboard.writeText('Hello'));
  await page.keyboard.press('ControlOrMeta+v');
  await expect(page.getByTestId(':hand-tool')).toHaveAttribute('aria-selected', 'true');
  await page.keyboard.type('!');
  await page.keyboard.press('Escape');
  await tool.settle();
  const texts = (await objectsOn(tool)).map(({ text }) => String(text).replaceAll('\u200B', ''));
  expect(texts).toEqual(['Hello!']);
});
