import type { Page } from '@playwright/test';
import type { DrawingPage } from '../src/canvas/document/drawing_page';
import type { FabricData } from '../src/canvas/engine/base/page_record';
import { test as base } from './phone';

export { expect } from './phone';

export type Place = [x: number, y: number];

/** The drawing bench, as a journey uses it. Places are pixels from the canvas's top left corner. */
export class DrawingBench {
  constructor(
    readonly page: Page,
    readonly address: string,
  ) {}

  /** With stored pages, the bench starts from them. */
  async open(pages?: DrawingPage[]): Promise<void> {
    await this.page.goto(this.address);
    await this.settle();
    if (!pages) return;
    await this.page.evaluate((stored) => window.bench.open(stored), pages);
    await this.settle();
  }

  /** Until the page is on a canvas that fills its place, and the browser has shown it. */
  async settle(): Promise<void> {
    await this.page.locator('.drawing-bench[aria-busy=false] canvas').first().waitFor();
    await this.page.waitForFunction(() => {
      const place = document.querySelector<HTMLElement>('.drawing-bench-page');
      const canvas = document.querySelector('canvas');
      const isFilled =
        canvas?.offsetWidth === place?.offsetWidth && canvas?.offsetHeight === place?.offsetHeight;
      return (
        isFilled && new Promise((shown) => requestAnimationFrame(() => setTimeout(shown, 0, true)))
      );
    });
  }

  press(testID: string): Promise<void> {
    return this.page.getByTestId(testID).dispatchEvent('click');
  }

  /** A stroke with the mouse. */
  async draw(...places: Place[]): Promise<void> {
    await this.putPenDown(...places);
    await this.page.mouse.up();
  }

  /** The beginning of a stroke. */
  async putPenDown(...places: Place[]): Promise<void> {
    const { mouse } = this.page;
    const { x: left, y: top } = await this.canvasBox();
    for (const [index, [x, y]] of places.entries()) {
      await mouse.move(left + x, top + y);
      if (index === 0) await mouse.down();
    }
  }

  /** Strokes that the page makes up: real ones take a frame of the browser for each place. */
  async scribble(...strokes: Place[][]): Promise<void> {
    await this.page.evaluate((strokes) => {
      const canvas = document.querySelector('[data-testid=":drawing-canvas"]');
      const { left = 0, top = 0 } = canvas?.getBoundingClientRect() ?? {};
      const send = (type: string, [x, y]: Place) => {
        const place = { clientX: left + x, clientY: top + y };
        canvas?.dispatchEvent(new MouseEvent(type, { bubbles: true, ...place }));
      };
      for (const places of strokes) {
        for (const [index, place] of places.entries()) {
          send(index === 0 ? 'mousedown' : 'mousemove', place);
        }
        send('mouseup', places.at(-1) as Place);
      }
    }, strokes);
  }

  async canvasBox() {
    const box = await this.page.getByTestId(':drawing-canvas').boundingBox();
    if (!box) throw new Error('There is no canvas');
    return box;
  }

  pages(): Promise<DrawingPage[]> {
    return this.page.evaluate(() => window.bench.pages());
  }

  /** The page on screen. */
  async record(): Promise<FabricData> {
    const index = await this.page.evaluate(() => window.bench.currentPageIndex());
    return (await this.pages())[index]?.fabricData as FabricData;
  }

  colorAt(...place: Place): Promise<number[]> {
    return this.page.evaluate(([x, y]) => {
      const pixels = document.querySelector('canvas')?.getContext('2d')?.getImageData(x, y, 1, 1);
      return [...(pixels?.data ?? [])].slice(0, 3);
    }, place);
  }

  /** What the canvas shows, as a picture. */
  look(): Promise<string> {
    return this.page.evaluate(() => document.querySelector('canvas')?.toDataURL() ?? '');
  }

  /** The part of the canvas's pixels that differ from a picture by more than the softness of an edge. */
  differenceTo(picture: string): Promise<number> {
    return this.page.evaluate(async (source) => {
      const canvas = document.querySelector('canvas') as HTMLCanvasElement;
      const { width, height } = canvas;
      const image = new Image();
      image.src = source;
      await image.decode();
      if (image.width !== width || image.height !== height) return 1;
      const other = new OffscreenCanvas(width, height).getContext('2d');
      other?.drawImage(image, 0, 0);
      const a = canvas.getContext('2d')?.getImageData(0, 0, width, height).data ?? [];
      const b = other?.getImageData(0, 0, width, height).data ?? [];
      let differing = 0;
      for (let pixel = 0; pixel < a.length; pixel += 4) {
        const isSame = [0, 1, 2].every(
          (channel) => Math.abs((a[pixel + channel] ?? 0) - (b[pixel + channel] ?? 0)) < 32,
        );
        if (!isSame) differing++;
      }
      return differing / (width * height);
    }, picture);
  }
}

export const test = base.extend<{ bench: DrawingBench }>({
  viewport: { width: 1280, height: 800 },
  bench: async ({ page, platform }, use) => {
    await use(new DrawingBench(page, `${platform.origin}/bench/drawing.html`));
  },
});
