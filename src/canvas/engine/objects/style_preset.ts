/*
 * Describes the look of a label or shape as a preset, a colour and, for labels, an optional font
 * and alignment of its own. getStyle turns this into properties through presetStyles, and
 * fromFabricObject goes the other way by examining the properties of an object. No preset name is
 * read from the object, so the checks at the end must fit the values that presetStyles sets. The
 * methods starting with "with" differ in what they carry over, above all in whether a custom font
 * and alignment survive.
 */
import { Color, type FabricObject, type Textbox } from 'fabric';
import { Colors, ColorUtils } from '../../../library/style/colors';
import {
  type LabelPresetIdentifier,
  LabelPresetIdentifiers,
  labelPresets,
  type PresetIdentifier,
  presetStyles,
  ShapePresetIdentifiers,
  type StyleProps,
} from './preset_styles';
import { getStylePropsFromShape } from './shape_parts';

export interface CustomStyle {
  font?: string;
  alignment?: string;
}

/** The style of a label or a shape. A value: every change gives a new one. */
export class StylePreset {
  static readonly LabelPresetIdentifiers = LabelPresetIdentifiers;
  static readonly ShapePresetIdentifiers = ShapePresetIdentifiers;
  static readonly _styles = presetStyles;

  private readonly _color: string;
  private readonly _isCustomStyle: boolean;
  private readonly _customFont?: string;
  private readonly _customAlignment?: string;

  constructor(
    private readonly _presetIdentifier: PresetIdentifier,
    color: string | null | undefined,
    /** While a colour is being chosen, the style is shown but not recorded as a change. */
    private readonly _previewMode = false,
    customStyle: CustomStyle = {},
  ) {
    // One notation for all colours lets isEqual compare plain text: '#ff0000' and 'rgb(255, 0, 0)'
    // both become 'rgba(255, 0, 0, 1)'.
    this._color = ColorUtils.toRgbaString(color || Colors.transparent);
    // The presence of a key decides, not its value, so a style counts as custom even if it names
    // the preset's own font.
    this._isCustomStyle = Object.keys(customStyle).length > 0;
    this._customFont = customStyle.font;
    this._customAlignment = customStyle.alignment;
  }

  /** Whether a label departs from its preset's own font or alignment. */
  static isObjectCustomStyle(
    presetIdentifier: LabelPresetIdentifier,
    { fontFamily, textAlign }: Pick<Textbox, 'fontFamily' | 'textAlign'>,
  ): boolean {
    const { font, alignment } = labelPresets[presetIdentifier];
    return fontFamily !== font || textAlign !== alignment;
  }

  /** The style that a label or a shape has now. */
  static fromFabricObject(object: FabricObject): StylePreset {
    return isLabel(object) ? fromLabel(object) : fromShape(object);
  }

  /**
   * Compares the font and alignment in effect, not whether they are custom. A labelPreset2 with
   * the alignment 'center' set by hand equals a plain one, as that is its own alignment.
   */
  isEqual(other: StylePreset | null | undefined): boolean {
    return (
      !!other &&
      this._presetIdentifier === other._presetIdentifier &&
      this._color === other._color &&
      this._previewMode === other._previewMode &&
      this.getFont() === other.getFont() &&
      this.getAlignment() === other.getAlignment()
    );
  }

  isCustomStyle(): boolean {
    return this._isCustomStyle;
  }

  getPresetIdentifier(): PresetIdentifier {
    return this._presetIdentifier;
  }

  getColor(): string {
    return this._color;
  }

  /**
   * Undefined for a shape, unless a custom font was given.
   */
  getFont(): string | undefined {
    return this._customFont || this.labelPreset()?.font;
  }

  getAlignment(): string | undefined {
    return this._customAlignment || this.labelPreset()?.alignment;
  }

  getStyle(): StyleProps {
    return presetStyles[this._presetIdentifier](this._color, this.getFont(), this.getAlignment());
  }

  getPattern(): string | undefined {
    return this.labelPreset()?.pattern;
  }

  getIsPreviewMode(): boolean {
    return this._previewMode;
  }

  /** Choosing a preset brings back its own font and alignment. */
  withPresetIdentifier(presetIdentifier: PresetIdentifier, previewMode?: boolean): StylePreset {
    return new StylePreset(presetIdentifier, this._color, previewMode);
  }

  /**
   * A custom style hands on its font and alignment, while a plain one passes undefined and so
   * stays plain. Leaving out previewMode gives a style that is no preview, even if this one is.
   */
  withColor(color: string, previewMode?: boolean): StylePreset {
    const customStyle = this._isCustomStyle ? this.textStyle() : undefined;
    return new StylePreset(this._presetIdentifier, color, previewMode, customStyle);
  }

  /**
   * The alignment in effect is fixed along with the font, and the result counts as custom from
   * then on.
   */
  withFont(font: string): StylePreset {
    return this.withTextStyle({ ...this.textStyle(), font });
  }

  withAlignment(alignment: string): StylePreset {
    return this.withTextStyle({ ...this.textStyle(), alignment });
  }

  /** The preset of that pattern, but with the font and the alignment of now. */
  withPattern(pattern: string): StylePreset {
    // If no preset has the pattern, find gives undefined, and the default parameter of
    // withTextStyle then keeps the present preset.
    const identifiers = Object.values(LabelPresetIdentifiers);
    return this.withTextStyle(
      this.textStyle(),
      identifiers.find((identifier) => labelPresets[identifier].pattern === pattern),
    );
  }

  private withTextStyle(style: CustomStyle, presetIdentifier = this._presetIdentifier) {
    return new StylePreset(presetIdentifier, this._color, false, style);
  }

  private textStyle(): CustomStyle {
    return { font: this.getFont(), alignment: this.getAlignment() };
  }

  private labelPreset() {
    const identifier = this._presetIdentifier;
    return isLabelPreset(identifier) ? labelPresets[identifier] : undefined;
  }
}

function isLabelPreset(identifier: PresetIdentifier): identifier is LabelPresetIdentifier {
  return identifier in labelPresets;
}

function isLabel(object: FabricObject): object is Textbox {
  return object.type === 'textbox';
}

/**
 * The third preset holds its colour in the background, as its text is white. What comes back is
 * the colour on the object: a white that was darkened when set is read as rgba(226, 226, 226, 1).
 */
function fromLabel(label: Textbox): StylePreset {
  const identifier = presetOfLabel(label);
  const color = identifier === LabelPresetIdentifiers.PRESET_3 ? label.backgroundColor : label.fill;
  const { fontFamily: font, textAlign: alignment } = label;
  const isCustom = StylePreset.isObjectCustomStyle(identifier, label);
  return new StylePreset(identifier, asText(color), false, isCustom ? { font, alignment } : {});
}

/**
 * The border has to be tested as a whole, because labelPreset3 also sets a radius. After that an
 * opaque background means the third preset, and anything less, such as none at all, the first.
 */
function presetOfLabel(label: Textbox): LabelPresetIdentifier {
  if (label.textboxBorderColor && label.textboxBorderWidth && label.textboxBorderRadius) {
    return LabelPresetIdentifiers.PRESET_2;
  }
  return getAlpha(label.backgroundColor) === 1
    ? LabelPresetIdentifiers.PRESET_3
    : LabelPresetIdentifiers.PRESET_1;
}

/**
 * A group is judged by its first part that doesn't keep its colour. A fill alpha of 0.5 means the
 * first preset, and the colour is made opaque again to match the one chosen. Otherwise a visible
 * stroke decides for the second, even over an opaque fill.
 */
function fromShape(shape: FabricObject): StylePreset {
  const { fill, stroke } = getStylePropsFromShape(shape);
  const fillAlpha = getAlpha(fill);
  if (fillAlpha > 0 && fillAlpha < 1) {
    return new StylePreset(ShapePresetIdentifiers.PRESET_1, opaque(fill));
  }
  return getAlpha(stroke) > 0
    ? new StylePreset(ShapePresetIdentifiers.PRESET_2, asText(stroke))
    : new StylePreset(ShapePresetIdentifiers.PRESET_3, opaque(fill));
}

/** Older pages also have names of colours and the like. An object without a colour is transparent there. */
function asText(color: unknown): string {
  // A gradient or pattern is no string and therefore counts as transparent too.
  return typeof color === 'string' && color ? new Color(color).toRgba() : Colors.transparent;
}

function getAlpha(color: unknown): number {
  return ColorUtils.getAlpha(asText(color));
}

function opaque(color: unknown): string {
  return ColorUtils.setAlpha(asText(color), 1);
}
