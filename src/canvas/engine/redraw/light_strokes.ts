import { Path } from 'fabric';
import { setDefaults } from '../base/class_defaults';

/** A page holds thousands of strokes: none may cost more than it has to. */
export function keepStrokesLight(): void {
  // No press is for a stroke, and a layer keeps one picture of all its strokes.
  setDefaults(Path, { evented: false, objectCaching: false });
}
