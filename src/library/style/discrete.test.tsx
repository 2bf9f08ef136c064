/*
 * Checks how lengths map to size classes, which variant a class falls back to, and in what order
 * base styles, variants and later styles win. The style test mounts real views without a context
 * provider, so they take the default class, "medium".
 */
import { afterEach, expect, it } from 'vitest';
import { mount } from '../../../tests/mount';
import { TextInput } from '../input/text_input';
import { View } from '../views/view';
import { DiscreteDimensionsContext, type SizeName, StyleSheet } from './discrete';

const { fromHeight, fromWidth, getBestVariantForSize, isSizeOrLarger } = DiscreteDimensionsContext;

let page: ReturnType<typeof mount> | undefined;
// Unmounts even when an expectation fails; the tests that mount nothing leave `page` undefined.
afterEach(() => page?.unmount());

it('puts lengths into size classes', () => {
  // Each pair straddles a bound: 320 is still "xsmall", 321 already "small".
  const widths = [320, 321, 511, 512, 767, 768, 1023, 1024];
  const heights = [567, 568, 666, 667, 735, 736, 811, 812];
  const classes = 'xsmall small small medium medium large large xlarge'.split(' ');
  expect(widths.map(fromWidth)).toEqual(classes);
  expect(heights.map(fromHeight)).toEqual(classes);
  expect(isSizeOrLarger('medium', 'medium')).toBe(true);
  expect(isSizeOrLarger('small', 'medium')).toBe(false);
});

it('takes the nearest variant toward "medium", and none beyond it', () => {
  const onlyLarge = { large: 'L' };
  const found = (['xsmall', 'small', 'medium', 'large', 'xlarge'] as SizeName[]).map((size) => [
    getBestVariantForSize({ small: 0, medium: 1, large: 2 }, size),
    getBestVariantForSize(onlyLarge, size),
  ]);
  expect(found).toEqual([
    [0, undefined],
    [0, undefined],
    [1, undefined],
    [2, 'L'],
    [2, 'L'],
  ]);
});

it('lays a variant over its base and under what follows', () => {
  // One object under two names: both must get the variant, although `create` deletes it from the
  // object.
  const sized = { width: 10, height: 10, opacity: 1, medium: { height: 20, opacity: 0.5 } };
  const styles = StyleSheet.create({ one: sized, other: sized });
  expect(sized).toEqual({ width: 10, height: 10, opacity: 1 });
  // The variant raises the height from 10 to 20, and its opacity of 0.5 loses to the 0.7 that
  // follows.
  page = mount(<View style={[styles.one, [{ opacity: 0.7 }]]} />);
  expect(page.host.firstChild).toHaveStyle({ width: '10px', height: '20px', opacity: '0.7' });
  // A height before the base loses to the base, and so to its variant too.
  page.update(<View style={[{ height: 30 }, styles.other]} />);
  expect(page.host.firstChild).toHaveStyle({ height: '20px' });
  expect(TextInput.displayName).toBe('Discrete(TextInput)');
});
