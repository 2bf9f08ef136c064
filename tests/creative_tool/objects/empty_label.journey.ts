/*
 * Gives each of three new labels something other than text, namely a description, a link or a
 * voice, and sends the app to the background before a word is written. The loop adds a label, runs
 * one of the `ways` and then types that method's name, by which the label is recognised among the
 * saved objects.
 */
import { recordUntil, withFakeDevices } from '../../recording/devices';
import { pageOf } from '../tool';
import { expect, test } from './objects';

test.use({ ...withFakeDevices(), viewport: { width: 360, height: 640 } });

test('a label that is still empty keeps its description, link or voice, though the app is left meanwhile, and is written in then', async ({
  objects,
  tool,
  page,
  phone,
}) => {
  // The second page is there for `Linked`, which needs a next page to link to.
  await tool.open({ autosavedPagesDataArray: [pageOf(), pageOf()] });
  const leaveForAMoment = () => phone.command('onWillEnterBackground');
  const ways = {
    async Described() {
      await objects.choose(':show-accessibility-settings');
      await page.getByRole('dialog').waitFor();
      await leaveForAMoment();
      await objects.press(page.getByRole('textbox', { name: 'Describe this label…' }));
      await page.keyboard.type('A bean');
      await objects.press(':closeDialogButton');
    },
    async Linked() {
      await objects.choose(':image-link-object');
      await leaveForAMoment();
      await objects.press(':page-picker-button', ':link-to-next-page-btn');
    },
    async Spoken() {
      await objects.choose(':edit-object-voice-caption', ':add-voice-caption');
      await recordUntil(page, 1);
      await leaveForAMoment();
      await objects.press(':done-recording');
    },
  };
  for (const [text, work] of Object.entries(ways)) {
    await objects.press(':label-button');
    await work();
    // Keys go to whatever has the focus, so the label must have it back before the text is typed.
    await expect(page.getByTestId(':label-text')).toBeFocused();
    await page.keyboard.type(text);
  }
  await leaveForAMoment();
  // `Object.entries` keeps the order of definition, so the labels are expected in the order of the
  // `ways`.
  expect(await objects.saved()).toMatchObject([
    { text: expect.stringContaining('Described'), orvaneAltText: 'A bean' },
    { text: expect.stringContaining('Linked'), orvaneLink: { destination: 'next_page' } },
    { text: expect.stringContaining('Spoken'), audioSrc: expect.any(String) },
  ]);
});
