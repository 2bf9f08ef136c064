import type { ObjectLink } from '../../../links/canvas_link_utils';
import type { LockStatus, OrvaneGroupType } from './saved_keys';

/** The fields that this system adds to Fabric's objects and canvases. */

interface ObjectKeys {
  erasable?: boolean;
  orvaneLockStatus?: LockStatus | null;
  orvaneLink?: ObjectLink | null;
  audioSrc_S3id?: unknown;
  audioSrc?: string | null;
  orvaneAltText?: string | null;
  orvaneShapeId?: string | null;
  orvaneIsAccessible?: boolean;
  /** Saved only where an object has one: the invisible rectangle that fixes the page's size. */
  orvaneImplicitBounds?: boolean;
  /** Step of rotation in degrees. */
  snapAngle?: number;
  lockUniScaling?: boolean;
}

interface GroupKeys {
  orvaneGroupType: OrvaneGroupType;
  minCacheSideLimit?: number;
  maxCacheSideLimit?: number;
  orvaneIsComplexShape?: boolean;
  orvaneShapeId?: string | null;
}

interface LabelKeys {
  textboxBorderRadius?: number | null;
  textboxBorderColor?: string | null;
  textboxBorderWidth?: number | null;
  /** Something about the label was changed at least once. */
  orvaneTextboxIsModified?: boolean;
  /** Resizing a label vertically sets this; its text may make it higher. */
  minHeight: number;
  minHorizontalTextPadding: number;
  minVerticalTextPadding: number;
  /** Not saved. Room on each side when the width is calculated from the text. */
  initialExtraHorizontalTextPadding: number;
}

declare module 'fabric' {
  interface FabricObjectProps extends ObjectKeys {}
  interface InteractiveFabricObject extends ObjectKeys {
    /** Names of the registered keys that objects save; one list for all classes. */
    _orvaneProperties: string[];
    /** Not saved. Such an object doesn't count for the size of the page. */
    orvaneIsUnclipped?: boolean;
    /** How far the rotate control stands off the top edge; below zero it lies inside the object. */
    rotatingPointOffset?: number;
  }

  interface GroupProps extends GroupKeys {}
  interface Group extends GroupKeys {}

  interface Rect {
    maintainFillColor?: boolean;
  }

  interface FabricImage {
    src_S3id?: unknown;
    crossOrigin?: string | null;
    originalSource?: string | null;
    siteURL?: string | null;
  }

  interface TextboxProps extends LabelKeys {}
  interface Textbox extends LabelKeys {}

  interface StaticCanvas {
    _orvaneProperties: string[];
    orvanePageSettings: Record<string, unknown>;
    /** The next stroke starts a new drawing layer. */
    shouldStartNewDrawingLayer?: boolean;
    orvaneNumberOfLabels?: number;
  }

  interface Canvas {
    implementsCustomTextEditing: boolean;
  }
}
