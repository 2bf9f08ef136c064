import { resolve } from 'node:path';
import { test as base, type Page } from '@playwright/test';
import type { HostMessage, PhoneOptions } from '../stand_in/phone/host';
import type {} from '../stand_in/phone/install';
import type { PlatformData } from '../stand_in/platform/platform_data';
import { serveFolder } from '../stand_in/platform/serve_folder';
import { type Platform, startPlatform } from '../stand_in/platform/server';

export { expect } from '@playwright/test';

const BUILD = resolve(import.meta.dirname, '../build');

interface OpenOptions extends PhoneOptions {
  from?: 'platform' | 'file';
  search?: string;
}

/** A page in the stand-in phone, as a journey sees it. */
export interface PhoneUser {
  page: Page;
  /**
   * Puts a program into the phone and waits until its scripts have run: one of the pages, such as
   * "one_up", or an address of the messaging page, such as "/c/conversation.1".
   */
  open(program: string, options?: OpenOptions): Promise<void>;
  messages(): Promise<HostMessage[]>;
  /** Calls the page as the host does, such as "onBackPressed". */
  command(name: string, ...values: unknown[]): Promise<void>;
}

interface Fixtures {
  /** What the platform answers, where a journey wants other answers than those of its files. */
  data: Partial<PlatformData>;
  platform: Platform;
  phone: PhoneUser;
  /** Gives another phone, in a browser of its own. */
  otherPhone(): Promise<PhoneUser>;
}

/** Lets the page's time pass only as the test says, so that early and late don't depend on the machine. */
export async function stopClock({ clock }: Page) {
  await clock.install({ time: 0 });
  await clock.pauseAt(60_000);
  return clock;
}

export const test = base.extend<Fixtures>({
  data: [{}, { option: true }],
  platform: async ({ data }, use) => {
    const platform = await startPlatform({ pages: serveFolder(BUILD), data });
    await use(platform);
    await platform.close();
  },
  phone: async ({ page, platform }, use) => {
    await use(phoneAround(page, platform));
    await expectNoFaults(page);
  },
  otherPhone: async ({ browser, platform }, use) => {
    const pages: Page[] = [];
    await use(async () => {
      const page = await browser.newPage();
      pages.push(page);
      return phoneAround(page, platform);
    });
    for (const page of pages) {
      await expectNoFaults(page);
      await page.close();
    }
  },
});

function phoneAround(page: Page, { origin }: Platform): PhoneUser {
  return {
    page,
    async open(program, { from = 'platform', search = '', ...options } = {}) {
      await page.addInitScript((given) => {
        window.phoneOptions = given;
      }, options);
      await page.addInitScript({ path: resolve(BUILD, 'phone.js') });
      const folder = from === 'file' ? `file://${BUILD}` : origin;
      const path = program.startsWith('/') ? program : `/${program}.html`;
      await page.goto(folder + path + search);
    },
    messages: () => page.evaluate(() => window.phone?.messages ?? []),
    command: (name, ...values) =>
      page.evaluate(([name, values]) => window.phone?.command(name, ...values), [
        name,
        values,
      ] as const),
  };
}

async function expectNoFaults(page: Page): Promise<void> {
  const faults = await page.evaluate(() => window.phone?.faults ?? []);
  base.expect(faults, 'what the host had to refuse').toEqual([]);
}
