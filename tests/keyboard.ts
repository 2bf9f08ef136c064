import { expect, type Locator, type Page } from '@playwright/test';

/** More tab stops than any screen has. */
const MOST_TABS = 60;

/** Tabs on until the control has the focus, and presses Enter. */
export async function pressByKeyboard(control: Locator): Promise<void> {
  const { keyboard } = control.page();
  const hasFocus = () => control.evaluate((element) => element === document.activeElement);
  for (let tabs = 0; tabs < MOST_TABS && !(await hasFocus()); tabs++) await keyboard.press('Tab');
  await expect(control).toBeFocused();
  await keyboard.press('Enter');
}

/** Presses each control in turn by keyboard. */
export async function choose(page: Page, ...testIDs: string[]): Promise<void> {
  for (const testID of testIDs) await pressByKeyboard(page.getByTestId(testID).first());
}
