import type { Page } from '@playwright/test';
import type { Post } from '../../stand_in/platform/posts/posts';
import type { Platform } from '../../stand_in/platform/server';
import { test as base, expect, type Tool } from '../creative_tool/tool';

export { expect };

export const ACTIVITY = '/activity/AbC123';
export const POSTS = '/api/falvendo/post';

/** Somebody without an account on the messaging page, as a journey plays them. */
export class Visitor {
  readonly page: Page;

  constructor(
    readonly tool: Tool,
    readonly platform: Platform,
  ) {
    this.page = tool.page;
  }

  open(address: string): Promise<void> {
    return this.tool.phone.open(address, { holder: 'nobody' });
  }

  /** Without loading the page again. */
  goTo(address: string): Promise<void> {
    return this.page.evaluate((address) => {
      history.pushState(null, '', address);
      dispatchEvent(new PopStateEvent('popstate'));
    }, address);
  }

  async click(...testIDs: string[]): Promise<void> {
    for (const testID of testIDs) await this.page.getByTestId(testID).click();
  }

  async giveName(name = 'Nora'): Promise<void> {
    await this.page.getByTestId(':respondentNameField').fill(name);
    await this.click(':respondentNameDoneButton');
  }

  /** Until the tool is open on the visitor's copy of the activity. */
  async startResponse(): Promise<void> {
    await this.open(`${ACTIVITY}/respond`);
    await this.giveName();
    await this.tool.settle();
  }

  drawStroke(): Promise<void> {
    return this.tool.draw([300, 200], [400, 260], [500, 220]);
  }

  save(): Promise<void> {
    return this.click(':green-check', ':savePostButton');
  }

  /** The buttons of the alert that is shown. */
  alertButtons() {
    return this.page.locator('[data-testid$="AlertButton"]');
  }

  callsTo(path: string) {
    return this.platform.requests().filter((request) => request.path === path);
  }

  /** Once the page is back at the activity. */
  async savedResponse(): Promise<Post> {
    await expect(this.page).toHaveURL(ACTIVITY_URL);
    const saved = this.platform.posts.all().filter((post) => post.parentId && post.publishedAt);
    expect(saved).toHaveLength(1);
    return saved[0] as Post;
  }

  /** The address of the first file with that extension that the page has sent to storage. */
  uploadedFile(extension: string): string | undefined {
    const { origin, requests } = this.platform;
    const isOfKind = (path: string) => new RegExp(`^/uploads/.*\\.${extension}$`).test(path);
    const upload = requests().find(({ method, path }) => method === 'PUT' && isOfKind(path));
    return upload && origin + upload.path;
  }

  storedFile(storageId: unknown) {
    return this.platform.uploads.read(`${this.platform.origin}/uploads/${storageId}`);
  }
}

const ACTIVITY_URL = new RegExp(`${ACTIVITY}/?$`);

/** Whether the browser would ask before a reload or the closing of the tab. */
export const asksBeforeUnload = (page: Page) =>
  page.evaluate(() => !dispatchEvent(new Event('beforeunload', { cancelable: true })));

export const objectsOf = (post: Post, type: string) =>
  post.pages.flatMap((page) => page.canvas?.objects ?? []).filter((object) => object.type === type);

export const test = base.extend<{ visitor: Visitor }>({
  visitor: ({ tool, platform }, use) => use(new Visitor(tool, platform)),
});
