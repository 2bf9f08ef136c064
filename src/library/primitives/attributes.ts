import type { HTMLAttributes } from 'react';
import { type StyleValue, toCss } from './style';

/** What tests find an element by: ":" and lower-case words joined by hyphens. */
export type TestID = `:${string}`;

/** What every primitive takes, beside any attribute of a page element. */
export interface PrimitiveProps extends Omit<HTMLAttributes<HTMLElement>, 'style'> {
  style?: StyleValue;
  testID?: TestID;
  accessibilityLabel?: string;
  accessibilityRole?: string;
  accessibilityStates?: readonly 'selected'[];
  /** Whether the Tab key stops here. Without it, as the browser does for a plain element: no. */
  focusable?: boolean;
  /** "no" takes an element out of the keyboard's way; what it holds stays reachable. */
  importantForAccessibility?: 'auto' | 'yes' | 'no';
  /** "box-none": only the children take presses. "box-only": only the element itself. */
  pointerEvents?: 'auto' | 'none' | 'box-none' | 'box-only';
}

const POINTER_CLASSES = {
  auto: '',
  none: 'orvane-no-presses',
  'box-none': 'orvane-box-none',
  'box-only': 'orvane-box-only',
};

/**
 * Translates what a primitive was given into attributes of its page element. A label needs a role to
 * hang on: without one of its own, a labelled element gets `labelledRole`.
 */
export function toAttributes(
  baseClass: string,
  labelledRole: string | undefined,
  {
    style,
    testID,
    accessibilityLabel,
    accessibilityRole,
    accessibilityStates,
    focusable,
    importantForAccessibility,
    pointerEvents = 'auto',
    className,
    ...attributes
  }: PrimitiveProps,
): HTMLAttributes<HTMLElement> & { 'data-testid'?: string } {
  const classes = [baseClass, POINTER_CLASSES[pointerEvents], className];
  return {
    role: toRole(accessibilityRole) ?? (accessibilityLabel && labelledRole),
    'aria-label': accessibilityLabel,
    'aria-selected': accessibilityStates?.includes('selected'),
    tabIndex: toTabIndex(importantForAccessibility === 'no' ? false : focusable),
    ...attributes,
    'data-testid': testID,
    className: classes.filter(Boolean).join(' ').trim(),
    style: toCss(style),
  };
}

const toRole = (role: string | undefined) => (role === 'adjustable' ? 'slider' : role);

function toTabIndex(focusable: boolean | undefined): number | undefined {
  if (focusable === undefined) return undefined;
  return focusable ? 0 : -1;
}
