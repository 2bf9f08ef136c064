// Written by tools/draw_pictures.mjs; the drawings are in tools/pictures.

import { PAGE_NAME } from '../../bridge/page_build';
import messages_file from './served/messages.svg';
import messages_white_file from './served/messages_white.svg';
import { picture } from './svg_source';

/**
 * Only the page named "messaging" uses the imported file; elsewhere the picture is drawn into a
 * data address. The PURE mark lets a bundler drop the call where the result is unused.
 */
export const messages =
  PAGE_NAME === 'messaging'
    ? messages_file
    : /* @__PURE__ */ picture(
        90,
        90,
        '<path fill="#333333" stroke="#333333" stroke-width="6" d="M17 12h34a7 7 0 0 1 7 7v19a7 7 0 0 1-7 7H31L18 57V45h-1a7 7 0 0 1-7-7V19a7 7 0 0 1 7-7z"/><path fill="none" stroke="#333333" stroke-width="7" d="M73 29a8 8 0 0 1 8 8v22a8 8 0 0 1-8 8h-5v12L55 67H43a8 8 0 0 1-8-8"/>',
      );
/**
 * The paths are those of `messages` with white in place of #333333, so a change of shape has to be
 * made in both.
 */
export const messages_white =
  PAGE_NAME === 'messaging'
    ? messages_white_file
    : /* @__PURE__ */ picture(
        90,
        90,
        '<path fill="#ffffff" stroke="#ffffff" stroke-width="6" d="M17 12h34a7 7 0 0 1 7 7v19a7 7 0 0 1-7 7H31L18 57V45h-1a7 7 0 0 1-7-7V19a7 7 0 0 1 7-7z"/><path fill="none" stroke="#ffffff" stroke-width="7" d="M73 29a8 8 0 0 1 8 8v22a8 8 0 0 1-8 8h-5v12L55 67H43a8 8 0 0 1-8-8"/>',
      );
