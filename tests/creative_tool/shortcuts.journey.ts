/*
 * Opens the summary of shortcuts under two faked platforms and checks that it names the modifier
 * of that platform and not the other.
 */
import { expect, test } from './tool';

for (const [platform, modifier, otherModifier] of [
  ['Linux x86_64', 'Ctrl', '⌘'],
  ['MacIntel', '⌘', 'Ctrl'],
] as const) {
  test(`the shortcut summary names the keys of ${platform}`, async ({ tool, page }) => {
    // Has to be registered before open, since an init script runs ahead of the page's own scripts
    // when a page loads.
    await page.addInitScript((value) => {
      Object.defineProperty(navigator, 'platform', { value });
    }, platform);
    await tool.open();
    const summary = page.getByRole('dialog');
    // Twice: the surface has to know that the first one was closed.
    for (let time = 0; time < 2; time++) {
      await page.keyboard.press('Control+/');
      await expect(summary.locator('tr:has(td + td)')).toHaveCount(35);
      await expect(summary).toContainText(modifier);
      await expect(summary).not.toContainText(otherModifier);
      await page.keyboard.press('Escape');
      await expect(summary).toBeHidden();
    }
  });
}
