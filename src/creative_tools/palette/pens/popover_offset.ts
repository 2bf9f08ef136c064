import { clamp } from '../../../library/clamp';

/** Below this width of the page the popover stays in the middle. */
const CENTRED_BELOW = 512;
/** Below these widths the popover of the first and of the last pen stands at the page's edge. */
const FIRST_AT_EDGE_BELOW = 900;
const LAST_AT_EDGE_BELOW = 1000;
const EDGE_MARGIN = 10;

export interface PopoverPlacement {
  pageWidth: number;
  picker: { pageX: number; width: number };
  popoverWidth: number;
  /** The selected pen's place among those offered. */
  penIndex: number;
  penCount: number;
}

/** How many pixels the size popover stands to the right of the pen picker's middle. */
export function popoverOffset({
  pageWidth,
  picker,
  popoverWidth,
  penIndex,
  penCount,
}: PopoverPlacement): number {
  if (pageWidth < CENTRED_BELOW) return 0;
  const middle = picker.pageX + picker.width / 2;
  const atLeftEdge = EDGE_MARGIN + popoverWidth / 2 - middle;
  const atRightEdge = pageWidth - EDGE_MARGIN - popoverWidth / 2 - middle;
  if (penIndex === 0 && pageWidth < FIRST_AT_EDGE_BELOW) return atLeftEdge;
  if (penIndex === penCount - 1 && pageWidth < LAST_AT_EDGE_BELOW) return atRightEdge;
  const overPen = (picker.width / penCount) * (penIndex - (penCount - 1) / 2);
  return clamp(overPen, atLeftEdge, atRightEdge);
}
