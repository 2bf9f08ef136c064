/*
 * Sets up, on Fabric's classes themselves, which type names and which extra keys the records of a
 * canvas and its objects carry. Keys come in two ways: registered ones are listed with a default
 * value, while the others are read from the object by a function at export. What is given for
 * `FabricObject` is meant for all kinds, and the classes below it add keys or give another
 * default. It has to run before objects are exported, or their records lack these names and keys.
 */
import {
  BaseFabricObject,
  Circle,
  config,
  Ellipse,
  FabricImage,
  FabricObject,
  FabricText,
  Group,
  IText,
  Line,
  Path,
  Polygon,
  Polyline,
  Rect,
  StaticCanvas,
  Textbox,
  Triangle,
} from 'fabric';
import { setDefaults } from '../base/class_defaults';
import {
  extendSerialization,
  registerCustomProperties,
  startListsOfRegisteredKeys,
} from '../base/object_export';
import { ORVANE_GROUP_TYPE } from '../base/saved_keys';
import { DrawnShape } from '../objects/drawn_shapes';
import { OrvaneVideo } from '../objects/orvane_fabric_video';

/** Stored pages and their viewers compare these names; Fabric's own begin with a capital. */
const savedTypes = {
  circle: Circle,
  ellipse: Ellipse,
  group: Group,
  'i-text': IText,
  image: FabricImage,
  line: Line,
  path: Path,
  polygon: Polygon,
  polyline: Polyline,
  rect: Rect,
  text: FabricText,
  textbox: Textbox,
  triangle: Triangle,
};

/** Fixes what a page's record says of the canvas and of each object. */
export function registerSavedKeys(): void {
  for (const [type, savedClass] of Object.entries(savedTypes)) savedClass.type = type;
  // The empty setter matters: with a getter alone, assigning `type` in a module would throw. As it
  // is, an assignment changes nothing and the class decides.
  Object.defineProperty(BaseFabricObject.prototype, 'type', { get: getSavedType, set: () => {} });

  startListsOfRegisteredKeys();
  registerCustomProperties(StaticCanvas, { orvanePageSettings: {} });
  // Null and undefined differ here: JSON keeps a null, but leaves out a key that is undefined, so
  // an object without a lock status has no such key in a stored page.
  registerCustomProperties(FabricObject, {
    erasable: false,
    orvaneLockStatus: undefined,
    orvaneLink: null,
    audioSrc_S3id: null,
    audioSrc: null,
    orvaneAltText: null,
    orvaneIsAccessible: true,
  });
  registerCustomProperties(Rect, { maintainFillColor: false });
  // Strokes are paths, so this differs from the false given to objects in general.
  registerCustomProperties(Path, { erasable: true });
  // Both limits are read as this runs, and a later `config.configure` doesn't alter the numbers
  // passed. With Fabric's defaults they are 256 and 4096.
  registerCustomProperties(Group, {
    orvaneGroupType: ORVANE_GROUP_TYPE.OTHER,
    minCacheSideLimit: config.minCacheSideLimit,
    maxCacheSideLimit: config.maxCacheSideLimit,
    orvaneIsComplexShape: undefined,
    orvaneShapeId: null,
  });
  registerCustomProperties(DrawnShape, { orvaneShapeId: null });
  registerCustomProperties(FabricImage, {
    src_S3id: null,
    crossOrigin: 'anonymous',
    originalSource: null,
    siteURL: null,
  });
  registerCustomProperties(OrvaneVideo, {
    videoSrc: null,
    videoSrc_S3id: null,
    videoId: null,
    origin: null,
    crossOrigin: 'anonymous',
    captions: [],
  });
  registerCustomProperties(Textbox, {
    textboxBorderRadius: null,
    textboxBorderColor: null,
    textboxBorderWidth: null,
    orvaneTextboxIsModified: false,
  });

  // `?? undefined` turns a null into undefined, so that JSON leaves the key out instead of storing
  // a null.
  extendSerialization(FabricObject, (object) => ({
    inverted: object.inverted,
    absolutePositioned: object.absolutePositioned,
    snapAngle: object.snapAngle,
    lockUniScaling: object.lockUniScaling,
    minScaleLimit: object.minScaleLimit,
    selectable: object.selectable,
    evented: object.evented,
    lockMovementX: object.lockMovementX,
    lockMovementY: object.lockMovementY,
    hoverCursor: object.hoverCursor ?? undefined,
    orvaneImplicitBounds: object.orvaneImplicitBounds ?? undefined,
  }));
  extendSerialization(Group, ({ objectCaching }) => ({ objectCaching }));
  // `selectable` is a constant and not read from the label: this gives true even while the label
  // can't be selected.
  extendSerialization(Textbox, (label) => ({
    minHeight: label.minHeight,
    editable: label.editable,
    lockRotation: label.lockRotation,
    lockScalingX: label.lockScalingX,
    lockScalingY: label.lockScalingY,
    minHorizontalTextPadding: label.minHorizontalTextPadding,
    minVerticalTextPadding: label.minVerticalTextPadding,
    selectable: true,
    minScaleLimit: label.minScaleLimit,
  }));

  // The export above reads this key from the object, so the default makes a record say false where
  // nobody set it.
  setDefaults(FabricObject, { lockUniScaling: false });
  // Uploads find a picture by the very address that it was given.
  setDefaults(FabricImage, { srcFromAttribute: true });
}

/** Fabric's own way would answer in small letters. */
function getSavedType(this: BaseFabricObject): string {
  // Statics are inherited, so a subclass without a `type` of its own answers with its parent's,
  // such as 'rect' for one of `Rect`.
  return (this.constructor as typeof BaseFabricObject).type;
}
