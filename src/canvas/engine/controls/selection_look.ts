import { Colors } from '../../../library/style/colors';

/** The look of the handles of whatever is selected. */
export const SELECTION_CONTROL_PROPS = {
  cornerStyle: 'circle',
  cornerStrokeColor: Colors.border,
  cornerColor: Colors.white,
  borderColor: Colors.border,
  cornerSize: 14,
  transparentCorners: false,
} as const;
