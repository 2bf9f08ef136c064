import { AxeBuilder } from '@axe-core/playwright';
import { expect, type Page } from '@playwright/test';

/** Runs the accessibility checker on what the page shows. `fixedColors` selects what keeps its contrast. */
export async function expectAccessible(page: Page, screen: string, fixedColors?: string) {
  // Halfway through a fade every colour is too pale.
  await page.waitForFunction(() =>
    document
      .getAnimations()
      .every(
        ({ playState, effect }) =>
          playState !== 'running' || effect?.getTiming().iterations === Infinity,
      ),
  );
  const { violations } = await new AxeBuilder({ page }).analyze();
  const findings: string[] = [];
  for (const { id, impact, nodes } of violations) {
    if (impact !== 'serious' && impact !== 'critical') continue;
    for (const { target, html } of nodes) {
      const isExcused =
        id === 'color-contrast' &&
        fixedColors &&
        (await page
          .locator(String(target[0]))
          .evaluate((element, selector) => element.closest(selector) !== null, fixedColors));
      if (!isExcused) findings.push(`${id}: ${html.slice(0, 200)}`);
    }
  }
  expect.soft(findings, `what the checker finds on "${screen}"`).toEqual([]);
}
