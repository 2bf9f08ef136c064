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

export type PenType = (typeof PenTypes)[number];

/** Each pen keeps its own size and colour. */
export type PenSettingsMap = Record<PenType, PenSettings>;

export interface Pen {
  label: string;
  testID: TestID;
  mode: PenMode;
  /** Stroke widths in pixels of the screen, smallest first. Empty for what draws no stroke. */
  sizes: readonly number[];
  defaultSize: number | null;
  defaultColor: string;
  options?: Pick<PenSettings, 'alpha'>;
}

const BROAD_SIZES: readonly number[] = [6, 10, 20, 40, 65];

const PenSizes = {
  pencil: [1, 2, 3, 4, 5] as readonly number[],
  pen: BROAD_SIZES,
  highlighter: BROAD_SIZES,
  glitter_pen: BROAD_SIZES,
  eraser: BROAD_SIZES,
};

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
    sizes: PenSizes.pencil,
    defaultSize: 2,
    defaultColor: Colors.pencilGray,
    options: { alpha: 0.8 },
  },
  pen: {
    label: 'Pen',
    testID: ':pen-tool',
    mode: 'default',
    sizes: PenSizes.pen,
    defaultSize: 6,
    defaultColor: Colors.brightBlue,
  },
  highlighter: {
    label: 'Highlighter',
    testID: ':highlighter-tool',
    mode: 'default',
    sizes: PenSizes.highlighter,
    defaultSize: 20,
    defaultColor: Colors.highlighterYellow,
    options: { alpha: 0.4 },
  },
  glitter_pen: {
    label: 'Glow Pen',
    testID: ':glitter-pen-tool',
    mode: 'glitter',
    sizes: PenSizes.glitter_pen,
    defaultSize: 20,
    defaultColor: Colors.pink,
  },
  eraser: {
    label: 'Eraser',
    testID: ':eraser-tool',
    mode: 'erase',
    sizes: PenSizes.eraser,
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
    return [type, { size: defaultSize ?? FALLBACK_SIZE, color, mode, ...options }];
  });
  return Object.fromEntries(entries);
}

export function getAvailablePens(
  shouldShowHandTool: boolean,
  shouldShowPointerTool: boolean,
): PenType[] {
  return PenTypes.filter(
    (type) =>
      (type !== 'hand' || shouldShowHandTool) && (type !== 'pointer' || shouldShowPointerTool),
  );
}
