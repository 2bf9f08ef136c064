/*
 * Checks the pictures made of a page: when they are cropped to a background photo, how large they
 * are, and that making them disturbs neither the view nor the caches of the screen. A real Fabric
 * canvas is paired with a plain object that stands for the viewport manager and always reports the
 * same full view. Pictures are loaded back and sampled at three points, so the tests judge what
 * can be seen.
 */
import { Canvas, FabricImage, Group, Path, type TMat2D } from 'fabric';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { OrvaneFabricExtensions } from '../orvane_fabric_extensions';
import {
  generateCompositeImageData,
  generateSavedImageData,
  prepareBlankImage,
} from './page_picture';

/** A page of 768 x 1024 in a view of 800 x 600, as the viewport manager fits it. */
const zoom = 600 / 1024;
/**
 * The page is 768 * 0.5859375 = 450 pixels wide here, which leaves a margin of 175 on either side.
 */
const fullView: TMat2D = [zoom, 0, 0, zoom, 400, 300];
const viewportManager = {
  getVirtualDimensions: () => ({ width: 768, height: 1024, zoom }),
  getFullScreenViewportTransform: () => fullView,
};

let canvas: Canvas;

beforeEach(() => {
  OrvaneFabricExtensions.initialize();
  canvas = new Canvas(undefined, { width: 800, height: 600, enableRetinaScaling: false });
  // Differs from the full view on purpose: a picture taken with the screen's transform, or a
  // transform that is not put back, would show.
  canvas.setViewportTransform([2, 0, 0, 2, 0, 0]);
});

afterEach(() => canvas.dispose());

// White is recognised by its value, not by how it is written.
test.each(['#FFFFFF', '#fff', 'rgba(255, 255, 255, 1)'])(
  'a photo over the whole of a page of colour %s is the picture of the page',
  async (white) => {
    canvas.backgroundColor = white;
    canvas.add(photo(768, 1024));
    const { cropped, uncropped, scale } = generateCompositeImageData(
      canvas,
      viewportManager,
      false,
    );
    expect(scale).toBe(zoom);
    expect(generateSavedImageData(canvas, viewportManager).imageUrl).toBe(cropped.imageUrl);
    expect(cropped).toMatchObject({ width: 450, height: 600 });
    const picture = await cropped.loadImage();
    expect(picture.width / picture.height).toBeCloseTo(768 / 1024, 2);
    // The multiplier is the root of 2,073,600 / (450 * 600), about 2.77, which gives some 1247 by
    // 1663 pixels. Sides are whole pixels, so the area is only nearly right.
    expect(Math.abs(picture.width * picture.height - 2_073_600)).toBeLessThan(3000);
    expect(colorsAcross(picture)).toEqual(['red', 'red', 'red']);
    expect(colorsAcross(await uncropped.loadImage())).toEqual(['white', 'red', 'white']);
    expect(canvas.viewportTransform).toEqual([2, 0, 0, 2, 0, 0]);
  },
);

// Each row has another reason not to crop: a page colour other than white, or a photo 18 units
// narrower than the page where 10 are allowed.
test.each([
  ['a coloured page', '#0000ff', () => photo(768, 1024), ['blue', 'red', 'blue']],
  ['a colour that can’t be read', 'blue', () => photo(768, 1024), ['blue', 'red', 'blue']],
  ['a page without a colour', '', () => photo(750, 1024), ['white', 'red', 'white']],
  ['a photo that leaves a margin', '#ffffff', () => photo(750, 1024), ['white', 'red', 'white']],
])('%s is shown whole', async (_name, backgroundColor, makePhoto, colors) => {
  canvas.backgroundColor = backgroundColor;
  canvas.add(makePhoto());
  const { cropped, uncropped } = generateCompositeImageData(canvas, viewportManager, true);
  // The very same object, so an uncropped page is not drawn and encoded twice.
  expect(cropped).toBe(uncropped);
  const picture = await cropped.loadImage();
  // The multiplier is 320 / 800 = 240 / 600 = 0.4.
  expect([picture.width, picture.height]).toEqual([320, 240]);
  expect(colorsAcross(picture)).toEqual(colors);
});

test('pictures leave what the screen is drawn from as it was', () => {
  const { DRAWING } = OrvaneFabricExtensions.ORVANE_GROUP_TYPE;
  const stroke = new Path(`M 0 0 ${'L 90 90 L 0 0 '.repeat(60)}`, {
    stroke: 'red',
    strokeWidth: 9,
  });
  const layer = new Group([stroke], { orvaneGroupType: DRAWING });
  canvas.add(layer);
  // Fills the layer's cache at the screen's zoom of 2. The spy comes after it, so it counts only
  // what the pictures cause.
  canvas.renderAll();
  const cache = layer._cacheCanvas;
  const draws = vi.spyOn(stroke, '_render');
  generateCompositeImageData(canvas, viewportManager, true);
  expect(draws).not.toHaveBeenCalled();
  generateCompositeImageData(canvas, viewportManager, false);
  // A full picture draws the stroke anew, once, since without a crop there is one picture. The
  // count must then stay at one when the screen is rendered again.
  expect(draws).toHaveBeenCalledOnce();
  canvas.renderAll();
  expect(draws).toHaveBeenCalledOnce();
  expect(layer._cacheCanvas).toBe(cache);
});

test('a blank page has the picture that was made ahead, and any other page its own', async () => {
  const takePicture = () => generateSavedImageData(canvas, viewportManager).imageUrl;
  canvas.backgroundColor = '#ffffff';
  // Taken before anything is prepared, so it is really drawn and can be compared with the ready
  // one.
  const drawn = takePicture();
  await prepareBlankImage(canvas);
  const draws = vi.spyOn(canvas, 'toCanvasElement');
  expect(takePicture()).toBe(drawn);
  expect(draws).not.toHaveBeenCalled();

  canvas.backgroundColor = '#0000ff';
  const blue = takePicture();
  canvas.backgroundColor = '#ffffff';
  canvas.add(photo(90, 90));
  const withPhoto = takePicture();
  canvas.clear();
  // `clear` also resets the background colour.
  canvas.backgroundColor = '#ffffff';
  // The ready picture is kept for 800x600 and must not serve this size. If it did, the set would
  // hold three pictures instead of four.
  canvas.setDimensions({ width: 600, height: 800 });
  expect(new Set([drawn, blue, withPhoto, takePicture()]).size).toBe(4);
});

function photo(width: number, height: number): FabricImage {
  const element = document.createElement('canvas');
  Object.assign(element, { width, height });
  const context = element.getContext('2d') as CanvasRenderingContext2D;
  context.fillStyle = '#ff0000';
  context.fillRect(0, 0, width, height);
  // The photo's centre is put on the page's origin, so one of 768 by 1024 covers the page exactly.
  return new FabricImage(element, { left: 0, top: 0 });
}

/** The colours at the left, in the middle and at the right of a picture. */
function colorsAcross(picture: HTMLImageElement): (string | undefined)[] {
  const element = document.createElement('canvas');
  Object.assign(element, { width: picture.width, height: picture.height });
  const context = element.getContext('2d') as CanvasRenderingContext2D;
  context.drawImage(picture, 0, 0);
  return [10, picture.width / 2, picture.width - 10].map((x) => {
    // JPEG alters colours slightly, so each channel is only judged as bright or dark.
    const bright = [...context.getImageData(x, picture.height / 2, 1, 1).data].map((c) => c > 128);
    const names = {
      'true,false,false': 'red',
      'false,false,true': 'blue',
      'true,true,true': 'white',
    };
    // Any other mix gives undefined and fails the comparison.
    return names[bright.slice(0, 3).join() as keyof typeof names];
  });
}
