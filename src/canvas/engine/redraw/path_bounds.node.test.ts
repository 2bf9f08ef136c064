/*
 * Measures the same random paths with Fabric's own method and with its replacement, and expects
 * equal boxes.
 */
import { Path } from 'fabric';
import { expect, test } from 'vitest';
import { seededRandom } from '../../../../tests/seeded_random';
import { customPathBounds } from './path_bounds';

/**
 * Taken before customPathBounds() overwrites the prototype's method: read after that, it would
 * compare the replacement with itself.
 */
const measureAsLibrary = Path.prototype._calcBoundsFromPath;

test('a path gets the very box that the library gives it, so saved strokes stay in place', () => {
  customPathBounds();
  const random = seededRandom(1);
  const withNumbers = (form: string) => form.replaceAll('#', () => `${200 * random() - 100}`);
  const forms = [
    '',
    'M # #',
    'M # # L # # Z M # # L # #',
    'M # # Q # # # # Q # # # # L # #',
    'M # # C # # # # # # Z C # # # # # #',
    'M 0 0 Q 0 0 0 0 C 0 30 30 30 30 0',
  ];
  for (const form of forms) {
    for (let round = 0; round < 20; round++) {
      const path = new Path(withNumbers(form));
      expect(path._calcBoundsFromPath(), form).toEqual(measureAsLibrary.call(path));
    }
  }
});
