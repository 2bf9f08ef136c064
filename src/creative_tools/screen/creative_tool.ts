import type { ValueOf } from '../../bridge/value_of';

/** What a host can open the creative tool for. */
export const CREATIVE_TOOL = {
  PHOTO_CAMERA: 'photo_camera',
  VIDEO_CAMERA: 'video_camera',
  DRAWING_TOOL: 'drawing',
  /** The drawing tool, with the popover for a link open. */
  LINK: 'link',
} as const;

export type CreativeTool = ValueOf<typeof CREATIVE_TOOL>;
