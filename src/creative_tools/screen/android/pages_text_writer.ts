import { generateUuid } from '../../../basics/uuid';
import type { DrawingPage } from '../../../canvas/document/drawing_page';
import { savedPathPart } from '../../../canvas/engine/base/saved_numbers';
import { isPlainObject } from '../../../canvas/engine/base/saved_values';

/** Stands in a record's text where the text of one of its parts belongs. */
const HOLE = generateUuid();
const HOLE_TEXT = JSON.stringify(HOLE);

/** From this length on a text is a file in a data URL. */
const LONG_TEXT = 1000;

/**
 * Writes the pages as `JSON.stringify` does, but several times faster from the second call on: the
 * host wants the whole document after every stroke, and nearly all of it is as it was. The time to hand
 * a text over grows with its size, so the points of paths get fewer digits, and letters that would give
 * every character of the text two bytes are written as their codes.
 *
 * Cached is the text of what is never written in place: group members, paths and data URLs. Objects
 * at the top of a page get storage ids written into them, so they are rewritten each time.
 */
export class PagesTextWriter {
  /** Members that moved are new records with the same path. */
  private readonly paths = new WeakMap<object, string>();
  /** Only of the last call: the undo history holds on to old records, and would hold their texts too. */
  private previous = new Map<unknown, string>();
  private current = new Map<unknown, string>();

  write(pages: readonly DrawingPage[]): string {
    const text = writeList(pages, (page) => this.writeRecord(page, false));
    this.previous = this.current;
    this.current = new Map();
    return text;
  }

  private writeRecord(record: unknown, holdsMembers: boolean): string {
    if (!isPlainObject(record)) return writeValue(record) ?? 'null';
    const shell = { ...record };
    const parts: string[] = [];
    for (const key in record) {
      const part = this.writePart(key, record[key], holdsMembers);
      if (part === undefined) continue;
      shell[key] = HOLE;
      parts.push(part);
    }
    // Concatenation shares the parts' memory, where `join` would copy them.
    return writeValue(shell)
      .split(HOLE_TEXT)
      .reduce((text, between, index) => text + parts[index - 1] + between);
  }

  /** Nothing for a part that is quickly written with the rest of its record. */
  private writePart(key: string, value: unknown, holdsMembers: boolean): string | undefined {
    if (typeof value === 'string' && value.length >= LONG_TEXT) {
      return this.cached(value, () => writeValue(value));
    }
    if (typeof value !== 'object' || value === null) return undefined;
    if (key === 'fabricData') return this.writeRecord(value, false);
    if (key === 'clipPath') return this.writeRecord(value, true);
    if (key === 'path') return this.writePath(value);
    if (key !== 'objects' || !Array.isArray(value)) return undefined;
    return writeList(value, (object) => {
      const write = () => this.writeRecord(object, true);
      return holdsMembers ? this.cached(object, write) : write();
    });
  }

  private writePath(path: object): string {
    const text = this.paths.get(path) ?? JSON.stringify(path, (_key, part) => savedPathPart(part));
    this.paths.set(path, text);
    return text;
  }

  private cached(value: unknown, write: () => string): string {
    const text = this.previous.get(value) ?? write();
    this.current.set(value, text);
    return text;
  }
}

const writeValue = (value: unknown): string =>
  JSON.stringify(value)?.replace(/[^\0-\xff]/g, (letter) => {
    const code = letter.charCodeAt(0).toString(16);
    return `\\u${code.padStart(4, '0')}`;
  });

function writeList<Item>(items: readonly Item[], writeItem: (item: Item) => string): string {
  let text = '';
  for (const item of items) text += (text && ',') + writeItem(item);
  return `[${text}]`;
}
