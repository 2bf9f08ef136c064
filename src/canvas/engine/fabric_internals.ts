/**
 * The one way to members that the canvas library's types hide. The library moves only on purpose,
 * and what is listed here is what to check then.
 */

import type { FabricObject, Group } from 'fabric';

export type ClassOf<Instance> = { prototype: Instance };

export interface ObjectInternals {
  setOptions(options?: Record<string, unknown>): void;
}

export interface GroupInternals {
  __serializeObjects(this: Group): Record<string, unknown>[];
}

export interface CanvasInternals {
  _toObject(object: FabricObject): Record<string, unknown>;
}

/** The same object, seen with hidden members. */
export function internalsOf<Members extends object>(object: object): Members {
  return object as Members;
}

/** Replaces a method of a library class by one that is built around it. */
export function wrapMethod<Host extends object, Name extends keyof Host>(
  host: Host,
  name: Name,
  wrap: (original: Host[Name]) => Host[Name],
): void {
  host[name] = wrap(host[name]);
}
