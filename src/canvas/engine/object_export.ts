import { FabricObject, StaticCanvas } from 'fabric';

type Class<Instance> = { prototype: Instance };

interface Exporting {
  _orvaneProperties: string[];
  toObject(propertiesToInclude?: string[]): Record<string, unknown>;
}

/** From now on, what `extension` returns is copied over each record that the class exports. */
export function extendSerialization<Instance extends object>(
  { prototype }: Class<Instance>,
  extension: (object: Instance) => Record<string, unknown>,
): void {
  const exporting = prototype as Exporting;
  const exportBefore = exporting.toObject;
  exporting.toObject = function (this: Exporting & Instance, propertiesToInclude) {
    return Object.assign(exportBefore.call(this, propertiesToInclude), extension(this));
  };
}

/** Makes keys part of every saved object of a class. An object without a value of its own saves the default. */
export function registerCustomProperties<Instance extends object>(
  ofClass: Class<Instance>,
  customProperties: Partial<Instance>,
): void {
  Object.assign(ofClass.prototype, customProperties);
  const keys = Object.keys(customProperties) as (keyof Instance & string)[];
  const { _orvaneProperties } = ofClass.prototype as Exporting;
  for (const key of keys) {
    if (!_orvaneProperties.includes(key)) _orvaneProperties.push(key);
  }
  extendSerialization(ofClass, (object) =>
    Object.fromEntries(keys.map((key) => [key, object[key]])),
  );
}

/** All object classes share one list of registered keys, all canvases another. */
export function startListsOfRegisteredKeys(): void {
  FabricObject.prototype._orvaneProperties = [];
  StaticCanvas.prototype._orvaneProperties = [];
}
