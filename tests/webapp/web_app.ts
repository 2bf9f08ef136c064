import type { Locator, Page } from '@playwright/test';
import type { Holder } from '../../stand_in/phone/holders';
import type { Platform } from '../../stand_in/platform/server';
import { test as base, expect, Tool } from '../creative_tool/tool';
import type { PhoneUser } from '../phone';

export { expect };

export const SHOWCASE = '/showcase/webapp.html';
export const POSTS = '/api/falvendo/post';
export const CLASS_HOME = '/class/class.1';

/** The showcase of the web app, as a journey uses it. Addresses are those of its routes. */
export class WebApp {
  readonly page: Page;
  readonly tool: Tool;

  constructor(
    readonly phone: PhoneUser,
    readonly platform: Platform,
  ) {
    this.page = phone.page;
    this.tool = new Tool(phone);
  }

  open(address: string, holder: Holder = 'teacher'): Promise<void> {
    return this.phone.open(SHOWCASE + address, { holder });
  }

  expectAddress(address: string): Promise<void> {
    return expect(this.page).toHaveURL(this.platform.origin + SHOWCASE + address);
  }

  /** Presses the buttons of these names, one after the other. */
  async press(...names: string[]): Promise<void> {
    for (const name of names) await this.page.getByRole('button', { name, exact: true }).click();
  }

  section(title: string): Locator {
    const heading = this.page.locator('h2').getByText(title, { exact: true });
    return this.page.locator('section', { has: heading });
  }

  cardsOf(title: string): Locator {
    return this.section(title).getByTestId(':postCard');
  }

  callsTo(path: string) {
    return this.platform.requests().filter((request) => request.path === path);
  }

  /** As when the user goes to another window, or comes back. */
  setFocus(event: 'blur' | 'focus'): Promise<boolean> {
    return this.page.evaluate((type) => window.dispatchEvent(new Event(type)), event);
  }

  /** In the creative tool, which is open or about to be. */
  async drawAndSave(): Promise<void> {
    await this.tool.settle();
    await this.tool.press(':pen-tool');
    await this.tool.draw([300, 200], [400, 260], [500, 220]);
    await this.page.getByTestId(':green-check').click();
    await this.page.getByTestId(':savePostButton').click();
  }
}

export const test = base.extend<{ app: WebApp }>({
  viewport: { width: 1280, height: 800 },
  app: async ({ phone, platform }, use) => {
    const errors: Error[] = [];
    phone.page.on('pageerror', (error) => errors.push(error));
    await use(new WebApp(phone, platform));
    expect(errors).toEqual([]);
  },
});
