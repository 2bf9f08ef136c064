import { fieldsOf, listOf } from '../../../basics/outside_values';
import type { FabricData } from '../base/page_record';

export const FabricFontUtils = {
  /** The font families on stored pages, each once, in the order in which they appear. */
  getCustomGoogleFontFamiliesFromPages(pages: { canvas_json?: FabricData | null }[]): string[] {
    return [...new Set(pages.flatMap((page) => fontFamiliesOf(page.canvas_json?.objects)))];
  },
};

function fontFamiliesOf(objects: unknown): string[] {
  return listOf(objects)
    .map(fieldsOf)
    .flatMap(({ type, objects: members, fontFamily }) => [
      ...(type === 'group' ? fontFamiliesOf(members) : []),
      ...(typeof fontFamily === 'string' && fontFamily ? [fontFamily] : []),
    ]);
}
