import {
  BaseFabricObject,
  Circle,
  FabricImage,
  FabricText,
  Group,
  InteractiveFabricObject,
  IText,
  Rect,
  Textbox,
} from 'fabric';
import { type ClassOf, setOnPrototype } from './fabric_internals';

const classesThatCopyDefaults = [
  BaseFabricObject,
  InteractiveFabricObject,
  Circle,
  FabricImage,
  FabricText,
  Group,
  IText,
  Rect,
  Textbox,
];

/** Gives a class default values, seen by each object that has no value of its own. */
export function setDefaults<Instance extends object>(
  { prototype }: ClassOf<Instance>,
  defaults: Partial<Instance>,
): void {
  for (const [name, value] of Object.entries(defaults)) {
    setOnPrototype(prototype, name, value);
  }
}

/**
 * Fabric copies some seventy default values and a set of controls into every object. Kept on
 * the classes instead, they leave a stroke a small object, quick to build and to compare.
 */
export function keepDefaultsOnClasses(): void {
  const allDefaults = classesThatCopyDefaults.map((copying) => copying.getDefaults());
  classesThatCopyDefaults.forEach((copying, index) => {
    setDefaults(copying, copying.ownDefaults);
    copying.ownDefaults = {};
    copying.getDefaults = () => allDefaults[index] ?? {};
  });
  for (const owner of [InteractiveFabricObject, Textbox]) {
    const shared = owner.createControls();
    owner.createControls = () => shared;
  }
  setOnPrototype(BaseFabricObject.prototype, 'setOptions', setWhatDiffers);
}

function setWhatDiffers(this: BaseFabricObject, options: Record<string, unknown> = {}): void {
  for (const name in options) {
    if (this.get(name) !== options[name]) this.set(name, options[name]);
  }
}
