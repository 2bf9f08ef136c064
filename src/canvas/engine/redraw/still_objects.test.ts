/*
 * Drags the middle one of five overlapping squares and checks that the lowest isn't rendered
 * again, then that the frame put together from kept pictures equals a full redraw after the
 * release.
 */
import { Rect } from 'fabric';
import { expect, onTestFinished, test, vi } from 'vitest';
import { countDifferences, openPageToSelect } from '../../../../tests/drawn_page';
import { mouse } from '../../../../tests/page_input';

test('a drag draws no other object, and looks as if it did', async () => {
  const { canvas, close, pixels } = openPageToSelect();
  onTestFinished(close);
  const squares = ['#ff0000', '#00ff00', '#0000ff', 'rgba(0, 0, 0, 0.5)', '#ffff00'].map(
    (fill, index) => new Rect({ left: 60 * index - 120, width: 100, height: 100, fill }),
  );
  const [lowest, , dragged] = squares as [Rect, Rect, Rect];
  canvas.add(...squares);
  dragged.set({ hasControls: false, hasBorders: false });
  const renders = vi.spyOn(lowest, 'render');

  await mouse.down({ x: 390, y: 300 });
  canvas.renderAll();
  // The frame before this took the pictures and so rendered the lowest square once; only later
  // frames count.
  renders.mockClear();
  await mouse.drag({ x: 400, y: 330 });
  canvas.renderAll();
  expect(renders).not.toHaveBeenCalled();

  // Makes the square dirty in mid-drag, so the pictures have to be taken anew.
  lowest.set('fill', '#ff00ff');
  canvas.renderAll();
  await mouse.drag({ x: 410, y: 340 });
  canvas.renderAll();
  const during = pixels();
  await mouse.up({ x: 410, y: 340 });
  canvas.renderAll();
  expect(dragged.top).toBe(40);
  expect(countDifferences(during, pixels())).toBe(0);
});
