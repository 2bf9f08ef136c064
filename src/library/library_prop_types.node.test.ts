/*
 * Calls the test id check directly, as prop-types would, and looks at the error that it returns.
 */
import { expect, it } from 'vitest';
import { LibraryPropTypes } from './library_prop_types';

const { testID } = LibraryPropTypes;

// A row without `fault` must pass, so its answer has to be null. A lone colon fails, while a colon
// and one letter are enough.
it.each([
  { id: ':pen-button' },
  { id: ':a' },
  {
    id: ':',
    fault: /^Invalid testID \(prop `id`\) supplied to `Pen`: type string: ":"\nInteractive/,
  },
  { id: 'pen-button', fault: /^Invalid/ },
  { id: 5, fault: /type number: 5\n/ },
  { id: ':first-child', fault: /^Reserved .*The testID selector ":first-child" is reserved/ },
])('checks the test id $id', ({ id, fault }) => {
  const error = testID({ id }, 'id', 'Pen');
  if (fault) expect(error?.message).toMatch(fault);
  else expect(error).toBeNull();
});

it('asks for a test id only where one is required', () => {
  expect(testID({}, 'id', 'Pen')).toBeNull();
  expect(testID.isRequired({}, 'id', 'Pen')?.message).toMatch(/^No testID/);
});
