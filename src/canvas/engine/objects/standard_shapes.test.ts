import { loadSVGFromURL, util } from 'fabric';
import { expect, test } from 'vitest';
import { ColorUtils } from '../../../library/style/colors';
import { standard_shapes } from './standard_shapes';

test('each picture has the size and the colours of its row', async () => {
  for (const row of Object.values(standard_shapes)) {
    const parts = (await loadSVGFromURL(row.src)).objects.filter((part) => part !== null);
    const colors = parts.map(({ fill }) => ColorUtils.toRgbaString(String(fill)));
    const expectedColors = [row.backgroundColor ?? [], row.defaultColor].flat();
    expect(colors, row.id).toEqual(expectedColors.map(ColorUtils.toRgbaString));

    // The picture of the long line shows a piece of it that can be seen in a small cell.
    if (row.id === 'line') continue;
    const { width, height } = util.groupSVGElements(parts);
    expect(width, row.id).toBeCloseTo(row.width, 1);
    expect(height, row.id).toBeCloseTo(row.height ?? height, 1);
  }
});
