import { Path } from 'fabric';
import { setDefaults } from '../base/class_defaults';

/** Spares strokes what Fabric does for every object: a page holds thousands of them. */
export function keepStrokesLight(): void {
  // No press is for a stroke, and a layer keeps one picture of all its strokes.
  setDefaults(Path, { evented: false, objectCaching: false });
}
