// The page that is measured.
import { FabricImage, Group, Path, Rect, StaticCanvas, Textbox } from 'fabric';
import { OrvaneFabricExtensions } from '../../src/canvas/engine/orvane_fabric_extensions';
import { seededRandom } from '../../tests/seeded_random';

const random = seededRandom(1);

/** 2,000 strokes in 40 layers, 100 pictures and 50 labels; an empty page has one stroke. */
export async function makePage(isEmpty: boolean): Promise<string> {
  OrvaneFabricExtensions.initialize();
  const canvas = new StaticCanvas(undefined, { renderOnAddRemove: false });
  const addLayer = (strokes: number) =>
    canvas.add(new Group(Array.from({ length: strokes }, stroke), { orvaneGroupType: 'drawing' }));
  const picture = await photo();
  for (let layer = 0; layer < (isEmpty ? 0 : 40); layer++) {
    addLayer(50);
    for (const scale of [0.1, 0.2, 0.15].slice(layer % 2)) {
      canvas.add(new FabricImage(picture, { ...place(), scaleX: scale, scaleY: scale }));
    }
    for (const text of layer % 4 ? ['A label'] : ['A label', 'and one more']) {
      canvas.add(new Textbox(text, { ...place(), width: 200 }));
    }
  }
  if (isEmpty) addLayer(1);
  return JSON.stringify(canvas);
}

/** The same strokes, all in one layer. */
export function makePageOfOneLayer(): string {
  OrvaneFabricExtensions.initialize();
  const canvas = new StaticCanvas(undefined, { renderOnAddRemove: false });
  // Added when the page loads, the bounds would lie over the layer, and a stroke would start another.
  canvas.add(new Rect({ width: 1024, height: 1024, opacity: 0, orvaneImplicitBounds: true }));
  canvas.add(new Group(Array.from({ length: 2000 }, stroke), { orvaneGroupType: 'drawing' }));
  return JSON.stringify(canvas);
}

function place() {
  return { left: 900 * random() - 450, top: 900 * random() - 450 };
}

/** Fifty points, as long as a written word. */
function stroke(): Path {
  let { left: x, top: y } = place();
  const path = [`M ${x} ${y}`];
  for (let point = 0; point < 50; point++) {
    const [nextX, nextY] = [x + 12 * random() - 4, y + 20 * random() - 10];
    path.push(`Q ${x} ${y} ${(x + nextX) / 2} ${(y + nextY) / 2}`);
    [x, y] = [nextX, nextY];
  }
  const look = { stroke: '#00BCFF', strokeWidth: 10, strokeLineCap: 'round', fill: null } as const;
  return new Path(path.join(' '), look);
}

async function photo(): Promise<HTMLImageElement> {
  const drawing = document.createElement('canvas');
  Object.assign(drawing, { width: 800, height: 600 });
  drawing.getContext('2d')?.fillText('A photo', 100, 100);
  const picture = new Image();
  picture.src = drawing.toDataURL('image/jpeg');
  await picture.decode();
  return picture;
}

Object.assign(window, { samplePages: { makePage, makePageOfOneLayer } });
