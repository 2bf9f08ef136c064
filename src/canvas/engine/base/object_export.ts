import { FabricObject, StaticCanvas } from 'fabric';
import { setDefaults } from './class_defaults';
import { type ClassOf, wrapMethod } from './fabric_internals';

interface Exporting {
  _orvaneProperties: string[];
  toObject(propertiesToInclude?: string[]): Record<string, unknown>;
}

/**
 * Adds the fields that `extension` returns to each record that the class exports. They win over
 * fields of the same name.
 */
export function extendSerialization<Instance extends object>(
  { prototype }: ClassOf<Instance>,
  extension: (object: Instance) => Record<string, unknown>,
): void {
  wrapMethod(prototype as Exporting, 'toObject', (exportBefore) => {
    return function (this: Exporting, propertiesToInclude) {
      return Object.assign(
        exportBefore.call(this, propertiesToInclude),
        extension(this as Instance),
      );
    };
  });
}

/** Makes keys part of every saved object of a class. An object without a value of its own saves the default. */
export function registerCustomProperties<Instance extends object>(
  ofClass: ClassOf<Instance>,
  customProperties: Partial<Instance>,
): void {
  setDefaults(ofClass, customProperties);
  const keys = Object.keys(customProperties) as (keyof Instance & string)[];
  const { _orvaneProperties } = ofClass.prototype as Exporting;
  for (const key of keys) {
    if (!_orvaneProperties.includes(key)) _orvaneProperties.push(key);
  }
  extendSerialization(ofClass, (object) =>
    Object.fromEntries(keys.map((key) => [key, object[key]])),
  );
}

/** All object classes share one list of registered keys; canvases have another. */
export function startListsOfRegisteredKeys(): void {
  setDefaults(FabricObject, { _orvaneProperties: [] });
  setDefaults(StaticCanvas, { _orvaneProperties: [] });
}
