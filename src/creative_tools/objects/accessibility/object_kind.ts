/*
 * Sorts a canvas object into one of five kinds, by its type name first and by isShape for the
 * rest.
 */
import type { FabricObject } from 'fabric';
import { isShape } from '../../../canvas/engine/objects/shape_utils';

export type ObjectKind = 'image' | 'orvaneVideo' | 'textbox' | 'shape' | 'other';

export function kindOf(object: FabricObject): ObjectKind {
  const { type } = object;
  if (type === 'image' || type === 'orvaneVideo' || type === 'textbox') return type;
  return isShape(object) ? 'shape' : 'other';
}
