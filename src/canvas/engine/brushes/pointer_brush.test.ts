/*
 * Moves the mouse with the pointer in hand and checks that its picture follows the finger, in a
 * size that suits the canvas, and leaves nothing behind.
 */
import { expect, test, vi } from 'vitest';
import { openPage } from '../../../../tests/drawn_page';
import { mouse } from '../../../../tests/page_input';

// A box is the finger's place less its offset in the picture, then width and 1.5 × width: 400 - 30
// = 370 and 300 - 55 = 245. The limits are exclusive, so 768 already gets the middle size.
test.each([
  { canvasWidth: 800, box: [370, 245, 70, 105] },
  { canvasWidth: 768, box: [375, 252, 55, 82.5] },
  { canvasWidth: 511, box: [380, 257, 35, 52.5] },
])(
  'a pointer shows on a canvas of $canvasWidth pixels while the finger is down',
  async ({ canvasWidth, box }) => {
    const page = openPage({ width: canvasWidth });
    const { contextTop } = page.canvas;
    const alphaUnderFinger = () => contextTop.getImageData(400, 290, 1, 1).data[3];
    const before = page.saved();
    const rendered = vi.fn();
    page.canvas.on('orvaneBrush:render', rendered);
    page.takePointer();
    // An image that hasn't loaded yet would draw nothing.
    await Reflect.get(page.canvas.freeDrawingBrush as object, 'picture').decode();
    const drawImage = vi.spyOn(contextTop, 'drawImage');
    await mouse.move({ x: 300, y: 200 });
    await mouse.down({ x: 300, y: 200 });
    await mouse.drag({ x: 400, y: 300 });
    expect(drawImage).toHaveBeenLastCalledWith(expect.any(HTMLImageElement), ...box);
    // Once for the press and once for the drag; the move before the press shows nothing.
    expect(rendered).toHaveBeenCalledTimes(2);
    expect(alphaUnderFinger()).toBe(255);
    await mouse.up({ x: 400, y: 300 });
    expect(alphaUnderFinger()).toBe(0);
    expect(page.saved()).toEqual(before);
    await page.close();
  },
);
