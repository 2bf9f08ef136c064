// What runs inside a page: the same steps with the engine and with the canvas library alone.
import { Canvas, FabricImage, type FabricObject, Group, Path, Textbox } from 'fabric';
import { loadPage } from '../../src/canvas/engine/load_page';
import { OrvaneFabricExtensions } from '../../src/canvas/engine/orvane_fabric_extensions';
import { generateScaledImageData } from '../../src/canvas/engine/page_picture';
import type { FabricData } from '../../src/canvas/engine/page_record';
import { seededRandom } from '../../tests/seeded_random';

const random = seededRandom(1);

async function runSteps(isPlain: boolean, pageText: string) {
  if (!isPlain) OrvaneFabricExtensions.initialize();
  const canvas = newCanvas();
  const load = (page: FabricData) => (isPlain ? canvas.loadFromJSON(page) : loadPage(canvas, page));
  const savedPage = () => canvas.toObject() as FabricData;
  const timed = async (step: () => unknown) => {
    const start = performance.now();
    await step();
    canvas.renderAll();
    return performance.now() - start;
  };

  const loading = await timed(() => load(JSON.parse(pageText)));
  const layer = canvas.getObjects('group').at(-1) as Group;
  layer.add(stroke());
  const before = savedPage();
  canvas.renderAll();
  let after = before;
  return {
    load: loading,
    change: await timed(() => {
      layer.add(stroke());
      after = savedPage();
    }),
    undo: await timed(() => load(before)),
    redo: await timed(() => load(after)),
    picture: await timed(() =>
      isPlain
        ? canvas.toDataURL({ format: 'jpeg', quality: 0.95, multiplier: 2.1 })
        : generateScaledImageData(canvas, false),
    ),
    surfaces: canvas.getObjects().reduce((sum, object) => sum + surfaceOf(object), 0),
  };
}

/** 2,000 strokes in 40 layers, 100 pictures and 50 labels; an empty page has one stroke. */
async function makePage(isEmpty: boolean): Promise<string> {
  OrvaneFabricExtensions.initialize();
  const canvas = newCanvas();
  const addLayer = (strokes: number) =>
    canvas.add(new Group(Array.from({ length: strokes }, stroke), { orvaneGroupType: 'drawing' }));
  const picture = await photo();
  for (let layer = 0; layer < (isEmpty ? 0 : 40); layer++) {
    addLayer(50);
    for (const scale of [0.1, 0.2, 0.15].slice(layer % 2)) {
      canvas.add(new FabricImage(picture, { ...place(), scaleX: scale, scaleY: scale }));
    }
    if (layer % 4) canvas.add(new Textbox(`Label ${layer}`, { ...place(), width: 200 }));
  }
  if (isEmpty) addLayer(1);
  return JSON.stringify(canvas);
}

function newCanvas(): Canvas {
  const element = document.body.appendChild(document.createElement('canvas'));
  const canvas = new Canvas(element, { width: 800, height: 600, renderOnAddRemove: false });
  canvas.setViewportTransform([0.5859375, 0, 0, 0.5859375, 400, 300]);
  return canvas;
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

/** Bytes of drawing memory. */
function surfaceOf(object: FabricObject): number {
  const { _cacheCanvas: own, clipPath } = object;
  const parts = [
    ...((object as Group)._objects ?? []),
    ...(clipPath ? [clipPath as FabricObject] : []),
  ];
  return parts.reduce((sum, part) => sum + surfaceOf(part), own ? own.width * own.height * 4 : 0);
}

Object.assign(window, { engineBench: { makePage, runSteps } });
