// Coloured pencils for the browser's canvas: lines that waver and fills that are hatched.

const STEP = 14;

let seed = 1;
/**
 * Unlike Math.random, this can be started again. Each call moves the shared seed on, so one more
 * stroke changes all the wavering after it on the page.
 */
const random = () => {
  seed = (seed * 16807) % 2147483647;
  return seed / 2147483647;
};
const waver = (by) => (random() - 0.5) * 2 * by;

/** The same lines each time a page is drawn. */
export function sharpen() {
  seed = 1;
}

/** Follows a path as a hand does. */
function trace(pen, shape, by) {
  const path = document.createElementNS('http://www.w3.org/2000/svg', 'path');
  // Each part that starts with a capital M is followed by itself; otherwise the pen would draw a
  // line across the gap between two parts.
  for (const part of shape.split(/(?=M)/)) {
    path.setAttribute('d', part);
    const length = path.getTotalLength();
    const steps = Math.max(2, Math.round(length / STEP));
    for (let step = 0; step <= steps; step++) {
      const { x, y } = path.getPointAtLength((length * step) / steps);
      pen[step ? 'lineTo' : 'moveTo'](x + waver(by), y + waver(by));
    }
  }
}

export function line(pen, shape, color = '#3b3b46', width = 7) {
  pen.save();
  Object.assign(pen, {
    strokeStyle: color,
    lineCap: 'round',
    lineJoin: 'round',
    globalAlpha: 0.85,
  });
  // Two passes, the second at half the width and wavering more, so the strokes don't quite meet.
  for (const [share, by] of [
    [1, 1.2],
    [0.5, 2.2],
  ]) {
    pen.lineWidth = width * share;
    pen.beginPath();
    trace(pen, shape, by);
    pen.stroke();
  }
  pen.restore();
}

/** Fills a shape with strokes in one direction, over a thin wash of the same colour. */
export function fill(pen, shape, color, { angle = -35, stroke = 13 } = {}) {
  // Hatching spreads 1100 to either side of 800,600. The corners of a 1600 by 1200 page are 1000
  // away, so they are reached at any angle.
  const reach = 2200;
  pen.save();
  pen.clip(new Path2D(shape));
  Object.assign(pen, { fillStyle: color, strokeStyle: color, lineCap: 'round' });
  pen.globalAlpha = 0.45;
  pen.fillRect(-reach, -reach, 2 * reach, 2 * reach);
  pen.translate(800, 600);
  pen.rotate((angle * Math.PI) / 180);
  for (let y = -reach / 2; y < reach / 2; y += stroke) {
    pen.globalAlpha = 0.45 + random() * 0.35;
    // Widths run from 0.75 to 1.15 of the spacing, so some strokes overlap and others let the wash
    // show.
    pen.lineWidth = stroke * (0.75 + random() * 0.4);
    pen.beginPath();
    pen.moveTo(-reach, y + waver(5));
    pen.lineTo(reach, y + waver(5));
    pen.stroke();
  }
  pen.restore();
}

/** A filled shape with its outline. */
export function draw(pen, shape, color, options) {
  fill(pen, shape, color, options);
  line(pen, shape, options?.outline ?? shade(color), options?.width ?? 6);
}

export function write(
  pen,
  text,
  x,
  y,
  { size = 54, color = '#3b3b46', font = 'Quicksand', align = 'left', angle = 0 } = {},
) {
  pen.save();
  pen.translate(x, y);
  pen.rotate((angle * Math.PI) / 180);
  Object.assign(pen, { font: `700 ${size}px ${font}`, fillStyle: color, textAlign: align });
  for (const [index, words] of text.split('\n').entries())
    pen.fillText(words, 0, index * size * 1.25);
  pen.restore();
}

/**
 * Two half circles, because an SVG arc that ends where it starts draws nothing.
 */
export const circle = (x, y, r) =>
  `M${x - r} ${y}a${r} ${r} 0 1 1 ${2 * r} 0a${r} ${r} 0 1 1 ${-2 * r} 0z`;

export const ellipse = (x, y, rx, ry, turn = 0) => {
  const radians = (turn * Math.PI) / 180;
  const [dx, dy] = [rx * Math.cos(radians), rx * Math.sin(radians)];
  return `M${x - dx} ${y - dy}A${rx} ${ry} ${turn} 1 1 ${x + dx} ${y + dy}A${rx} ${ry} ${turn} 1 1 ${x - dx} ${y - dy}z`;
};

/** The colour, darker. */
function shade(color) {
  // Takes 62% of each channel: #dd6840 becomes rgb(137 64 40).
  const parts = color.match(/\w\w/g).map((part) => Math.round(Number.parseInt(part, 16) * 0.62));
  return `rgb(${parts.join(' ')})`;
}
