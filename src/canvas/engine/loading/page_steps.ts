import type { FabricObject, Group } from 'fabric';
import type { ObjectRecord } from '../base/page_record';
import { isPlainObject } from '../base/saved_values';
import { clipPathOf } from '../clipping/clip_path';
import { recordOf } from '../records/object_records';
import { UnrevivedObject } from './unrevived_object';

/**
 * How one record of a page gets its object. `live` is an object that is on the canvas already: it
 * stays as it is, or takes on `changes`. Without `live` the object has to be built.
 */
export interface Step {
  record: ObjectRecord;
  live?: FabricObject;
  changes?: Changes;
}

export interface Changes {
  before: ObjectRecord;
  values: Record<string, unknown>;
  members?: Step[];
  clipPath?: Step[];
}

const PARTS = ['objects', 'clipPath'];
const NEVER_TAKEN_ON = ['type', 'version', 'src', 'orvaneLockStatus'];
/** The size of a text follows from its other values, so it takes on no more than a new place. */
const TAKEN_ON_BY_TEXTS = ['left', 'top'];

export function planSteps(records: ObjectRecord[], objects: FabricObject[]): Step[] {
  const free = new Map<ObjectRecord, FabricObject>();
  for (const object of objects) {
    if (!(object instanceof UnrevivedObject)) free.set(recordOf(object), object);
  }
  const steps = records.map((record): Step => {
    const live = free.get(record);
    free.delete(record);
    return { record, live };
  });
  const missing = steps.filter((step) => !step.live);
  const candidates = [...free.values()];
  for (const [index, step] of missing.entries()) {
    while (candidates[0]) {
      const changes = changesTo(candidates[0], step.record);
      if (changes) Object.assign(step, { live: candidates.shift(), changes });
      // With more objects than records left over this one leaves the page; otherwise the record is new.
      if (changes || candidates.length <= missing.length - index) break;
      candidates.shift();
    }
  }
  return steps;
}

/** What makes the object the one of the record, or nothing when it has to be rebuilt. */
function changesTo(live: FabricObject, record: ObjectRecord): Changes | undefined {
  const before = recordOf(live);
  if (NEVER_TAKEN_ON.some((name) => record[name] !== before[name])) return undefined;
  const isText = 'text' in record;
  const values: Record<string, unknown> = {};
  for (const name of new Set([...Object.keys(before), ...Object.keys(record)])) {
    const value = record[name];
    if (value === before[name] || PARTS.includes(name)) continue;
    if (!(name in before && name in record) || isPlainObject(value) || Array.isArray(value))
      return undefined;
    if (isText && !TAKEN_ON_BY_TEXTS.includes(name)) return undefined;
    values[name] = value;
  }
  const changes: Changes = { before, values };
  if (record.objects !== before.objects) {
    changes.members = planSteps(record.objects ?? [], (live as Group)._objects);
    if (!changes.members.some((member) => member.live)) return undefined;
  }
  if (record.clipPath !== before.clipPath) {
    const clipPath = clipPathOf(live);
    changes.clipPath = planSteps(
      record.clipPath ? [record.clipPath] : [],
      clipPath ? [clipPath] : [],
    );
  }
  return changes;
}

export function recordsToBuild(steps: Step[]): ObjectRecord[] {
  return steps.flatMap(({ record, live, changes }) => {
    if (!live) return record;
    return changes ? recordsToBuild([...(changes.members ?? []), ...(changes.clipPath ?? [])]) : [];
  });
}
