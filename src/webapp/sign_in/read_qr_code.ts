import decodeQR, { type FinderPoint, type FinderPoints, type Image } from 'qr/decode.js';

/** Between the centres of two of the code's corner marks, in a straightened picture. */
const SPAN = 160;
/** What lies beyond them, half a mark and the white border, is widest in the shortest code. */
const MARGIN = 0.55 * SPAN;
const SIDE = SPAN + 2 * MARGIN;

/**
 * Returns nothing if the picture holds no code that can be read. A short code has no mark by which the
 * decoder could tell a slant, so one that it can't read is straightened and tried again.
 */
export function readQrCode(picture: Image): string | undefined {
  let marks: FinderPoints | undefined;
  const pointsOnDetect = (points: FinderPoints) => {
    marks = points;
  };
  const text = decode(picture, { pointsOnDetect });
  return text ?? (marks && decode(straighten(picture, marks)));
}

function decode(...given: Parameters<typeof decodeQR>): string | undefined {
  try {
    return decodeQR(...given);
  } catch {
    // That is how the decoder says that it found no code.
    return undefined;
  }
}

/**
 * A point in homogeneous coordinates, whose last is its distance from the camera but for a factor: the
 * area of a module falls with the third power of it.
 */
function project({ x, y, moduleSize }: FinderPoint) {
  const depth = moduleSize ** (-2 / 3);
  return { x: x * depth, y: y * depth, depth };
}

/** In homogeneous coordinates a slanted square is a parallelogram, of which the marks are three corners. */
function straighten({ width, height, data }: Image, marks: FinderPoints): Image {
  const [origin, right, below] = [project(marks.tl), project(marks.tr), project(marks.bl)];
  const from = new Uint32Array(data.buffer);
  const to = new Uint32Array(SIDE * SIDE).fill(0xffffffff);
  for (let row = 0; row < SIDE; row++) {
    for (let column = 0; column < SIDE; column++) {
      const u = (column - MARGIN) / SPAN;
      const v = (row - MARGIN) / SPAN;
      const at = (axis: keyof typeof origin) =>
        origin[axis] + u * (right[axis] - origin[axis]) + v * (below[axis] - origin[axis]);
      const x = Math.floor(at('x') / at('depth'));
      const y = Math.floor(at('y') / at('depth'));
      const isInside = x >= 0 && x < width && y >= 0 && y < height;
      if (isInside) to[row * SIDE + column] = from[y * width + x] as number;
    }
  }
  return { width: SIDE, height: SIDE, data: new Uint8ClampedArray(to.buffer) };
}
