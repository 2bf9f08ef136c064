import { Canvas, type FabricObject, IText, StaticCanvas } from 'fabric';
import { wrapMethod } from '../base/fabric_internals';
import { viewOf } from './backdrop';

/**
 * While an object is dragged or written in, all others stand still. The canvas keeps a picture of
 * those below it and one of those above, so that a frame costs the same on every page. Both are
 * dropped when the gesture ends or anything else changes.
 */
interface Stills {
  moving: FabricObject;
  below: HTMLCanvasElement;
  above?: HTMLCanvasElement;
  /** What the page was like when they were taken. */
  objects: FabricObject[];
  wereDirty: boolean[];
  background: unknown;
  view: string;
}

/** So few objects are drawn about as quickly as the pictures would be. */
const FEW_OBJECTS = 4;

const stills = new WeakMap<StaticCanvas, Stills>();

export function keepStillObjects(): void {
  wrapMethod(StaticCanvas.prototype, '_renderObjects', (renderObjects) => {
    return function (this: StaticCanvas, ctx, objects) {
      if (ctx !== this.getContext()) return renderObjects.call(this, ctx, objects);
      const isWorthIt = objects === this._objects && objects.length > FEW_OBJECTS;
      const moving = isWorthIt ? movingObjectOf(this) : undefined;
      const before = stills.get(this);
      if (before && (before.moving !== moving || !isCurrent(before, this))) dropStills(this);
      if (!moving) return renderObjects.call(this, ctx, objects);

      let kept = stills.get(this);
      if (kept) paste(kept.below, ctx);
      else kept = takeStills(this, moving, renderObjects.bind(this));
      renderObjects.call(this, ctx, [moving]);
      if (kept.above) paste(kept.above, ctx);
    };
  });

  // Not every change makes an object dirty: a new place doesn't.
  wrapMethod(StaticCanvas.prototype, 'fire', (fire) => {
    return function (this: StaticCanvas, name, event) {
      if (name === 'object:modified') dropStills(this);
      fire.call(this, name, event);
    };
  });
}

function movingObjectOf(canvas: StaticCanvas): FabricObject | undefined {
  if (!(canvas instanceof Canvas)) return undefined;
  const active = canvas.getActiveObject();
  const isMoving = canvas._currentTransform || (active instanceof IText && active.isEditing);
  return isMoving && active && canvas.contains(active) ? active : undefined;
}

function isCurrent({ moving, objects, wereDirty, background, view }: Stills, canvas: StaticCanvas) {
  return (
    view === viewOf(canvas) &&
    background === canvas.backgroundColor &&
    objects.length === canvas.size() &&
    objects.every(
      (object, index) =>
        object === canvas._objects[index] &&
        (object === moving || object.dirty === wereDirty[index]),
    )
  );
}

/** Leaves on the screen what lies below the moving object. */
function takeStills(
  canvas: StaticCanvas,
  moving: FabricObject,
  render: StaticCanvas['_renderObjects'],
): Stills {
  const screen = canvas.getContext();
  const objects = canvas.getObjects();
  const index = objects.indexOf(moving);
  render(screen, objects.slice(0, index));
  const below = blankLike(screen);
  paste(screen.canvas, below);

  const upper = objects.slice(index + 1).filter((object) => !object.isNotVisible());
  const above = upper.length > 0 ? blankLike(screen) : undefined;
  if (above) render(above, upper);

  const taken: Stills = {
    moving,
    below: below.canvas,
    above: above?.canvas,
    objects,
    wereDirty: objects.map(({ dirty }) => dirty),
    background: canvas.backgroundColor,
    view: viewOf(canvas),
  };
  stills.set(canvas, taken);
  return taken;
}

/** Browsers give the memory of a dropped canvas back late. */
function dropStills(canvas: StaticCanvas): void {
  const { below, above } = stills.get(canvas) ?? {};
  for (const picture of [below, above]) if (picture) picture.width = 0;
  stills.delete(canvas);
}

function blankLike(screen: CanvasRenderingContext2D): CanvasRenderingContext2D {
  const { width, height } = screen.canvas;
  const picture = Object.assign(document.createElement('canvas'), { width, height });
  const ctx = picture.getContext('2d') as CanvasRenderingContext2D;
  ctx.setTransform(screen.getTransform());
  return ctx;
}

function paste(picture: HTMLCanvasElement, ctx: CanvasRenderingContext2D): void {
  ctx.save();
  ctx.resetTransform();
  ctx.drawImage(picture, 0, 0);
  ctx.restore();
}
