// The icons: lines 7 wide with round ends on a grid of 90 x 90. One drawing serves all colours.
import { box, circle, cog, turn } from './shapes.mjs';

/**
 * Sets no colour or width, so it takes them from the element around it, as `badge` does with its
 * white stroke of 8. `more` stands directly before `d`, so it must end with a space.
 */
const line = (data, more = '') => `<path ${more}d="${data}"/>`;
/**
 * Filled with the `color` of the element around it, and it inherits that element's stroke too,
 * which widens the shape by half the stroke's width on every side. Whoever draws an icon therefore
 * has to set both `color` and `stroke`.
 */
const solid = (data, more = '') => `<path fill="currentColor" ${more}d="${data}"/>`;

/**
 * Bare path data, not an element, so that the photo tool can add its lens to the same path. It
 * spans 11 to 79 across and 17 to 75 down.
 */
const cameraBody =
  'M11 33a6 6 0 0 1 6-6h11l6-10h22l6 10h11a6 6 0 0 1 6 6v36a6 6 0 0 1-6 6H17a6 6 0 0 1-6-6z';
/**
 * The even-odd rule turns the inner circle into a hole for the lens. Its arc ends 0.01 beside its
 * start, because SVG draws nothing for an arc whose ends are the same point. The thinner stroke of
 * 4 keeps the hole of radius 4.5 from closing: 2 of it lie inside.
 */
const smallCamera = solid(
  'M34 41h5l3-4h6l3 4h5v13H34zM45 43a4.5 4.5 0 1 0 .01 0z',
  'fill-rule="evenodd" stroke-width="4" ',
);
/**
 * A finished element around 45, 46, shared by the two icons for doing a recording over; what they
 * put in its middle tells them apart.
 */
const again = line(turn(45, 46, 35, -50, 235, 16));
/**
 * The handle starts at 59, 59, just outside the lens, whose edge lies at about 58 on that diagonal
 * (39 + 27 × 0.71). Callers add the bars as further path data, each starting with an absolute M.
 */
const magnifier = `${circle(39, 39, 27)}M59 59l19 19`;
const plusInMagnifier = line(`${magnifier}M39 27v24M27 39h24`);
/**
 * The body and keyhole only. Both shackles start at 28, 41 on the body's top edge; the locked one
 * comes back down to it, while the open one stops in the air at 61, 21.
 */
const padlock = `${box(15, 41, 60, 38)}M45 55v10`;
/**
 * An element already, unlike the padlock, so waves or a cross are added beside it as a `line` of
 * their own.
 */
const speaker = solid('M12 35h13l19-17v54L25 55H12z');

/** What the icons show, by the part of their keys that stands before the colour. */
export const drawings = {
  x: line('M21 21l48 48M69 21l-48 48'),
  plus: line('M45 17v56M17 45h56'),
  exclamation: line('M45 15v36M45 73v1'),
  check: line('M22 46l16 16 30-33'),
  arrow_left: line('M57 15L27 45l30 30'),
  arrow_right: line('M33 15l30 30-30 30'),
  arrow_down: line('M15 32l30 30 30-30'),
  undo: line('M31 13L12 32l19 19M12 32h42a22 22 0 0 1 0 44H30'),
  redo: line('M59 13l19 19-19 19M78 32H36a22 22 0 0 0 0 44h24'),
  delete: line(
    'M7 21h56M24 21v-9a5 5 0 0 1 5-5h12a5 5 0 0 1 5 5v9M13 21l4 54a6 6 0 0 0 6 6h24a6 6 0 0 0 6-6l4-54M28 37v27M42 37v27',
  ),
  three_dots: solid(circle(10, 9.5, 5.5) + circle(45, 9.5, 5.5) + circle(80, 9.5, 5.5)),

  photo_tool: line(cameraBody + circle(45, 50, 13)),
  photo_upload: line(
    'M40 17H17a6 6 0 0 0-6 6v50a6 6 0 0 0 6 6h50a6 6 0 0 0 6-6V52M11 67l17-19 15 16 12-12 18 14M66 39V11M52 25l14-14 14 14',
  ),
  flip_camera: line(turn(45, 45, 33, -170, -38, 16) + turn(45, 45, 33, 10, 142, 16)) + smallCamera,
  retake: again + smallCamera,
  video_tool: line(`${box(9, 23, 50, 44, 8)}M59 40l20-13v36L59 50`),
  microphone: line(`${box(32, 9, 26, 46, 13)}M17 42a28 28 0 0 0 56 0M45 70v11M31 81h28`),
  re_record: again + solid(circle(45, 46, 8)),
  audio: line(
    'M45 12c20 0 34 13 34 30S65 72 45 72c-4 0-8 0-12-2L16 79l3-17c-5-5-8-12-8-20 0-17 14-30 34-30zM30 38v8M45 30v24M60 38v8',
  ),
  caption_tool: line(`${box(12, 11, 66, 40)}M12 66h66M12 81h38`),
  label_tool: line(`M8 71l19-50 19 50M15 54h24${circle(66, 58, 13)}M79 43v28`),
  shape_tool: line(`M45 10l17 29H28z${circle(25, 64, 15)}${box(50, 50, 29, 29, 3)}`),
  canvas_styles: line(`${box(11, 11, 54, 23)}M65 22h14v24H45v11`) + solid('M41 60h8v19h-8z'),
  style:
    line(
      'M45 12a33 33 0 1 0 0 66a8 8 0 0 0 6-14a8 8 0 0 1 6-13h10a11 11 0 0 0 11-11a33 28 0 0 0-33-28z',
    ) + solid(circle(29, 46, 1.5) + circle(37, 30, 1.5) + circle(56, 30, 1.5)),
  link: line(
    'M40 30H25a15 15 0 0 0 0 30h15M50 30h15a15 15 0 0 1 0 30H50M31 45h28',
    'transform="rotate(-45 45 45)" ',
  ),

  hide_tools: line('M12 33V12h21M57 12h21v21M78 57v21H57M33 78H12V57'),
  show_tools: line('M33 12v21H12M78 33H57V12M57 78V57h21M12 57h21v21'),
  zoom_in: plusInMagnifier,
  zoom_in_nav: plusInMagnifier,
  zoom_out: line(`${magnifier}M27 39h24`),
  drafts: line(
    'M44 17H17a6 6 0 0 0-6 6v50a6 6 0 0 0 6 6h50a6 6 0 0 0 6-6V46M33 57l3-14 32-32 11 11-32 32z',
  ),
  pages: line(`${box(10, 11, 44, 68)}M67 18v54M80 26v38`),
  add_page: line('M54 11H22a6 6 0 0 0-6 6v56a6 6 0 0 0 6 6h46a6 6 0 0 0 6-6V31zM45 38v26M32 51h26'),
  duplicate: line(`${box(32, 32, 47, 47)}M17 58a6 6 0 0 1-6-6V17a6 6 0 0 1 6-6h35a6 6 0 0 1 6 6`),

  lock: line(`${padlock}M28 41V29a17 17 0 0 1 34 0v12`),
  unlock: line(`${padlock}M28 41V26a17 17 0 0 1 33-5`),
  lock_size: line(`${box(11, 50, 40, 29)}M20 50v-8a11 11 0 0 1 22 0v8M55 35l23-23M60 12h18v18`),
  move_to_front: line('M11 50V17a6 6 0 0 1 6-6h33') + solid(box(32, 32, 47, 47)),
  send_to_back:
    line(box(32, 32, 47, 47)) +
    solid('M17 58a6 6 0 0 1-6-6V17a6 6 0 0 1 6-6h35a6 6 0 0 1 6 6v2H25a6 6 0 0 0-6 6v33z'),
  align_left: line('M12 18h66M12 36h40M12 54h66M12 72h40'),
  align_center: line('M12 18h66M25 36h40M12 54h66M25 72h40'),
  align_right: line('M12 18h66M38 36h40M12 54h66M38 72h40'),
  accessibility_settings:
    line(`${circle(45, 45, 34)}M26 37l19 4 19-4M45 41v12M45 53l-10 17M45 53l10 17`) +
    solid(circle(45, 26, 2)),
  gear_fill: solid(cog(45, 45, 8, 27, 35) + circle(45, 45, 14), 'fill-rule="evenodd" '),

  play: solid('M26 17l46 28-46 28z'),
  pause: solid('M27 18h8v54h-8zM55 18h8v54h-8z'),
  volume_on: speaker + line('M57 33a17 17 0 0 1 0 24M67 21a34 34 0 0 1 0 48'),
  volume_off: speaker + line('M59 35l20 20M79 35L59 55'),
  rotate90: line(turn(47, 46, 24, -55, 230, 15)),
  paper_airplane: line('M11 41L79 11 57 79 39 53zM39 53L79 11'),
};
