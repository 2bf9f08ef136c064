/*
 * Checks where a video's play button reacts, that it is drawn, and that a video keeps its keys
 * when saved and loaded again. The canvas has the page's origin at its centre, so 0, 0 of the page
 * is the pixel 512, 384.
 */
import { Canvas, Point } from 'fabric';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { loadPage } from '../loading/load_page';
import { OrvaneFabricExtensions } from '../orvane_fabric_extensions';
import { OrvaneVideo } from './orvane_fabric_video';

let canvas: Canvas;

beforeEach(() => {
  OrvaneFabricExtensions.initialize();
  canvas = new Canvas(undefined, { width: 1024, height: 768, enableRetinaScaling: false });
  canvas.setViewportTransform([1, 0, 0, 1, 512, 384]);
});

afterEach(() => canvas.dispose());

// The canvas shows 1024 x 768 of the page: a height of 1000 counts as 768 / 1.5 = 512, and 512 / 8
// = 64; a height of 30 counts as 768 / 8 = 96, and 96 / 8 = 12.
test.each([
  [1000, 1000, 64],
  [40, 30, 12],
])(
  'the play button of a video of %d x %d reaches %d from its centre',
  async (width, height, reach) => {
    const video = new OrvaneVideo(undefined, { width, height, left: 100, top: 50 });
    canvas.add(video);
    expect(video.isPointInPlayButton(new Point(100 + reach - 0.01, 50))).toBe(true);
    expect(video.isPointInPlayButton(new Point(100 + reach, 50))).toBe(false);
  },
);

test('a video is saved with its keys, and shows its button over the poster', async () => {
  const poster = document.createElement('canvas');
  const video = await OrvaneVideo.fromURL(poster.toDataURL(), { videoSrc: 'blob:1', videoId: 'v' });
  canvas.add(video);
  canvas.renderAll();
  // The radius is 150 / 8 = 18.75, so 10 left of the centre lies on the white disc, beside the
  // black triangle.
  expect(canvas.getContext().getImageData(512 - 10, 384, 1, 1).data[0]).toBe(255);

  await loadPage(canvas, JSON.parse(JSON.stringify(canvas)));
  const [loaded] = canvas.getObjects('orvaneVideo') as OrvaneVideo[];
  // The place is in canvas pixels: 512 - 300 / 2 = 362 and 384 - 150 / 2 = 309.
  expect(loaded?.getPlaybackData()).toMatchObject({
    videoId: 'v',
    videoSrc: 'blob:1',
    captions: [],
    ...{ x: 362, y: 309, width: 300, height: 150 },
  });
});
