import { byMouseAndFinger, expect, test, VIDEO } from './objects';

byMouseAndFinger(() => {
  test('the accessibility settings report once as they close, and only after a change', async ({
    objects,
    page,
  }) => {
    await objects.open([VIDEO]);
    await objects.pressAt(-150, -100);
    const dialog = page.getByRole('dialog', { name: 'Accessibility Settings' });
    const autosavesOfVisit = (act: () => Promise<unknown>) =>
      objects.autosavesOf(async () => {
        await objects.choose(':show-accessibility-settings');
        await act();
        await page.keyboard.press('Escape');
        await expect(dialog).toHaveCount(0);
      });

    const note = 'To add closed captions, edit this post on a computer.';
    expect(await autosavesOfVisit(() => expect(dialog).toContainText(note))).toBe(0);
    await expect(page.getByText('Accessibility Updated')).toHaveCount(0);

    const shown = page.getByText('Accessibility Updated').waitFor();
    const describe = async () => {
      await objects.press(dialog.getByRole('textbox', { name: 'Describe this video…' }));
      await page.keyboard.type('A bean');
    };
    expect(await autosavesOfVisit(describe)).toBe(1);
    await shown;
    expect(await objects.saved()).toMatchObject([{ orvaneAltText: 'A bean' }]);
  });
});
