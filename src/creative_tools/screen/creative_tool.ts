import type { ValueOf } from '../../basics/value_of';

/** What a host can open the creative tool for. */
export const CREATIVE_TOOL = {
  PHOTO_CAMERA: 'photo_camera',
  VIDEO_CAMERA: 'video_camera',
  DRAWING_TOOL: 'drawing',
  /** The drawing tool, with the popover for a link open. */
  LINK: 'link',
  /** The web app's chooser offers these two, but there is no screen for them. */
  NOTE: 'note',
  UPLOAD: 'upload',
} as const;

export type CreativeTool = ValueOf<typeof CREATIVE_TOOL>;

export const isCamera = (tool: string | undefined) =>
  tool === CREATIVE_TOOL.PHOTO_CAMERA || tool === CREATIVE_TOOL.VIDEO_CAMERA;

export const isDrawingTool = (tool: string | undefined) =>
  tool === CREATIVE_TOOL.DRAWING_TOOL || tool === CREATIVE_TOOL.LINK;
