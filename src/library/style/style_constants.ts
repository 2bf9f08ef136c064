export const StyleConstants = {
  font: 'Nunito, sans-serif',
  kidsFont: '"Comic Sans MS", Helvetica, sans-serif',
} as const;

/** The fonts of text labels on the canvas. */
export const FontConstants = {
  classicFont: 'Poppins',
  newspaperFont: 'DM Serif Text',
  featherFont: 'Quicksand',
  comicFont: 'Bangers',
  scriptFont: 'Lobster Two',
  narrowFont: 'Oswald',
  /** The weight of the classic font; every other label font has the regular one. */
  classicFontWeight: '700',
  regularFontWeight: '400',
  get allFonts(): string[] {
    return [
      this.classicFont,
      this.newspaperFont,
      this.featherFont,
      this.comicFont,
      this.scriptFont,
      this.narrowFont,
    ];
  },
  /** As a font query takes them: a size and a family. */
  get allFontsForQuery(): string[] {
    return this.allFonts.map((font) => `16px ${font}`);
  },
} as const;

/** The three looks that the tool offers for a text label. */
export const PresetConstantsV2 = {
  preset1Font: FontConstants.newspaperFont,
  preset2Font: FontConstants.classicFont,
  preset3Font: FontConstants.featherFont,
  preset1Alignment: 'center',
  preset2Alignment: 'center',
  preset3Alignment: 'center',
  preset1FontGoogle: FontConstants.newspaperFont,
  preset2FontGoogle: `${FontConstants.classicFont}:${FontConstants.classicFontWeight}`,
  preset3FontGoogle: FontConstants.featherFont,
  preset1Pattern: 'plain',
  preset2Pattern: 'border',
  preset3Pattern: 'fill',
  get allPresetFonts(): string[] {
    return [this.preset1Font, this.preset2Font, this.preset3Font];
  },
  /** A family, with ":" and a weight where one weight is wanted. */
  get allPresetFontsForLoading(): string[] {
    return [this.preset1FontGoogle, this.preset2FontGoogle, this.preset3FontGoogle];
  },
} as const;

export const PopoutAudioPlayerStyle = { width: 145 } as const;
