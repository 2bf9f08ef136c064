import { FabricObject, type Group } from 'fabric';
import { internalsOf } from '../base/fabric_internals';
import type { ObjectRecord } from '../base/page_record';
import { isGroup, isGroupOfType, ORVANE_GROUP_TYPE } from '../base/saved_keys';
import { savedNumber } from '../base/saved_numbers';
import { areEqual, isPlainObject, keepEqualParts, savedForm } from '../base/saved_values';
import { clipPathOf } from '../clipping/clip_path';

/**
 * An object that did not change keeps its record, the very same, from export to export. Whether it
 * changed is never told by a flag: each export compares the object's own fields with what they were,
 * so that a change counts however it was made. Two things would take too long to compare:
 * - the strokes of a drawing layer, as long as the picture that the layer keeps of them is current.
 *   A stroke that is changed in such a way that nobody sees it counts with "object:modified";
 * - the points of a path. One that is edited in place, and not replaced, counts with "object:modified".
 */

const TAKEN = Symbol('taken record');
const TIMES_DRAWN = Symbol('times drawn');

interface TakenRecord {
  record: ObjectRecord;
  /** The object's own fields in their order. One that is in no record has no name here. */
  names: (string | undefined)[];
  values: unknown[];
  /** What can be edited inside a value without replacing it. */
  contents: [name: string, content: unknown][];
  /** The storage ids that the object itself had. Those in the record may be newer. */
  ids?: Record<string, unknown>;
  /** The strokes of a drawing layer, and how often it was drawn when they were last compared. */
  strokes?: FabricObject[];
  timesDrawn?: number;
}

interface Recorded {
  [TAKEN]?: TakenRecord;
  [TIMES_DRAWN]?: number;
  [field: string]: unknown;
}

/**
 * What comes and goes with drawing and selecting and is in no record. A field that is missing here
 * costs time, never a change.
 */
const RUNTIME_FIELDS = new Set(
  `__charBounds __corner __eventListeners __lineHeights __lineWidths __objectSelectionDisposer
  __objectSelectionTracker _activeObjects _cacheCanvas _cacheContext _currentCursorOpacity _element
  _filterScalingX _filterScalingY _filteredEl _forceClearCache _lastScaleX _lastScaleY _onTickComplete
  _scaling _styleMap _text _textLines _tick _transformDone _unwrappedTextLines aCoords cacheKey
  cacheTranslationX cacheTranslationY canvas controls cursorOffsetCache dirty draggableTextDelegate
  dynamicMinWidth excludeFromExport group includeDefaultValues initialized isMoving isWrapping matrixCache
  oCoords orvaneIsUnclipped orvaneWasSelected ownCaching ownMatrixCache padding parent pathOffset rotatingPointOffset selected textLines zoomX
  zoomY`.split(/\s+/),
);

/** The key of each storage id, and that of the address whose file it names. */
export const STORAGE_IDS = {
  src_S3id: 'src',
  audioSrc_S3id: 'audioSrc',
  videoSrc_S3id: 'videoSrc',
};

/** The record of an object as it is now. Whoever gets it shares it and changes nothing in it. */
export function recordOf(object: FabricObject): ObjectRecord {
  const taken = internalsOf<Recorded>(object)[TAKEN];
  if (!taken) return rememberRecord(object, exportObject(object));
  const { record } = taken;
  const change = changeSince(taken, object);
  if (change === 'none') return record;
  if (change === 'moved') {
    const place = { left: savedNumber(object.left), top: savedNumber(object.top) };
    const isSamePlace = place.left === record.left && place.top === record.top;
    return rememberRecord(object, isSamePlace ? record : { ...record, ...place });
  }
  return rememberRecord(object, reexport(object, taken));
}

/** Binds an object to the record that it was made from. */
export function rememberRecord(object: FabricObject, record: ObjectRecord): ObjectRecord {
  const own = internalsOf<Recorded>(object);
  const taken: TakenRecord = { record, names: [], values: [], contents: [] };
  for (const name in own) {
    const isSaved = !RUNTIME_FIELDS.has(name);
    taken.names.push(isSaved ? name : undefined);
    taken.values.push(isSaved ? own[name] : undefined);
    if (name in STORAGE_IDS && own[name]) taken.ids = { ...taken.ids, [name]: own[name] };
    const content = isSaved ? contentOf(name, own[name]) : undefined;
    if (content !== undefined) taken.contents.push([name, content]);
  }
  own[TAKEN] = taken;
  return record;
}

function exportObject(object: FabricObject): ObjectRecord {
  const { objects, clipPath, ...fields } = object.toObject();
  // The records of its parts have been through this already.
  const parts = { ...(objects && { objects }), ...(clipPath && { clipPath }) };
  return Object.assign(savedForm(fields) as ObjectRecord, parts);
}

function changeSince(taken: TakenRecord, object: FabricObject): 'none' | 'moved' | 'changed' {
  const { names, values, contents } = taken;
  const own = internalsOf<Recorded>(object);
  let isMoved = false;
  let at = 0;
  for (const name in own) {
    if (at === names.length) {
      // A field that the object did not have of its own had the value of its class.
      names.push(RUNTIME_FIELDS.has(name) ? undefined : name);
      values.push(Object.getPrototypeOf(own)[name]);
    }
    const knownName = names[at];
    if (knownName !== undefined) {
      if (name !== knownName) return 'changed';
      if (own[name] !== values[at]) {
        if (name !== 'left' && name !== 'top') return 'changed';
        isMoved = true;
      }
    }
    at++;
  }
  if (at < names.length) return 'changed';
  for (const [name, content] of contents) {
    if (name === '_objects' && showsTakenStrokes(taken, object)) continue;
    if (!areEqual(contentOf(name, own[name]), content)) return 'changed';
  }
  if (isGroupOfType(object, ORVANE_GROUP_TYPE.DRAWING)) {
    taken.strokes = object.getObjects();
    taken.timesDrawn = own[TIMES_DRAWN];
  }
  return isMoved ? 'moved' : 'none';
}

function showsTakenStrokes({ strokes, timesDrawn }: TakenRecord, layer: FabricObject): boolean {
  return (
    isGroupOfType(layer, ORVANE_GROUP_TYPE.DRAWING) &&
    !layer.dirty &&
    timesDrawn !== undefined &&
    timesDrawn === internalsOf<Recorded>(layer)[TIMES_DRAWN] &&
    strokes?.length === layer.size() &&
    strokes.every((stroke, index) => stroke === layer._objects[index])
  );
}

/** What can be edited inside a value without replacing it. */
function contentOf(name: string, value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return undefined;
  if (value instanceof FabricObject) return recordOf(value);
  if (Array.isArray(value)) {
    return name === 'path' ? undefined : value.map((item) => contentOf('', item) ?? item);
  }
  if (isPlainObject(value)) {
    return Object.fromEntries(
      Object.entries(value).map(([key, item]) => [key, contentOf(key, item) ?? item]),
    );
  }
  return 'toObject' in value && typeof value.toObject === 'function' ? value.toObject() : undefined;
}

/** Ids of uploaded files are written into the records; an object that is saved again takes them along. */
function reexport(object: FabricObject, { record: before, ids }: TakenRecord): ObjectRecord {
  const record = exportObject(object);
  for (const [id, address] of Object.entries(STORAGE_IDS)) {
    const isGivenAnother = record[id] && record[id] !== ids?.[id];
    if (before[id] && !isGivenAnother && before[address] === record[address]) {
      record[id] = before[id];
      object.set(id, before[id]);
    }
  }
  return keepEqualParts(before, record);
}

/** Has an object looked at again, together with the groups that it is in and all that is in it. */
export function invalidateRecord(object: FabricObject): void {
  for (let holder = object.group; holder; holder = holder.group) invalidateFields(holder);
  invalidateParts(object);
}

function invalidateParts(object: FabricObject): void {
  invalidateFields(object);
  if (isGroup(object)) object.getObjects().forEach(invalidateParts);
  const clipPath = clipPathOf(object);
  if (clipPath) invalidateParts(clipPath);
}

function invalidateFields(object: FabricObject): void {
  const taken = internalsOf<Recorded>(object)[TAKEN];
  if (taken) taken.names = ['looked at anew'];
}

/** To be told of each time that a group is drawn from its members. */
export function countDrawing(group: Group): void {
  const own = internalsOf<Recorded>(group);
  own[TIMES_DRAWN] = (own[TIMES_DRAWN] ?? 0) + 1;
}
