/**
 * The record of one page, as it is saved for years. It is a value: who holds one never changes it,
 * and the very same record (`===`) means that nothing changed. The one exception are the storage ids
 * of uploaded files, which are written into the records of their objects.
 */
export interface FabricData {
  version?: string;
  objects: ObjectRecord[];
  background?: string | FillRecord;
  /** The page colour in records that were not exported from a canvas, such as a new page's. */
  backgroundColor?: string | FillRecord;
  orvanePageSettings?: Record<string, unknown>;
  width?: number;
  height?: number;
  [key: string]: unknown;
}

export interface ObjectRecord {
  type: string;
  version?: string;
  originX?: string;
  originY?: string;
  left?: number;
  top?: number;
  width?: number;
  height?: number;
  strokeWidth?: number;
  scaleX?: number;
  scaleY?: number;
  angle?: number;
  fontSize?: number;
  shadow?: { blur?: number; offsetX?: number; offsetY?: number } | null;
  objects?: ObjectRecord[];
  clipPath?: ObjectRecord;
  [key: string]: unknown;
}

/** A gradient or a pattern. */
export interface FillRecord {
  type?: string;
  [key: string]: unknown;
}
