/*
 * Types into a label and a caption and polls the stored page after each change, ending with both
 * undo and redo still unavailable.
 */
import { expect, LABEL, test } from './objects';

test('the host has what is being written, without what was deleted since, and no undo step comes of it', async ({
  objects,
  tool,
  page,
}) => {
  const expectSaved = (label: string, caption: string | null) =>
    expect
      .poll(async () => [
        (await objects.saved())[0]?.text,
        (await tool.pages())[0]?.captionData.text,
      ])
      .toEqual([label, caption]);
  await objects.open([LABEL]);
  await objects.pressAt();
  // The first press selects the label; this one starts editing, so the typing lands after "Bees".
  await objects.pressAt();
  await page.keyboard.type(' hum');
  await expectSaved('Bees hum', null);
  // One Backspace for each of the four typed characters, space included.
  for (const _ of ' hum') await page.keyboard.press('Backspace');
  await objects.pressAt(0, 400);
  await expectSaved('Bees', null);

  await objects.press(':add-caption');
  const caption = page.getByTestId(':add-text-caption');
  await caption.fill('Mine');
  await expectSaved('Bees', 'Mine');
  await caption.clear();
  await page.keyboard.press('Escape');
  await expectSaved('Bees', null);
  await expect(page.getByTestId(':undo-button')).toBeDisabled();
  await expect(page.getByTestId(':redo-button')).toBeDisabled();
});
