/*
 * Turns a preset and a colour into the properties to set on a canvas object. A caller looks up the
 * preset in presetStyles and calls the function found there, for a label also with a font and an
 * alignment, whose defaults stand in labelPresets. The looks must stay distinguishable, because
 * StylePreset reads the preset back from an object's fill, stroke, background and border. A
 * changed alpha or border here may therefore need a matching change there.
 */
import type { ValueOf } from '../../../basics/value_of';
import { ColorUtils } from '../../../library/style/colors';
import { FontConstants, PresetConstantsV2 } from '../../../library/style/style_constants';

export const LabelPresetIdentifiers = {
  PRESET_1: 'labelPreset1',
  PRESET_2: 'labelPreset2',
  PRESET_3: 'labelPreset3',
} as const;

export const ShapePresetIdentifiers = {
  PRESET_1: 'shapePreset1',
  PRESET_2: 'shapePreset2',
  PRESET_3: 'shapePreset3',
} as const;

export type LabelPresetIdentifier = ValueOf<typeof LabelPresetIdentifiers>;
export type ShapePresetIdentifier = ValueOf<typeof ShapePresetIdentifiers>;
export type PresetIdentifier = LabelPresetIdentifier | ShapePresetIdentifier;

/** What to set on a label or on the parts of a shape. */
export interface StyleProps {
  fill: string;
  stroke?: string;
  strokeWidth?: number;
  strokeMiterLimit?: number;
  fontFamily?: string;
  fontWeight?: string;
  textAlign?: string;
  backgroundColor?: string;
  /**
   * Null removes a border that an earlier style set, whereas a key left out would leave the
   * object's old value in place.
   */
  textboxBorderColor?: string | null;
  textboxBorderWidth?: number | null;
  textboxBorderRadius?: number | null;
}

const TRANSPARENT = 'rgba(0, 0, 0, 0.0)';
/** White text stays readable on a background no lighter than this. */
const MAX_BACKGROUND_LIGHTNESS = 0.9;

export const labelPresets: Record<
  LabelPresetIdentifier,
  { font: string; alignment: string; pattern: string }
> = {
  labelPreset1: {
    font: PresetConstantsV2.preset1Font,
    alignment: PresetConstantsV2.preset1Alignment,
    pattern: PresetConstantsV2.preset1Pattern,
  },
  labelPreset2: {
    font: PresetConstantsV2.preset2Font,
    alignment: PresetConstantsV2.preset2Alignment,
    pattern: PresetConstantsV2.preset2Pattern,
  },
  labelPreset3: {
    font: PresetConstantsV2.preset3Font,
    alignment: PresetConstantsV2.preset3Alignment,
    pattern: PresetConstantsV2.preset3Pattern,
  },
};

type StyleOf = (color: string, font?: string, alignment?: string) => StyleProps;

/** Each label style sets the same keys, so that nothing of the style before it is left. */
export const presetStyles: Record<PresetIdentifier, StyleOf> = {
  labelPreset1: (color, font, alignment) => ({
    ...textStyle(font, alignment),
    fill: color,
    backgroundColor: TRANSPARENT,
    textboxBorderColor: null,
    textboxBorderWidth: null,
    textboxBorderRadius: null,
  }),
  // The three border values together mark this preset when a label is read back. The background's
  // alpha of 0.6 stays below the 1 that marks labelPreset3.
  labelPreset2: (color, font, alignment) => ({
    ...textStyle(font, alignment),
    fill: color,
    backgroundColor: 'rgba(255, 255, 255, 0.6)',
    textboxBorderColor: color,
    textboxBorderWidth: 4,
    textboxBorderRadius: 4,
  }),
  // The chosen colour goes into the background, since the text is white. White as the choice
  // becomes rgba(226, 226, 226, 1), while red is dark enough to stay as it is.
  labelPreset3: (color, font, alignment) => ({
    ...textStyle(font, alignment),
    fill: 'rgba(255, 255, 255, 1.0)',
    backgroundColor:
      ColorUtils.getLightness(color) < MAX_BACKGROUND_LIGHTNESS
        ? color
        : ColorUtils.setLightness(color, MAX_BACKGROUND_LIGHTNESS),
    textboxBorderColor: null,
    textboxBorderWidth: null,
    textboxBorderRadius: 4,
  }),
  shapePreset1: (color) => ({
    fill: ColorUtils.setAlpha(color, 0.5),
    stroke: TRANSPARENT,
    strokeWidth: 0,
  }),
  // The miter limit stays on the object under the other two shape styles, where a stroke of width
  // 0 doesn't show it.
  shapePreset2: (color) => ({
    fill: TRANSPARENT,
    stroke: color,
    strokeWidth: 6,
    strokeMiterLimit: 4,
  }),
  shapePreset3: (color) => ({ fill: color, stroke: TRANSPARENT, strokeWidth: 0 }),
};

/**
 * The weight depends on the font, so a new font brings its own: Poppins gives '700', Oswald '400'.
 */
function textStyle(font?: string, alignment?: string) {
  const { classicFont, classicFontWeight, regularFontWeight } = FontConstants;
  return {
    fontFamily: font,
    fontWeight: font === classicFont ? classicFontWeight : regularFontWeight,
    textAlign: alignment,
  };
}
