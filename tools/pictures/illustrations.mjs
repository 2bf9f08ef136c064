// The large pictures of dialogs, countdowns and empty places: width, height and what stands on them.
import {
  apple,
  badge,
  book,
  face,
  fill,
  flower,
  house,
  microphone,
  pencil,
  person,
  put,
  rainbow,
  sheet,
  sparkles,
  stroke,
  sun,
  videoCamera,
} from './figures.mjs';
import { colors as c } from './palette.mjs';
import { box, circle, star } from './shapes.mjs';

/** The soft ground on which the things of a picture stand. */
const ground = (color = c.paleBlue, shade = c.lightBlue) =>
  fill(color, 'M375 40c190 0 330 120 330 310S580 700 375 700 45 560 45 360 185 40 375 40z') +
  fill(shade, 'M135 625a240 34 0 0 1 480 0a240 34 0 0 1-480 0z');

/**
 * Everything here is laid out around 0,0, because the drawing goes into a sheet and the sheet is
 * then placed and tilted as one thing. Coordinates of the whole picture would land far off the
 * paper.
 */
const garden =
  put(-66, -96, sun, { scale: 0.8 }) + put(20, 20, rainbow) + put(-74, 72, flower, { scale: 0.8 });
/**
 * The house comes after the garden in the string, so it is painted over it. The plain garden stays
 * as it is for the pictures that use it alone.
 */
const gardenWithHouse = garden + put(44, 100, house, { scale: 0.8 });
/**
 * The screen spans -132 to 18, and the white play triangle has its tip at -58, close to the
 * middle. What lies below 18 stays free for the lines of text or the face that pictures add there.
 */
const video = fill(c.blue, box(-104, -132, 208, 150, 16)) + fill(c.white, 'M-24-96l62 38-62 38z');
/** People are drawn to the chest, so they stand behind one. */
const desk = fill(c.wood, box(110, 590, 530, 46, 23));
/**
 * The foot of the trunk is at 0,0, so both trees of the school stand at y 630 though their sizes
 * differ. The crown reaches down to -54 and the trunk up to -70, so no gap shows between them.
 */
const tree = stroke(c.wood, 18, 'M0 0v-70') + fill(c.green, circle(0, -120, 66));
/**
 * Bare path data, unlike the drawings above: it needs a fill before it can be placed. The curve
 * starts at the lower tip 0,40, and its two halves mirror each other around x 0, so a change to
 * one side has to be made on the other.
 */
const heart = 'M0 40C-70-6-50-54-22-54-8-54 0-44 0-36 0-44 8-54 22-54 50-54 70-6 0 40z';

/**
 * The string of an entry is painted from front to back of the text, so what comes later covers
 * what came before: the bin hides the lower part of the sheet it swallows, and the desk comes
 * after the people. Coordinates must fit the two sizes that lead the entry. In draw_plus_voice the
 * boxes span 20 to 780 and 1029 to 1789, which leaves 20 at either edge of 1809, and the white
 * plus stands at 904, 288, in the middle of the gap. Moving or widening one box means moving the
 * plus as well.
 */
export const graphics = {
  delete_post: [
    753,
    753,
    ground() +
      put(
        372,
        268,
        sheet(
          put(0, -70, face('worried'), { scale: 1.5 }) +
            fill(c.skyBlue, 'M-45-62q16 22 0 30q-16-8 0-30z') +
            put(0, 70, rainbow, { scale: 1.2 }),
        ),
        { angle: -8 },
      ) +
      fill(c.grey, 'M200 390h350l-28 210a36 36 0 0 1-36 32H264a36 36 0 0 1-36-32z') +
      fill(c.slate, box(176, 350, 398, 54, 27)) +
      stroke(c.line, 16, 'M296 452l12 130M375 452v130M454 452l-12 130'),
  ],
  video_recording_limit: [
    750,
    753,
    ground() +
      put(290, 290, sheet(video + stroke(c.line, 12, 'M-98 56h196M-98 92h196')), {
        angle: -7,
        scale: 1.25,
      }) +
      put(430, 535, videoCamera) +
      put(560, 260, badge('re_record', c.red), { scale: 1.1 }) +
      sparkles([96, 440, 30], [650, 400, 26]),
  ],
  screen_recording_limit: [
    750,
    753,
    ground() +
      put(285, 320, sheet(gardenWithHouse), { angle: -7, scale: 1.25 }) +
      put(555, 495, microphone()) +
      put(560, 190, badge('re_record', c.red), { scale: 1.1 }) +
      sparkles([94, 540, 28], [662, 340, 26]),
  ],
  screen_recording_option: [
    750,
    753,
    ground() +
      put(222, 270, sheet(garden), { angle: -9 }) +
      put(532, 270, sheet(sparkles([0, -30, 60], [56, 40, 30])), { angle: 9 }) +
      put(166, 490, badge('re_record', c.red)) +
      put(586, 490, badge('plus', c.green)) +
      put(376, 495, microphone()),
  ],
  recording_page_zip_up: [
    750,
    753,
    ground() +
      put(530, 370, sheet(put(60, -90, sun) + put(70, 60, house)), { angle: 15 }) +
      put(440, 360, sheet(put(80, -70, flower, { scale: 1.4 }), c.paleYellow), { angle: 7 }) +
      put(290, 375, sheet(video + put(0, 90, face(), { scale: 1.3 })), { angle: -4, scale: 1.3 }) +
      sparkles([560, 130, 44], [624, 190, 24]),
  ],
  strong_warning: [
    750,
    753,
    ground(c.paleYellow, c.line) +
      fill(
        c.yellow,
        'M314 150a70 70 0 0 1 122 0l196 350a74 74 0 0 1-64 112H182a74 74 0 0 1-64-112z',
      ) +
      stroke(c.ink, 54, 'M375 260v140') +
      fill(c.ink, circle(375, 506, 34)),
  ],
  family_invite_link: [
    750,
    753,
    ground() +
      put(258, 360, person('mira', c.orange), { scale: 1.4 }) +
      put(496, 350, person('tom', c.green), { scale: 1.4 }) +
      put(375, 450, person('ivo', c.yellow, 'laughing')) +
      desk +
      put(375, 170, fill(c.red, heart), { scale: 1.2 }) +
      put(590, 580, badge('link', c.blue)),
  ],
  home_learning_promo: [
    750,
    753,
    ground() +
      fill(c.slate, 'M520 130h62v150h-62z') +
      fill(c.paleYellow, 'M165 300h420v325H165z') +
      fill(
        c.orange,
        'M90 330L352 106a36 36 0 0 1 46 0L660 330a24 24 0 0 1-16 42H106a24 24 0 0 1-16-42z',
      ) +
      put(375, 470, person('zola', c.green, 'laughing'), { scale: 0.92 }) +
      fill(c.darkBlue, box(300, 508, 150, 88, 12)) +
      fill(c.yellow, star(375, 552, 28)) +
      desk,
  ],
  no_image: [
    753,
    753,
    fill(c.paleGrey, 'M0 0h753v753H0z') +
      fill(c.white, box(116, 166, 520, 420, 44)) +
      fill(c.paleBlue, box(146, 196, 460, 360, 24)) +
      put(
        256,
        306,
        fill(c.yellow, circle(0, 0, 56)) +
          stroke(c.slate, 6, 'M-28-4a8 8 0 0 0 16 0M12-4a8 8 0 0 0 16 0M-8 18a8 6 0 0 0 16 0'),
      ) +
      fill(
        c.line,
        'M146 500l130-120 90 80 110-130 130 130v72a24 24 0 0 1-24 24H170a24 24 0 0 1-24-24z',
      ),
  ],
  draw_plus_voice: [
    1809,
    576,
    fill(c.white, box(20, 20, 760, 536, 60)) +
      put(190, 180, sun, { scale: 1.6 }) +
      stroke(c.orange, 26, 'M100 430c50-150 130-150 160-30s90 80 130-20') +
      put(400, 370, pencil, { angle: 38, scale: 1.15 }) +
      stroke(c.white, 44, 'M904 208v160M824 288h160') +
      fill(c.white, box(1029, 20, 760, 536, 60)) +
      put(1409, 335, microphone('laughing'), { scale: 1.25 }) +
      stroke(
        c.yellow,
        26,
        'M1230 210a150 150 0 0 0 0 160M1160 160a250 250 0 0 0 0 260M1588 210a150 150 0 0 1 0 160M1658 160a250 250 0 0 1 0 260',
      ),
  ],
};

/**
 * These entries are built like those of graphics. In school_directory the door and the four
 * windows join into one blue path; the window columns at 200 and 490 are 60 wide, so they mirror
 * each other around the flagpole at 375. In classes each book rests on the one below: 384 + 76
 * gives 460, and 460 + 80 gives 540. A new height for one book therefore shifts all above it, and
 * the apple too. In teacher the apple follows the desk, so that it lies in front of it.
 */
export const emptyStates = {
  school_directory: [
    750,
    753,
    ground() +
      fill(c.paleGreen, 'M55 628a320 40 0 0 1 640 0a320 40 0 0 1-640 0z') +
      put(120, 630, tree) +
      put(634, 630, tree, { scale: 1.2 }) +
      fill(c.paleYellow, 'M170 360h410v265H170zM285 250h180v375H285z') +
      fill(c.orange, 'M150 360h135v-40H150zM465 360h135v-40H465zM262 262L375 160l113 102z') +
      stroke(c.slate, 10, 'M375 160V60') +
      fill(c.red, 'M380 60l74 26-74 26z') +
      fill(c.white, circle(375, 320, 38)) +
      stroke(c.ink, 8, 'M375 298v22l14 10') +
      fill(
        c.blue,
        `M330 625v-110a45 45 0 0 1 90 0v110z${[200, 490].map((x) => box(x, 410, 60, 70, 8) + box(x, 516, 60, 70, 8)).join('')}`,
      ),
  ],
  teacher: [
    750,
    753,
    ground() +
      fill(c.wood, box(110, 130, 530, 350, 20)) +
      fill(c.deepGreen, box(130, 150, 490, 310, 8)) +
      stroke(c.white, 9, `${star(210, 230, 44)}${circle(540, 230, 36)}M500 390h80l-40-70z`) +
      put(375, 395, person('ella', c.blue), { scale: 1.3 }) +
      desk +
      put(560, 550, apple, { scale: 0.55 }),
  ],
  classes: [
    750,
    753,
    ground() +
      book(170, 540, 400, 84, c.blue) +
      book(200, 460, 350, 80, c.green) +
      book(180, 384, 330, 76, c.orange) +
      put(345, 312, apple),
  ],
};
