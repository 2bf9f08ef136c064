import type { Page } from '@playwright/test';
import type { DrawingPage } from '../../src/canvas/document/drawing_page';
import type { FabricData, ObjectRecord } from '../../src/canvas/engine/base/page_record';
import type { InitialCanvasData } from '../../src/creative_tools/screen/android/initial_canvas_data';
import type { UploadData } from '../../src/creative_tools/screen/saving/upload_records';
import type { Autosave } from '../../stand_in/phone/creative_tool/saved_work';
import type { HostMessage, PhoneOptions } from '../../stand_in/phone/host';
import { test as base, expect, type PhoneUser } from '../phone';

export { expect };

export type Place = [x: number, y: number];

/** The creative tool in the stand-in phone, as a journey uses it. Places are pixels from the canvas's top left corner. */
export class Tool {
  readonly page: Page;

  constructor(readonly phone: PhoneUser) {
    this.page = phone.page;
  }

  /** `data` goes over what the phone answers by itself, also after a restart. */
  async open(data: Partial<InitialCanvasData> = {}, options: PhoneOptions = {}): Promise<void> {
    await this.phone.open('creative_tool', { ...options, tool: { ...options.tool, data } });
    await this.settle();
  }

  /** Starts from these pages as if the host had autosaved them. */
  async resume(pages: DrawingPage[]): Promise<void> {
    await this.page.evaluate(async (pages) => {
      await window.phone?.savedWork.forget();
      await window.phone?.savedWork.set('autosavedPagesDataArray', pages);
    }, pages);
    await this.restart();
  }

  /** As after the system has ended the app: only what the host autosaved is left. */
  async restart(): Promise<void> {
    await this.autosave();
    await this.page.reload();
    await this.settle();
  }

  /** Until the current page is on a canvas that fits its place, and the host has been told all. */
  async settle(): Promise<void> {
    await this.page.evaluate(async () => {
      const isSettled = () => {
        const area = document.querySelector<HTMLElement>('[data-testid=":canvas-area"]');
        const canvas = area?.querySelector('canvas');
        const place = canvas?.closest<HTMLElement>('[aria-label="Creative Canvas"]');
        if (area?.ariaBusy !== 'false' || !canvas || !place) return false;
        const misfit = [
          canvas.offsetWidth - place.offsetWidth,
          canvas.offsetHeight - place.offsetHeight,
        ];
        return misfit.every((pixels) => Math.abs(pixels) <= 1);
      };
      // Reports follow the frame that shows a change.
      for (let calmFrames = 0; calmFrames < 2; ) {
        calmFrames = isSettled() ? calmFrames + 1 : 0;
        await new Promise((shown) => requestAnimationFrame(() => setTimeout(shown)));
      }
    });
  }

  /** Presses the controls one after the other. */
  async press(...testIDs: string[]): Promise<void> {
    for (const testID of testIDs) await this.page.getByTestId(testID).click();
    await this.settle();
  }

  /** Counted from 1. */
  async goToPage(number: number): Promise<void> {
    await this.thumbnail(number).click({ position: { x: 20, y: 15 } });
    await this.settle();
  }

  thumbnail(number: number) {
    return this.page.getByRole('button', { name: `View Page ${number}`, exact: true });
  }

  async usePageMenu(testID: string): Promise<void> {
    await this.page.locator('[data-testid=":page-actions"]:not([aria-disabled=true])').click();
    await this.press(testID);
  }

  /** What the page says to its host because of `act`. */
  async messagesOf(act: () => Promise<unknown>): Promise<HostMessage[]> {
    const { length } = await this.phone.messages();
    await act();
    await this.settle();
    return (await this.phone.messages()).slice(length);
  }

  /** The parameters of every message of that action so far. */
  async sent<Parameters>(action: string): Promise<Parameters[]> {
    const messages = await this.phone.messages();
    return messages.flatMap((message) =>
      message.action === action ? [message.parameters as Parameters] : [],
    );
  }

  /** Presses Done, and returns what the host is handed. */
  async finish(): Promise<UploadData> {
    const handedOver = () => this.sent<{ uploadData: UploadData }>('finishDraftingDrawingItem');
    const { length } = await handedOver();
    await this.page.getByTestId(':green-check').click();
    await expect.poll(handedOver).toHaveLength(length + 1);
    return (await handedOver())[length]?.uploadData as UploadData;
  }

  /** A stroke with the mouse. */
  async draw(...places: Place[]): Promise<void> {
    await this.putPenDown(...places);
    await this.page.mouse.up();
    await this.settle();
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

  /** What the host has kept. */
  autosave(): Promise<Autosave> {
    return this.page.evaluate(async () => {
      // The host takes a message in a moment after it was sent.
      await new Promise((taken) => setTimeout(taken));
      return (await window.phone?.savedWork.read()) ?? {};
    });
  }

  async pages(): Promise<DrawingPage[]> {
    return (await this.autosave()).autosavedPagesDataArray ?? [];
  }

  /** The page on screen, as the host has it. */
  async record(): Promise<FabricData> {
    const { autosavedPagesDataArray: pages = [], autosavedCurrentPageId } = await this.autosave();
    return (pages.find(({ id }) => id === autosavedCurrentPageId) ?? pages[0])
      ?.fabricData as FabricData;
  }

  /** The colour in the middle of a picture. */
  colorOfPicture(address: string | null | undefined): Promise<number[]> {
    return this.page.evaluate(async (address) => {
      const picture = new Image();
      picture.src = address ?? '';
      await picture.decode();
      const context = new OffscreenCanvas(1, 1).getContext('2d');
      context?.drawImage(picture, -picture.width / 2, -picture.height / 2);
      return [...(context?.getImageData(0, 0, 1, 1).data ?? [])].slice(0, 3);
    }, address);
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

export const test = base.extend<{ tool: Tool }>({
  viewport: { width: 1280, height: 800 },
  tool: ({ phone }, use) => use(new Tool(phone)),
});

export const actionsOf = (messages: HostMessage[]) => messages.map(({ action }) => action);

export function pageOf(objects: ObjectRecord[] = [], background = '#ffffff'): DrawingPage {
  const captionData = { text: null, audio: null, audioCaptionDuration: null };
  return { fabricData: { background, objects }, videoData: null, captionData };
}
