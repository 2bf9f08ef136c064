import type { CSSProperties } from 'react';

type Length = number | string;

/** A picture fills its box and is cropped, or is seen whole. */
export type ResizeMode = 'cover' | 'contain';

/** Properties that set several others at once. Styles name the single ones, so that none hides another. */
type Shorthand =
  | 'animation'
  | 'background'
  | 'border'
  | 'borderBlock'
  | 'borderBottom'
  | 'borderImage'
  | 'borderInline'
  | 'borderLeft'
  | 'borderRight'
  | 'borderTop'
  | 'flexFlow'
  | 'font'
  | 'inset'
  | 'transition';

export type TransformStep =
  | { translateX: Length }
  | { translateY: Length }
  | { scale: number }
  | { scaleX: number }
  | { scaleY: number }
  | { rotate: string };

/** Numbers are pixels, `lineHeight` too. The special property beats the general one, whatever their order. */
export interface Style extends Omit<CSSProperties, Shorthand | 'flex' | 'transform'> {
  flex?: number;
  marginHorizontal?: Length;
  marginVertical?: Length;
  paddingHorizontal?: Length;
  paddingVertical?: Length;
  resizeMode?: ResizeMode;
  shadowColor?: string;
  shadowOffset?: { width: number; height: number };
  shadowRadius?: number;
  transform?: string | readonly TransformStep[];
}

export type StyleValue = Style | readonly StyleValue[] | false | '' | null | undefined;

type Values = Record<string, unknown>;

/** From the general to the special: a later line replaces what an earlier one wrote. */
const WRITTEN_OUT: [general: string, single: string[]][] = [
  ['margin', ['marginTop', 'marginRight', 'marginBottom', 'marginLeft']],
  ['marginVertical', ['marginTop', 'marginBottom']],
  ['marginHorizontal', ['marginLeft', 'marginRight']],
  ['padding', ['paddingTop', 'paddingRight', 'paddingBottom', 'paddingLeft']],
  ['paddingVertical', ['paddingTop', 'paddingBottom']],
  ['paddingHorizontal', ['paddingLeft', 'paddingRight']],
  ['borderWidth', ['borderTopWidth', 'borderRightWidth', 'borderBottomWidth', 'borderLeftWidth']],
  ['borderColor', ['borderTopColor', 'borderRightColor', 'borderBottomColor', 'borderLeftColor']],
  ['borderStyle', ['borderTopStyle', 'borderRightStyle', 'borderBottomStyle', 'borderLeftStyle']],
  [
    'borderRadius',
    [
      'borderTopLeftRadius',
      'borderTopRightRadius',
      'borderBottomRightRadius',
      'borderBottomLeftRadius',
    ],
  ],
  ['overflow', ['overflowX', 'overflowY']],
  ['gap', ['rowGap', 'columnGap']],
];

const TRANSLATED = new Set([
  ...WRITTEN_OUT.map(([general]) => general),
  'flex',
  'lineHeight',
  'resizeMode',
  'shadowColor',
  'shadowOffset',
  'shadowRadius',
  'transform',
]);

const preprocessors = new Map<string, (value: unknown) => unknown>();

/** Lets `process` rewrite every value that styles give to `attribute`. */
export function setStyleAttributePreprocessor(
  attribute: string,
  process: (value: unknown) => unknown,
): void {
  preprocessors.set(attribute, process);
}

/** One record out of a style value; later entries win, and an empty value leaves the earlier one in force. */
export function flatten(style: StyleValue): Style & Values {
  const merged: Values = {};
  lay(style, merged);
  return merged;
}

function lay(style: StyleValue, merged: Values): void {
  if (!style) return;
  if (Array.isArray(style)) {
    for (const entry of style) lay(entry, merged);
    return;
  }
  const values = style as Values;
  for (const name in values) {
    if (values[name] !== undefined && values[name] !== null) merged[name] = values[name];
  }
}

/** What a page element understands of a style. */
export function toCss(style: StyleValue): CSSProperties {
  const given = flatten(style);
  for (const [name, process] of preprocessors) {
    if (name in given) given[name] = process(given[name]);
  }
  const css: Values = {};
  for (const [general, single] of WRITTEN_OUT) {
    if (given[general] === undefined) continue;
    for (const name of single) css[name] = given[general];
  }
  if (given.flex !== undefined) {
    Object.assign(css, { flexGrow: given.flex, flexShrink: 1, flexBasis: '0%' });
  }
  for (const name in given) {
    if (!TRANSLATED.has(name)) css[name] = given[name];
  }
  if (given.lineHeight !== undefined) css.lineHeight = inPixels(given.lineHeight);
  if (given.transform !== undefined) css.transform = toTransform(given.transform);
  if (given.shadowColor ?? given.shadowOffset ?? given.shadowRadius) {
    css.boxShadow ??= toBoxShadow(given);
  }
  return css;
}

const inPixels = (length: Length) => (typeof length === 'number' ? `${length}px` : length);

function toTransform(transform: string | readonly TransformStep[]): string {
  if (typeof transform === 'string') return transform;
  return transform
    .flatMap((step) => Object.entries(step))
    .map(([name, value]) => `${name}(${name.startsWith('translate') ? inPixels(value) : value})`)
    .join(' ');
}

function toBoxShadow({ shadowColor = '#000000', shadowOffset, shadowRadius = 0 }: Style): string {
  const { width = 0, height = 0 } = shadowOffset ?? {};
  return `${width}px ${height}px ${shadowRadius}px ${shadowColor}`;
}
