/*
 * Checks the text input in a page with real keyboard and composition input: the height that it
 * reports, the selection that a parent holds, and the direction of its text. The tests mount what
 * they need into one shared variable, which is unmounted after each.
 */
import { useState } from 'react';
import { afterEach, expect, it } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import { mount } from '../../../tests/mount';
import { Text } from '../views/text';
import { TextInput } from './text_input';

let page: ReturnType<typeof mount> | undefined;
afterEach(() => page?.unmount());

it('reports the height of its text, also after lines were deleted', async () => {
  const heights: number[] = [];
  const field = (value: string) => (
    <TextInput
      testID=":caption"
      multiline
      value={value}
      style={{ height: 200, lineHeight: 20, padding: 5, borderWidth: 1 }}
      onContentSizeChange={({ height }) => heights.push(height)}
    />
  );
  page = mount(field('one'));
  page.update(field('one\ntwo\nthree'));
  page.update(field('one\ntwo'));
  // Line height times lines, plus 10 of padding and 2 of border: 20 + 12 = 32, 60 + 12 = 72, 40 +
  // 12 = 52. The fixed height of 200 does not count, and the last value shows that the height can
  // shrink again.
  expect(heights).toEqual([32, 72, 52]);
});

function Controlled({ onSubmit }: { onSubmit: () => void }) {
  const [text, setText] = useState('ab');
  const [selection, setSelection] = useState({ start: 1, end: 1 });
  return (
    <TextInput
      testID=":controlled"
      autoFocus
      value={text}
      selection={selection}
      onChangeText={setText}
      onSelectionChange={setSelection}
      onSubmitEditing={onSubmit}
    />
  );
}

it('keeps a given selection out of the way of typing and of a word being composed', async () => {
  let submits = 0;
  page = mount(<Controlled onSubmit={() => submits++} />);
  const field = page.host.querySelector('input') as HTMLInputElement;
  // The given caret stands at 1, between "a" and "b", so the letters go in there. Each one must
  // move the selection held in state, or "y" would land before "x".
  await userEvent.keyboard('xy');
  expect(field.value).toBe('axyb');
  await cdp().send('Input.imeSetComposition', { text: 'にほ', selectionStart: 2, selectionEnd: 2 });
  await cdp().send('Input.imeSetComposition', { text: '日本', selectionStart: 2, selectionEnd: 2 });
  await cdp().send('Input.insertText', { text: '日本' });
  expect(field.value).toBe('axy日本b');
  await userEvent.keyboard('{Enter}');
  // Enter submits once and leaves the focus in the field.
  expect([submits, document.activeElement]).toEqual([1, field]);
});

it('reads Hebrew from the right, whatever the language around it', () => {
  page = mount(
    <>
      <Text>שלום!</Text>
      <TextInput testID=":greeting" defaultValue="שלום!" />
      <Text>Hello!</Text>
    </>,
  );
  const directions = [...page.host.children].map((each) => getComputedStyle(each).direction);
  expect(directions).toEqual(['rtl', 'rtl', 'ltr']);
});
