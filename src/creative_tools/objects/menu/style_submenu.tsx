/*
 * Connects the style buttons with the preset of the selected object. The preset supplies what the
 * menu marks as current; a press is looked up among the options, and the restyled preset goes to
 * `onChange`. The hook beside it tells whether the label fonts are still awaited, and its answer
 * comes back to the submenu as a prop from further up.
 */
import { useEffect, useState } from 'react';
import type { StylePreset } from '../../../canvas/engine/objects/style_preset';
import type { PressEvent } from '../../../library/primitives/press_tracker';
import type { StyleValue } from '../../../library/primitives/style';
import { ColorUtils } from '../../../library/style/colors';
import { loadFonts } from '../../../library/style/load_fonts';
import { FontConstants } from '../../../library/style/style_constants';
import { StyleMenu } from '../../palette/menus/style_menu';
import { PRESET_HITSLOP } from './menu_layout';
import type { StyleOptions } from './style_options';

/** A lighter colour would not show on the white menu. */
const LIGHTEST_PREVIEW = 0.85;

/** In milliseconds. After this the menu opens with fallback fonts. */
const FONT_TIMEOUT = 3000;

export interface ObjectStyling {
  options: StyleOptions;
  preset: StylePreset;
  onChange(preset: StylePreset, event: PressEvent): void;
}

interface StyleSubmenuProps extends ObjectStyling {
  isFontLoading: boolean;
  style: StyleValue;
}

export function StyleSubmenu({ options, preset, onChange, ...props }: StyleSubmenuProps) {
  const color = preset.getColor();
  // Only the preview is darkened: a lightness of 0.95 is drawn as 0.85, while `choose` restyles
  // the preset with its real colour.
  const isTooLight = ColorUtils.getLightness(color) >= LIGHTEST_PREVIEW;
  const choose = (action: string, event: PressEvent) => {
    const chosen = Object.values(options)
      .flat()
      .find((option) => option.action === action);
    // An action that no option has is ignored.
    if (chosen) onChange(chosen.restyle(preset), event);
  };
  return (
    <StyleMenu
      {...props}
      options={options}
      onSelectAction={choose}
      color={isTooLight ? ColorUtils.setLightness(color, LIGHTEST_PREVIEW) : color}
      currentFont={preset.getFont()}
      currentAlignment={preset.getAlignment()}
      currentLabelPattern={preset.getPattern()}
      currentSelectedShapePattern={preset.getPresetIdentifier()}
      hitSlop={PRESET_HITSLOP}
    />
  );
}

/** Loads the label fonts once they are wanted: the canvas measures a text in whatever font is there by then. */
export function useIsFontLoading(isWanted: boolean): boolean {
  // True from the start, so the very first render that wants the fonts already reports loading.
  // Once false it stays so while the component is mounted, and reopening the submenu does not wait
  // again.
  const [isLoading, setIsLoading] = useState(true);
  useEffect(() => {
    if (!isWanted || !isLoading) return;
    const { allFontsForQuery, classicFont, classicFontWeight } = FontConstants;
    // The classic font is used with a weight of its own, so it gets a separate query. A CSS font
    // shorthand is valid only with a size, hence the 16px.
    const queries = [...allFontsForQuery, `${classicFontWeight} 16px ${classicFont}`];
    void loadFonts(queries, FONT_TIMEOUT).then(() => setIsLoading(false));
  }, [isWanted, isLoading]);
  // `isLoading` stays true as long as nobody has wanted the fonts, so alone it would hold back the
  // menu of a shape.
  return isWanted && isLoading;
}
