/*
 * Builds a fresh object of each listed kind and checks the keys and values of its `toObject()`
 * record, then that certain keys are gone once the record has been through JSON. A row's own keys
 * are laid over the shared ones, so a kind can differ from the rest: a path expects `erasable:
 * true` where `keysOfAll` has false.
 */
import { Circle, FabricImage, type FabricObject, Group, Path, Rect, Textbox } from 'fabric';
import { beforeEach, expect, test } from 'vitest';
import { OrvaneArrow } from '../objects/drawn_shapes';
import { OrvaneVideo } from '../objects/orvane_fabric_video';
import { OrvaneFabricExtensions } from '../orvane_fabric_extensions';

beforeEach(() => OrvaneFabricExtensions.initialize());

const keysOfAll = {
  erasable: false,
  orvaneLink: null,
  audioSrc: null,
  audioSrc_S3id: null,
  orvaneAltText: null,
  orvaneIsAccessible: true,
  inverted: false,
  absolutePositioned: false,
  lockUniScaling: false,
  minScaleLimit: 0,
  selectable: true,
  evented: true,
  lockMovementX: false,
  lockMovementY: false,
};
const keysOfPictures = {
  src_S3id: null,
  crossOrigin: 'anonymous',
  originalSource: null,
  siteURL: null,
};

// Rows hold functions because the table is built before `beforeEach` runs; an object made right
// here would come before the initialization.
test.each<[string, () => FabricObject, object]>([
  ['rect', () => new Rect(), { maintainFillColor: false }],
  ['circle', () => new Circle({ radius: 5 }), { radius: 5 }],
  ['path', () => new Path('M 0 0 L 5 5'), { erasable: true, evented: false }],
  [
    'group',
    () => new Group(),
    {
      orvaneGroupType: 'other',
      orvaneShapeId: null,
      minCacheSideLimit: 256,
      maxCacheSideLimit: 4096,
      objectCaching: true,
    },
  ],
  ['image', () => new FabricImage(document.createElement('canvas')), keysOfPictures],
  [
    'orvaneVideo',
    () => new OrvaneVideo(),
    {
      ...keysOfPictures,
      lockUniScaling: true,
      videoSrc: null,
      videoSrc_S3id: null,
      videoId: null,
      origin: null,
      captions: [],
    },
  ],
  ['orvaneArrow', () => new OrvaneArrow(), { orvaneShapeId: null }],
  [
    'textbox',
    () => new Textbox('Hello'),
    {
      textboxBorderRadius: null,
      textboxBorderColor: null,
      textboxBorderWidth: null,
      orvaneTextboxIsModified: false,
      minHeight: 0,
      minHorizontalTextPadding: 20,
      minVerticalTextPadding: 10,
      editable: true,
      lockRotation: false,
      lockScalingX: false,
      lockScalingY: false,
    },
  ],
])('%s is saved with the keys that stored pages have', (type, make, ownKeys) => {
  const record = make().toObject();
  // Further keys in the record don't fail this, but a listed key with another value does.
  expect(record).toMatchObject({ type, ...keysOfAll, ...ownKeys });
  // A fresh object's record may hold the keys below as undefined. Stringifying drops those, so the
  // check is made on what a stored page would contain.
  const text = JSON.parse(JSON.stringify(record));
  for (const key of ['orvaneLockStatus', 'hoverCursor', 'orvaneImplicitBounds', 'snapAngle']) {
    expect(text).not.toHaveProperty(key);
  }
});
