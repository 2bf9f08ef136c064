/*
 * Holds each listed group of pictures to a fixed count, then loads its entries one after another
 * and compares their decoded size and the start of their address. Adding or removing a picture
 * means changing the count in the table below.
 */
import { expect, test } from 'vitest';
import { Images } from './images';

/**
 * A size here wins over the group's. A key with neither is compared with its own natural size, so
 * only its decoding is tested.
 */
const SIZES: Record<string, [number, number]> = {
  delete_black: [70, 88],
  delete_white: [70, 88],
  three_dots_black: [90, 19],
  three_dots_white: [90, 19],
  pointer_tool_blue: [125, 181],
  transparent_1x1: [1, 1],
  delete_post: [753, 753],
  no_image: [753, 753],
  draw_plus_voice: [1809, 576],
  music: [10, 172],
  graph_paper_icon: [100, 100],
  handwriting_paper_icon: [100, 100],
  music_icon: [164, 164],
};

/** Saved in pages, uploaded, or drawn on the canvas: these must be pixels. */
const PIXELS =
  /^(lines|graph_paper|handwriting_paper|dots|music|no_image|rotate90_black_v2|pointer_tool_blue)$/;

test.each([
  ['Icons', 86, [90, 90]],
  ['Graphics', 10, [750, 753]],
  ['Backgrounds', 16, undefined],
  ['Shapes', 2, undefined],
  ['EmptyStates', 3, undefined],
] as const)(
  'every picture of %s stands in the page and decodes at its size',
  async (group, count, size) => {
    const entries = Object.entries<string>(Images[group]);
    expect(entries).toHaveLength(count);
    for (const [key, source] of entries) {
      const image = new Image();
      image.src = source;
      await image.decode();
      const expected = SIZES[key] ?? size ?? [image.naturalWidth, image.naturalHeight];
      expect([image.naturalWidth, image.naturalHeight], key).toEqual(expected);
      const type = PIXELS.test(key) ? 'png' : 'svg+xml';
      // The longer prefix, for SVG, has 26 characters, so 30 hold it and a failure doesn't print a
      // whole picture.
      expect(source.slice(0, 30), key).toContain(`data:image/${type};base64,`);
    }
  },
);
