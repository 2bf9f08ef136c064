// What the large pictures are made of: flat shapes, and things with a face. Each is drawn around 0, 0.
import { drawings } from './icons.mjs';
import { colors as c } from './palette.mjs';
import { box, circle, rays, star } from './shapes.mjs';

export const fill = (color, data) => `<path fill="${color}" d="${data}"/>`;

/**
 * Without `fill="none"` SVG would fill the path in black.
 */
export const stroke = (color, width, data) =>
  `<path fill="none" stroke="${color}" stroke-width="${width}" d="${data}"/>`;

/**
 * SVG applies the transforms from right to left: the drawing is scaled, then turned, both around
 * its own 0, 0, and that point then lands at x, y. A face about 110 wide at a scale of 0.85 comes
 * out about 94 wide. The scale also changes the width of strokes.
 */
export const put = (x, y, drawing, { angle = 0, scale = 1 } = {}) => {
  const turned = angle ? `rotate(${angle})` : '';
  const scaled = scale === 1 ? '' : `scale(${scale})`;
  return `<g transform="translate(${x} ${y})${turned}${scaled}">${drawing}</g>`;
};

/**
 * Functions, because the mouth takes the same colour as the eyes, which `face` learns only when it
 * is called. A new mood needs an entry here, or `face` fails on it.
 */
const MOUTHS = {
  happy: (color) => stroke(color, 7, 'M-17 12a18 16 0 0 0 34 0'),
  laughing: (color) => fill(color, 'M-20 10h40a20 20 0 0 1-40 0z'),
  // The second and third strokes are brows, with their inner ends raised from y -28 to -36.
  worried: (color) => stroke(color, 7, 'M-13 22a14 12 0 0 1 26 0M-44-28l16-8M44-28l-16-8'),
};

/** Two eyes, a mouth and red cheeks, about 110 wide. */
export const face = (mood = 'happy', color = c.ink) =>
  fill(c.pink, circle(-46, 10, 10) + circle(46, 10, 10)) +
  fill(color, circle(-28, -8, 7) + circle(28, -8, 7)) +
  MOUTHS[mood](color);

/** A sheet of paper, 260 x 330, with what stands on it. */
export const sheet = (content, color = c.white) =>
  fill(c.line, box(-133, -168, 272, 346, 25)) +
  fill(color, box(-130, -165, 260, 330, 22)) +
  content;

/** One of the icons in a round mark, 150 across. */
export const badge = (icon, color) =>
  fill(c.white, circle(0, 0, 75)) +
  fill(color, circle(0, 0, 64)) +
  `<g transform="scale(1.1)translate(-45-45)" color="#fff" fill="none" stroke="#fff" stroke-width="8">${drawings[icon]}</g>`;

export const sparkles = (...places) =>
  places.map(([x, y, size]) => fill(c.yellow, star(x, y, size, 4))).join('');

export const sun = stroke(c.yellow, 10, rays(0, 0, 8, 44, 58)) + fill(c.yellow, circle(0, 0, 32));

/**
 * The roof's lower edge and the top of the walls meet at y -10, and the door stands on the walls'
 * lower edge at 60.
 */
export const house =
  fill(c.orange, 'M-62-10L0-62 62-10z') +
  fill(c.paleYellow, 'M-46-10h92v70h-92z') +
  fill(c.blue, 'M-14 60v-38a14 14 0 0 1 28 0v38z');

/**
 * The stem starts at 0, 0 and is drawn first, so the blossom covers its upper end.
 */
export const flower =
  stroke(c.green, 9, 'M0 0v62M0 44q20 0 26-18') +
  stroke(c.orange, 26, rays(0, 0, 5, 18, 20, -90)) +
  fill(c.yellow, circle(0, 0, 12));

export const rainbow = [c.orange, c.yellow, c.green, c.blue]
  .map((color, index) => {
    // The radii are 70, 57, 44 and 31. The step equals the stroke's width of 13, so the bands
    // touch without gaps or overlap; change both together.
    const r = 70 - index * 13;
    // A half circle from -r to r on the line y = 0, bulging upwards.
    return stroke(color, 13, `M${-r} 0a${r} ${r} 0 0 1 ${2 * r} 0`);
  })
  .join('');

/** 200 x 190, standing at 0, 74. */
export const apple =
  stroke(c.wood, 12, 'M0-64q0-34 18-50') +
  fill(c.green, 'M8-84q40-40 70-14q-34 34-70 14z') +
  fill(c.red, circle(-26, 0, 74) + circle(26, 0, 74)) +
  face('happy', c.white);

/** It lies on its side, its pages to the right. */
export const book = (x, y, width, height, color) =>
  fill(color, box(x, y, width, height, 14)) +
  fill(
    c.white,
    `M${x + width + 1} ${y + 13}H${x + 44}q-18 ${height / 2 - 13} 0 ${height - 26}h${width - 43}z`,
  );

/** 190 x 330, with its foot at 0, 130. */
export const microphone = (mood) =>
  stroke(c.darkBlue, 18, 'M-88-20a88 88 0 0 0 176 0M0 68v60M-50 130h100') +
  fill(c.blue, box(-62, -190, 124, 230, 62)) +
  stroke(c.darkBlue, 8, 'M-40-140h80M-52-112h104') +
  put(0, -50, face(mood, c.white), { scale: 0.85 });

/**
 * The order matters: the body's top is at y -75 and the two reels reach down to -54 and -50, so
 * the body, drawn after them, hides their lower parts.
 */
export const videoCamera =
  fill(c.darkBlue, 'M90-20l78-46a10 10 0 0 1 15 9v114a10 10 0 0 1-15 9l-78-46z') +
  fill(c.darkBlue, circle(-60, -100, 46) + circle(40, -104, 54)) +
  fill(c.lightBlue, circle(-60, -100, 18) + circle(40, -104, 22)) +
  fill(c.blue, box(-120, -75, 230, 160, 34)) +
  put(-5, -2, face('happy', c.white), { scale: 1.15 });

/** Its point at 0, 0. */
export const pencil =
  fill(c.paleYellow, 'M0 0l-28-62h56z') +
  fill(c.ink, 'M0 0l-10-22h20z') +
  fill(c.yellow, 'M-28-62h56v-190h-56z') +
  fill(c.deepYellow, 'M10-62h18v-190h-18z') +
  fill(c.line, 'M-28-252h56v-24h-56z') +
  fill(c.pink, 'M-28-276v-14a28 28 0 0 1 56 0v14z');

/**
 * Two layers, because `person` draws `behind` before the shoulders and head, and `front` after the
 * face.
 */
const longHair = {
  behind: 'M-66 70V-6a66 64 0 0 1 132 0v76q-20 6-36-4L-30 66q-18 10-36 4z',
  front: 'M-62 0a62 64 0 0 1 124 0q-50-10-74-44q-14 34-50 44z',
};
/**
 * Middles of the curls, each about 60 from 0, 0, which is the edge of the head that `person`
 * draws. As circles of radius 26 they overlap into one mass of hair.
 */
const locks = [
  [-50, -30],
  [-28, -54],
  [4, -62],
  [34, -50],
  [54, -26],
];

/**
 * `behind` is optional and `front` is required: without it the word "undefined" would end up in
 * the path.
 */
const PEOPLE = {
  mira: { skin: '#C68A5E', hair: '#2B2B2B', ...longHair },
  ella: { skin: '#FFD9B8', hair: '#C9793A', ...longHair },
  tom: {
    skin: '#FFD9B8',
    hair: '#4A2E20',
    front: 'M-62 0a62 64 0 0 1 124 0q-14-34-44-38q-40 4-80 38z',
  },
  ivo: {
    skin: '#F2C49B',
    hair: '#7A4B2A',
    front: locks.map(([x, y]) => circle(x, y, 26)).join(''),
  },
  zola: {
    skin: '#8A5A3C',
    hair: '#2B2B2B',
    front: `${circle(0, -76, 26)}M-62 0a62 64 0 0 1 124 0q-30-36-62-38q-32 2-62 38z`,
  },
};

/** Head and shoulders, 192 x 280, the middle of the face at 0, 0. */
export const person = (name, shirt, mood) => {
  // An unknown name throws here. A missing mood passes on as undefined, so `face` falls back to
  // 'happy'.
  const { skin, hair, behind, front } = PEOPLE[name];
  return (
    (behind ? fill(hair, behind) : '') +
    fill(
      shirt,
      'M-96 164v-20a70 70 0 0 1 70-70h52a70 70 0 0 1 70 70v20a16 16 0 0 1-16 16H-80a16 16 0 0 1-16-16z',
    ) +
    fill(skin, `M-24 40h48v34a24 20 0 0 1-48 0z`) +
    fill(skin, circle(0, 0, 60) + circle(-60, 8, 12) + circle(60, 8, 12)) +
    put(0, 10, face(mood), { scale: 0.8 }) +
    fill(hair, front)
  );
};
