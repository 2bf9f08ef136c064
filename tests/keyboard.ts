import { expect, type Page } from '@playwright/test';

/** More than a screen has tab stops. */
const MOST_TABS = 60;

/** Tabs to each control in turn and presses Enter on it. */
export async function choose(page: Page, ...testIDs: string[]): Promise<void> {
  for (const testID of testIDs) {
    const control = page.getByTestId(testID).first();
    const hasFocus = () => control.evaluate((element) => element === document.activeElement);
    for (let tabs = 0; tabs < MOST_TABS && !(await hasFocus()); tabs++) {
      await page.keyboard.press('Tab');
    }
    await expect(control).toBeFocused();
    await page.keyboard.press('Enter');
  }
}
