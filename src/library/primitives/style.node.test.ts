/*
 * Checks how `toCss` turns nested style values into the CSS properties of a page element. Each row
 * of the table is one rule, with the style given and the whole result expected.
 */
import { expect, it } from 'vitest';
import { type StyleValue, toCss } from './style';

// In the first row `margin` writes 3 on four sides, `marginVertical` then puts 2 on top and
// bottom, and `marginLeft` comes last with 1, although `margin` stands last in the list.
it.each<{ says: string; style: StyleValue; css: object }>([
  {
    says: 'the special side beats the general one, whatever their order',
    style: [{ marginLeft: 1, marginVertical: 2 }, { margin: 3 }],
    css: { marginTop: 2, marginRight: 3, marginBottom: 2, marginLeft: 1 },
  },
  {
    says: 'an empty value leaves the earlier one in force',
    style: [{ width: 10 }, [{ width: undefined }, null, false]],
    css: { width: 10 },
  },
  {
    says: 'a line height is in pixels',
    style: { lineHeight: 20 },
    css: { lineHeight: '20px' },
  },
  {
    says: 'the parts of a shadow become one',
    style: [{ shadowColor: 'red', shadowRadius: 5 }, { shadowOffset: { width: 0, height: 2 } }],
    css: { boxShadow: '0px 2px 5px red' },
  },
  {
    says: 'the steps of a transform keep their order',
    style: { transform: [{ translateX: 5 }, { translateY: '-50%' }, { rotate: '45deg' }] },
    css: { transform: 'translateX(5px) translateY(-50%) rotate(45deg)' },
  },
])('$says', ({ style, css }) => {
  expect(toCss(style)).toEqual(css);
});
