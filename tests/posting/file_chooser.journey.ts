/*
 * Picks a picture through the browser's own file chooser and finds the uploaded file again in the
 * saved response.
 */
import { expect, objectsOf, test } from './visitor';

test("a photo from the browser's file chooser is uploaded and saved with the response", async ({
  visitor,
  tool,
  page,
}) => {
  await visitor.startResponse();
  // Waiting starts before the press, or the event could pass unheard.
  const opened = page.waitForEvent('filechooser');
  await tool.press(':add-photo-menu', ':add-file');
  await (await opened).setFiles('stand_in/platform/media/garden_2.jpg');
  await expect.poll(() => visitor.uploadedFile('jpe?g')).toBeDefined();
  await visitor.save();

  const photo = objectsOf(await visitor.savedResponse(), 'image').at(-1);
  expect(visitor.uploadedFile('jpe?g')).toContain(photo?.src_S3id);
});
