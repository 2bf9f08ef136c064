import { type ComponentType, createContext, use } from 'react';
import { nameOfComponent } from '../../services/containers/component_name';
import type { Style, StyleValue } from '../primitives/style';
import { StyleSheet as PrimitiveStyleSheet } from '../primitives/style_sheet';

/** The size classes of the area that a screen gets, in ascending order. */
const SIZES = ['xsmall', 'small', 'medium', 'large', 'xlarge'] as const;

export type SizeName = (typeof SIZES)[number];

/** @public */
export const DiscreteDimensions = {
  xsmall: 'xsmall',
  small: 'small',
  medium: 'medium',
  large: 'large',
  xlarge: 'xlarge',
} as const satisfies Record<SizeName, SizeName>;

/** Each class ends below its bound; the last has none. */
const DISCRETE_WIDTH_BREAKPOINTS = { xsmall: 321, small: 512, medium: 768, large: 1024 };
const DISCRETE_HEIGHT_BREAKPOINTS = { xsmall: 568, small: 667, medium: 736, large: 812 };

/** What stands in for a class without an entry: the nearest one toward "medium", never beyond it. */
const FALLBACKS: Record<SizeName, SizeName[]> = {
  xsmall: ['xsmall', 'small', 'medium'],
  small: ['small', 'medium'],
  medium: ['medium'],
  large: ['large', 'medium'],
  xlarge: ['xlarge', 'large', 'medium'],
};

export interface DiscreteDimensionsInfo {
  size: SizeName;
  fullScreenTabletAspectRatio: boolean;
}

type Variants<T> = { [Size in SizeName]?: T | null };

function sizeWithin(bounds: Variants<number>, length: number): SizeName {
  return SIZES.find((size) => length < (bounds[size] ?? Number.POSITIVE_INFINITY)) ?? 'xlarge';
}

function getBestVariantForSize<T>(variants: Variants<T> & { medium: T }, size: SizeName): T;
function getBestVariantForSize<T>(variants: Variants<T>, size: SizeName): T | undefined;
function getBestVariantForSize<T>(variants: Variants<T>, size: SizeName): T | undefined {
  const best = FALLBACKS[size].find((candidate) => variants[candidate] != null);
  return (best && variants[best]) ?? undefined;
}

export const DiscreteDimensionsContext = Object.assign(
  createContext<DiscreteDimensionsInfo>({ size: 'medium', fullScreenTabletAspectRatio: false }),
  {
    fromWidth: (width: number) => sizeWithin(DISCRETE_WIDTH_BREAKPOINTS, width),
    fromHeight: (height: number) => sizeWithin(DISCRETE_HEIGHT_BREAKPOINTS, height),
    getBestVariantForSize,
    isSizeOrLarger: (size: SizeName, comparedToSize: SizeName) =>
      SIZES.indexOf(size) >= SIZES.indexOf(comparedToSize),
  },
);

/** A style and what to lay over it in each size class. */
export type SizedStyle = Style & Variants<Style>;

/** The variants of every style that has some, by the style that `create` gave out for it. */
const DiscreteStyleSheetRegistry = new Map<StyleValue, Variants<Style>>();

const variantsOf = (style: SizedStyle): Variants<Style> =>
  Object.fromEntries(SIZES.filter((size) => style[size]).map((size) => [size, style[size]]));

function create<Name extends string>(styles: Record<Name, SizedStyle>): Record<Name, Style> {
  const names = Object.keys(styles) as Name[];
  const variants = new Map(names.map((name) => [name, variantsOf(styles[name])]));
  // Two names may share one style, so nothing is taken out before everything is read.
  for (const name of names) for (const size of SIZES) delete styles[name][size];
  const handles = PrimitiveStyleSheet.create(styles);
  for (const [name, some] of variants) {
    if (Object.keys(some).length > 0) DiscreteStyleSheetRegistry.set(handles[name], some);
  }
  return handles;
}

function flat(style: StyleValue): StyleValue[] {
  return Array.isArray(style) ? style.flatMap(flat) : [style];
}

export const StyleSheet = { ...PrimitiveStyleSheet, create, flat };

const hasVariants = (entry: StyleValue) => DiscreteStyleSheetRegistry.has(entry);

/** A variant stands right after its base: whatever follows the base in the list still beats it. */
function withVariants(entries: StyleValue[], size: SizeName): StyleValue[] {
  return entries.flatMap((entry) => {
    const variant = getBestVariantForSize(DiscreteStyleSheetRegistry.get(entry) ?? {}, size);
    return variant ? [entry, variant] : [entry];
  });
}

/**
 * Renders `Component` in the styles of the size class in force. Only where a style has variants is the
 * class read at all, so a new class re-renders nothing else.
 */
export function Discrete<Props extends { style?: StyleValue }>(Component: ComponentType<Props>) {
  function Sized(props: Props) {
    const entries = flat(props.style);
    if (!entries.some(hasVariants)) return <Component {...props} />;
    const { size } = use(DiscreteDimensionsContext);
    return <Component {...props} style={withVariants(entries, size)} />;
  }
  Sized.displayName = `Discrete(${nameOfComponent(Component)})`;
  return Sized;
}
