/*
 * Tests the export of a canvas with things that are hard to compare: a drawing layer with an
 * eraser in its clip path, a text with one styled letter, and a rectangle with a gradient and a
 * shadow. The setup builds them anew for each test and keeps their export in `before`. The tests
 * then change or load objects and export again through `savedPage`, comparing records by identity
 * where an unchanged object has to keep its own.
 */
import { Canvas, Gradient, Group, Path, Rect, Shadow, Textbox } from 'fabric';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { FabricData } from '../base/page_record';
import { loadPage } from '../loading/load_page';
import { OrvaneFabricExtensions } from '../orvane_fabric_extensions';

const { ORVANE_GROUP_TYPE, initialize } = OrvaneFabricExtensions;

let canvas: Canvas;
let layer: Group;
let label: Textbox;
let square: Rect;
let before: FabricData;

beforeEach(() => {
  initialize();
  canvas = new Canvas(undefined, { width: 800, height: 600 });
  const erased = new Group([stroke(20)], {
    orvaneGroupType: ORVANE_GROUP_TYPE.ERASER,
    inverted: true,
  });
  layer = new Group([stroke(10), stroke(200)], {
    orvaneGroupType: ORVANE_GROUP_TYPE.DRAWING,
    clipPath: new Group([erased], { objectCaching: false }),
  });
  label = new Textbox('Hello', { width: 200, styles: { 0: { 1: { fill: 'red' } } } });
  const fill = new Gradient({
    coords: { x1: 0, y1: 0, x2: 0, y2: 50 },
    colorStops: [
      { offset: 0, color: 'red' },
      { offset: 1, color: 'blue' },
    ],
  });
  square = new Rect({ width: 50, height: 50, fill, shadow: new Shadow({ color: 'red', blur: 4 }) });
  canvas.add(layer, label, square);
  canvas.renderAll();
  // The first export only takes the records. The second compares them, and only then notes the
  // layer's strokes and how often it was drawn, which later exports need to skip comparing the
  // strokes.
  savedPage();
  before = savedPage();
});

afterEach(() => canvas.dispose());

test('a saved page equals its own JSON text, and loading it changes nothing', async () => {
  const text = JSON.stringify(before);
  // The strict comparison also fails on undefined keys and class instances, which JSON would lose.
  expect(before).toStrictEqual(JSON.parse(text));
  const reopened = JSON.parse(text) as FabricData;
  await loadPage(canvas, reopened);
  canvas.renderAll();
  const { objects, ...page } = savedPage();
  expect(page).toEqual({ ...page, ...reopened, objects: undefined });
  expect(objects.map((record, index) => record === reopened.objects[index])).not.toContain(false);
  // With every record invalidated, the export has to come from the live objects, not from the
  // records that loading bound to them.
  for (const object of canvas.getObjects()) canvas.fire('object:modified', { target: object });
  expect(savedPage()).toEqual(reopened);
});

// The number is the place on the canvas of the one object that changes: 0 the layer, 1 the label,
// 2 the square.
test.each<[string, number, () => unknown]>([
  ['a field of a member', 0, () => layer.item(0).set({ stroke: 'green' })],
  ['the place of a member', 0, () => layer.item(1).set({ left: 3 })],
  ['a member more', 0, () => layer.add(stroke(100))],
  ['the order of members', 0, () => layer.bringObjectToFront(layer.item(0))],
  ['a cut more in the clip path', 0, () => eraser().add(stroke(40))],
  ['a cut of another width', 0, () => Object.assign(eraser().item(0), { strokeWidth: 9 })],
  ['a point of a path, edited in place', 0, () => movePoint(layer.item(0) as Path)],
  [
    'the style of a letter, edited in place',
    1,
    () => label.setSelectionStyles({ fill: 'blue' }, 1, 2),
  ],
  ['a key that had no value', 1, () => Object.assign(label, { orvaneLockStatus: 'locked' })],
  [
    'a colour of a gradient, edited in place',
    2,
    () => Object.assign(fillOf(square).colorStops[0] as object, { color: 'green' }),
  ],
  ['a shadow, edited in place', 2, () => Object.assign(square.shadow as Shadow, { blur: 9 })],
  ['a value that falls back to the default', 2, () => Reflect.deleteProperty(square, 'width')],
])('%s is saved, and all else keeps its record', (_name, changed, change) => {
  const textBefore = JSON.stringify(before);
  change();
  const after = savedPage();
  expect(JSON.stringify(after.objects[changed])).not.toBe(JSON.stringify(before.objects[changed]));
  // With `changed` at 0, this expects false, true, true.
  expect(after.objects.map((record, index) => record === before.objects[index])).toEqual(
    before.objects.map((_record, index) => index !== changed),
  );
  // Pages share records, so a write into a kept one would alter what was saved earlier.
  expect(JSON.stringify(before)).toBe(textBefore);
});

test('what is drawn or done without a lasting change exports nothing again', () => {
  const exports = vi.spyOn(Rect.prototype, 'toObject');
  // Values are compared, so going to 50 and back to 0 between two exports is no change.
  square.set({ left: 50 }).set({ left: 0 });
  canvas.setActiveObject(square);
  canvas.setZoom(2);
  canvas.renderAll();
  canvas.discardActiveObject();
  expect(savedPage().objects).toEqual(before.objects);
  expect(exports).not.toHaveBeenCalled();
});

test('a storage id that was written into a record survives the next change of its object', async () => {
  const picture = { type: 'image', version: '7.4.0', left: 0, src: emptyPicture, src_S3id: null };
  await loadPage(canvas, { objects: [picture] });
  // The loaded object is bound to this very record, so the id is now newer there than the null on
  // the object.
  Object.assign(picture, { src_S3id: 'stored' });
  canvas.item(0).set({ angle: 90 });
  expect(savedPage().objects).toMatchObject([{ angle: 90, src_S3id: 'stored' }]);
});

test('the storage id of a replaced voice stays, until the object is given another', async () => {
  const voiced = { type: 'rect', version: '7.4.0', audioSrc: 'old.mp3', audioSrc_S3id: 'old' };
  await loadPage(canvas, { objects: [voiced] });
  canvas.item(0).set({ audioSrc: 'new.mp3' });
  // The object still has 'old' here. At the next change the record's 'new' wins, as the address is
  // the same, and is set on the object too. 'given' then differs from that and counts as another
  // id.
  Object.assign(savedPage().objects[0] as object, { audioSrc_S3id: 'new' });
  canvas.item(0).set({ angle: 90 });
  expect(savedPage().objects).toMatchObject([{ audioSrc_S3id: 'new' }]);
  canvas.item(0).set({ audioSrc_S3id: 'given' });
  expect(savedPage().objects).toMatchObject([{ audioSrc_S3id: 'given' }]);
});

test('an undo keeps the live objects and builds only what is gone', async () => {
  const [first, second] = layer.getObjects();
  layer.add(stroke(400));
  square.set({ angle: 45 });
  canvas.remove(label);
  const after = savedPage();

  // The third stroke goes, and the label, no longer on the canvas, has to be built from its
  // record.
  await loadPage(canvas, before);
  expect(savedPage().objects).toEqual(before.objects);
  expect(canvas.getObjects()).toEqual([layer, expect.any(Textbox), square]);
  expect(layer.getObjects()).toEqual([first, second]);

  await loadPage(canvas, after);
  expect(savedPage().objects).toEqual(after.objects);
  expect(layer.getObjects()).toEqual([first, second, expect.any(Path)]);
});

const emptyPicture = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAA=';

function savedPage(): FabricData {
  return canvas.toObject() as FabricData;
}

function eraser(): Group {
  return (layer.clipPath as Group).item(0) as Group;
}

function movePoint({ path }: Path): void {
  // Turns the end of the first stroke from x 60 to 77. Points of a path are not compared, so
  // without the event the old record would stay. Naming the layer is enough, as invalidating goes
  // down to its members.
  (path[1] as number[])[1] = 77;
  canvas.fire('object:modified', { target: layer });
}

function fillOf(object: Rect): Gradient<'linear'> {
  return object.fill as Gradient<'linear'>;
}

function stroke(x: number): Path {
  return new Path(`M ${x} 10 L ${x + 50} 90`, { stroke: 'black', strokeWidth: 4, fill: null });
}
