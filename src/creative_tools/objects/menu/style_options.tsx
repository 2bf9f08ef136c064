/** The buttons of the style submenu, each with what it makes of the selected object's preset. */
import type { ShapePresetIdentifier } from '../../../canvas/engine/objects/preset_styles';
import type { StylePreset } from '../../../canvas/engine/objects/style_preset';
import { Images } from '../../../library/pictures/images';
import type { Style } from '../../../library/primitives/style';
import { Colors, ColorUtils } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { FontConstants, PresetConstantsV2 } from '../../../library/style/style_constants';
import { Image } from '../../../library/views/image';
import { Text } from '../../../library/views/text';
import { View } from '../../../library/views/view';
import { capitalize } from '../../../services/texts/capitalize';
import type { StyleMenuOption, StyleMenuOptions } from '../../palette/menus/style_menu';

/**
 * A button of the menu together with its effect. StyleSubmenu searches all groups at once for the
 * pressed `action` and takes the first match, so an action must be unique across fonts, alignments
 * and patterns.
 */
interface StyleOption extends StyleMenuOption {
  /**
   * The returned preset is what the owner receives, so the change has to be in the result.
   */
  restyle(preset: StylePreset): StylePreset;
}

/**
 * The mapped type keeps the groups' names and leaves optional groups optional, which lets the
 * shapes offer `style` alone.
 */
export type StyleOptions = { [Group in keyof StyleMenuOptions]: StyleOption[] };

const styles = StyleSheet.create({
  fontName: {
    whiteSpace: 'nowrap',
    small: { fontSize: 10 },
    medium: { fontSize: 12 },
    large: { fontSize: 14 },
  },
});

/**
 * The id yields the action and the test ID: 'classic' gives "label-classic-font". `fontWeight`
 * affects only the name drawn on the button; the preset receives just the family.
 */
function font(id: string, fontFamily: string, fontWeight?: string): StyleOption {
  const name = capitalize(id);
  return {
    action: `label-${id}-font`,
    testId: `:label-${id}-font`,
    text: `Label ${name} Font`,
    accessibilityLabel: `${name} Font`,
    fontFamily,
    restyle: (preset) => preset.withFont(fontFamily),
    renderFace: (box) => (
      <View style={box}>
        <Text style={[styles.fontName, { fontFamily, fontWeight }]}>{name}</Text>
      </View>
    ),
  };
}

/**
 * `side` is used four ways: in the action, as the value for the preset, as the mark of the current
 * alignment and in the icon's key. 'left' needs an icon named `align_left`.
 */
function alignment(side: 'left' | 'center' | 'right'): StyleOption {
  return {
    action: `label-${side}-alignment`,
    testId: `:label-${side}-alignment`,
    text: `Label ${capitalize(side)} Alignment`,
    accessibilityLabel: `Align ${side}`,
    alignment: side,
    restyle: (preset) => preset.withAlignment(side),
    renderFace: (box) => (
      <Image resizeMode="contain" source={Images.Icons[`align_${side}`]} style={box} />
    ),
  };
}

/**
 * The action is built from `pattern` but the test ID from `number`, so the three patterns must
 * differ from one another. `lookIn` is a function because the colour is known only when the button
 * is drawn.
 */
function labelPattern(
  number: number,
  pattern: string,
  lookIn: (color: string) => { box?: Style; letters: Style },
): StyleOption {
  return {
    action: `label-${pattern}-pattern`,
    testId: `:label-preset-${number}`,
    text: `Label Preset ${number}`,
    accessibilityLabel: `Label Preset ${number}`,
    pattern,
    restyle: (preset) => preset.withPattern(pattern),
    // The sample letters take the current font, so the button previews pattern and font together.
    // A null font becomes undefined, which sets no family, and a look without a `box` adds nothing
    // to the given one.
    renderFace(box, color, currentFont) {
      const look = lookIn(color);
      return (
        <View style={[box, look.box]}>
          <Text style={[look.letters, { fontFamily: currentFont ?? undefined }]}>Aa</Text>
        </View>
      );
    },
  };
}

/**
 * One string is both the action and the preset's identifier: 2 gives 'shapePreset2'. The
 * annotation has the compiler check that the built name is a known identifier.
 */
function shapePreset(number: 1 | 2 | 3, lookIn: (color: string) => Style): StyleOption {
  const identifier: ShapePresetIdentifier = `shapePreset${number}`;
  return {
    action: identifier,
    testId: `:shape-preset-${number}`,
    text: `Shape Preset ${number}`,
    accessibilityLabel: `Shape Preset ${number}`,
    restyle: (preset) => preset.withPresetIdentifier(identifier),
    renderFace: (box, color) => <View style={[box, lookIn(color)]} />,
  };
}

/**
 * Shared by labels and shapes, which differ in the width of the border: 2 for a label's box, 4 for
 * a shape.
 */
const outlined = (borderColor: string, borderWidth: number): Style => ({
  backgroundColor: Colors.transparentWhite50,
  borderColor,
  borderWidth,
});

/**
 * Built once when the module loads. That works because colour, current font and preset arrive as
 * arguments later, so no option holds anything of a particular object. The third pattern fills the
 * box with the colour and therefore needs white letters.
 */
export const LABEL_STYLE_OPTIONS: StyleOptions = {
  fontsLeftColumn: [
    font('newspaper', FontConstants.newspaperFont),
    font('feather', FontConstants.featherFont),
    font('script', FontConstants.scriptFont),
  ],
  fontsRightColumn: [
    font('classic', FontConstants.classicFont, FontConstants.classicFontWeight),
    font('narrow', FontConstants.narrowFont),
    font('comic', FontConstants.comicFont),
  ],
  alignment: [alignment('left'), alignment('center'), alignment('right')],
  style: [
    labelPattern(1, PresetConstantsV2.preset1Pattern, (color) => ({ letters: { color } })),
    labelPattern(2, PresetConstantsV2.preset2Pattern, (color) => ({
      box: outlined(color, 2),
      letters: { color, fontWeight: '700' },
    })),
    labelPattern(3, PresetConstantsV2.preset3Pattern, (color) => ({
      box: { backgroundColor: color },
      letters: { color: Colors.white },
    })),
  ],
};

/**
 * Shapes have no text to style, so the font and alignment groups are left out. For the same colour
 * the three faces are a fill at half opacity, an outline and a full fill.
 */
export const SHAPE_STYLE_OPTIONS: StyleOptions = {
  style: [
    shapePreset(1, (color) => ({ backgroundColor: ColorUtils.setAlpha(color, 0.5) })),
    shapePreset(2, (color) => outlined(color, 4)),
    shapePreset(3, (color) => ({ backgroundColor: color })),
  ],
};
