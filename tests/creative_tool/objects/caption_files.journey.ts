/*
 * Uploads caption files for a video in the web form and checks which of them the saved response
 * contains. Uploads are held at a route until the test releases them, so that a row can be
 * deleted, or the dialog closed, while a file is still on its way. The check covers both the list
 * of captions and the content of a stored file.
 */
import { readFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import { expectAccessible } from '../../accessibility';
import { expect, objectsOf, test } from '../../posting/visitor';
import { dropFiles } from '../tool_with_assets';

const media = (name: string) =>
  resolve(import.meta.dirname, '../../../stand_in/platform/media', name);

test.use({ data: { rest: { 'GET /api/app/features': { 'video-captions-mode': 'edit' } } } });

test('in the web form a video keeps the caption files that were uploaded for it, and no others', async ({
  visitor,
  tool,
  page,
}) => {
  await visitor.startResponse();
  await dropFiles(
    tool,
    new File([await readFile(media('bean.webm'))], 'bean.webm', { type: 'video/webm' }),
  );
  await visitor.click(':context-menu-collapsed', ':show-accessibility-settings');
  // Each press adds a row with a language that isn't taken yet, as the next check shows.
  await visitor.click(':add-caption-file', ':add-caption-file', ':add-caption-file');
  const languages = page.getByRole('combobox');
  await expect(languages).toHaveText(['English', 'Spanish', 'Chinese (Simplified)']);

  // Each call adds a route with a promise of its own. Playwright asks the newest route first, so a
  // second hold works although the first route is still there and already released. A promise runs
  // its executor at once, so `release` is the real function when it is returned.
  const holdUploads = async () => {
    let release = () => {};
    const released = new Promise<void>((resolve) => {
      release = resolve;
    });
    await page.route('**/uploads/*.vtt*', (route) => released.then(() => route.continue()));
    return release;
  };
  const upload = async (language: string) => {
    // The wait is set up before the press that opens the chooser, or the event could be missed.
    const chooser = page.waitForEvent('filechooser');
    const row = page.getByRole('row').filter({ hasText: language });
    await row.getByRole('button', { name: 'Upload VTT File' }).press('Enter');
    await (await chooser).setFiles(media('bean.es.vtt'));
  };

  let release = await holdUploads();
  await upload('Spanish');
  await upload('Chinese');
  await expect(page.getByText('Uploading…')).toHaveCount(2);
  // The last row is the Chinese one, deleted while its file is held. After the release only the
  // Spanish file may turn into a link.
  await page.getByRole('button', { name: 'Delete Caption File' }).last().click();
  release();
  await expect(page.getByRole('link', { name: 'View VTT File' })).toHaveCount(1);
  await languages.first().click();
  await page.getByRole('option', { name: 'French' }).click();
  await expect(languages).toHaveText(['French', 'Spanish']);
  await visitor.click(':add-caption-file');
  await expectAccessible(page, 'caption files');

  // This upload ends only after the dialog has closed.
  release = await holdUploads();
  await upload('French');
  await page.keyboard.press('Escape');
  await expect(page.getByText('Accessibility Updated')).toBeVisible();
  // Set up before the release, so that the response can't slip by.
  const uploaded = page.waitForResponse('**/uploads/*.vtt*');
  release();
  await uploaded;
  await tool.settle();

  await visitor.save();
  const [video] = objectsOf(await visitor.savedResponse(), 'orvaneVideo');
  // The list must have exactly these two entries. Spanish comes first although French heads the
  // rows, which is the order in which the uploads ended.
  expect(video?.captions).toMatchObject([{ languageCode: 'es' }, { languageCode: 'fr' }]);
  const [track] = (video?.captions ?? []) as { captionSrc_S3id: string }[];
  expect(visitor.storedFile(track?.captionSrc_S3id)?.content).toEqual(
    await readFile(media('bean.es.vtt')),
  );
});
