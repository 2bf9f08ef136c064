// What runs inside a page: the same steps with the engine and with the canvas library alone.
import { Canvas, FabricImage, type FabricObject, Group, Path, Textbox } from 'fabric';
import { addStroke } from '../../src/canvas/engine/drawing_layer';
import { loadPage } from '../../src/canvas/engine/load_page';
import { OrvaneFabricExtensions } from '../../src/canvas/engine/orvane_fabric_extensions';
import { generateScaledImageData } from '../../src/canvas/engine/page_picture';
import type { FabricData } from '../../src/canvas/engine/page_record';
import { redrawBox } from '../../src/canvas/engine/redraw_box';
import { seededRandom } from '../../tests/seeded_random';

/** A tool is used for long: what counts is a step that was taken before. */
const ROUNDS = 5;

const random = seededRandom(1);

type Times = Record<string, number[]>;

interface Side {
  load(canvas: Canvas, page: FabricData): Promise<unknown>;
  addStroke(canvas: Canvas, layer: Group, stroke: Path): void;
  takePicture(canvas: Canvas): unknown;
}

const plainLibrary: Side = {
  load: async (canvas, page) => {
    await canvas.loadFromJSON(page);
    canvas.renderAll();
  },
  addStroke: (canvas, layer, stroke) => {
    layer.add(stroke);
    canvas.renderAll();
  },
  takePicture: (canvas) => {
    canvas.toDataURL({ format: 'jpeg', quality: 0.95, multiplier: 2.08 });
    canvas.renderAll();
  },
};

const engine: Side = {
  load: loadPage,
  addStroke: (canvas, layer, stroke) => {
    addStroke(layer, stroke);
    stroke.setCoords();
    redrawBox(canvas, stroke.getBoundingRect());
  },
  takePicture: (canvas) => {
    generateScaledImageData(canvas, false);
    canvas.renderAll();
  },
};

async function runSteps(isPlain: boolean, pageText: string) {
  if (!isPlain) OrvaneFabricExtensions.initialize();
  const { load, addStroke, takePicture } = isPlain ? plainLibrary : engine;
  const canvas = newCanvas();
  const savedPage = () => canvas.toObject() as FabricData;
  const timed = async (step: () => unknown) => {
    const start = performance.now();
    await step();
    return performance.now() - start;
  };

  const times = { load: [await timed(() => load(canvas, JSON.parse(pageText)))] } as Times;
  const layer = canvas.getObjects('group').at(-1) as Group;
  let before = savedPage();
  for (let round = 0; round < ROUNDS; round++) {
    const next = stroke();
    let after = before;
    const change = () => {
      addStroke(canvas, layer, next);
      after = savedPage();
    };
    const steps = {
      change,
      undo: () => load(canvas, before),
      redo: () => load(canvas, after),
      picture: () => takePicture(canvas),
    };
    for (const [name, step] of Object.entries(steps)) {
      times[name] = [...(times[name] ?? []), await timed(step)];
      await new Promise((resolve) => setTimeout(resolve, 50));
    }
    before = after;
  }
  const surfaces = canvas.getObjects().reduce((sum, object) => sum + surfaceOf(object), 0);
  return { times, surfaces };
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
    for (const text of layer % 4 ? ['A label'] : ['A label', 'and one more']) {
      canvas.add(new Textbox(text, { ...place(), width: 200 }));
    }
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
