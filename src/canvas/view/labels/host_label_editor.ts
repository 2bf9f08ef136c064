/*
 * Lets the host edit a label's text in its own field and brings the answer back into the canvas.
 * The label is hidden first, then measured in screen pixels for the host, and after the answer it
 * is either removed or shown with the new text. The host's finish callback runs last on both
 * paths.
 */
import type { Textbox } from 'fabric';
import { ColorUtils } from '../../../library/style/colors';
import { FontConstants } from '../../../library/style/style_constants';
import type { CanvasView } from '../canvas_view';
import { redrawLabelsLater } from './redraw_labels';

/** Where a label is on the screen and how it looks there, in pixels, for a host that lays its own text field over it. */
export interface LabelEditingData {
  width: number;
  height: number;
  centerX: number;
  centerY: number;
  angle: number;
  text: string;
  /**
   * Counts the lines after wrapping, not just those the user broke.
   */
  lineCount: number;
  textColor: string | null;
  textAlign: string;
  font: string;
  fontSize: number;
  minHorizontalTextPadding: number;
  minVerticalTextPadding: number;
  borderColor: string | null;
  cornerRadius: number;
  borderWidth: number;
  backgroundColor: string | null;
}

/** How a host answers the empty text. */
const EMPTY_ANSWER = 'orvane_emptyLabel';

/** The label is hidden until the host answers. If the host fails, it comes back as it was. */
export async function editInHost(view: CanvasView, label: Textbox): Promise<void> {
  const { _canvas: canvas } = view;
  setShown(label, false);
  view.menus.hideContextMenu();
  const editing = view.props.editTextLabel?.(getLabelEditingData(view, label));
  // Without a host callback, or when its promise rejects and is logged, the label's present text
  // counts as the answer.
  const answer = (await editing?.catch(console.error)) ?? label.text;
  const text = answer === EMPTY_ANSWER ? '' : answer;
  // An empty label that was never modified is removed while still hidden. A modified one stays as
  // an empty box.
  if (text === '' && !label.orvaneTextboxIsModified) {
    canvas.remove(label);
  } else {
    setShown(label, true);
    label.set({ text });
    label.exitEditing();
    if (view.props.needsiOS10FontHacks) redrawLabelsLater(canvas);
  }
  view.props.finishEditTextLabel?.();
}

export function getLabelEditingData(view: CanvasView, label: Textbox): LabelEditingData {
  const { _canvas: canvas, props } = view;
  const { inset = { x: 0, y: 0 } } = props.dimensions;
  // The viewport transform leads from page coordinates to canvas pixels, and the inset then shifts
  // the point by the canvas's offset.
  const center = label.getCenterPoint().transform(canvas.viewportTransform).add(inset);
  // Zoom and the label's own scale multiply: at zoom 2 a new label has scale 0.5, so its factor is
  // 1 and its font size of 30 stays 30 pixels.
  const scaleX = canvas.getZoom() * label.scaleX;
  const scaleY = canvas.getZoom() * label.scaleY;
  // The weight may be a number or a string, so it is compared as a string.
  const isBold = String(label.fontWeight) === FontConstants.classicFontWeight;
  return {
    width: label.width * scaleX,
    height: label.height * scaleY,
    centerX: center.x,
    centerY: center.y,
    angle: label.angle,
    text: label.text,
    lineCount: label.textLines.length,
    textColor: toRgba(label.fill),
    textAlign: label.textAlign,
    font: isBold ? `${label.fontFamily}-Bold` : label.fontFamily,
    fontSize: label.fontSize * scaleX,
    minHorizontalTextPadding: label.minHorizontalTextPadding * scaleX,
    minVerticalTextPadding: label.minVerticalTextPadding * scaleY,
    borderColor: toRgba(label.textboxBorderColor),
    cornerRadius: (label.textboxBorderRadius ?? 0) * scaleX,
    borderWidth: (label.textboxBorderWidth ?? 0) * scaleX,
    backgroundColor: toRgba(label.backgroundColor),
  };
}

function setShown(label: Textbox, isShown: boolean): void {
  label.set({ hasBorders: isShown, hasControls: isShown, visible: isShown });
  label.canvas?.requestRenderAll();
}

/**
 * Fabric also accepts gradients and patterns as a fill; these and an empty string become null.
 */
function toRgba(color: unknown): string | null {
  return typeof color === 'string' && color ? ColorUtils.toRgbaString(color) : null;
}
