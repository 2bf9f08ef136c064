import { readFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import { dropFiles } from '../creative_tool/tool_with_assets';
import { expect, objectsOf, test } from '../posting/visitor';

const media = (name: string) => resolve(import.meta.dirname, '../../stand_in/platform/media', name);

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
  await visitor.click(':add-caption-file', ':add-caption-file', ':add-caption-file');
  const languages = page.getByRole('combobox');
  await expect(languages).toHaveText(['English', 'Spanish', 'Chinese (Simplified)']);

  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route('**/uploads/*.vtt*', (route) => released.then(() => route.continue()));
  for (const language of ['Spanish', 'Chinese']) {
    const chooser = page.waitForEvent('filechooser');
    await page
      .getByRole('row')
      .filter({ hasText: language })
      .getByRole('button', { name: 'Upload VTT File' })
      .click();
    await (await chooser).setFiles(media('bean.es.vtt'));
  }
  await expect(page.getByText('Uploading…')).toHaveCount(2);
  await page.getByRole('button', { name: 'Delete Caption File' }).last().click();
  release();
  await expect(page.getByRole('link', { name: 'View VTT File' })).toHaveCount(1);
  await languages.first().click();
  await page.getByRole('option', { name: 'French' }).click();
  await expect(languages).toHaveText(['French', 'Spanish']);
  await page.keyboard.press('Escape');
  await expect(page.getByText('Accessibility Updated')).toBeVisible();

  await visitor.save();
  const [video] = objectsOf(await visitor.savedResponse(), 'orvaneVideo');
  expect(video?.captions).toMatchObject([{ languageCode: 'es' }]);
  const [track] = (video?.captions ?? []) as { captionSrc_S3id: string }[];
  expect(visitor.storedFile(track?.captionSrc_S3id)?.content).toEqual(
    await readFile(media('bean.es.vtt')),
  );
});
