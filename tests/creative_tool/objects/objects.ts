import type { Locator } from '@playwright/test';
import type { ObjectRecord } from '../../../src/canvas/engine/base/page_record';
import { choose } from '../../keyboard';
import { test as base, expect, pageOf, type Tool } from '../tool';
import { autosaveCount, objectsOn } from '../tool_with_assets';

export { expect };

const PAGE_SIZE = 1024;
const CENTERED = {
  version: '7.4.0',
  originX: 'center',
  originY: 'center',
  left: 0,
  top: 0,
  selectable: true,
};

export const PICTURE = {
  ...CENTERED,
  type: 'image',
  src: '/media/garden_1.jpg',
  src_S3id: 's3.picture',
  width: 400,
  height: 300,
};
export const LABEL = { ...CENTERED, type: 'textbox', text: 'Bees', width: 300, fontSize: 60 };
export const VIDEO = {
  ...PICTURE,
  type: 'orvaneVideo',
  videoId: 'video.1',
  videoSrc: '/media/bean.webm',
};

const BOUNDS = {
  ...{ ...CENTERED, type: 'rect', width: PAGE_SIZE, height: PAGE_SIZE, strokeWidth: 0, opacity: 0 },
  ...{ selectable: false, evented: false, orvaneImplicitBounds: true },
};

const MENU_LAYER = '[aria-label="Creative Canvas"] > [data-label-keep-focused]';

/** The objects of the tool's page and their menus: by mouse in a wide window, by finger in a narrow one. */
export class Objects {
  readonly page;

  constructor(readonly tool: Tool) {
    this.page = tool.page;
  }

  get byFinger(): boolean {
    return (this.page.viewportSize()?.width ?? 0) < 1000;
  }

  /** With the hand tool, and the objects on the first page. */
  async open(objects: ObjectRecord[], { pageCount = 1, featureFlags = {} } = {}): Promise<void> {
    const others = Array.from({ length: pageCount - 1 }, () => pageOf());
    await this.tool.open({
      autosavedPagesDataArray: [pageOf([BOUNDS, ...objects]), ...others],
      featureFlags,
    });
    await this.press(':hand-tool');
  }

  async press(...controls: (string | Locator)[]): Promise<void> {
    for (const control of controls) {
      const locator = typeof control === 'string' ? this.page.getByTestId(control) : control;
      await (this.byFinger ? locator.tap() : locator.click());
    }
    await this.tool.settle();
  }

  /** Presses a point of the page, in page units from its middle. */
  async pressAt(left = 0, top = 0): Promise<void> {
    const box = await this.tool.canvasBox();
    const zoom = Math.min(box.width, box.height) / PAGE_SIZE;
    const [x, y] = [box.x + box.width / 2 + left * zoom, box.y + box.height / 2 + top * zoom];
    await (this.byFinger ? this.page.touchscreen.tap(x, y) : this.page.mouse.click(x, y));
    await this.tool.settle();
  }

  /** Opens the selected object's menu, and presses entries. */
  choose(...entries: string[]): Promise<void> {
    return this.press(':context-menu-collapsed', ...entries);
  }

  async type(...keys: string[]): Promise<void> {
    for (const key of keys) await this.page.keyboard.press(key);
  }

  chooseByKeys(...testIDs: string[]): Promise<void> {
    return choose(this.page, ...testIDs);
  }

  /** The controls of whatever the menu shows. */
  entries(): Locator {
    return this.page.locator(MENU_LAYER).getByRole('button');
  }

  /** Those of them that are cut off or covered. */
  hiddenEntries(): Promise<(string | null)[]> {
    return this.entries().evaluateAll((entries) =>
      entries.flatMap((entry) => {
        const scrolls = entry.parentElement?.matches('.orvane-scroll-view');
        const seen = scrolls ? (entry.parentElement as Element) : entry;
        const { x, y, width, height } = seen.getBoundingClientRect();
        const isAt = (across: number, down: number) =>
          seen.contains(document.elementFromPoint(x + across * width, y + down * height));
        return isAt(0.2, 0.15) && isAt(0.7, 0.85) ? [] : entry.ariaLabel;
      }),
    );
  }

  saved(): Promise<ObjectRecord[]> {
    return objectsOn(this.tool);
  }

  async autosavesOf(act: () => Promise<unknown>): Promise<number> {
    const before = await autosaveCount(this.tool);
    await act();
    await this.tool.settle();
    return (await autosaveCount(this.tool)) - before;
  }
}

export const test = base.extend<{ objects: Objects }>({
  objects: ({ tool }, use) => use(new Objects(tool)),
});

/** Declares tests twice: for a mouse on a computer's screen, and for a finger on a phone's. */
export function byMouseAndFinger(declare: () => void): void {
  for (const [name, width] of [
    ['by mouse', 1280],
    ['by finger', 400],
  ] as const) {
    test.describe(name, () => {
      test.use({ viewport: { width, height: 800 } });
      declare();
    });
  }
}
