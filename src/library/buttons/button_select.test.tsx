/*
 * Checks that options are compared with their type: 3 and '3' look alike, but only the number is
 * selected.
 */
import { afterEach, expect, it } from 'vitest';
import { mount } from '../../../tests/mount';
import { ButtonSelect, ButtonSelectOption } from './button_select';

let page: ReturnType<typeof mount> | undefined;
afterEach(() => page?.unmount());

it('marks the option of its very value and reports the value of a pressed one', () => {
  const chosen: (string | number)[] = [];
  page = mount(
    <ButtonSelect<string | number>
      testID=":size"
      value={3}
      onChange={(value) => chosen.push(value)}
    >
      {[3, '3'].map((value) => (
        <ButtonSelectOption
          key={typeof value}
          testID=":size-option"
          value={value}
          activeStyle={{ opacity: 0.5 }}
        />
      ))}
    </ButtonSelect>,
  );
  const options = [...page.host.querySelectorAll<HTMLElement>('[role=listbox] > [role=option]')];
  // The selected option wears its `activeStyle` at rest; the other has no opacity of its own.
  expect(options.map(({ ariaSelected, style }) => [ariaSelected, style.opacity])).toEqual([
    ['true', '0.5'],
    ['false', ''],
  ]);
  // The select's value stays 3 throughout, so this also shows that pressing the selected option
  // reports its value again.
  for (const option of options) option.click();
  expect(chosen).toEqual([3, '3']);
});
