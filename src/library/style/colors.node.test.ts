/*
 * Checks the colour functions through their public texts: what parses and what throws, what
 * happens to alpha, and the numbers that come out of Lab. The last test calls the two Lab
 * conversions directly, to show that one undoes the other.
 */
import { expect, test } from 'vitest';
import { LabColor } from './color_utils';
import { Colors, ColorUtils } from './colors';

test('accepted texts are rewritten in one form, others refused', () => {
  const texts = {
    '#abc': 'rgba(170, 187, 204, 1)',
    ABC: 'rgba(170, 187, 204, 1)',
    '#f142f4': 'rgba(241, 66, 244, 1)',
    'RGB ( 1 ,2, 3 ) ': 'rgba(1, 2, 3, 1)',
    'rgba(255,255,255, 0.20)': 'rgba(255, 255, 255, 0.2)',
    'rgba(1, 2, 3, 0)': 'rgba(1, 2, 3, 0)',
    'rgba(1, 2, 3, .)': 'rgba(1, 2, 3, 1)',
  };
  for (const [text, rgba] of Object.entries(texts)) {
    expect(ColorUtils.toRgbaString(text), text).toBe(rgba);
  }
  // In turn: four digits, a colour name, a percentage, a minus sign, rgba without its alpha, and
  // no text at all.
  for (const text of ['#abcd', 'white', 'rgb(10%, 0, 0)', 'rgb(-1, 0, 0)', 'rgba(1, 2, 3)', '']) {
    expect(() => ColorUtils.toRgbaString(text), text).toThrow(
      `Unable to parse color from string ${text}`,
    );
  }
});

test('alpha is read and changed; lightness gives alpha 1', () => {
  expect(ColorUtils.setAlpha(Colors.alert, 0.5)).toBe('rgba(213, 1, 1, 0.5)');
  expect(ColorUtils.getAlpha(Colors.transparentBlack20)).toBe(0.2);
  expect(ColorUtils.getLightness(Colors.white)).toBeCloseTo(1, 6);
  expect(ColorUtils.setLightness(Colors.white, 0.9)).toBe('rgba(226, 226, 226, 1)');
  // Same result as for opaque white: the 0.5 is lost in Lab.
  expect(ColorUtils.setLightness('rgba(255, 255, 255, 0.5)', 0.9)).toBe('rgba(226, 226, 226, 1)');
  expect(ColorUtils.lighten('#f00', 0.5)).toBe('rgba(166, 0, 0, 1)');
});

test('the distance is weighted by its first colour', () => {
  expect(ColorUtils.distance(Colors.white, Colors.trueBlack)).toBeCloseTo(100, 5);
  expect(ColorUtils.distance('#f00', '#00f')).toBeCloseTo(70.58, 1);
  // The same two colours as above with blue now the reference, given as the bytes of a pixel:
  // 61.24 instead of 70.58.
  expect(ColorUtils.distance(new Uint8ClampedArray([0, 0, 255, 255]), '#f00')).toBeCloseTo(
    61.24,
    1,
  );
});

test('bytes survive the way through Lab', () => {
  // Steps of 15 hit both 0 and 255, which gives 18 values a channel and 5832 colours.
  for (let r = 0; r < 256; r += 15) {
    for (let g = 0; g < 256; g += 15) {
      for (let b = 0; b < 256; b += 15) {
        expect(LabColor.lab2rgb(LabColor.rgb2lab([r, g, b]))).toEqual([r, g, b]);
      }
    }
  }
});
