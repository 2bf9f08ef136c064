/*
 * Draws objects on a page and looks at the cache canvas that Fabric leaves on them: first which
 * objects get one at all, then whether a very large layer's is kept at full scale.
 */
import { Group, Path, Rect, Textbox } from 'fabric';
import { expect, test, vi } from 'vitest';
import { openPage } from '../../../../tests/drawn_page';
import { OrvaneArrow } from '../objects/drawn_shapes';

// The rules are made for the screen that the first page is opened on.
vi.stubGlobal('devicePixelRatio', 3);

test('only what takes long to draw keeps a picture of itself', async () => {
  const { canvas, close } = openPage();
  const stroke = (points: number, options = {}) =>
    new Path(`M 0 0 ${'L 50 90 '.repeat(points)}`, { stroke: 'red', fill: null, ...options });
  const layer = (...strokes: Path[]) => new Group(strokes, { orvaneGroupType: 'drawing' });
  // The limit is 100 points for a layer. Two strokes of 61 (one M and 60 L) make 122 and pass it;
  // the other layer has 6, but a shadow rules out the quick way.
  const slow = [layer(stroke(60), stroke(60)), layer(stroke(5, { shadow: { blur: 9 } }))];
  const counter = new Group([new Rect(), stroke(4)], { orvaneGroupType: 'shape' });
  const quick = [layer(stroke(60)), counter, new OrvaneArrow(), new Textbox('Hello')];
  canvas.add(...slow, ...quick);
  canvas.renderAll();
  const hasPicture = (object: object) => '_cacheCanvas' in object && !!object._cacheCanvas;
  expect(slow.map(hasPicture)).toEqual([true, true]);
  expect([...quick, ...counter.getObjects()].filter(hasPicture)).toEqual([]);
  await close();
});

test('strokes all over a screen of fine pixels are kept as fine', async () => {
  const { canvas, close } = openPage();
  const stroke = new Path(`M 0 0 ${'L 3000 4000 '.repeat(120)}`, { stroke: 'red', fill: null });
  const layer = new Group([stroke], { orvaneGroupType: 'drawing' });
  canvas.add(layer);
  canvas.renderAll();
  // A picture cut down to Fabric's size limit would have a smaller `zoomX` than the canvas's zoom.
  expect(layer.zoomX).toBe(canvas.getZoom());
  await close();
});
