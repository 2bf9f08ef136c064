/*
 * Sends touches to a page with the pen taken and compares the strokes that remain on its canvas.
 * The cases settle which finger owns a stroke, when two fingers are a pinch that leaves nothing,
 * and when the second touch is only a resting hand. Thumb and index finger keep fixed identifiers
 * throughout, so a touch can be followed even where its place in the list changes.
 */
import { Point } from 'fabric';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openPage } from '../../../../tests/drawn_page';
import { touch } from '../../../../tests/page_input';
import { isGroup } from '../base/saved_keys';
import { OrvaneVideo } from '../objects/orvane_fabric_video';

let page: ReturnType<typeof openPage>;

beforeEach(() => {
  page = openPage();
  page.takePen();
});
afterEach(() => {
  // The faked `timeStamp` getter sits on `Event.prototype` and would carry over into later tests.
  vi.restoreAllMocks();
  return page.close();
});

const thumb = (x: number, y: number) => ({ id: 0, x, y });
const index = (x: number, y: number) => ({ id: 1, x, y });

/** From where to where each stroke reaches, in pixels of the canvas. */
function strokes() {
  const { canvas } = page;
  // Strokes are members of layer groups; an object that is no group, such as the video below,
  // isn't counted.
  const drawn = canvas.getObjects().flatMap((layer) => (isGroup(layer) ? layer.getObjects() : []));
  return drawn.map((stroke) => {
    stroke.setCoords();
    const { left, top, width, height } = stroke.getBoundingRect();
    const corners = [new Point(left, top), new Point(left + width, top + height)];
    // A precision of -1 accepts differences below 5 pixels, so a box slightly widened by the
    // line's thickness still matches.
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
  // The thumb is still down here. Its move must not stretch the stroke that ended at 400, 300.
  await touch.move(thumb(600, 500));
  expect(strokes()).toEqual([[100, 300, 400, 300]]);

  await touch.start(thumb(600, 500), index(100, 400));
  // The thumb is named first and moves too, yet the stroke has to follow the index finger, which
  // landed later.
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
  // The gap grows from 100 to 110 pixels here and to 300 with the next move.
  await touch.move(index(500, 300), thumb(200, 300));
  await touch.end();
  await touch.start(index(400, 300), thumb(300, 300));
  await touch.end();
  expect(strokes()).toEqual([]);

  await touch.start(index(400, 300));
  await touch.start(index(400, 300), thumb(300, 300));
  await touch.move(index(450, 300), thumb(303, 300));
  await touch.move(index(500, 300), thumb(300, 300));
  // The finger is now 200 pixels from its start and the hand 30, so the stroke is kept whole.
  await touch.move(index(600, 300), thumb(330, 300));
  await touch.end();
  expect(strokes()).toEqual([[400, 300, 600, 300]]);
});

// How far from where they came down the finger and the hand are at each move.
test.each<[string, finger: number[], hand: number[], size?: object]>([
  ['lands beside a dot', [], []],
  ['slides a third as far', [20, 45, 90], [7, 15, 30]],
  ['drifts while a small letter is written', [20, 0, 20], [5, 10, 14]],
  ['is large and slips as far', [20], [20], { radiusX: 30, radiusY: 30 }],
])('a stroke stays where a hand %s', async (_what, finger, hand, size) => {
  const handAt = (x: number) => ({ ...thumb(x, 400), ...size });
  // With a fixed clock the hand lands 40 milliseconds after the finger, however fast the test
  // runs.
  const time = vi.spyOn(Event.prototype, 'timeStamp', 'get').mockReturnValue(0);
  await touch.start(index(400, 300));
  time.mockReturnValue(40);
  await touch.start(index(400, 300), handAt(300));
  // The hand's list sets the number of moves; when it is empty, the finger just lands and lifts,
  // which makes a dot.
  for (const [move, x = 0] of hand.entries()) {
    await touch.move(index(400 + (finger[move] ?? 0), 300), handAt(300 + x));
  }
  await touch.end();
  expect(strokes()).toHaveLength(1);
});

test.each<[string, one: number[], two: number[]]>([
  ['first', [2, 40], [20, 60]],
  ['second', [20, 40], [2, 30]],
])('a pinch whose %s finger hardly moves at first leaves no line', async (_which, one, two) => {
  await touch.start(thumb(300, 300), index(400, 300));
  for (const [move, x = 0] of one.entries()) {
    // In the first row the thumb goes to 298 and then 260, the index finger to 420 and then 460.
    // After one move this still resembles a hand at rest beside a drawing finger.
    await touch.move(thumb(300 - x, 300), index(400 + (two[move] ?? 0), 300));
  }
  await touch.end();
  expect(strokes()).toEqual([]);
});

test('a press on the play button of a video draws nothing', async () => {
  // Fabric fires this event before it calls the drawing handler, so the field is already set when
  // that handler checks it.
  page.canvas.on('mouse:down:before', ({ target }) => {
    page.canvas._playVideoTarget = target;
  });
  page.canvas.add(new OrvaneVideo(new Image(), { width: 300, height: 200 }));
  await touch.start(index(400, 300));
  await touch.move(index(500, 300));
  await touch.end();
  expect(strokes()).toEqual([]);
});
