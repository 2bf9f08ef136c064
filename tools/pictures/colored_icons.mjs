// The icons of more than one colour, also on the grid of 90 x 90, and the pointer.
import { badge, fill, person, put, stroke } from './figures.mjs';
import { colors as c } from './palette.mjs';
import { box, circle } from './shapes.mjs';

const checkmark = 'M22 47l16 16 31-34';

const envelope = (mark, color) =>
  fill(c.white, box(7, 15, 70, 52, 8)) +
  stroke(c.blue, 7, `${box(7, 15, 70, 52, 8)}M10 21l32 26 32-26`) +
  put(66, 64, badge(mark, color), { scale: 0.3 });

const twoBubbles = (color) =>
  fill(color, 'M11 19a8 8 0 0 1 8-8h38a8 8 0 0 1 8 8v22a8 8 0 0 1-8 8H31L18 61V49a8 8 0 0 1-7-8z') +
  stroke(color, 7, 'M65 30h7a7 7 0 0 1 7 7v23a7 7 0 0 1-7 7v12L60 67H41');

const hand = [
  box(44, 10, 26, 110, 13),
  box(66, 66, 24, 60, 12),
  box(86, 76, 24, 54, 12),
  'M44 92L29 78a12 12 0 0 0-18 17l30 41a34 34 0 0 0 27 14h9a33 33 0 0 0 33-33v-18z',
];
const cuff = box(50, 138, 58, 34, 8);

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
    fill(c.white, circle(66, 22, 18)) +
    fill(c.red, circle(66, 22, 14)),
  students_in_class:
    put(24, 34, person('mira', c.orange), { scale: 0.25 }) +
    put(66, 34, person('tom', c.green), { scale: 0.25 }) +
    put(45, 48, person('zola', c.yellow), { scale: 0.27 }),
};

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
    stroke(c.darkBlue, 4, 'M68 76v26M88 84v20'),
];

export const bubbles = {
  messages: [90, 90, twoBubbles(c.ink)],
  messages_white: [90, 90, twoBubbles(c.white)],
};
