import { config, type FabricObject } from 'fabric';
import type { ObjectRecord } from '../base/page_record';
import { isGroup } from '../base/saved_keys';
import { savedForm } from '../base/saved_values';
import { clipPathOf } from '../clipping/clip_path';
import { recordOf, STORAGE_IDS } from './object_records';

/**
 * Decimal places in a copy's record. With the few that pages are saved with, the copy of a large
 * picture at a small scale would have another size.
 */
const COPY_FRACTION_DIGITS = 8;

/** A record to make a copy from, which shares nothing with the page's. */
export function exportPrecisely(object: FabricObject): ObjectRecord {
  // Taken first: what is exported for a page must not get the long numbers.
  const saved = recordOf(object);
  const { NUM_FRACTION_DIGITS } = config;
  config.configure({ NUM_FRACTION_DIGITS: COPY_FRACTION_DIGITS });
  const record: ObjectRecord = object.toObject();
  config.configure({ NUM_FRACTION_DIGITS });

  for (const id of Object.keys(STORAGE_IDS)) if (saved[id]) record[id] = saved[id];
  if (isGroup(object)) record.objects = object.getObjects().map(exportPrecisely);
  const clipPath = clipPathOf(object);
  if (clipPath) record.clipPath = exportPrecisely(clipPath);
  return savedForm(record) as ObjectRecord;
}
