import { Point } from 'fabric';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openPage } from '../../../../tests/drawn_page';
import { touch } from '../../../../tests/page_input';
import { isGroup } from '../base/saved_keys';
import { OrvaneVideo } from '../objects/orvane_fabric_video';

let page: ReturnType<typeof openPage>;

beforeEach(() => {
  page = openPage();
  page.takePen();
});
afterEach(() => page.close());

const thumb = (x: number, y: number) => ({ id: 0, x, y });
const index = (x: number, y: number) => ({ id: 1, x, y });

/** From where to where each stroke reaches, in pixels of the canvas. */
function strokes() {
  const { canvas } = page;
  const drawn = canvas.getObjects().flatMap((layer) => (isGroup(layer) ? layer.getObjects() : []));
  return drawn.map((stroke) => {
    stroke.setCoords();
    const { left, top, width, height } = stroke.getBoundingRect();
    const corners = [new Point(left, top), new Point(left + width, top + height)];
    return corners
      .map((corner) => corner.transform(canvas.viewportTransform))
      .flatMap(({ x, y }) => [expect.closeTo(x, -1), expect.closeTo(y, -1)]);
  });
}

test('a stroke ends with the finger that draws it, whatever another does', async () => {
  await touch.start(index(100, 300));
  await touch.move(index(200, 300));
  await touch.start(index(200, 300), thumb(500, 500));
  await touch.end(thumb(500, 500));
  await touch.move(index(300, 300));
  await touch.start(index(300, 300), thumb(500, 500));
  await touch.move(index(400, 300), thumb(505, 500));
  await touch.end(index(400, 300));
  await touch.move(thumb(600, 500));
  expect(strokes()).toEqual([[100, 300, 400, 300]]);

  await touch.start(thumb(600, 500), index(100, 400));
  await touch.move(thumb(605, 500), index(200, 400));
  await touch.move(thumb(600, 500), index(300, 400));
  await touch.end();
  expect(strokes()).toEqual([
    [100, 300, 400, 300],
    [100, 400, 300, 400],
  ]);
});

test('two fingers that pinch or tap leave nothing, and a hand that only rests keeps the stroke', async () => {
  await touch.start(index(400, 300), thumb(300, 300));
  await touch.move(index(405, 300), thumb(295, 300));
  await touch.move(index(500, 300), thumb(200, 300));
  await touch.end();
  await touch.start(index(400, 300), thumb(300, 300));
  await touch.end();
  expect(strokes()).toEqual([]);

  await touch.start(index(400, 300));
  await touch.start(index(400, 300), thumb(300, 300));
  await touch.move(index(450, 300), thumb(303, 300));
  await touch.move(index(500, 300), thumb(300, 300));
  await touch.move(index(600, 300), thumb(330, 300));
  await touch.end();
  expect(strokes()).toEqual([[400, 300, 600, 300]]);
});

test('a press on the play button of a video draws nothing', async () => {
  page.canvas.on('mouse:down:before', ({ target }) => {
    page.canvas._playVideoTarget = target;
  });
  page.canvas.add(new OrvaneVideo(new Image(), { width: 300, height: 200 }));
  await touch.start(index(400, 300));
  await touch.move(index(500, 300));
  await touch.end();
  expect(strokes()).toEqual([]);
});
