// Written by tools/draw_pictures.mjs; the drawings are in tools/pictures.

import { PAGE_NAME } from '../../bridge/page_build';
import classes_file from './served/classes.svg';
import school_directory_file from './served/school_directory.svg';
import teacher_file from './served/teacher.svg';
import { picture } from './svg_source';

/**
 * Shapes paint in the order written, so backdrop and ground come before trees and building. Each
 * tree is drawn around its own foot at (0, 0), which is why scaling the right one by 1.2 enlarges
 * it without lifting it off y 630: its crown grows from radius 66 to 79.2. The building is
 * symmetrical about x 375, the middle of the 750 width: wings from 170 to 580, tower from 285 to
 * 465, windows from 200 to 550. Anything moved on one side needs the same move on the other.
 */
export const school_directory =
  PAGE_NAME === 'messaging'
    ? school_directory_file
    : /* @__PURE__ */ picture(
        750,
        753,
        '<path fill="#E1F1FF" d="M375 40c190 0 330 120 330 310S580 700 375 700 45 560 45 360 185 40 375 40z"/><path fill="#BCE8F1" d="M135 625a240 34 0 0 1 480 0a240 34 0 0 1-480 0z"/><path fill="#D5F3D0" d="M55 628a320 40 0 0 1 640 0a320 40 0 0 1-640 0z"/><g transform="translate(120 630)"><path fill="none" stroke="#A0673F" stroke-width="18" d="M0 0v-70"/><path fill="#00884F" d="M-66 -120a66 66 0 1 1 132 0a66 66 0 1 1-132 0"/></g><g transform="translate(634 630)scale(1.2)"><path fill="none" stroke="#A0673F" stroke-width="18" d="M0 0v-70"/><path fill="#00884F" d="M-66 -120a66 66 0 1 1 132 0a66 66 0 1 1-132 0"/></g><path fill="#FFF1DC" d="M170 360h410v265H170zM285 250h180v375H285z"/><path fill="#DD6840" d="M150 360h135v-40H150zM465 360h135v-40H465zM262 262L375 160l113 102z"/><path fill="none" stroke="#5E6676" stroke-width="10" d="M375 160V60"/><path fill="#D50101" d="M380 60l74 26-74 26z"/><path fill="#ffffff" d="M337 320a38 38 0 1 1 76 0a38 38 0 1 1-76 0"/><path fill="none" stroke="#333333" stroke-width="8" d="M375 298v22l14 10"/><path fill="#396FBF" d="M330 625v-110a45 45 0 0 1 90 0v110zM208 410h44a8 8 0 0 1 8 8v54a8 8 0 0 1 -8 8h-44a8 8 0 0 1 -8 -8v-54a8 8 0 0 1 8 -8zM208 516h44a8 8 0 0 1 8 8v54a8 8 0 0 1 -8 8h-44a8 8 0 0 1 -8 -8v-54a8 8 0 0 1 8 -8zM498 410h44a8 8 0 0 1 8 8v54a8 8 0 0 1 -8 8h-44a8 8 0 0 1 -8 -8v-54a8 8 0 0 1 8 -8zM498 516h44a8 8 0 0 1 8 8v54a8 8 0 0 1 -8 8h-44a8 8 0 0 1 -8 -8v-54a8 8 0 0 1 8 -8z"/>',
      );
/**
 * The order of the groups gives the depth: board, then figure, then desk, then apple. The figure
 * reaches down to 395 + 180 * 1.3 = 629, and the desk, from 590 to 636, is painted later to hide
 * that lower edge. Inside the figure the back of the hair comes before the head and the fringe
 * after the face. The apple stands on the desk because its radius of 74 shrinks to 74 * 0.55 =
 * 40.7, which puts its bottom at 590.7.
 */
export const teacher =
  PAGE_NAME === 'messaging'
    ? teacher_file
    : /* @__PURE__ */ picture(
        750,
        753,
        '<path fill="#E1F1FF" d="M375 40c190 0 330 120 330 310S580 700 375 700 45 560 45 360 185 40 375 40z"/><path fill="#BCE8F1" d="M135 625a240 34 0 0 1 480 0a240 34 0 0 1-480 0z"/><path fill="#A0673F" d="M130 130h490a20 20 0 0 1 20 20v310a20 20 0 0 1 -20 20h-490a20 20 0 0 1 -20 -20v-310a20 20 0 0 1 20 -20z"/><path fill="#437657" d="M138 150h474a8 8 0 0 1 8 8v294a8 8 0 0 1 -8 8h-474a8 8 0 0 1 -8 -8v-294a8 8 0 0 1 8 -8z"/><path fill="none" stroke="#ffffff" stroke-width="9" d="M210 186L222.9 212.2L251.8 216.4L230.9 236.8L235.9 265.6L210 252L184.1 265.6L189.1 236.8L168.2 216.4L197.1 212.2zM504 230a36 36 0 1 1 72 0a36 36 0 1 1-72 0M500 390h80l-40-70z"/><g transform="translate(375 395)scale(1.3)"><path fill="#C9793A" d="M-66 70V-6a66 64 0 0 1 132 0v76q-20 6-36-4L-30 66q-18 10-36 4z"/><path fill="#396FBF" d="M-96 164v-20a70 70 0 0 1 70-70h52a70 70 0 0 1 70 70v20a16 16 0 0 1-16 16H-80a16 16 0 0 1-16-16z"/><path fill="#FFD9B8" d="M-24 40h48v34a24 20 0 0 1-48 0z"/><path fill="#FFD9B8" d="M-60 0a60 60 0 1 1 120 0a60 60 0 1 1-120 0M-72 8a12 12 0 1 1 24 0a12 12 0 1 1-24 0M48 8a12 12 0 1 1 24 0a12 12 0 1 1-24 0"/><g transform="translate(0 10)scale(0.8)"><path fill="#F0C0C7" d="M-56 10a10 10 0 1 1 20 0a10 10 0 1 1-20 0M36 10a10 10 0 1 1 20 0a10 10 0 1 1-20 0"/><path fill="#333333" d="M-35 -8a7 7 0 1 1 14 0a7 7 0 1 1-14 0M21 -8a7 7 0 1 1 14 0a7 7 0 1 1-14 0"/><path fill="none" stroke="#333333" stroke-width="7" d="M-17 12a18 16 0 0 0 34 0"/></g><path fill="#C9793A" d="M-62 0a62 64 0 0 1 124 0q-50-10-74-44q-14 34-50 44z"/></g><path fill="#A0673F" d="M133 590h484a23 23 0 0 1 23 23v0a23 23 0 0 1 -23 23h-484a23 23 0 0 1 -23 -23v0a23 23 0 0 1 23 -23z"/><g transform="translate(560 550)scale(0.55)"><path fill="none" stroke="#A0673F" stroke-width="12" d="M0-64q0-34 18-50"/><path fill="#00884F" d="M8-84q40-40 70-14q-34 34-70 14z"/><path fill="#D50101" d="M-100 0a74 74 0 1 1 148 0a74 74 0 1 1-148 0M-48 0a74 74 0 1 1 148 0a74 74 0 1 1-148 0"/><path fill="#F0C0C7" d="M-56 10a10 10 0 1 1 20 0a10 10 0 1 1-20 0M36 10a10 10 0 1 1 20 0a10 10 0 1 1-20 0"/><path fill="#ffffff" d="M-35 -8a7 7 0 1 1 14 0a7 7 0 1 1-14 0M21 -8a7 7 0 1 1 14 0a7 7 0 1 1-14 0"/><path fill="none" stroke="#ffffff" stroke-width="7" d="M-17 12a18 16 0 0 0 34 0"/></g>',
      );
/**
 * The books are stacked without gaps: the top one spans y 384 to 460, the middle one 460 to 540,
 * the lowest 540 to 624, so a change in one height means shifting the books above it. The white
 * pages of each run one unit past the cover's right edge, for example 571 against 570, so no
 * sliver of cover shows there. The apple's bottom is at 312 + 74 = 386, two units into the top
 * book, which keeps it from seeming to float.
 */
export const classes =
  PAGE_NAME === 'messaging'
    ? classes_file
    : /* @__PURE__ */ picture(
        750,
        753,
        '<path fill="#E1F1FF" d="M375 40c190 0 330 120 330 310S580 700 375 700 45 560 45 360 185 40 375 40z"/><path fill="#BCE8F1" d="M135 625a240 34 0 0 1 480 0a240 34 0 0 1-480 0z"/><path fill="#396FBF" d="M184 540h372a14 14 0 0 1 14 14v56a14 14 0 0 1 -14 14h-372a14 14 0 0 1 -14 -14v-56a14 14 0 0 1 14 -14z"/><path fill="#ffffff" d="M571 553H214q-18 29 0 58h357z"/><path fill="#00884F" d="M214 460h322a14 14 0 0 1 14 14v52a14 14 0 0 1 -14 14h-322a14 14 0 0 1 -14 -14v-52a14 14 0 0 1 14 -14z"/><path fill="#ffffff" d="M551 473H244q-18 27 0 54h307z"/><path fill="#DD6840" d="M194 384h302a14 14 0 0 1 14 14v48a14 14 0 0 1 -14 14h-302a14 14 0 0 1 -14 -14v-48a14 14 0 0 1 14 -14z"/><path fill="#ffffff" d="M511 397H224q-18 25 0 50h287z"/><g transform="translate(345 312)"><path fill="none" stroke="#A0673F" stroke-width="12" d="M0-64q0-34 18-50"/><path fill="#00884F" d="M8-84q40-40 70-14q-34 34-70 14z"/><path fill="#D50101" d="M-100 0a74 74 0 1 1 148 0a74 74 0 1 1-148 0M-48 0a74 74 0 1 1 148 0a74 74 0 1 1-148 0"/><path fill="#F0C0C7" d="M-56 10a10 10 0 1 1 20 0a10 10 0 1 1-20 0M36 10a10 10 0 1 1 20 0a10 10 0 1 1-20 0"/><path fill="#ffffff" d="M-35 -8a7 7 0 1 1 14 0a7 7 0 1 1-14 0M21 -8a7 7 0 1 1 14 0a7 7 0 1 1-14 0"/><path fill="none" stroke="#ffffff" stroke-width="7" d="M-17 12a18 16 0 0 0 34 0"/></g>',
      );
