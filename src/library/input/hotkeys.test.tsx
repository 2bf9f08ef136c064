/*
 * Checks with real key presses which binding hears a key, and how often. Binding writes what it
 * hears into the shared `heard` list under its own name, and `press` empties that list, types, and
 * returns it, so each expectation covers one press only.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { mount } from '../../../tests/mount';
import { Hotkeys, type HotkeysProps, useHotkey } from './hotkeys';

let heard: string[] = [];
let page: ReturnType<typeof mount> | undefined;
beforeEach(() => {
  heard = [];
});
// A binding left mounted would go on answering the keys of the next test.
afterEach(() => page?.unmount());

function Binding({ name, ...props }: { name: string } & HotkeysProps) {
  return (
    <Hotkeys
      {...props}
      onKeyDown={(shortcut) => heard.push(`${name} ${shortcut}`)}
      onKeyUp={(shortcut) => heard.push(`${name} ${shortcut} up`)}
    />
  );
}

function Sheet() {
  useHotkey('Escape', () => heard.push('closed'));
  return <input />;
}

async function press(keys: string): Promise<string[]> {
  heard = [];
  await userEvent.keyboard(keys);
  return heard;
}

it('gives a key to the binding mounted last, and back when that one goes', async () => {
  const first = <Binding key="a" name="A" keyName="left,right" />;
  // Mounted as a keyed list, A stays the same component when B comes and goes, and so keeps its
  // place as the older binding.
  page = mount([first]);
  page.update([first, <Binding key="b" name="B" keyName="right" />]);
  expect(await press('{ArrowRight}')).toEqual(['B right', 'B right up']);
  expect(await press('{ArrowLeft}')).toEqual(['A left', 'A left up']);
  page.update([first]);
  expect(await press('{ArrowRight}')).toEqual(['A right', 'A right up']);
});

it('asks each binding its own filter', async () => {
  page = mount(
    <>
      <Binding name="A" keyName="delete" />
      <Binding name="B" keyName="ctrl+enter" filter={() => true} />
      <input />
    </>,
  );
  page.host.querySelector('input')?.focus();
  // The default filter leaves keys to a focused text field, so A stays silent. B's own filter
  // accepts everything.
  expect(await press('{Delete}')).toEqual([]);
  // Enter comes up first and ends the press, so letting go of Control afterwards reports no second
  // "up".
  expect(await press('{Control>}{Enter}{/Control}')).toEqual(['B ctrl+enter', 'B ctrl+enter up']);
});

it('matches exactly the modifiers that are down', async () => {
  page = mount(<Binding name="A" keyName="up,shift+up,cmd+shift+e,=,`" />);
  expect(await press('{ArrowUp}')).toContain('A up');
  expect(await press('{Shift>}{ArrowUp}{/Shift}')).toContain('A shift+up');
  expect(await press('{Shift>}{Meta>}e{/Meta}{/Shift}')).toContain('A cmd+shift+e');
  // Neither Control with the arrow nor a bare "e" is in the list, though both keys occur there
  // with other modifiers.
  expect(await press('{Control>}{ArrowUp}{/Control}e')).toEqual([]);
  expect(await press('=`')).toEqual(['A =', 'A = up', 'A `', 'A ` up']);
});

it('reports a held key once, or each time where repeats are allowed; leaves it to others while disabled', async () => {
  // Three keydown events and then one keyup, as from a key that is held.
  const held = '{a>3/}';
  page = mount(<Binding name="A" keyName="a" />);
  expect(await press(held)).toEqual(['A a', 'A a up']);
  page.update(<Binding name="A" keyName="a" allowRepeat />);
  expect(await press(held)).toEqual(['A a', 'A a', 'A a', 'A a up']);
  // B is mounted last and would take the key, but while disabled it passes it on to A.
  const older = <Binding key="a" name="A" keyName="a" />;
  page.update([older, <Binding key="b" name="B" keyName="a" disabled />]);
  expect(await press(held)).toEqual(['A a', 'A a up']);
});

it('keeps the browser from acting on a key, where asked to', async () => {
  const prevented: boolean[] = [];
  const note = (event: Event) => prevented.push(event.defaultPrevented);
  // The window is the last stop of a bubbling key event, so the binding has had its turn when this
  // reads `defaultPrevented`. The unbound "b" shows that other keys are left alone.
  window.addEventListener('keydown', note);
  page = mount(<Binding name="A" keyName="a" preventDefault />);
  await press('ab');
  window.removeEventListener('keydown', note);
  expect(prevented).toEqual([true, false]);
});

it('hears a single key by its browser name everywhere', async () => {
  page = mount(<Sheet />);
  page.host.querySelector('input')?.focus();
  // `useHotkey` has no filter for text fields, so Escape is heard from inside the input, while "x"
  // doesn't match.
  expect(await press('{Escape}x')).toEqual(['closed']);
});
