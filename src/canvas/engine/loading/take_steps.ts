/*
 * Brings an object holder, the canvas or a group, to a wanted list of objects while keeping live
 * ones in place. Each step yields one object: the built one where nothing is live yet, otherwise
 * the live one after its changes. Members of a group and clip paths pass through the same step
 * handling, so nested groups recurse. The new list is in place before any leave or enter hook
 * runs.
 */
import type { FabricObject, Group, StaticCanvas } from 'fabric';
import type { ObjectRecord } from '../base/page_record';
import { isGroup, isGroupOfType, ORVANE_GROUP_TYPE } from '../base/saved_keys';
import { rememberRecord } from '../records/object_records';
import { changeWithin } from '../redraw/drawing_layer';
import { changedBoxes } from './changed_boxes';
import type { Changes, Step } from './page_steps';
import { releaseCaches } from './release_caches';

export type BuiltObjects = Map<ObjectRecord, FabricObject>;

/** Makes the canvas hold exactly these objects. The others give their drawing memory back. */
export function takeSteps(canvas: StaticCanvas, steps: Step[], built: BuiltObjects): void {
  replaceObjects(canvas, objectsOf(steps, built), {
    leave: (object) => canvas._onObjectRemoved(object),
    enter: (object) => canvas._onObjectAdded(object),
  });
  canvas._onStackOrderChanged();
}

function objectsOf(steps: Step[], built: BuiltObjects): FabricObject[] {
  return steps.map((step) => {
    const { record, live, changes } = step;
    if (!live) return built.get(record) as FabricObject;
    if (!changes) return live;
    const change = () => takeOn(live, record, changes, built);
    const boxes = isGroupOfType(live, ORVANE_GROUP_TYPE.DRAWING)
      ? changedBoxes([step], [live])
      : [];
    if (boxes.length > 0) changeWithin(live as Group, boxes, change);
    else change();
    return live;
  });
}

function takeOn(
  object: FabricObject,
  record: ObjectRecord,
  { values, members, clipPath }: Changes,
  built: BuiltObjects,
): void {
  object.set(values);
  if (members && isGroup(object)) {
    replaceObjects(object, objectsOf(members, built), {
      leave: (member) => object.exitGroup(member, true),
      enter: (member) => object.enterGroup(member, false),
    });
  }
  if (clipPath) [object.clipPath] = objectsOf(clipPath, built);
  // Members and clip path are assigned past `set`, so Fabric would not notice that a cached
  // drawing is out of date.
  if (members || clipPath) object.set('dirty', true);
  object.setCoords();
  rememberRecord(object, record);
}

function replaceObjects(
  holder: { _objects: FabricObject[] },
  objects: FabricObject[],
  hooks: Record<'leave' | 'enter', (object: FabricObject) => void>,
): void {
  // Compared by identity: from [A, B, C] to [C, D], A and B leave, D enters, and C merely changes
  // its place without a hook.
  const before = new Set(holder._objects);
  const after = new Set(objects);
  holder._objects = objects;
  for (const object of before) {
    if (after.has(object)) continue;
    hooks.leave(object);
    releaseCaches(object);
  }
  for (const object of objects) if (!before.has(object)) hooks.enter(object);
}
