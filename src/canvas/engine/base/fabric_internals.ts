/**
 * Access to members of Fabric's classes that its types don't declare. An update of Fabric may
 * change them without notice: package.json lets only patches in, and before any other update each
 * module that imports this one has to be checked.
 */

export type ClassOf<Instance> = { prototype: Instance };

/** The same object, seen with hidden members. */
export function internalsOf<Members extends object>(object: object): Members {
  return object as Members;
}

/** Whether the whole canvas is about to be drawn. */
export function isRenderRequested(canvas: object): boolean {
  return Boolean(internalsOf<{ nextRenderHandle?: number }>(canvas).nextRenderHandle);
}

/** Replaces a method of a library class by one that is built around it. */
export function wrapMethod<Target extends object, Name extends keyof Target & string>(
  target: Target,
  name: Name,
  wrap: (original: Target[Name]) => Target[Name],
): void {
  // What the class inherits may itself be wrapped later.
  const inherited = function (this: Target, ...args: unknown[]) {
    return Object.getPrototypeOf(target)[name].apply(this, args);
  } as Target[Name];
  setOnPrototype(target, name, wrap(Object.hasOwn(target, name) ? target[name] : inherited));
}

/** Not enumerable, like a class's own members: walking over an object meets only what is its own. */
export function setOnPrototype(prototype: object, name: string, value: unknown): void {
  Object.defineProperty(prototype, name, { value, writable: true, configurable: true });
}
