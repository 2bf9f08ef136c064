/*
 * Takes each stock shape through its life on a real canvas: it is made, restyled, dragged larger,
 * saved and loaded again. The page is opened anew for each test and closed after it, so that no
 * shape is left for the next one. The last step compares pixels, which also catches a property
 * that is missing from the saved record but matters for the look.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { countDifferences, draw as drag, openPageToSelect } from '../../../../tests/drawn_page';
import { loadPage } from '../loading/load_page';
import { applyStylePropsToShape, getShapeFromShapeDescriptor, isShape } from './shape_utils';
import { standard_shapes } from './standard_shapes';
import { StylePreset } from './style_preset';

let page: ReturnType<typeof openPageToSelect>;

beforeEach(() => {
  page = openPageToSelect();
});
afterEach(() => page.close());

const { PRESET_1, PRESET_2, PRESET_3 } = StylePreset.ShapePresetIdentifiers;

/**
 * The blue of the default preset never reaches the shape, because the row's own colour replaces
 * it.
 */
async function addStockShape(id: string, preset = new StylePreset(PRESET_3, '#00bcff')) {
  const row = standard_shapes[id];
  if (!row) throw new Error(`There is no shape ${id}`);
  const { shape, stylePreset } = await getShapeFromShapeDescriptor(row, preset);
  page.canvas.add(shape);
  return { row, shape, stylePreset };
}

test.each(Object.keys(standard_shapes))('%s', async (id) => {
  const { row, shape, stylePreset } = await addStockShape(id);
  expect(isShape(shape)).toBe(true);
  expect(shape).toMatchObject({
    orvaneShapeId: id,
    width: expect.closeTo(row.width, 1),
    height: expect.closeTo(row.height ?? shape.height, 1),
  });
  expect(StylePreset.fromFabricObject(shape)).toEqual(stylePreset);
  // The second preset comes twice, so that its outline is also put back after a style without one.
  for (const identifier of [PRESET_1, PRESET_2, PRESET_3, PRESET_2]) {
    const preset = new StylePreset(identifier, '#d50101');
    applyStylePropsToShape(preset.getStyle(), shape);
    expect(StylePreset.fromFabricObject(shape)).toEqual(preset);
  }

  page.canvas.setActiveObject(shape);
  const { x = 0, y = 0 } = shape.oCoords[id === 'line' ? 'mr' : 'br'] ?? {};
  await drag([x, y], [x + 50, y + 50]);
  expect(shape.getScaledWidth()).toBeGreaterThan(row.width + 10);
  page.canvas.discardActiveObject();
  page.canvas.renderAll();
  const shown = page.pixels();
  const saved = page.saved();
  // Emptying the page first makes sure that the compared pixels come from the loaded record.
  await loadPage(page.canvas, { objects: [] });
  await loadPage(page.canvas, JSON.parse(JSON.stringify(saved)));
  page.canvas.renderAll();
  // Saved numbers are rounded, and so edges may be a trace softer.
  expect(countDifferences(page.pixels(), shown)).toBeLessThan(200);
});
