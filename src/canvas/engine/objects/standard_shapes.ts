/*
 * Holds the table of stock shapes and completes each row with its id, its picture and a default
 * preset. The rows give only what differs from shape to shape, and shared traits are spread into
 * them from small base objects. The finished descriptors are what getShapeFromShapeDescriptor
 * makes canvas objects from. The table is built once, when the module loads, and needs no waiting
 * because the picture addresses are imported eagerly.
 */
import { Colors } from '../../../library/style/colors';
import { type ShapePresetIdentifier, ShapePresetIdentifiers } from './preset_styles';

export interface ShapeDescriptor {
  /**
   * Also stored on the shape as orvaneShapeId. The ids arrow, line and rounded-rect select a class
   * that draws the shape, so renaming one of these would turn it into a group made from its
   * picture.
   */
  id: string;
  /** The name that screen readers say. */
  label: string;
  src: string;
  /** In page units. Without a height, the picture gives the proportions. */
  width: number;
  /**
   * Only the drawn shapes are made with the width and height given here. A group takes its size
   * from its picture, which has to agree with the row.
   */
  height?: number;
  /**
   * Replaces the colour of whatever preset the shape is made with.
   */
  defaultColor: string;
  defaultPresetIdentifier: ShapePresetIdentifier;
  lockNonUniformScaling?: boolean;
  /** In degrees. */
  snapAngle?: number;
  /** Parts of the picture in this colour keep it under every style. */
  backgroundColor?: string;
  /**
   * Stored on the group, where it makes isSimpleShape answer false for the shape and its parts.
   */
  isComplexShape?: boolean;
}

type Row = Omit<ShapeDescriptor, 'id' | 'src' | 'defaultPresetIdentifier'>;

const { black, brightBlue, green, red, white } = Colors;

/** Pattern blocks fit together: their sides have one length, and they turn in steps. */
const SIDE = 100;
/**
 * The widths follow from the side of 100. The rhombus leans by half a side, which gives 100 + 100
 * * sin 30° = 150, and the narrow one is as wide as its long diagonal, 2 * 100 * sin 75° or about
 * 193.2.
 */
const patternBlock = { lockNonUniformScaling: true, snapAngle: 30 };

/** Counters of one, ten and a hundred squares. */
const ONE = 32;
/**
 * A part keeps its colour only if its fill is exactly this string, so the pictures must yield
 * white in the same notation.
 */
const counter = { lockNonUniformScaling: true, backgroundColor: white };

const sign = { width: 80, defaultColor: brightBlue, lockNonUniformScaling: true };

/**
 * The order of the keys is the order of the finished table. An id that looks like a whole number
 * would break this, since JavaScript puts such keys first.
 */
const rows: Record<string, Row> = {
  arrow: { label: 'Arrow', width: 150, height: 100, defaultColor: brightBlue },
  'curved-arrow': { label: 'Curved Arrow', width: 125, height: 125, defaultColor: brightBlue },
  line: { label: 'Line', width: 400, height: 36, defaultColor: brightBlue },
  'curved-line': { label: 'Curved Line', width: 125, height: 125, defaultColor: brightBlue },
  heart: { label: 'Heart', width: 150, defaultColor: 'rgba(251, 59, 215, 1.0)' },
  star: { label: 'Star', width: 150, defaultColor: 'rgba(243, 216, 60, 1.0)' },
  comment: { label: 'Comment', width: 300, height: 300, defaultColor: 'rgba(134, 213, 236, 1.0)' },
  'thought-bubble': {
    label: 'Thought Bubble',
    width: 300,
    height: 300,
    defaultColor: 'rgba(134, 213, 236, 1.0)',
  },
  circle: { label: 'Circle', width: 250, height: 250, defaultColor: brightBlue },
  'rounded-rect': { label: 'Rounded Rectangle', width: 250, height: 250, defaultColor: brightBlue },
  'right-triangle': { label: 'Right Triangle', width: 150, height: 150, defaultColor: brightBlue },
  'acute triangle': { label: 'Acute Triangle', width: 150, height: 150, defaultColor: brightBlue },
  'obtuse triangle': {
    label: 'Obtuse Triangle',
    width: 150,
    height: 150,
    defaultColor: brightBlue,
  },
  rectangle: { label: 'Rectangle', width: 150, height: 150, defaultColor: brightBlue },
  square: {
    ...patternBlock,
    label: 'Square',
    width: SIDE,
    defaultColor: 'rgba(251, 139, 40, 1.0)',
  },
  triangle: { ...patternBlock, label: 'Triangle', width: SIDE, defaultColor: green },
  rhombus: {
    ...patternBlock,
    label: 'Rhombus',
    width: SIDE + SIDE * Math.sin(Math.PI / 6),
    defaultColor: 'rgba(5, 63, 195, 1.0)',
  },
  'half-hexagon': { ...patternBlock, label: 'Half Hexagon', width: 2 * SIDE, defaultColor: red },
  hexagon: {
    ...patternBlock,
    label: 'Hexagon',
    width: 2 * SIDE,
    defaultColor: 'rgba(245, 223, 83, 1.0)',
  },
  'narrow-rhombus': {
    ...patternBlock,
    label: 'Narrow Rhombus',
    width: 2 * SIDE * Math.sin((75 / 180) * Math.PI),
    defaultColor: 'rgba(219, 186, 153, 1.0)',
  },
  ones: {
    ...counter,
    label: 'Ones Counter',
    width: ONE,
    height: ONE,
    defaultColor: 'rgba(243, 216, 60, 1)',
  },
  tens: {
    ...counter,
    label: 'Tens Counter',
    width: ONE,
    height: 10 * ONE,
    defaultColor: 'rgba(72, 149, 76, 1)',
  },
  hundreds: {
    ...counter,
    label: 'Hundreds Counter',
    width: 10 * ONE,
    height: 10 * ONE,
    defaultColor: 'rgba(5, 149, 209, 1)',
    isComplexShape: true,
  },
  add: { ...sign, label: 'Add' },
  subtract: { ...sign, label: 'Subtract' },
  multiply: { ...sign, label: 'Multiply' },
  divide: { ...sign, label: 'Divide' },
  equals: { ...sign, label: 'Equals' },
  treble: { label: 'Treble Clef', width: 40, defaultColor: black },
  bass: { label: 'Bass Clef', width: 40, defaultColor: black },
};

const pictures = import.meta.glob<string>('./shape_pictures/*.svg', {
  eager: true,
  import: 'default',
});

/** The shapes that the shape picker offers, by id and in its order. */
export const standard_shapes: Record<string, ShapeDescriptor> = Object.fromEntries(
  Object.entries(rows).map(([id, row]) => {
    // Each character other than a letter, digit or underscore becomes an underscore: 'acute
    // triangle' finds acute_triangle.svg and 'rounded-rect' finds rounded_rect.svg. A new row
    // needs a picture named this way.
    const src = pictures[`./shape_pictures/${id.replace(/\W/g, '_')}.svg`] as string;
    return [id, { id, src, defaultPresetIdentifier: ShapePresetIdentifiers.PRESET_3, ...row }];
  }),
);
