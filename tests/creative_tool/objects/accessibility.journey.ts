/*
 * Looks at an object's accessibility settings from two sides: how often they cause an autosave,
 * and whether they can be reached and used by keys alone. In the first test each visit opens the
 * dialog, acts in it and closes it while autosaves are counted, and a later visit goes on with the
 * description left by an earlier one. The second test adds a link, a voice and a description in
 * turn and runs `expectAccessible` while each part is open.
 */
import { expectAccessible } from '../../accessibility';
import { recordUntil, withFakeDevices } from '../../recording/devices';
import { expect, PICTURE, test, VIDEO } from './objects';

test.use({ ...withFakeDevices(), viewport: { width: 400, height: 800 } });

test('the accessibility settings report a change once: as they close, or as the app is left', async ({
  objects,
  page,
}) => {
  await objects.open([{ ...VIDEO, captions: 'none' }]);
  await objects.pressAt(-150, -100);
  const dialog = page.getByRole('dialog', { name: 'Accessibility Settings' });
  const autosavesOfVisit = (act: () => Promise<unknown>) =>
    objects.autosavesOf(async () => {
      // Opening and closing both lie within the counted span, and so does the wait for the dialog
      // to go, so a save made on closing is counted.
      await objects.choose(':show-accessibility-settings');
      await act();
      await objects.press(':closeDialogButton');
      await expect(dialog).toHaveCount(0);
    });
  const describe = async (text: string) => {
    await objects.press(dialog.getByRole('textbox', { name: 'Describe this video…' }));
    await page.keyboard.type(text);
  };

  const note = 'To add closed captions, edit this post on a computer.';
  // A visit that changes nothing may neither save nor show the message.
  expect(await autosavesOfVisit(() => expect(dialog).toContainText(note))).toBe(0);
  await expect(page.getByText('Accessibility Updated')).toHaveCount(0);

  // The wait starts before the visit because the message may be gone again by the time the visit
  // is over.
  const shown = page.getByText('Accessibility Updated').waitFor();
  expect(await autosavesOfVisit(() => describe('A bean'))).toBe(1);
  await shown;
  expect(await objects.saved()).toMatchObject([{ orvaneAltText: 'A bean' }]);

  // The text has to be saved at `pagehide`, with the dialog still open. Closing it afterwards must
  // not report the same text again, so the whole visit counts one autosave.
  const leaveWhileWriting = async () => {
    await describe(' grows');
    await page.evaluate(() => dispatchEvent(new Event('pagehide')));
    expect(await objects.saved()).toMatchObject([{ orvaneAltText: 'A bean grows' }]);
  };
  expect(await autosavesOfVisit(leaveWhileWriting)).toBe(1);
});

test('an object gets a voice and a description by keyboard alone, and the checker finds nothing', async ({
  objects,
  page,
}) => {
  await objects.open([PICTURE], { pageCount: 2 });
  const expectFocusOn = (testID: string) => expect(page.getByTestId(testID)).toBeFocused();
  await page.getByTestId(':drawing-canvas').focus();
  await objects.chooseByKeys(':context-menu-collapsed');
  await expectAccessible(page, 'menu');
  await objects.chooseByKeys(':image-link-object', ':page-picker-button');
  await expectAccessible(page, 'link editor');
  await objects.chooseByKeys(':link-to-next-page-btn');

  await objects.chooseByKeys(':context-menu-collapsed', ':edit-object-voice-caption');
  await objects.chooseByKeys(':add-voice-caption');
  await recordUntil(page, 1);
  await expectAccessible(page, 'voice editor');
  await objects.chooseByKeys(':done-recording');
  // Focus has to return to the button from which the editor was reached, or the next keys would go
  // elsewhere.
  await expectFocusOn(':context-menu-collapsed');

  await objects.chooseByKeys(':context-menu-collapsed', ':show-accessibility-settings');
  await expect(page.getByRole('dialog')).toBeVisible();
  await expectAccessible(page, 'settings');
  // The keys follow the order of the controls in the dialog, so a control added there shifts them.
  // Both presses of Space together must leave `orvaneIsAccessible` true, `A` becomes the
  // description, and Escape closes.
  await objects.type('Tab', 'Tab', 'Space', 'Space', 'Tab', 'A', 'Escape');
  await expectFocusOn(':context-menu-collapsed');
  await objects.type('Tab');
  await expectFocusOn(':audio-action-button');
  await objects.type('Tab');
  await expectFocusOn(':link-action-button');
  await expectAccessible(page, 'buttons');
  expect(await objects.saved()).toMatchObject([
    { audioSrc: expect.any(String), orvaneAltText: 'A', orvaneIsAccessible: true },
  ]);
});
