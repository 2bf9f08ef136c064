/*
 * Draws on a real canvas, keeps the saved page after each change, loads such pages again and
 * compares pixels. A load redraws only what changed where it can, so the usual check is to take
 * the pixels right after it, force a full redraw and count the differences. The tests share the
 * `page` variable, but each gets a page of its own that is closed afterwards. The saved pages must
 * be passed on with their records untouched, because a load recognises unchanged objects by the
 * identity of their records.
 */
import { Group, Path, Rect, Shadow, Textbox } from 'fabric';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { countDifferences, draw, openPage } from '../../../../tests/drawn_page';
import { ARROW, VIDEO } from '../../../../tests/open_canvas_view';
import type { FabricData } from '../base/page_record';
import { loadPage } from './load_page';

let page: ReturnType<typeof openPage>;

beforeEach(() => {
  page = openPage();
});
afterEach(() => page.close());

test('undo and redo look as if the whole page were drawn anew', async () => {
  // Next to what comes and goes.
  const shadow = new Shadow({ color: '#ff0080', blur: 30, affectStroke: true });
  page.canvas.add(new Path('M -99 -170 L 99 -170', { stroke: '#ffffff', strokeWidth: 9, shadow }));
  const states: FabricData[] = [page.saved()];
  // Each stroke ends with a full redraw, so that the next one starts from a complete picture.
  const step = async (...points: [number, number][]) => {
    await draw(...points);
    states.push(page.saved());
    drawAnew();
  };
  page.takePen('#00bcff', 30);
  await step([300, 300], [350, 250], [420, 310]);
  await step([200, 350], [351, 180], [500, 350]);
  page.takeGlitterPen('#ff0080', 10);
  await step([380, 100], [420, 500]);
  page.takePen('rgba(255, 220, 0, 0.5)', 30);
  await step([100, 90], [700, 510]);
  page.takeEraser(30);
  await step([100, 300], [700, 300]);
  await step([300, 100], [300, 500]);
  page.canvas.add(new Rect({ width: 300, height: 300, fill: '#00ff00' }));
  states.push(page.saved());
  page.canvas.add(new Textbox('label', { scaleX: 4, scaleY: 4, textboxBorderWidth: 4 }));
  states.push(page.saved());
  const part = new Rect({ width: 50, height: 50, fill: '#ff0000' });
  page.canvas.add(new Group([part], { left: 200, scaleX: 6, scaleY: 4, skewX: 50 }));
  states.push(page.saved());
  // Here the group's record changes through its member: on undo, the live group can stay while the
  // member takes on the other fill.
  part.set('fill', '#0000ff');
  states.push(page.saved());
  // Only the order changes, so a load has to move objects whose records are the very same.
  page.canvas.sendObjectToBack(page.canvas.item(2));
  states.push(page.saved());
  page.takeGlitterPen('#ff0080', 10);
  await step([350, 290], [799, 310]);

  const last = states.length - 1;
  const there = [...states.keys()];
  // With 13 states this goes from 12 down to 0 and up to 12 again, one step at a time, and then
  // jumps to 2, 6, 0 and 12, where many objects come and go at once.
  for (const index of [...[...there].reverse(), ...there, 2, 6, 0, last]) {
    const state = states[index] as FabricData;
    await loadPage(page.canvas, state);
    const shown = page.pixels();
    drawAnew();
    // Clipped, a soft edge comes out a trace different now and then.
    expect(countDifferences(page.pixels(), shown), `page ${index}`).toBeLessThan(20);
    // Equal content is not enough: a record that was replaced by a copy would no longer match its
    // object in the next load.
    expect(page.saved().objects.map((record, at) => record === state.objects[at])).not.toContain(
      false,
    );
  }
});

test('a stroke that follows an undo joins the others in their layer', async () => {
  page.takePen();
  await draw([300, 300], [400, 300]);
  const first = page.saved();
  await draw([300, 350], [400, 350]);
  await loadPage(page.canvas, first);
  await draw([300, 400], [400, 400]);
  // The second stroke was undone, so the layer holds the first and the third.
  expect(page.saved().objects).toMatchObject([{}, { objects: [{}, {}] }]);
});

test('in a crowded layer, undo redraws no stroke and redo only its own, and both look right', async () => {
  const look = { stroke: 'rgba(255, 0, 0, 0.5)', strokeWidth: 3 };
  // The lines all cross at 0, 0. Number 60 is the vertical one in the middle, from x = 4 · 60 -
  // 240 = 0 to 240 - 240 = 0.
  const crowd = Array.from(
    { length: 120 },
    (_, index) => new Path(`M ${4 * index - 240} -200 L ${240 - 4 * index} 200`, look),
  );
  page.canvas.add(new Group(crowd, { orvaneGroupType: 'drawing' }));
  // Lets the pen strokes below join this layer instead of starting another.
  page.canvas.shouldStartNewDrawingLayer = false;
  page.canvas.renderAll();
  // The spy comes after the first full drawing, which has to render every stroke, and still calls
  // the real method.
  const redrawn = vi.spyOn(crowd[60] as Path, '_render');
  const states = [{ saved: page.saved(), shown: page.pixels() }];
  page.takePen('rgba(0, 0, 255, 0.5)', 20);
  // The second makes the layer wider.
  for (const left of [350, 201, 380]) {
    await draw([left, 280], [400, 310], [430, 290]);
    states.push({ saved: page.saved(), shown: page.pixels() });
  }

  const visit = async (...indexes: number[]) => {
    for (const { saved, shown } of indexes.flatMap((index) => states[index] ?? [])) {
      await loadPage(page.canvas, saved);
      expect(countDifferences(page.pixels(), shown)).toBeLessThan(20);
    }
  };
  // Undoes all three strokes one by one, redoes them and undoes the last, so state 2 is on the
  // canvas when the zoom changes.
  await visit(2, 1, 0, 1, 2, 3, 2);
  expect(redrawn).not.toHaveBeenCalled();

  // What was kept is of no use at another zoom.
  page.viewport.zoomTo(1.5);
  drawAnew();
  await loadPage(page.canvas, states[1]?.saved as FabricData);
  const shown = page.pixels();
  drawAnew();
  expect(countDifferences(page.pixels(), shown)).toBeLessThan(20);
});

test('an erasing is undone close up, too, where a layer is larger than its picture may be', async () => {
  // The points reach from x = 0 to 952 and from y = 0 to 800, which at a zoom of 4 is about 3808
  // by 3200 pixels.
  const zigzag = Array.from({ length: 120 }, (_, index) => `L ${8 * index} ${index % 2 ? 0 : 800}`);
  const stroke = new Path(`M 0 0 ${zigzag.join(' ')}`, { stroke: '#00bcff', strokeWidth: 5 });
  page.canvas.add(new Group([stroke], { orvaneGroupType: 'drawing', erasable: true }));
  page.viewport.zoomTo(4);
  page.canvas.renderAll();
  const before = page.saved();
  const shown = page.pixels();
  page.takeEraser(60);
  await draw([200, 300], [600, 300]);
  await loadPage(page.canvas, before);
  expect(countDifferences(page.pixels(), shown)).toBeLessThan(200);
});

test('seen from afar, an undo leaves whole what lies beside', async () => {
  const tall = { top: 0, width: 1000, height: 6000, objectCaching: false };
  page.canvas.setViewportTransform([0.1, 0, 0, 0.1, 400, 300]);
  page.canvas.add(new Rect({ ...tall, left: 0 }));
  page.canvas.renderAll();
  const before = page.saved();
  const shown = page.pixels();
  // The two fills are 1005 - 1000 = 5 units apart, only half a pixel at a zoom of 0.1, so clearing
  // the area of one can touch the edge of the other.
  page.canvas.add(new Rect({ ...tall, left: -1005 }));
  page.canvas.renderAll();
  await loadPage(page.canvas, before);
  expect(countDifferences(page.pixels(), shown)).toBe(0);
});

test('a label that an older line of the library laid out lower comes and goes whole', async () => {
  // Fabric measures the text itself, so the label is drawn taller than the saved height of 9, and
  // all of that has to be redrawn when it goes.
  const label = { type: 'textbox', version: '3.0.0', text: 'one two', width: 90, height: 9 };
  page.canvas.renderAll();
  const before = page.saved();
  const shown = page.pixels();
  await loadPage(page.canvas, { ...before, objects: [...before.objects, label] });
  const withLabel = page.pixels();
  drawAnew();
  expect(countDifferences(page.pixels(), withLabel)).toBe(0);
  await loadPage(page.canvas, before);
  expect(countDifferences(page.pixels(), shown)).toBe(0);
});

test.each([
  ['a video smaller than its play button', { ...VIDEO, scaleX: 0.025, scaleY: 0.025 }],
  ['an enlarged arrow', { ...ARROW, stroke: '#000000', strokeWidth: 6, scaleX: 2, scaleY: 4 }],
])('%s leaves nothing behind', async (_name, record) => {
  const before = page.saved();
  page.canvas.renderAll();
  const shown = page.pixels();
  await loadPage(page.canvas, { ...before, objects: [...before.objects, record] });
  drawAnew();
  // No full redraw follows: whatever the record's object painted outside the redrawn area would
  // still show in the count.
  await loadPage(page.canvas, before);
  expect(countDifferences(page.pixels(), shown)).toBe(0);
});

test('records from another window are shown like our own', async () => {
  const frame = document.body.appendChild(document.createElement('iframe'));
  // Objects parsed by the frame have that window's `Object.prototype`, so an `instanceof Object`
  // check here would not recognise them.
  const { parse } = (frame.contentWindow as Window & typeof globalThis).JSON;
  const colorStops = [{ offset: 0, color: '#ff0000' }];
  const fill = { type: 'linear', coords: { x1: 0, y1: 0, x2: 9, y2: 0 }, colorStops };
  for (const path of ['M 0 0 L 300 0 L 300 300', 'M 0 0 L 0 300 L 300 300']) {
    const objects = [new Path(path).toObject()].map((record) => ({ ...record, fill }));
    await loadPage(page.canvas, parse(JSON.stringify({ objects, background: '#ffffff' })));
  }
  drawAnew();
  // The first point lies in the second triangle, the other only in the first, which the second
  // load has to remove.
  expect([page.pixelAt(420, 450), page.pixelAt(550, 320)]).toEqual([
    [255, 0, 0, 255],
    [255, 255, 255, 255],
  ]);
  frame.remove();
});

function drawAnew(): void {
  // A dirty object paints its cache again instead of reusing it, and `renderAll` draws at once, so
  // the pixels can be read right afterwards.
  for (const object of page.canvas.getObjects()) object.set('dirty', true);
  page.canvas.renderAll();
}
