/*
 * Draws labels and reads pixels back: first the background and border at a corner and an edge,
 * then whether a changed property shows on a page without further help.
 */
import { Textbox } from 'fabric';
import { beforeAll, expect, test } from 'vitest';
import { countDifferences, openPage } from '../../../../tests/drawn_page';
import { OrvaneFabricExtensions } from '../orvane_fabric_extensions';

beforeAll(() => OrvaneFabricExtensions.initialize());

const CLEAR = [0, 0, 0, 0];
const BLACK = [0, 0, 0, 255];
const BLUE = [0, 0, 255, 255];
const YELLOW = [255, 255, 0, 255];

test.each([
  { what: 'a background', look: {}, corner: YELLOW, edge: YELLOW },
  { what: 'round corners', look: { textboxBorderRadius: 16 }, corner: CLEAR, edge: YELLOW },
  {
    what: 'a border without a colour',
    look: { textboxBorderWidth: 6 },
    corner: BLACK,
    edge: BLACK,
  },
  {
    what: 'a round border',
    look: { textboxBorderColor: 'blue', textboxBorderWidth: 6, textboxBorderRadius: 16 },
    corner: CLEAR,
    edge: BLUE,
  },
])('draws $what', ({ look, corner, edge }) => {
  // Without text the label is just as high as its minimum, 80.
  const label = new Textbox('', { width: 100, minHeight: 80, backgroundColor: 'yellow', ...look });
  const picture = label.toCanvasElement();
  // The picture may be larger than the label, so half of the surplus is skipped. One pixel further
  // in is still on the border, which reaches 3 inwards when it is 6 wide.
  const inside = (picture.width - 100) / 2 + 1;
  const colorAt = (x: number, y: number) => [
    ...(picture.getContext('2d')?.getImageData(x, y, 1, 1).data ?? []),
  ];
  expect(colorAt(inside, inside)).toEqual(corner);
  expect(colorAt(picture.width / 2, inside)).toEqual(edge);
});

test.each([
  { minHeight: 300 },
  { minHorizontalTextPadding: 80 },
  { textboxBorderWidth: 9 },
  { textboxBorderRadius: 30 },
])('shows a change of %o at once', async (change) => {
  const page = openPage();
  // Text at the left moves with its horizontal padding, while centred text would stay where it is.
  const label = new Textbox('label', { width: 300, backgroundColor: 'yellow', textAlign: 'left' });
  page.canvas.add(label);
  page.canvas.renderAll();
  const before = page.pixels();
  label.set(change);
  page.canvas.renderAll();
  expect(countDifferences(before, page.pixels())).toBeGreaterThan(20);
  const shown = page.pixels();
  // Forces the cached picture to be drawn anew. If that alters no pixel, the change alone had
  // already brought everything up to date.
  label.set('dirty', true);
  page.canvas.renderAll();
  expect(countDifferences(shown, page.pixels())).toBe(0);
  await page.close();
});
