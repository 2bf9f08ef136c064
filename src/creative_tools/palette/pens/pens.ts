/*
 * Defines which pens exist, their order, and the fixed facts about each: label, mode, sizes and
 * defaults. The type PenType is derived from the ordered list, and the tables here and in the
 * drawing code are keyed by it. createInitialPens turns the definitions into the changeable
 * settings, while getAvailablePens narrows the list to what the picker may offer.
 */
import type { PenMode, PenSettings } from '../../../canvas/view/pen_settings';
import type { TestID } from '../../../library/primitives/attributes';
import { Colors } from '../../../library/style/colors';

/** From left to right, as the pen picker shows them. */
const PenTypes = [
  'hand',
  'pencil',
  'pen',
  'highlighter',
  'glitter_pen',
  'eraser',
  'pointer',
] as const;

/**
 * A name added to the list fails to compile until Pens and the drawings have an entry for it.
 */
export type PenType = (typeof PenTypes)[number];

/** Each pen keeps its own size and colour. */
export type PenSettingsMap = Record<PenType, PenSettings>;

export interface PenSize {
  /** Screen readers announce it, as in "tiny pen". */
  name: string;
  /** Of the stroke, in pixels of the screen. */
  width: number;
}

/**
 * The unchanging definition of a pen; the user's current size and colour live in PenSettingsMap.
 */
export interface Pen {
  label: string;
  testID: TestID;
  mode: PenMode;
  /** Smallest first. Empty for what draws no stroke. */
  sizes: readonly PenSize[];
  /**
   * Where it is set, it is one of the widths in sizes, so that the size popover has a dot to mark.
   * Null goes with an empty list of sizes.
   */
  defaultSize: number | null;
  defaultColor: string;
  options?: Pick<PenSettings, 'alpha'>;
}

/**
 * All are below 6, so PenSizeSelect shows each as a dot one pixel wider than its stroke.
 */
const PENCIL_SIZES: readonly PenSize[] = [
  { name: 'tiny', width: 1 },
  { name: 'small', width: 2 },
  { name: 'medium', width: 3 },
  { name: 'large', width: 4 },
  { name: 'huge', width: 5 },
];

/**
 * Starts at 6, where PenSizeSelect begins to scale the dots against the largest, here 65.
 */
const BROAD_SIZES: readonly PenSize[] = [
  { name: 'tiny', width: 6 },
  { name: 'small', width: 10 },
  { name: 'medium', width: 20 },
  { name: 'large', width: 40 },
  { name: 'huge', width: 65 },
];

export const Pens: Record<PenType, Pen> = {
  hand: {
    label: 'Select',
    testID: ':hand-tool',
    mode: 'select',
    sizes: [],
    defaultSize: null,
    defaultColor: Colors.black,
  },
  pencil: {
    label: 'Pencil',
    testID: ':pencil-tool',
    mode: 'default',
    sizes: PENCIL_SIZES,
    defaultSize: 2,
    defaultColor: Colors.pencilGray,
    options: { alpha: 0.8 },
  },
  pen: {
    label: 'Pen',
    testID: ':pen-tool',
    mode: 'default',
    sizes: BROAD_SIZES,
    defaultSize: 6,
    defaultColor: Colors.brightBlue,
  },
  highlighter: {
    label: 'Highlighter',
    testID: ':highlighter-tool',
    mode: 'default',
    sizes: BROAD_SIZES,
    defaultSize: 20,
    defaultColor: Colors.highlighterYellow,
    options: { alpha: 0.4 },
  },
  glitter_pen: {
    label: 'Glow Pen',
    testID: ':glitter-pen-tool',
    mode: 'glitter',
    sizes: BROAD_SIZES,
    defaultSize: 20,
    defaultColor: Colors.pink,
  },
  eraser: {
    label: 'Eraser',
    testID: ':eraser-tool',
    mode: 'erase',
    sizes: BROAD_SIZES,
    defaultSize: 40,
    defaultColor: Colors.white,
  },
  pointer: {
    label: 'Pointer',
    testID: ':pointer-tool',
    mode: 'pointer',
    sizes: [],
    defaultSize: null,
    defaultColor: Colors.black,
  },
};

/** Every pen's settings have a size, also where the pen has no use for one. */
const FALLBACK_SIZE = 5;

export function createInitialPens(): PenSettingsMap {
  const entries = PenTypes.map((type) => {
    const { defaultSize, defaultColor: color, mode, options } = Pens[type];
    // The pencil becomes size 2 with its grey, mode 'default' and alpha 0.8. The hand has a null
    // default and gets size 5. Where options is undefined the spread adds nothing, so those
    // settings have no alpha field.
    return [type, { size: defaultSize ?? FALLBACK_SIZE, color, mode, ...options }];
  });
  return Object.fromEntries(entries);
}

/**
 * Gives a new array in the order of PenTypes. With both flags false it runs from 'pencil' to
 * 'eraser', five pens; only the hand and the pointer can be left out.
 */
export function getAvailablePens(
  shouldShowHandTool: boolean,
  shouldShowPointerTool: boolean,
): PenType[] {
  return PenTypes.filter(
    (type) =>
      (type !== 'hand' || shouldShowHandTool) && (type !== 'pointer' || shouldShowPointerTool),
  );
}
