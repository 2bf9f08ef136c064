/*
 * Checks the size and the line breaks of labels that are made without a canvas, once the
 * extensions have changed how a Textbox is laid out.
 */
import { Textbox } from 'fabric';
import { beforeAll, expect, test } from 'vitest';
import { OrvaneFabricExtensions } from '../orvane_fabric_extensions';

beforeAll(() => OrvaneFabricExtensions.initialize());

/**
 * The height of a single line at font size 40: 45.2, or 65.2 with the padding of 10 above and
 * below. Of two lines the first also has the line spacing of 1.16, hence the factor 2.16.
 */
const LINE = 40 * 1.13;

test.each([
  { what: 'one line', text: 'Hi', options: {}, height: LINE + 20 },
  { what: 'two lines', text: 'Hi\nyou', options: {}, height: LINE * 2.16 + 20 },
  { what: 'a label pulled higher', text: 'Hi', options: { minHeight: 100 }, height: 100 },
  {
    what: 'a label pulled lower than its text',
    text: 'Hi',
    options: { minHeight: 30 },
    height: 65.2,
  },
])('$what is $height high', ({ text, options, height }) => {
  const label = new Textbox(text, { width: 300, fontSize: 40, ...options });
  expect(label.height).toBeCloseTo(height);
  expect(label.set('minHeight', 200).height).toBe(200);
});

test('lines break within the padding, whatever the widest word is', () => {
  const text = 'a wwwwwww iii iii iii iii iii iii iii iii';
  const label = new Textbox(text, { fontSize: 20, width: 170 });
  expect(label.textLines.length).toBeGreaterThan(2);
  const widths = label.textLines.map((_line, index) => label.getLineWidth(index));
  // A width of 170 less 20 on either side.
  expect(Math.max(...widths)).toBeLessThanOrEqual(130);
  expect(label.width).toBe(170);
});

test('a calculated width holds each line in one piece', () => {
  const label = new Textbox('The longest line of all\nand a short one', { width: 60 });
  label.set('width', 'calculate');
  expect(label.textLines).toHaveLength(2);
  const textWidth = label.calcTextWidth();
  // Twice the padding of 20, and 1 to spare; with 5 extra it is 2 * 25 + 1 = 51.
  expect(label.width).toBe(textWidth + 41);
  label.set({ initialExtraHorizontalTextPadding: 5, width: 'calculate' });
  expect(label.width).toBe(textWidth + 51);
});
