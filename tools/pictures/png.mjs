// Writes PNG pictures of few colours, far smaller than a browser's own.
import { crc32, deflateSync } from 'node:zlib';

const MOST_COLORS = 32;

/** Red, green, blue and alpha of a pixel, as the browser packs them into one number. */
const channelsOf = (pixel) => [pixel & 255, (pixel >> 8) & 255, (pixel >> 16) & 255, pixel >>> 24];

/**
 * Keeps the colours used most; the others, all on the soft edges of shapes, take the nearest of them. Packed
 * with level 0, the same pixels give the same file on every machine.
 */
export function encodePng(width, height, pixels, level = 9) {
  const { palette, indices } = choosePalette(pixels);
  const depth = [1, 2, 4, 8].find((bits) => palette.length <= 2 ** bits);
  const rowLength = 1 + Math.ceil((width * depth) / 8);
  const rows = Buffer.alloc(rowLength * height);
  pixels.forEach((pixel, at) => {
    const bit = (at % width) * depth;
    const byte = Math.floor(at / width) * rowLength + 1 + (bit >> 3);
    rows[byte] |= indices.get(pixel) << (8 - depth - (bit % 8));
  });
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([depth, 3], 8);
  const isOpaque = palette.every(([, , , alpha]) => alpha === 255);
  return Buffer.concat([
    Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]),
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from(palette.flatMap((color) => color.slice(0, 3)))),
    isOpaque ? Buffer.alloc(0) : chunk('tRNS', Buffer.from(palette.map((color) => color[3]))),
    chunk('IDAT', deflateSync(rows, { level })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

function choosePalette(pixels) {
  const counts = new Map();
  for (const pixel of pixels) counts.set(pixel, (counts.get(pixel) ?? 0) + 1);
  const byUse = [...counts.keys()].sort((a, b) => counts.get(b) - counts.get(a));
  const palette = byUse.slice(0, MOST_COLORS).map(channelsOf);
  return { palette, indices: new Map(byUse.map((pixel) => [pixel, nearest(palette, pixel)])) };
}

function nearest(palette, pixel) {
  const channels = channelsOf(pixel);
  const distances = palette.map((color) =>
    color.reduce((sum, value, index) => sum + (value - channels[index]) ** 2, 0),
  );
  return distances.indexOf(Math.min(...distances));
}

function chunk(name, data) {
  const body = Buffer.concat([Buffer.from(name), data]);
  const ends = Buffer.alloc(8);
  ends.writeUInt32BE(data.length, 0);
  ends.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([ends.subarray(0, 4), body, ends.subarray(4)]);
}
