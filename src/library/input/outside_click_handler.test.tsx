/*
 * Presses and releases at chosen places on a mounted page, and checks which names the handler
 * passes on. The page holds one handler, one box that it ignores, one marked box and one unmarked
 * box. Reports gather in a shared list, which starts empty for each test.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { mount } from '../../../tests/mount';
import { centreOf, mouse, touch } from '../../../tests/page_input';
import { OutsideClickHandler, OutsideClickTarget } from './outside_click_handler';

let reported: (string | null)[] = [];
let page: ReturnType<typeof mount> | undefined;
const ignored = { current: null as HTMLDivElement | null };
const box = { height: 50, width: 200 };

function Page({ disabled = false }) {
  return (
    <>
      <OutsideClickHandler
        onOutsideClick={(_event, name) => reported.push(name)}
        ignoreNodes={[ignored]}
        disabled={disabled}
        style={box}
      >
        <i id="inside">inside</i>
      </OutsideClickHandler>
      <div id="ignored" ref={ignored} style={box} />
      <OutsideClickTarget target="Modal" style={box}>
        <OutsideClickTarget target="">
          <i id="modal">modal</i>
        </OutsideClickTarget>
      </OutsideClickTarget>
      <div id="empty" style={box} />
    </>
  );
}

const at = (id: string) => centreOf(document.getElementById(id) as HTMLElement);

beforeEach(() => {
  reported = [];
  page = mount(<Page />);
});
afterEach(() => page?.unmount());

// The start and the end of a press are judged apart. From "inside" nothing is reported wherever it
// ends, because such a start never sets up listening for the end. The ignored box counts only at
// the end, so a press from "ignored" to "empty" is still reported.
it.each([
  { from: 'empty', to: 'empty', reports: [null] },
  { from: 'empty', to: 'modal', reports: ['Modal'] },
  { from: 'inside', to: 'empty', reports: [] },
  { from: 'empty', to: 'inside', reports: [] },
  { from: 'ignored', to: 'empty', reports: [null] },
  { from: 'empty', to: 'ignored', reports: [] },
])('a press from $from to $to reports $reports', async ({ from, to, reports }) => {
  await mouse.down(at(from));
  await mouse.up(at(to));
  expect(reported).toEqual(reports);
});

it('hears touches, and nothing of a press that began while it was disabled', async () => {
  await touch.start(at('modal'));
  await touch.end();
  expect(reported[0]).toBe('Modal');

  reported = [];
  page?.update(<Page disabled />);
  await mouse.down(at('empty'));
  // Enabled again between press and release: the handler now listens for starts, but this one has
  // passed, so the release finds no listener.
  page?.update(<Page />);
  await mouse.up(at('empty'));
  expect(reported).toEqual([]);
});
