import { Colors } from '../../library/colors';

/** The look of the selection handles of pictures, videos, labels, groups and shapes. It wins over their options. */
export const SELECTION_CONTROL_PROPS = {
  cornerStyle: 'circle',
  cornerStrokeColor: Colors.border,
  cornerColor: Colors.white,
  borderColor: Colors.border,
  cornerSize: 14,
  transparentCorners: false,
} as const;
