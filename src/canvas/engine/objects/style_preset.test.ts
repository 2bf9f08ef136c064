/*
 * Checks that a style survives the way into an object and back, and which parts of it each change
 * keeps. Most cases compare whole StylePreset values through isEqual, so colours written
 * differently count as the same. The last test covers the search for fonts in stored pages, which
 * works on plain records and needs no canvas objects.
 */
import { Rect, Textbox } from 'fabric';
import { beforeAll, expect, test } from 'vitest';
import { FabricFontUtils } from '../labels/fabric_font_utils';
import { OrvaneFabricExtensions } from '../orvane_fabric_extensions';
import { StylePreset } from './style_preset';

// Has to run before the first Textbox or Rect is made, since the extensions must be in place by
// then.
beforeAll(() => OrvaneFabricExtensions.initialize());

// Red is dark enough to stay. White and yellow are too light and are darkened, yellow without
// turning grey.
test.each([
  { color: '#ff0000', background: 'rgba(255, 0, 0, 1)' },
  { color: '#ffffff', background: 'rgba(226, 226, 226, 1)' },
  { color: '#ffff00', background: 'rgba(233, 235, 0, 1)' },
])('white text stays readable on $color', ({ color, background }) => {
  expect(new StylePreset('labelPreset3', color).getStyle().backgroundColor).toBe(background);
});

test('a pattern keeps the font and the alignment, a preset brings its own', () => {
  const plain = new StylePreset('labelPreset1', '#333333').withAlignment('left');
  const filled = plain.withPattern('fill');
  expect(filled.getPresetIdentifier()).toBe('labelPreset3');
  expect([filled.getFont(), filled.getAlignment()]).toEqual(['DM Serif Text', 'left']);
  // The left alignment is a custom one and so outlasts a change of colour.
  expect(filled.withColor('#ffffff').getAlignment()).toBe('left');

  const preset = filled.withPresetIdentifier('labelPreset2');
  expect([preset.getFont(), preset.getAlignment()]).toEqual(['Poppins', 'center']);
  expect(preset.isCustomStyle()).toBe(false);
  expect(preset.getStyle().fontWeight).toBe('700');
  // The weight is worked out from the font each time, so it drops from 700 to 400 with the new
  // one.
  expect(preset.withFont('Oswald').getStyle().fontWeight).toBe('400');
});

test('a colour that was only shown counts as a change when it is chosen', () => {
  const shown = new StylePreset('shapePreset3', '#333333').withColor('#ff0000', true);
  // Both notations of red become the same rgba text, and both styles are previews. The next check
  // differs in the preview mode alone.
  expect(shown.isEqual(shown.withColor('rgb(255, 0, 0)', true))).toBe(true);
  expect(shown.isEqual(shown.withColor('#ff0000'))).toBe(false);
});

test('the style of an object is read back from it', () => {
  // One label and one shape serve all rounds, so a value left over from the style before would
  // make the reading fail.
  const label = new Textbox('a');
  const shape = new Rect();
  for (const identifier of Object.values(StylePreset.LabelPresetIdentifiers)) {
    const preset = new StylePreset(identifier, '#00884F');
    for (const style of [preset, preset.withFont('Bangers'), preset.withAlignment('right')]) {
      label.set(style.getStyle());
      expect(StylePreset.fromFabricObject(label).isEqual(style)).toBe(true);
    }
  }
  for (const identifier of Object.values(StylePreset.ShapePresetIdentifiers)) {
    const preset = new StylePreset(identifier, '#00884F');
    shape.set(preset.getStyle());
    expect(StylePreset.fromFabricObject(shape).isEqual(preset)).toBe(true);
  }
});

test('colours are read as the canvas draws them, and a missing one is transparent', () => {
  for (const fill of ['red', 'hsl(0, 100%, 50%)', '#ff0000ff']) {
    const preset = StylePreset.fromFabricObject(new Rect({ fill }));
    expect(preset.getColor()).toBe('rgba(255, 0, 0, 1)');
  }
  const label = new Textbox('a', { fill: '#ff0000' });
  expect(label.backgroundColor).toBeFalsy();
  // Without a background the label reads as labelPreset1, whose colour is the fill.
  expect(StylePreset.fromFabricObject(label).getColor()).toBe('rgba(255, 0, 0, 1)');
  // Neither fill nor stroke has any alpha, which leaves the last case of the reading,
  // shapePreset3.
  const bare = new Rect({ fill: null, stroke: null });
  expect(StylePreset.fromFabricObject(bare).getPresetIdentifier()).toBe('shapePreset3');
});

test('the fonts of stored pages are found, also in groups', () => {
  const label = (fontFamily: string) => ({ type: 'textbox', fontFamily });
  const group = { type: 'group', objects: [{ type: 'group', objects: [label('Bangers')] }] };
  const pages = [
    { canvas_json: { objects: [label('Oswald'), group] } },
    {},
    { canvas_json: { objects: [label('Bangers'), { type: 'path' }] } },
  ];
  // Bangers occurs twice, once two groups deep, but is listed once. The page without a canvas
  // record and the path without a font add nothing.
  expect(FabricFontUtils.getCustomGoogleFontFamiliesFromPages(pages)).toEqual([
    'Oswald',
    'Bangers',
  ]);
});
