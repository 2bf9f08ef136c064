/*
 * Checks that the field's height follows its text between 90 and 200 pixels.
 */
import { expect, it } from 'vitest';
import { mount } from '../../../tests/mount';
import { ExpandableTextInput } from './expandable_text_input';

it('takes the height of its text, and keeps the last one where that is out of bounds', () => {
  const content = (lines: number) => (
    <ExpandableTextInput
      testID=":caption"
      maxheight={200}
      autoFocus={false}
      style={{ lineHeight: 20 }}
      textcaption={'\n'.repeat(lines - 1)}
    />
  );
  const page = mount(content(1));
  const field = page.host.querySelector('textarea') as HTMLTextAreaElement;
  // At 20 pixels a line, 6 lines give 120 and 5 give 100. 20 lines would need 400, so 100 stays;
  // 10 reach the bound of 200, which still counts; 2 need only 40, so 200 stays.
  const heights = [1, 6, 5, 20, 10, 2].map((lines) => {
    page.update(content(lines));
    return field.offsetHeight;
  });
  expect(heights).toEqual([90, 120, 100, 100, 200, 200]);
  page.unmount();
});
