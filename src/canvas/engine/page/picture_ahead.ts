/**
 * The full picture of a page with thousands of strokes takes seconds to draw, and is needed the moment
 * that the page is left. So it is drawn before, a few strokes at a time, and strokes that are added
 * on top are only added to it. It looks as if it had been drawn in one go.
 */
import type { FabricObject, Group, StaticCanvas } from 'fabric';
import { Colors } from '../../../library/style/colors';
import type { FabricData, ObjectRecord } from '../base/page_record';
import { isGroupOfType, ORVANE_GROUP_TYPE } from '../base/saved_keys';
import { ROUNDING_ERROR } from '../base/saved_numbers';
import { cutAtEdges } from '../clipping/better_clipping';
import { clipShapesOf, pageEdgesOf } from '../clipping/clip_path';
import { recordOf } from '../records/object_records';
import { encodePicture, sparingCaches } from './picture_caches';

/** What of the canvas a picture shows, in its pixels, and how much larger. */
export interface PictureFrame {
  left: number;
  top: number;
  width: number;
  height: number;
  multiplier: number;
}

/** A stroke, or an object that is drawn as a whole. */
interface Part {
  object: FabricObject;
  /** The layer of a stroke. */
  layer?: Group;
  record: ObjectRecord;
  /** On the page. A stroke's record has its place in the layer, which shifts when the layer grows. */
  left: number;
  top: number;
}

interface BegunPicture {
  surface: HTMLCanvasElement;
  /** Equal for as long as the picture has the same frame. */
  view: string;
  background: unknown;
  drawn: Part[];
  /** All parts of the page's newest record: to look for changes takes as long as to draw. */
  plan?: { page: FabricData; parts: Part[] };
  /** Of the parts drawn so far. Encoding takes as long as hundreds of strokes. */
  encoding?: { imageUrl?: string };
}

/** Few enough that nobody notices when a finger comes down meanwhile. */
const PARTS_AT_ONCE = 15;

const begunPictures = new WeakMap<StaticCanvas, BegunPicture>();

/** Returns whether there is more to be drawn ahead. The canvas has to be in the view of the picture. */
export function drawAhead(canvas: StaticCanvas, frame: PictureFrame, page: FabricData): boolean {
  const plan = begunPictures.get(canvas)?.plan;
  const isSamePage = plan?.page === page;
  const parts = isSamePage ? plan.parts : partsOf(canvas);
  const picture =
    begunPictureOf(canvas, frame, isSamePage ? undefined : parts) ?? beginPicture(canvas, frame);
  picture.plan = { page, parts };
  const missing = parts.slice(picture.drawn.length);
  const slow = missing.findIndex(isDrawnLast);
  const next = missing.slice(0, slow < 0 ? PARTS_AT_ONCE : Math.min(slow, PARTS_AT_ONCE));
  if (next.length > 0) drawParts(canvas, frame, picture, next);
  else if (missing.length === 0 && !picture.encoding) void encode(picture);
  return next.length > 0;
}

/**
 * The whole picture, if it was begun and the page still shows what was drawn. It comes with its data
 * URL if that is known already.
 */
export function finishPicture(
  canvas: StaticCanvas,
  frame: PictureFrame,
): { surface: HTMLCanvasElement; imageUrl?: string } | undefined {
  const parts = begunPictures.has(canvas) ? partsOf(canvas) : [];
  const picture = begunPictureOf(canvas, frame, parts);
  const missing = parts.slice(picture?.drawn.length);
  if (!picture) dropPicture(canvas);
  else if (missing.length > 0) drawParts(canvas, frame, picture, missing);
  begunPictures.delete(canvas);
  return picture && { surface: picture.surface, imageUrl: picture.encoding?.imageUrl };
}

async function encode(picture: BegunPicture): Promise<void> {
  const encoding: BegunPicture['encoding'] = {};
  picture.encoding = encoding;
  encoding.imageUrl = await encodePicture(picture.surface);
}

/** Gives the memory of a picture back that nobody will ask for. */
export function dropPicture(canvas: StaticCanvas): void {
  const picture = begunPictures.get(canvas);
  if (picture) picture.surface.width = 0;
  begunPictures.delete(canvas);
}

function partsOf(canvas: StaticCanvas): Part[] {
  return canvas.getObjects().flatMap((object): Part | Part[] => {
    const record = recordOf(object);
    if (!isPlainLayer(object)) return { object, record, left: object.left, top: object.top };
    const center = object.getCenterPoint();
    return object.getObjects().map((stroke) => ({
      object: stroke,
      layer: object,
      record: recordOf(stroke),
      left: center.x + stroke.left,
      top: center.y + stroke.top,
    }));
  });
}

/** Its strokes can be drawn one by one. */
function isPlainLayer(object: FabricObject): object is Group {
  if (!isGroupOfType(object, ORVANE_GROUP_TYPE.DRAWING)) return false;
  const [a, b, c, d] = object.calcOwnMatrix();
  const isUpright = a === 1 && b === 0 && c === 0 && d === 1;
  const isErased = clipShapesOf(object).length > pageEdgesOf(object).length;
  return isUpright && !isErased && object.visible && object.opacity === 1 && !object.shadow;
}

/** A layer that can't be divided takes long, and a video may show or hide its play button. */
const isDrawnLast = ({ object, layer }: Part) =>
  !layer && (isGroupOfType(object, ORVANE_GROUP_TYPE.DRAWING) || object.type === 'orvaneVideo');

/** Without `parts`, what was drawn is taken for current. */
function begunPictureOf(canvas: StaticCanvas, frame: PictureFrame, parts?: Part[]) {
  const picture = begunPictures.get(canvas);
  const isCurrent =
    picture?.view === viewOf(canvas, frame) &&
    picture.background === canvas.backgroundColor &&
    (!parts || picture.drawn.every((part, index) => looksLike(part, parts[index])));
  return isCurrent ? picture : undefined;
}

const viewOf = (canvas: StaticCanvas, frame: PictureFrame) =>
  [...canvas.viewportTransform, ...Object.values(frame)].join();

function looksLike(drawn: Part, part: Part | undefined): boolean {
  return (
    drawn.object === part?.object &&
    Math.abs(drawn.left - part.left) < ROUNDING_ERROR &&
    Math.abs(drawn.top - part.top) < ROUNDING_ERROR &&
    (drawn.record === part.record || (!!part.layer && differInPlace(drawn.record, part.record)))
  );
}

function differInPlace(a: ObjectRecord, b: ObjectRecord): boolean {
  for (const name in b) {
    if (a[name] !== b[name] && name !== 'left' && name !== 'top') return false;
  }
  return Object.keys(a).length === Object.keys(b).length;
}

function beginPicture(canvas: StaticCanvas, frame: PictureFrame): BegunPicture {
  const surface = begunPictures.get(canvas)?.surface ?? document.createElement('canvas');
  surface.width = frame.width * frame.multiplier;
  surface.height = frame.height * frame.multiplier;
  const background = canvas.backgroundColor;
  const picture: BegunPicture = { surface, view: viewOf(canvas, frame), background, drawn: [] };
  begunPictures.set(canvas, picture);
  drawInFrame(canvas, frame, surface, (ctx) => {
    ctx.fillStyle = Colors.white;
    ctx.fillRect(0, 0, surface.width, surface.height);
    canvas._renderBackground(ctx);
  });
  return picture;
}

function drawParts(
  canvas: StaticCanvas,
  frame: PictureFrame,
  picture: BegunPicture,
  parts: Part[],
): void {
  const { surface, drawn } = picture;
  picture.encoding = undefined;
  drawInFrame(canvas, frame, surface, (ctx) => {
    ctx.transform(...canvas.viewportTransform);
    for (const part of parts) {
      if (part.layer) drawStroke(ctx, part.layer, part.object);
      else canvas._renderObjects(ctx, [part.object]);
      // An object may show a style that is only tried, and is not in the page's record.
      drawn.push(part.layer ? part : { ...part, record: recordOf(part.object) });
    }
  });
}

function drawStroke(ctx: CanvasRenderingContext2D, layer: Group, stroke: FabricObject): void {
  ctx.save();
  cutAtEdges(ctx, pageEdgesOf(layer));
  layer.transform(ctx);
  layer._transformDone = true;
  stroke.render(ctx);
  layer._transformDone = false;
  ctx.restore();
}

/** Fabric sets the canvas up for a picture, and `draw` takes the place of its way to draw one. */
function drawInFrame(
  canvas: StaticCanvas,
  frame: PictureFrame,
  surface: HTMLCanvasElement,
  draw: (ctx: CanvasRenderingContext2D) => void,
): void {
  const ctx = surface.getContext('2d') as CanvasRenderingContext2D;
  canvas.renderCanvas = () => {
    ctx.save();
    ctx.imageSmoothingEnabled = canvas.imageSmoothingEnabled;
    draw(ctx);
    ctx.restore();
  };
  try {
    sparingCaches('full', () => canvas.toCanvasElement(frame.multiplier, frame));
  } finally {
    Reflect.deleteProperty(canvas, 'renderCanvas');
  }
}
