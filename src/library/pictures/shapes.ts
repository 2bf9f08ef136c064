// Written by tools/draw_pictures.mjs; the drawings are in tools/pictures.

import { PAGE_NAME } from '../../bridge/page_build';
import messages_file from './served/messages.svg';
import messages_white_file from './served/messages_white.svg';
import { picture } from './svg_source';

export const messages =
  PAGE_NAME === 'messaging'
    ? messages_file
    : /* @__PURE__ */ picture(
        90,
        90,
        '<path fill="#333333" d="M11 19a8 8 0 0 1 8-8h38a8 8 0 0 1 8 8v22a8 8 0 0 1-8 8H31L18 61V49a8 8 0 0 1-7-8z"/><path fill="none" stroke="#333333" stroke-width="7" d="M65 30h7a7 7 0 0 1 7 7v23a7 7 0 0 1-7 7v12L60 67H41"/>',
      );
export const messages_white =
  PAGE_NAME === 'messaging'
    ? messages_white_file
    : /* @__PURE__ */ picture(
        90,
        90,
        '<path fill="#ffffff" d="M11 19a8 8 0 0 1 8-8h38a8 8 0 0 1 8 8v22a8 8 0 0 1-8 8H31L18 61V49a8 8 0 0 1-7-8z"/><path fill="none" stroke="#ffffff" stroke-width="7" d="M65 30h7a7 7 0 0 1 7 7v23a7 7 0 0 1-7 7v12L60 67H41"/>',
      );
