// Written by tools/draw_pictures.mjs; the drawings are in tools/pictures.

import { PAGE_NAME } from '../../bridge/page_build';
import calm_gradient_icon_file from './served/calm_gradient_icon.svg';
import dots_icon_file from './served/dots_icon.svg';
import galaxy_gradient_icon_file from './served/galaxy_gradient_icon.svg';
import ocean_gradient_icon_file from './served/ocean_gradient_icon.svg';
import peach_gradient_icon_file from './served/peach_gradient_icon.svg';
import rainbow_gradient_icon_file from './served/rainbow_gradient_icon.svg';
import sunset_gradient_icon_file from './served/sunset_gradient_icon.svg';
import { picture } from './svg_source';

/**
 * A bitmap held inline as a data URL, so it costs no request of its own. Being a finished PNG, it
 * does not pass through `picture` and is the same whatever `PAGE_NAME` is.
 */
export const lines =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAoAAAAoAQMAAAD9mPnDAAAABlBMVEX////Y3ePbzb9mAAAAg0lEQVR4AQF4AIf/AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAP/AAP/ACzEDf2RXBVAAAAAASUVORK5CYII=';
export const graph_paper =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAACgAAAAoAQMAAAC2MCouAAAABlBMVEX////Y3ePbzb9mAAAA+0lEQVR4AQHwAA//AAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAAAAAAADAP//////AP//////c+wKaZnfXGoAAAAASUVORK5CYII=';
export const handwriting_paper =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAACgAAABQAQMAAABRQaWCAAAABlBMVEX////Y3ePbzb9mAAAB60lEQVR4AQHgAR/+AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAP//////AP//////AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA///wAAAA///wAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAP//////AP//////AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA27AYYQyNxlwAAAAASUVORK5CYII=';
export const dots =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAB4AAAAeAgMAAABGXkYxAAAADFBMVEX////Y3ePo6+/a3+Ty1U8zAAABGUlEQVR4AQEOAfH+AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAC+AAAAAAAAAAJVgAAAAAAAAANVwAAAAAAAAANVwAAAAAAAAAJVgAAAAAAAAAC+AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAE0IF07VbllgAAAAASUVORK5CYII=';
export const music =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAoAAACsAQMAAAB4ua8NAAAABlBMVEX////Y3ePbzb9mAAACD0lEQVR4AQEEAvv9AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAP/AAP/AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAP/AAP/AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAP/AAP/AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAP/AAP/AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAP/AAP/AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAaMgRdy/XlrwAAAAASUVORK5CYII=';
/**
 * Four rules 20 apart, at 15, 35, 55 and 75, over a white ground that has to come first because
 * later shapes paint over earlier ones. The stroke is a thirtieth of the side, 90 / 30 = 3, which
 * keeps rules equally heavy when icons of different side are shown at one size.
 */
export const lines_icon = /* @__PURE__ */ picture(
  90,
  90,
  '<path fill="#ffffff" d="M0 0h90v90H0z"/><path fill="none" stroke="#D8DDE3" stroke-width="3" d="M0 15h90M0 35h90M0 55h90M0 75h90"/>',
);
/**
 * Five rules each way, 20 apart, with half a step (10) left at each edge. The side is 100 here, so
 * the same thirtieth gives a stroke of 3.33.
 */
export const graph_paper_icon = /* @__PURE__ */ picture(
  100,
  100,
  '<path fill="#ffffff" d="M0 0h100v100H0z"/><path fill="none" stroke="#D8DDE3" stroke-width="3.3333333333333335" d="M0 10h100M0 30h100M0 50h100M0 70h100M0 90h100M10 0v100M30 0v100M50 0v100M70 0v100M90 0v100"/>',
);
/**
 * Two sets of writing lines: solid at 8 and 42, then at 58 and 92. The dashed line lies halfway in
 * each set, (8 + 42) / 2 = 25 and (58 + 92) / 2 = 75. Its dashes are spelled out as moves of 10
 * between strokes of 10, running from 5 to 95.
 */
export const handwriting_paper_icon = /* @__PURE__ */ picture(
  100,
  100,
  '<path fill="#ffffff" d="M0 0h100v100H0z"/><path fill="none" stroke="#D8DDE3" stroke-width="3.3333333333333335" d="M0 8h100M0 42h100M0 58h100M0 92h100M5 25h10m10 0h10m10 0h10m10 0h10m10 0h10M5 75h10m10 0h10m10 0h10m10 0h10m10 0h10"/>',
);
/**
 * On the messaging page this is the served file, and the drawing is not built; other pages get the
 * drawing from the script itself. The two must show the same thing, since callers cannot tell
 * which they have. The dots form a 5 by 5 grid with centres 18 apart from 9 to 81; each path
 * starts at the left rim, so 5.5 + 3.5 = 9.
 */
export const dots_icon =
  PAGE_NAME === 'messaging'
    ? dots_icon_file
    : /* @__PURE__ */ picture(
        90,
        90,
        '<path fill="#ffffff" d="M0 0h90v90H0z"/><path fill="#D8DDE3" d="M5.5 9a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M5.5 27a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M5.5 45a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M5.5 63a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M5.5 81a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M23.5 9a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M23.5 27a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M23.5 45a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M23.5 63a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M23.5 81a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M41.5 9a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M41.5 27a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M41.5 45a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M41.5 63a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M41.5 81a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M59.5 9a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M59.5 27a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M59.5 45a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M59.5 63a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M59.5 81a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M77.5 9a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M77.5 27a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M77.5 45a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M77.5 63a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0M77.5 81a3.5 3.5 0 1 1 7 0a3.5 3.5 0 1 1-7 0"/>',
      );
/**
 * Two staves of five lines, 13 apart: 15 to 67, then 97 to 149. With the gap of 30 and margins of
 * 15 that makes 15 + 52 + 30 + 52 + 15 = 164. The stroke is again a thirtieth of the side, 164 /
 * 30 = 5.47.
 */
export const music_icon = /* @__PURE__ */ picture(
  164,
  164,
  '<path fill="#ffffff" d="M0 0h164v164H0z"/><path fill="none" stroke="#D8DDE3" stroke-width="5.466666666666667" d="M0 15h164M0 28h164M0 41h164M0 54h164M0 67h164M0 97h164M0 110h164M0 123h164M0 136h164M0 149h164"/>',
);
/**
 * Setting `x2` to 0 and `y2` to 1 turns the gradient, which by default runs left to right, to run
 * from top to bottom. The gradients in these drawings share the id `a`, so two of them put
 * straight into one HTML document would clash, and both fills would take the first.
 */
export const galaxy_gradient_icon =
  PAGE_NAME === 'messaging'
    ? galaxy_gradient_icon_file
    : /* @__PURE__ */ picture(
        90,
        90,
        '<linearGradient id="a" x2="0" y2="1"><stop offset="0" stop-color="#0E0E56"/><stop offset="1" stop-color="#804F89"/></linearGradient><path fill="url(#a)" d="M0 0h90v90H0z"/>',
      );
/**
 * Light at the top and dark at the bottom, the reverse of the galaxy one; swapping the two offsets
 * would turn it over.
 */
export const ocean_gradient_icon =
  PAGE_NAME === 'messaging'
    ? ocean_gradient_icon_file
    : /* @__PURE__ */ picture(
        90,
        90,
        '<linearGradient id="a" x2="0" y2="1"><stop offset="0" stop-color="#7CE7E8"/><stop offset="1" stop-color="#004B7A"/></linearGradient><path fill="url(#a)" d="M0 0h90v90H0z"/>',
      );
/**
 * The fill covers the whole 90 by 90 square, so no white ground is needed beneath it as in the
 * paper icons.
 */
export const calm_gradient_icon =
  PAGE_NAME === 'messaging'
    ? calm_gradient_icon_file
    : /* @__PURE__ */ picture(
        90,
        90,
        '<linearGradient id="a" x2="0" y2="1"><stop offset="0" stop-color="#F1EC82"/><stop offset="1" stop-color="#91D8DE"/></linearGradient><path fill="url(#a)" d="M0 0h90v90H0z"/>',
      );
/**
 * The stops are fractions of the filled square's height: offset 0 is its top edge, offset 1 its
 * bottom edge at 90.
 */
export const sunset_gradient_icon =
  PAGE_NAME === 'messaging'
    ? sunset_gradient_icon_file
    : /* @__PURE__ */ picture(
        90,
        90,
        '<linearGradient id="a" x2="0" y2="1"><stop offset="0" stop-color="#C72962"/><stop offset="1" stop-color="#FDE150"/></linearGradient><path fill="url(#a)" d="M0 0h90v90H0z"/>',
      );
/**
 * Two stops blend evenly, so the colour at height 45 is halfway between the pair.
 */
export const peach_gradient_icon =
  PAGE_NAME === 'messaging'
    ? peach_gradient_icon_file
    : /* @__PURE__ */ picture(
        90,
        90,
        '<linearGradient id="a" x2="0" y2="1"><stop offset="0" stop-color="#FFF6B7"/><stop offset="1" stop-color="#F6416C"/></linearGradient><path fill="url(#a)" d="M0 0h90v90H0z"/>',
      );
/**
 * Six stops that do not reach the edges. SVG extends the end colours, so the top 0.16 * 90 = 14.4
 * units are plain red and everything below 0.92 * 90 = 82.8 is plain purple.
 */
export const rainbow_gradient_icon =
  PAGE_NAME === 'messaging'
    ? rainbow_gradient_icon_file
    : /* @__PURE__ */ picture(
        90,
        90,
        '<linearGradient id="a" x2="0" y2="1"><stop offset="0.16" stop-color="#F03643"/><stop offset="0.32" stop-color="#FEA300"/><stop offset="0.44" stop-color="#F2E323"/><stop offset="0.6" stop-color="#69EA61"/><stop offset="0.76" stop-color="#30B2C3"/><stop offset="0.92" stop-color="#6046A3"/></linearGradient><path fill="url(#a)" d="M0 0h90v90H0z"/>',
      );
