import { Textbox, type XY } from 'fabric';
import { DiscreteDimensionsContext } from '../../../library/style/discrete';
import { FontConstants } from '../../../library/style/style_constants';
import { LABEL_EMPTY_PLACEHOLDER } from '../../engine/base/saved_keys';
import type { CanvasView } from '../canvas_view';
import { addAndSelect, addUnselected } from '../placement/add_object';

/** How large a new label is on the screen, by the size class of the canvas. */
const LABEL_SIZES = {
  small: { fontSize: 15, width: 175, height: 25 },
  medium: { fontSize: 30, width: 250, height: 40 },
  large: { fontSize: 40, width: 300, height: 50 },
};

/** No label is scaled down further than to letters of this size. */
const SMALLEST_FONT_SIZE = 9;

/** Too narrow for its word, so that it becomes just as wide. */
const VOICE_LABEL = { text: 'Listen', width: 50 };

/** Without a text the label is for writing in, and takes the keyboard. */
export function addLabel(view: CanvasView, coords?: XY, offset?: number, text?: string): Textbox {
  const label = createLabel(view, text || LABEL_EMPTY_PLACEHOLDER);
  addAndSelect(view, label, coords, offset);
  if (!text) label.enterEditing();
  return label;
}

/** Without an address the voice is recorded afterwards. */
export function addAudioTextLabel(
  view: CanvasView,
  audioSrc?: string | null,
  coords?: XY,
  offset?: number,
  isSelected = true,
): Textbox {
  const label = createLabel(view, VOICE_LABEL.text, VOICE_LABEL.width);
  label.audioSrc = audioSrc ?? null;
  const add = isSelected ? addAndSelect : addUnselected;
  add(view, label, coords, offset);
  return label;
}

function createLabel({ _canvas: canvas, props }: CanvasView, text: string, width?: number) {
  const sizeClass = DiscreteDimensionsContext.fromWidth(props.dimensions.width);
  const size = DiscreteDimensionsContext.getBestVariantForSize(LABEL_SIZES, sizeClass);
  const scale = 1 / canvas.getZoom();
  return new Textbox(text, {
    originX: 'center',
    originY: 'top',
    ...size,
    width: width ?? size.width,
    scaleX: scale,
    scaleY: scale,
    textAlign: 'left',
    fontFamily: FontConstants.classicFont,
    minScaleLimit: SMALLEST_FONT_SIZE / size.fontSize,
    ...(props.labelStylePreset?.getStyle() as Partial<Textbox>),
  });
}
