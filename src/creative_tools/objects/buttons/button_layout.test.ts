/*
 * Checks where layOutButtons and placePopout put things, with real Fabric pictures on a canvas of
 * 1000 by 600. Unless a test says otherwise, a picture has both a voice and a link, and the
 * expected numbers are rounded button centres.
 */
import { Canvas, FabricImage, type FabricObject } from 'fabric';
import { expect, test } from 'vitest';
import { OrvaneFabricExtensions } from '../../../canvas/engine/orvane_fabric_extensions';
import { type ButtonScene, layOutButtons, placePopout } from './button_layout';

OrvaneFabricExtensions.initialize();

/**
 * The free area runs from 80 to 950 across, which decides below whether a side has room.
 */
const SCENE: ButtonScene = {
  size: 'large',
  dimensions: { width: 1000, height: 600 },
  freeCanvasDimensions: { x: 80, y: 0, width: 870, height: 500 },
  implicitZoom: 1,
};

function pictureWithButtons(values: Partial<FabricObject> = {}): FabricObject {
  // The test's values come last and win, so an audioSrc of null leaves just the link button.
  const picture = new FabricImage(new Image()).set({
    ...{ originX: 'center', originY: 'center', left: 500, top: 300, width: 200, height: 100 },
    ...{ audioSrc: 'voice.mp3', orvaneLink: { type: 'relative_page' }, ...values },
  });
  new Canvas(undefined, SCENE.dimensions).add(picture);
  return picture;
}

/** Of the audio button and then the link button of each object. */
const centers = (objects: FabricObject[], scene?: Partial<ButtonScene>) =>
  layOutButtons(objects, { ...SCENE, ...scene }).map(({ audio, link }) =>
    [audio, link].flatMap((place) => (place ? [Math.round(place.x), Math.round(place.y)] : [])),
  );

// The picture's left edge is at 400, so 19 away gives 381. A menu on that side adds its offset of
// 27, the gap and the diameter, 62 in all, which gives 338. The picture at 150 would have its
// button at 31, left of the free area, so it goes to 250 + 19 = 269.
test('buttons stand on the left, clear of the menu button, or on the right where the tools are in the way', () => {
  const activeObject = pictureWithButtons();
  expect(centers([activeObject])).toEqual([[381, 280, 381, 320]]);
  const contextMenu = { side: 'left', offset: 27 } as const;
  expect(centers([activeObject], { activeObject, contextMenu })).toEqual([[338, 280, 338, 320]]);
  expect(centers([pictureWithButtons({ left: 150, audioSrc: null })])).toEqual([[269, 300]]);
});

// The edges at 55 and 945 put both outer places, 36 and 964, outside the free area. The buttons
// move inside the right edge, and a menu reaching 20 inwards moves them 20 further.
test('buttons stand on an object that leaves no room beside it, clear of the menu button', () => {
  const activeObject = pictureWithButtons({ width: 890 });
  expect(centers([activeObject])).toEqual([[910, 280, 910, 320]]);
  const contextMenu = { side: 'right', offset: -20 } as const;
  expect(centers([activeObject], { activeObject, contextMenu })).toEqual([[890, 280, 890, 320]]);
});

// At the upper edge the centres would be at -10 and 30. A radius of 15 asks for a shift of 25,
// hence 15 and 55.
test.each([
  { where: 'below the button for the pages', left: 1030, top: 40, x: 911, y: [76, 116] },
  { where: 'whole at the upper edge', left: 500, top: 10, x: 381, y: [15, 55] },
  { where: 'out of sight with their object', left: 800, top: -100, x: 919, y: [-120, -80] },
])('buttons stand $where', ({ left, top, x, y: [audioY, linkY] }) => {
  expect(centers([pictureWithButtons({ left, top })])).toEqual([[x, audioY, x, linkY]]);
});

// The corner row starts at 80, and 600 - 55 gives 545. The audio button takes the right-hand
// place.
test('only the first picture that fills the view gets the row in the corner', () => {
  const [first, second] = centers([1, 2].map(() => pictureWithButtons({ height: 520 })));
  expect([first, second]).toEqual([
    [128, 545, 80, 545],
    [381, 280, 381, 320],
  ]);
});

// Both canvases are narrower than 850, so the row keeps 110 above the bottom.
test.each([
  { where: 'in the corner of an upright phone', width: 360, height: 585, x: 30 },
  { where: 'beside the tools of a phone on its side', width: 538, height: 305, x: 80 },
])('the row stands $where', ({ x, ...dimensions }) => {
  const scene = { dimensions, showCaptionButtonInMoreMenu: true };
  const picture = pictureWithButtons({ height: 520, audioSrc: null });
  expect(centers([picture], scene)).toEqual([[x, dimensions.height - 110]]);
});

// With a width of 145 and an overlap of 25, opening left from 400 starts at 280, which is free,
// but from 150 it would start at 30.
test.each([
  ['left', 400, 'left'],
  ['left', 150, 'right'],
  ['right', 400, 'right'],
  ['right', 900, 'left'],
] as const)('beside a button on the %s at %i a pop-out opens to the %s', (side, x, opens) => {
  const place = { x, y: 100, diameter: 30, side };
  expect(placePopout(place, 145, SCENE.freeCanvasDimensions).opens).toBe(opens);
});
