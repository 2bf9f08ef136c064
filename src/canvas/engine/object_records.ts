import { config, FabricObject, Group, StaticCanvas, util } from 'fabric';
import {
  type CanvasInternals,
  type GroupInternals,
  internalsOf,
  wrapMethod,
} from './fabric_internals';
import type { ObjectRecord } from './page_record';
import { isGroup } from './saved_keys';
import { areEqual, isPlainObject, keepEqualParts, savedForm } from './saved_values';

/**
 * An object that did not change keeps its record, the very same, from export to export. Whether it
 * changed is never told by a flag: each export compares the object's own fields with what they were.
 * So a change counts however it was made. One thing is too large to compare: a path that is edited
 * in place (and not replaced) counts once "object:modified" is fired for its object.
 */

const TAKEN = Symbol('taken record');

interface TakenRecord {
  record: ObjectRecord;
  /** Name, value and editable content of each own field, one after the other. */
  fields: unknown[];
}

interface Recorded {
  [TAKEN]?: TakenRecord;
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
  oCoords orvaneIsUnclipped ownCaching ownMatrixCache padding parent pathOffset selected textLines zoomX
  zoomY`.split(/\s+/),
);

const STORAGE_IDS = { src_S3id: 'src', audioSrc_S3id: 'audioSrc', videoSrc_S3id: 'videoSrc' };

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
  return rememberRecord(object, exportAnew(object, record));
}

/** Binds an object to the record that it was made from. */
export function rememberRecord(object: FabricObject, record: ObjectRecord): ObjectRecord {
  internalsOf<Recorded>(object)[TAKEN] = { record, fields: fieldsOf(object) };
  return record;
}

function exportObject(object: FabricObject): ObjectRecord {
  return savedForm(object.toObject()) as ObjectRecord;
}

function fieldsOf(object: FabricObject): unknown[] {
  const fields: unknown[] = [];
  for (const name in object) {
    const value = object.get(name);
    fields.push(name, value, RUNTIME_FIELDS.has(name) ? undefined : contentOf(name, value));
  }
  return fields;
}

function changeSince({ fields }: TakenRecord, object: FabricObject): 'none' | 'moved' | 'changed' {
  const own = internalsOf<Recorded>(object);
  let at = 0;
  let isMoved = false;
  for (const name in own) {
    const value = own[name];
    if (at === fields.length) {
      if (!RUNTIME_FIELDS.has(name) && value !== Object.getPrototypeOf(own)[name]) return 'changed';
      continue;
    }
    if (name !== fields[at]) return 'changed';
    if (value !== fields[at + 1]) {
      if (name === 'left' || name === 'top') isMoved = true;
      else if (!RUNTIME_FIELDS.has(name)) return 'changed';
    } else if (fields[at + 2] !== undefined && !areEqual(contentOf(name, value), fields[at + 2])) {
      return 'changed';
    }
    at += 3;
  }
  if (at < fields.length) return 'changed';
  return isMoved ? 'moved' : 'none';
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

/** Ids of uploaded files are written into the records; an object that is saved anew takes them along. */
function exportAnew(object: FabricObject, before: ObjectRecord): ObjectRecord {
  const record = exportObject(object);
  for (const [id, address] of Object.entries(STORAGE_IDS)) {
    if (before[id] && !record[id] && before[address] === record[address]) {
      record[id] = before[id];
      object.set(id, before[id]);
    }
  }
  return keepEqualParts(before, record);
}

function savedNumber(value: number): number {
  return util.toFixed(value, config.NUM_FRACTION_DIGITS) + 0;
}

/** Has an object looked at anew, together with all that is in it. */
function distrustRecord(object: FabricObject): void {
  const taken = internalsOf<Recorded>(object)[TAKEN];
  if (taken) taken.fields = [];
  if (isGroup(object)) object.getObjects().forEach(distrustRecord);
  if (object.clipPath) distrustRecord(object.clipPath as FabricObject);
}

/** Makes every export go through the records, for objects on a canvas, in groups and as clip paths. */
export function exportByRecords(): void {
  wrapMethod(
    FabricObject.prototype,
    'toObject',
    (exportAll) =>
      function (this: FabricObject, keys) {
        const { clipPath } = this;
        if (!clipPath || clipPath.excludeFromExport) return exportAll.call(this, keys);
        const clipRecord = recordOf(clipPath as FabricObject);
        clipPath.excludeFromExport = true;
        try {
          return { ...exportAll.call(this, keys), clipPath: clipRecord };
        } finally {
          clipPath.excludeFromExport = false;
        }
      },
  );
  internalsOf<GroupInternals>(Group.prototype).__serializeObjects = function () {
    return this._objects.filter((member) => !member.excludeFromExport).map(recordOf);
  };
  internalsOf<CanvasInternals>(StaticCanvas.prototype)._toObject = recordOf;
  wrapMethod(
    StaticCanvas.prototype,
    'toObject',
    (exportAll) =>
      function (this: StaticCanvas, keys) {
        const { objects, ...page } = exportAll.call(this, keys);
        return { ...(savedForm(page) as object), objects };
      },
  );
  wrapMethod(
    StaticCanvas.prototype,
    'fire',
    (fire) =>
      function (this: StaticCanvas, name, event) {
        if (name === 'object:modified' && event && 'target' in event && event.target) {
          distrustRecord(event.target as FabricObject);
        }
        fire.call(this, name, event);
      },
  );
}
