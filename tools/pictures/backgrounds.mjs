// Page backgrounds: the tiles that repeat across a page, and the swatches that stand for them in the picker.
import { fill, stroke } from './figures.mjs';
import { Colors, colors as c } from './palette.mjs';
import { circle } from './shapes.mjs';

/** 1 on the lines that begin at these places and are 2 thick, else 0. */
const ruledAt = (place, ...starts) => Number(starts.some((start) => (place - start) >> 1 === 0));

/**
 * Width, height, and how much of the line's colour a pixel has, from 0 to 1. Pages that children saved hold
 * these pictures, so they stay as they are.
 */
export const tiles = {
  lines: [10, 40, (_x, y) => ruledAt(y, 38)],
  graph_paper: [40, 40, (x, y) => ruledAt(x, 38) || ruledAt(y, 38)],
  handwriting_paper: [40, 80, (x, y) => ruledAt(y, 9, 69) || (x >= 10 && x < 30 && ruledAt(y, 39))],
  dots: [30, 30, (x, y) => Math.min(1, Math.max(0, 3.5 - Math.hypot(x - 14.5, y - 14.5)))],
  music: [10, 172, (_x, y) => ruledAt(y, 50, 68, 86, 104, 122)],
};

const ruled = (size, lines) => [
  size,
  size,
  fill(c.white, `M0 0h${size}v${size}H0z`) + stroke(c.line, size / 30, lines),
];

const across = (size, places) => places.map((y) => `M0 ${y}h${size}`).join('');
const down = (size, places) => places.map((x) => `M${x} 0v${size}`).join('');

const gradient = (...stops) => {
  const marks = stops.map(([color, at]) => `<stop offset="${at}" stop-color="${color}"/>`).join('');
  const colors = `<linearGradient id="a" x2="0" y2="1">${marks}</linearGradient>`;
  return [90, 90, colors + fill('url(#a)', 'M0 0h90v90H0z')];
};

export const swatches = {
  lines_icon: ruled(90, across(90, [15, 35, 55, 75])),
  graph_paper_icon: ruled(100, across(100, [10, 30, 50, 70, 90]) + down(100, [10, 30, 50, 70, 90])),
  handwriting_paper_icon: ruled(
    100,
    `${across(100, [8, 42, 58, 92])}M5 25h10m10 0h10m10 0h10m10 0h10m10 0h10M5 75h10m10 0h10m10 0h10m10 0h10m10 0h10`,
  ),
  dots_icon: [
    90,
    90,
    fill(c.white, 'M0 0h90v90H0z') +
      fill(
        c.line,
        [9, 27, 45, 63, 81]
          .flatMap((x) => [9, 27, 45, 63, 81].map((y) => circle(x, y, 3.5)))
          .join(''),
      ),
  ],
  music_icon: ruled(164, across(164, [15, 28, 41, 54, 67, 97, 110, 123, 136, 149])),
  galaxy_gradient_icon: gradient([Colors.galaxyGradientTop, 0], [Colors.galaxyGradientBottom, 1]),
  ocean_gradient_icon: gradient([Colors.oceanGradientTop, 0], [Colors.oceanGradientBottom, 1]),
  calm_gradient_icon: gradient([Colors.calmGradientTop, 0], [Colors.calmGradientBottom, 1]),
  sunset_gradient_icon: gradient([Colors.sunsetGradientTop, 0], [Colors.sunsetGradientBottom, 1]),
  peach_gradient_icon: gradient([Colors.peachyGradientTop, 0], [Colors.peachyGradientBottom, 1]),
  rainbow_gradient_icon: gradient(
    [Colors.rainbowGradientRed, 0.16],
    [Colors.rainbowGradientOrange, 0.32],
    [Colors.rainBowGradientYellow, 0.44],
    [Colors.rainbowGradientGreen, 0.6],
    [Colors.rainbowGradientBlue, 0.76],
    [Colors.rainbowGradientPurple, 0.92],
  ),
};
