import { Canvas, FabricImage, IText, type StaticCanvas, type TFiller } from 'fabric';
import { joinBoxes } from '../base/boxes';
import { internalsOf, isRenderRequested } from '../base/fabric_internals';
import type { FabricData, ObjectRecord } from '../base/page_record';
import { areEqual, savedForm } from '../base/saved_values';
import { redrawBox, redrawTop } from '../redraw/redraw_box';
import { changedBoxes, changeOfTop } from './changed_boxes';
import { planSteps, recordsToBuild, type Step } from './page_steps';
import { pictureLoader } from './picture_loader';
import { reviveFill } from './revive_fill';
import { type RevivalOptions, reviveObjects } from './revive_object';
import { type BuiltObjects, takeSteps } from './take_steps';
import { UnrevivedObject, UnrevivedPattern } from './unrevived_object';

export interface LoadPageOptions {
  /** The objects on the canvas belong to another page, and none of them may become part of this one. */
  isAnotherPage?: boolean;
  /** Called for each object that can't be shown. Its record stays in the page all the same. */
  onFailedObject?(record: ObjectRecord): void;
  /** Called once the canvas holds the page and before it shows it: what is fitted now is drawn only once. */
  onPlaced?(): void;
}

const runningLoads = new WeakMap<StaticCanvas, AbortController>();

/**
 * Shows a page. What is missing is made aside; then the canvas gets the whole page in one go, and
 * objects whose records are the very same stay as they are. Returns whether the page got there: it
 * doesn't when a newer load supersedes this one or the canvas is gone.
 */
export async function loadPage(
  canvas: StaticCanvas,
  fabricData: FabricData,
  { isAnotherPage, onFailedObject, onPlaced }: LoadPageOptions = {},
): Promise<boolean> {
  abortLoad(canvas);
  const load = new AbortController();
  runningLoads.set(canvas, load);
  const { signal } = load;

  const failedBefore = unrevivedRecords(canvas);
  const options: RevivalOptions = {
    signal,
    loadPicture: pictureLoader(signal, picturesOn(canvas), !isAnotherPage),
    onFailedObject: (record) => failedBefore.includes(record) || onFailedObject?.(record),
  };
  try {
    const background = await reviveBackground(canvas, fabricData, options);
    const built: BuiltObjects = new Map();
    for (;;) {
      if (signal.aborted || canvas.disposed) return false;
      endSelection(canvas);
      const steps = planSteps(fabricData.objects, isAnotherPage ? [] : canvas.getObjects());
      const missing = recordsToBuild(steps).filter((record) => !built.has(record));
      if (missing.length === 0) {
        // After an undo the next stroke joins the others, as if nothing had been undone.
        canvas.shouldStartNewDrawingLayer = isAnotherPage;
        const drawChanges = putOnCanvas(canvas, fabricData, background, steps, built);
        onPlaced?.();
        drawChanges();
        return true;
      }
      const objects = await reviveObjects(missing, options);
      for (const [index, object] of objects.entries()) {
        built.set(missing[index] as ObjectRecord, object);
      }
    }
  } catch (error) {
    if (signal.aborted) return false;
    throw error;
  }
}

/** Whether something on the page can't be shown, such as a picture that did not load. */
export function lacksObjects(canvas: StaticCanvas): boolean {
  return unrevivedRecords(canvas).length > 0 || canvas.backgroundColor instanceof UnrevivedPattern;
}

/** A page that is being built will not get onto the canvas. */
export function abortLoad(canvas: StaticCanvas): void {
  runningLoads.get(canvas)?.abort();
}

/** Returns a function that redraws what changed. */
function putOnCanvas(
  canvas: StaticCanvas,
  fabricData: FabricData,
  background: TFiller | string,
  steps: Step[],
  built: BuiltObjects,
): () => void {
  const { renderOnAddRemove, backgroundColor } = canvas;
  const changes = changedBoxes(steps, canvas.getObjects());
  const topChange = changeOfTop(steps, canvas.getObjects());
  canvas.renderOnAddRemove = false;
  try {
    takeSteps(canvas, steps, built);
  } finally {
    canvas.renderOnAddRemove = renderOnAddRemove;
  }
  for (const name of canvas._orvaneProperties) {
    // Without a value of its own, the canvas has the default again and not the last page's value.
    Reflect.deleteProperty(canvas, name);
    if (name in fabricData) canvas.set(name, fabricData[name]);
  }
  canvas.set({ backgroundColor: background });
  // After a change of its size the canvas is empty.
  const { hasLostContext } = internalsOf<{ hasLostContext?: boolean }>(canvas);
  if (hasLostContext || background !== backgroundColor) canvas.requestRenderAll();
  return () => {
    if (isRenderRequested(canvas)) return;
    if (topChange) redrawTop(canvas, topChange, joinBoxes(changes));
    else if (changes.length > 0) redrawBox(canvas, joinBoxes(changes));
  };
}

/** A background that did not change stays, so that an undo loads no picture for it. */
async function reviveBackground(
  canvas: StaticCanvas,
  { background, backgroundColor }: FabricData,
  { loadPicture }: RevivalOptions,
): Promise<TFiller | string> {
  const saved = background ?? backgroundColor ?? '';
  const live = canvas.backgroundColor;
  const isKept =
    live instanceof Object &&
    !(live instanceof UnrevivedPattern) &&
    areEqual(savedForm(live.toObject()), saved);
  return isKept ? live : reviveFill(saved, loadPicture);
}

/** Also ends the editing of a label, which may refuse to be deselected. */
function endSelection(canvas: StaticCanvas): void {
  if (!(canvas instanceof Canvas)) return;
  const active = canvas.getActiveObject();
  if (!active) return;
  if (active instanceof IText && active.isEditing) active.exitEditing();
  canvas.discardActiveObject();
  canvas.requestRenderAll();
}

function picturesOn(canvas: StaticCanvas): HTMLImageElement[] {
  return canvas.getObjects().flatMap((object) => {
    const element = object instanceof FabricImage && object._originalElement;
    return element instanceof HTMLImageElement ? element : [];
  });
}

function unrevivedRecords(canvas: StaticCanvas): ObjectRecord[] {
  return canvas
    .getObjects()
    .flatMap((object) => (object instanceof UnrevivedObject ? object.savedRecord : []));
}
