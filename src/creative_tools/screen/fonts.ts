import type { FabricData } from '../../canvas/engine/base/page_record';
import { FabricFontUtils } from '../../canvas/engine/labels/fabric_font_utils';
import { PresetConstantsV2, StyleConstants } from '../../library/style/style_constants';

/**
 * Loads the fonts of the tool and of the labels on the given pages: the canvas measures a text once,
 * in whatever font is there by then. It never fails; a font that can't be had is left to its fallback.
 */
export async function loadToolFonts(pages: readonly FabricData[]): Promise<void> {
  const stored = FabricFontUtils.getCustomGoogleFontFamiliesFromPages(
    pages.map((canvas_json) => ({ canvas_json })),
  );
  const fonts = [StyleConstants.font, ...PresetConstantsV2.allPresetFontsForLoading, ...stored];
  const queries = new Set(fonts.flatMap((font) => font.split(',')).map(toFontQuery));
  await Promise.allSettled([...queries].map((query) => document.fonts.load(query)));
}

/** A family may be followed by a weight ("Poppins:700"). Unquoted, many a name is no valid query. */
function toFontQuery(font: string): string {
  const [family = '', weight = '400'] = font.split(':');
  return `${weight} 16px "${family.replace(/["'\\]/g, '').trim()}"`;
}
