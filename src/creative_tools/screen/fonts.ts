import { useEffect, useEffectEvent, useState } from 'react';
import { isFabricData } from '../../canvas/document/drawing_page';
import type { DrawingState } from '../../canvas/document/drawing_state';
import type { FabricData } from '../../canvas/engine/base/page_record';
import { FabricFontUtils } from '../../canvas/engine/labels/fabric_font_utils';
import { loadFonts } from '../../library/style/load_fonts';
import { PresetConstantsV2, StyleConstants } from '../../library/style/style_constants';
import { type CanvasItem, pagesOf } from './canvas_item';

/** After this the tool opens without a font that stalls. */
const FONT_PATIENCE_MS = 10_000;

/** Whether the fonts of the stored and of the resumed pages have loaded. Both are read once. */
export function useToolFonts(
  item: CanvasItem | undefined,
  resumed: DrawingState | undefined,
): boolean {
  const [areLoaded, setAreLoaded] = useState(false);
  const load = useEffectEvent(() => {
    const pages = [
      ...pagesOf(item).map((page) => page.canvas_json),
      ...(resumed?.toPages().map((page) => page.fabricData) ?? []),
    ];
    void loadToolFonts(pages.filter(isFabricData)).then(() => setAreLoaded(true));
  });
  useEffect(() => load(), []);
  return areLoaded;
}

/**
 * Loads the fonts of the tool and of the labels on the given pages: the canvas measures a text once,
 * in whatever font is there by then. It never fails; a font that can't be had is left to its fallback.
 */
async function loadToolFonts(pages: readonly FabricData[]): Promise<void> {
  const stored = FabricFontUtils.getCustomGoogleFontFamiliesFromPages(
    pages.map((canvas_json) => ({ canvas_json })),
  );
  const fonts = [StyleConstants.font, ...PresetConstantsV2.allPresetFontsForLoading, ...stored];
  const queries = new Set(fonts.flatMap((font) => font.split(',')).map(toFontQuery));
  await loadFonts([...queries], FONT_PATIENCE_MS);
}

/** A family may be followed by a weight ("Poppins:700"). Unquoted, many a name is no valid query. */
function toFontQuery(font: string): string {
  const [family = '', weight = '400'] = font.split(':');
  return `${weight} 16px "${family.replace(/["'\\]/g, '').trim()}"`;
}
