// The icons of more than one colour, also on the grid of 90 x 90, and the pointer.
import { badge, fill, person, put, stroke } from './figures.mjs';
import { colors as c } from './palette.mjs';
import { box, circle } from './shapes.mjs';

/**
 * Path data without a colour, so that two icons can draw it in white on green and in green on pale
 * green.
 */
const checkmark = 'M22 47l16 16 31-34';

/**
 * The badge is 150 across, so at a scale of 0.3 it is 45 wide around 66, 64 and covers the
 * envelope's lower right corner. It comes last because later shapes lie on top.
 */
const envelope = (mark, color) =>
  fill(c.white, box(7, 15, 70, 52, 8)) +
  stroke(c.blue, 7, `${box(7, 15, 70, 52, 8)}M10 21l32 26 32-26`) +
  put(66, 64, badge(mark, color), { scale: 0.3 });

const twoBubbles = (color) =>
  `<path fill="${color}" stroke="${color}" stroke-width="6" d="M17 12h34a7 7 0 0 1 7 7v19a7 7 0 0 1-7 7H31L18 57V45h-1a7 7 0 0 1-7-7V19a7 7 0 0 1 7-7z"/>` +
  stroke(color, 7, 'M73 29a8 8 0 0 1 8 8v22a8 8 0 0 1-8 8h-5v12L55 67H43a8 8 0 0 1-8-8');

/**
 * These parts overlap: the first ends at x 68 and the second begins at 65. The pointer strokes
 * them all in white before it fills any, so the fills hide the inner edges and only the outer 8 of
 * the 16 wide stroke shows.
 */
const hand = [
  box(42, 10, 26, 110, 13),
  box(65, 64, 24, 60, 12),
  box(86, 74, 24, 54, 12),
  box(42, 88, 68, 58, 29),
  'M10 95a12 12 0 0 1 18-17l44 46-18 17z',
];
/**
 * Begins at y 138, above the hand's lower edge at 146, so no gap opens between them.
 */
const cuff = box(48, 138, 56, 34, 8);

const icons = {
  checkmark_fill_green: fill(c.green, circle(45, 45, 40)) + stroke(c.white, 9, checkmark),
  green_check: fill(c.paleGreen, circle(45, 45, 40)) + stroke(c.green, 9, checkmark),
  green_check_no_bg: stroke(c.green, 10, 'M13 47l22 22 42-46'),
  error_exclamation:
    fill(c.red, circle(45, 45, 40)) +
    stroke(c.white, 10, 'M45 24v24') +
    fill(c.white, circle(45, 66, 6)),
  family_invite_sent: envelope('check', c.green),
  family_invite_declined: envelope('x', c.slate),
  family_invite_error: envelope('exclamation', c.red),
  notification:
    fill(c.orange, circle(43, 73, 10)) +
    fill(
      c.yellow,
      'M43 8a7 7 0 0 1 7 7v2a25 25 0 0 1 18 24v16l7 9a4 4 0 0 1-3 7H14a4 4 0 0 1-3-7l7-9V41a25 25 0 0 1 18-24v-2a7 7 0 0 1 7-7z',
    ) +
    fill(c.white, circle(67, 25, 17)) +
    fill(c.red, circle(67, 25, 13)),
  students_in_class:
    put(24, 36, person('mira', c.orange), { scale: 0.31 }) +
    put(66, 36, person('tom', c.green), { scale: 0.31 }) +
    put(45, 58, person('zola', c.yellow), { scale: 0.28 }),
};

/**
 * Adds the width and height, so each entry has the same form as the pointer: width, height,
 * shapes.
 */
export const coloredIcons = Object.fromEntries(
  Object.entries(icons).map(([key, shapes]) => [key, [90, 90, shapes]]),
);

/** Its finger points up beside the child's own, with an edge that shows on any picture. */
export const pointer = [
  125,
  181,
  stroke(c.white, 16, cuff + hand.join('')) +
    fill(c.darkBlue, cuff) +
    hand.map((part) => fill(c.blue, part)).join('') +
    stroke(c.darkBlue, 4, 'M67 77v27M88 87v17'),
];

export const bubbles = {
  messages: [90, 90, twoBubbles(c.ink)],
  messages_white: [90, 90, twoBubbles(c.white)],
};
