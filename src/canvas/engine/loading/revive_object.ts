import {
  classRegistry,
  type FabricImage,
  type FabricObject,
  Group,
  LayoutManager,
  Path,
  util,
} from 'fabric';
import type { ObjectRecord } from '../base/page_record';
import { CALCULATED_WIDTH } from '../base/saved_keys';
import { isPlainObject } from '../base/saved_values';
import { rememberRecord } from '../records/object_records';
import { deserializeOrvaneProperties } from './deserialize_orvane_properties';
import type { LoadPicture } from './picture_loader';
import { reviveFill } from './revive_fill';
import { UnrevivedObject } from './unrevived_object';

export interface RevivalOptions {
  signal: AbortSignal;
  loadPicture: LoadPicture;
  onFailedObject(record: ObjectRecord): void;
}

/** A record without its clip path, fill and stroke, which are revived by themselves. */
interface FieldsOfObject {
  type: string;
  objects?: ObjectRecord[];
  [key: string]: unknown;
}

type WithFromObject = { fromObject(record: object): Promise<FabricObject> };
type PictureClass = new (element: HTMLImageElement, options: object) => FabricImage;

/** Leaves a saved group as it is; Fabric's own manager would lay it out again. */
const savedLayout = new (class extends LayoutManager {
  override performLayout(): void {}
})();

/** Makes objects from records. Where that fails, a stand-in keeps the record and its place. */
export function reviveObjects(
  records: ObjectRecord[],
  options: RevivalOptions,
): Promise<FabricObject[]> {
  return Promise.all(
    records.map((record) =>
      reviveObject(record, options).catch(async (error) => {
        if (options.signal.aborted) throw error;
        deserializeOrvaneProperties(record, undefined);
        options.onFailedObject(record);
        const standIn = new UnrevivedObject(record);
        // What the page's edges cut off the object must not count for the size of the page.
        if (record.clipPath) [standIn.clipPath] = await reviveObjects([record.clipPath], options);
        rememberRecord(standIn, record);
        return standIn;
      }),
    ),
  );
}

async function reviveObject(record: ObjectRecord, options: RevivalOptions): Promise<FabricObject> {
  if (!classRegistry.has(record.type)) throw new Error(`No objects are of type ${record.type}`);
  const present = inPresentForm(record);
  const { clipPath, fill, stroke, ...fields } = present;
  const object = await build(fields, options);
  if (clipPath) [object.clipPath] = await reviveObjects([clipPath], options);
  for (const [key, value] of Object.entries({ fill, stroke })) {
    if (value === undefined) continue;
    object.set(key, isPlainObject(value) ? await reviveFill(value, options.loadPicture) : value);
  }
  deserializeOrvaneProperties(present, object);
  // Once its width is calculated, a label is saved with the number.
  if ((record.width as unknown) !== CALCULATED_WIDTH) rememberRecord(object, record);
  return object;
}

async function build(record: FieldsOfObject, options: RevivalOptions): Promise<FabricObject> {
  const { type, version, ...fields } = record;
  switch (type) {
    case 'path': {
      const { path, ...pathFields } = fields;
      return new Path(path as string, pathFields);
    }
    case 'group': {
      const { objects = [], ...groupFields } = fields;
      const members = await reviveObjects(objects, options);
      const group = new Group(members, { ...groupFields, layoutManager: savedLayout });
      group.layoutManager = new LayoutManager();
      return group;
    }
    case 'image':
    case 'orvaneVideo': {
      const { src, ...pictureFields } = fields;
      const element = await options.loadPicture(src as string);
      const filters = await reviveFilters(fields.filters);
      const [resizeFilter] = await reviveFilters(fields.resizeFilter && [fields.resizeFilter]);
      const Picture = classRegistry.getClass<PictureClass>(type);
      return new Picture(element, { ...pictureFields, filters, resizeFilter });
    }
    default:
      return classRegistry.getClass<WithFromObject>(type).fromObject(fields);
  }
}

function reviveFilters(records: unknown) {
  return util.enlivenObjects((records ?? []) as object[]);
}

/** Pages are kept for years: what an older version of Fabric meant, said in today's way. */
function inPresentForm(record: ObjectRecord): ObjectRecord {
  const present: ObjectRecord = { originX: 'left', originY: 'top', ...record };
  if (record.type === 'circle' && Number.parseInt(record.version ?? '0', 10) < 5) {
    for (const angle of ['startAngle', 'endAngle']) {
      if (typeof record[angle] === 'number') present[angle] = (record[angle] * 180) / Math.PI;
    }
  }
  // That is how every picture is loaded, and how a copy has to load it again.
  if ('src' in record) present.crossOrigin = 'anonymous';
  return present;
}
