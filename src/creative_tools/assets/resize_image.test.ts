/*
 * Checks in a real decoder that photos come out upright, within the size limit and without an EXIF
 * orientation. Sample pictures have four coloured quarters, and look() sums up a result as its
 * size and those colours, so that a wrong turn or mirroring shows as a different string.
 */
import { expect, it } from 'vitest';
import { pictureFile, withOrientation } from '../../../tests/creative_tool/sample_files';
import { readFileAsDataUrl } from '../../basics/file_contents';
import { get_image_orientation } from './get_image_orientation';
import { resizeImageAsset } from './resize_image';

/** The size and the colours of the quarters, row by row. */
async function look(file: File) {
  const picture = await createImageBitmap(file);
  const context = new OffscreenCanvas(2, 2).getContext('2d') as OffscreenCanvasRenderingContext2D;
  context.drawImage(picture, 0, 0, 2, 2);
  const { data } = context.getImageData(0, 0, 2, 2);
  // Each pixel of the 2x2 copy stands for a quarter and takes four bytes, hence these offsets. Red
  // with green reads as Y, neither as B; the threshold of 127 leaves room for JPEG losses.
  const quarters = [0, 4, 8, 12].map((at) => {
    const [red, green] = [...data.slice(at, at + 2)].map((value) => value > 127);
    return red ? (green ? 'Y' : 'R') : green ? 'G' : 'B';
  });
  return `${picture.width}x${picture.height} ${quarters.join('')}`;
}

// With a limit of 200, 400x300 becomes 200x150, and orientations 5 to 8 swap the sides.
// Orientation 6 is a quarter turn clockwise: RG over BY becomes BR over YG.
it.each([
  [1, '200x150 RGBY', {}],
  [2, '200x150 GRYB', {}],
  [3, '200x150 YBGR', { isLittleEndian: true }],
  [4, '200x150 BYRG', {}],
  [5, '150x200 RBGY', {}],
  [6, '150x200 BRYG', { hasXmpFirst: true }],
  [7, '150x200 YGBR', {}],
  [8, '150x200 GYRB', { isLittleEndian: true }],
])(
  'stands a photo of orientation %i upright, within the limit',
  async (orientation, seen, form) => {
    const photo = withOrientation(await pictureFile([400, 300, 'image/jpeg']), orientation, form);
    expect(await get_image_orientation(photo)).toBe(orientation);
    const dataUrl = await readFileAsDataUrl(photo);
    const { file, mimeType } = await resizeImageAsset(dataUrl, 'photo', orientation, 200);
    expect(await look(file)).toBe(seen);
    expect(mimeType).toBe('image/jpeg');
    await expect(get_image_orientation(file), 'turned in its pixels').rejects.toThrow();
  },
);

it('leaves a picture that fits as it is, and never enlarges one that it turns', async () => {
  const dataUrl = await readFileAsDataUrl(await pictureFile([100, 80]));
  expect(await resizeImageAsset(dataUrl)).toMatchObject({ dataUrl, mimeType: 'image/png' });
  // The default limit is far above 100, so the turned picture must keep its size with the sides
  // swapped.
  const turned = withOrientation(await pictureFile([100, 80, 'image/jpeg']), 6);
  const { file } = await resizeImageAsset(await readFileAsDataUrl(turned), 'photo', 6);
  expect(await look(file)).toBe('80x100 BRYG');
});
