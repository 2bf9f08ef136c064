/*
 * Helpers for tests that feed pictures and drops to the creative tool and look at what the host
 * received. A File can't pass between the test and the browser, so its content travels as plain
 * data: numbers on the way out of the page, data URLs on the way in, and a new File is built on
 * the other side.
 */
import type { Page } from '@playwright/test';
import type { ObjectRecord } from '../../src/canvas/engine/base/page_record';
import { type PictureForm, pictureFile } from './sample_files';
import { actionsOf, type Tool } from './tool';

/** What is on the page as the host has it, without the rectangle that fixes the page's size. */
export async function objectsOn(tool: Tool): Promise<ObjectRecord[]> {
  return (await tool.record()).objects.filter((object) => !object.orvaneImplicitBounds);
}

export async function autosaveCount({ phone }: Tool): Promise<number> {
  return actionsOf(await phone.messages()).filter((name) => name === 'autosavePagesData').length;
}

/** From now on the host answers so. */
export function answerWith({ page }: Tool, answers: Record<string, unknown>): Promise<void> {
  // The new answers replace the whole earlier set, so an answer that should stay must be given
  // again.
  return page.evaluate((answers) => {
    Object.assign(window.phone?.options ?? {}, { answers });
  }, answers);
}

export async function makePicture(page: Page, ...form: PictureForm) {
  const made = await page.evaluateHandle(pictureFile, form);
  const bytes = await made.evaluate(async (file) => [...new Uint8Array(await file.arrayBuffer())]);
  return new File([new Uint8Array(bytes)], 'picture', { type: form[2] ?? 'image/png' });
}

export async function dataUrlOf(file: File): Promise<string> {
  return `data:${file.type};base64,${Buffer.from(await file.arrayBuffer()).toString('base64')}`;
}

export async function dropFiles({ page }: Tool, ...files: File[]): Promise<void> {
  const dataTransfer = await page.evaluateHandle(
    async (dataUrls) => {
      const transfer = new DataTransfer();
      for (const dataUrl of dataUrls) {
        const bytes = await (await fetch(dataUrl)).blob();
        // The type survives the trip because the data URL carries it and the blob takes it from
        // there; the name doesn't, and each file arrives as 'file'.
        transfer.items.add(new File([bytes], 'file', { type: bytes.type }));
      }
      return transfer;
    },
    await Promise.all(files.map(dataUrlOf)),
  );
  // The event takes the handle, not a copy, so the page's listener gets the very DataTransfer that
  // was filled above.
  await page.getByTestId(':drawing-canvas').dispatchEvent('drop', { dataTransfer });
}

/** A drop of the browser's own, which it acts on if the page doesn't. */
export async function dropFromDesktop(page: Page, place: { x: number; y: number }): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  const items = [{ mimeType: 'text/uri-list', data: page.url() }];
  const data = { items, files: [], dragOperationsMask: 1 };
  for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
    await browser.send('Input.dispatchDragEvent', { type, ...place, data });
  }
}
