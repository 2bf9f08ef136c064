/*
 * Checks that preparing a saved picture in steps never changes how it looks. Strokes, shapes and
 * text are put on a page, the picture is prepared, the page is changed, and the picture then taken
 * is compared pixel by pixel with one drawn from nothing. The order matters: taking a picture uses
 * up what was prepared, so each round prepares again.
 */
import { Rect, Textbox } from 'fabric';
import { expect, onTestFinished, test, vi } from 'vitest';
import { countDifferences, draw, openPage } from '../../../../tests/drawn_page';
import { generateSavedImageData, prepareSavedImage } from './page_picture';

test('a picture drawn ahead looks like one drawn in one go, whatever happened meanwhile', async () => {
  const { canvas, viewport, close, saved, takeEraser, takeGlitterPen, takePen } = openPage();
  onTestFinished(close);
  const takePicture = () => generateSavedImageData(canvas, viewport);
  const prepare = () => {
    const page = saved();
    // Each call does one portion and returns whether more is left, so this runs until all is
    // prepared.
    while (prepareSavedImage(canvas, viewport, page));
  };
  /** The second is drawn in one go: the first has used up what was prepared. */
  const compare = async () => {
    const [ahead, atOnce] = [await pixelsOf(takePicture()), await pixelsOf(takePicture())];
    expect(countDifferences(ahead, atOnce)).toBe(0);
    return ahead;
  };

  canvas.backgroundColor = '#ffeecc';
  takePen('rgba(255, 0, 0, 0.5)', 20);
  await draw([100, 100], [300, 300], [300, 100]);
  canvas.add(new Rect({ left: -50, top: -50, width: 90, height: 90, fill: 'blue' }));
  canvas.add(new Textbox('Hello', { left: 60, top: 60, width: 200 }));
  takeGlitterPen('#00ff00');
  for (let x = 100; x < 700; x += 20) await draw([x, 200], [x, 400]);
  prepare();
  const layer = canvas.getObjects().at(-1);
  const draws = vi.spyOn(canvas.item(2), 'render');

  // Beyond the edge, so that the layer grows and is cut.
  await draw([400, 300], [799, 50], [799, 590]);
  // The stroke went into the existing layer, so the case tested is a changed layer and not an
  // added one.
  expect(canvas.getObjects().at(-1)).toBe(layer);
  prepare();
  await draw([100, 500], [700, 500]);
  draws.mockClear();
  const grown = takePicture();
  // The spied object lies below the layer that changed, so it must come from what was prepared and
  // not be rendered again.
  expect(draws).not.toHaveBeenCalled();
  expect(countDifferences(await pixelsOf(grown), await pixelsOf(takePicture()))).toBe(0);

  prepare();
  // Changes an object after it was prepared: its old colour must not appear in the picture.
  canvas.item(2).set({ fill: 'red' });
  const recoloured = await compare();
  prepare();
  takeEraser(60);
  await draw([100, 300], [700, 300]);
  prepare();
  // Two pictures that both missed the erasing would also be equal, so it must differ clearly from
  // the one before.
  expect(countDifferences(await compare(), recoloured)).toBeGreaterThan(1000);
});

async function pixelsOf({ loadImage }: ReturnType<typeof generateSavedImageData>) {
  const picture = await loadImage();
  const { width, height } = picture;
  const surface = Object.assign(document.createElement('canvas'), { width, height });
  const ctx = surface.getContext('2d') as CanvasRenderingContext2D;
  ctx.drawImage(picture, 0, 0);
  return ctx.getImageData(0, 0, width, height).data;
}
