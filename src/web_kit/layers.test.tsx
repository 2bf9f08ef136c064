/*
 * Checks the order in which stacked layers answer the back key, and that a layer keeps key presses
 * from what it covers. The first test peels a stack from the top, one press for each layer; the
 * second puts a sheet and then a dialog over a hotkey listener.
 */
import Menu from '@mui/material/Menu';
import { Fragment } from 'react';
import { expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { mount } from '../../tests/mount';
import { pressBackKey, useBackKey } from '../library/back_key';
import { BottomPopoverMenu } from '../library/dialogs/bottom_popover_menu';
import { web_alert } from '../library/dialogs/web_alert';
import { Hotkeys } from '../library/input/hotkeys';
import { Dialog } from './dialog';

/**
 * Replaced by a new array before each press. The callbacks read the variable when they run, so
 * they push to the current one.
 */
let closed: string[] = [];

function Popover({ name }: { name: string }) {
  useBackKey(() => closed.push(name));
  return null;
}

it('closes what lies on top, one thing a press', async () => {
  const note = (name: string) => () => closed.push(name);
  // From the lowest layer to the highest, which the slicing below relies on.
  const layers = [
    <Popover key="popover" name="popover" />,
    <BottomPopoverMenu key="sheet" onOutsideClick={note('sheet')}>
      <input />
    </BottomPopoverMenu>,
    <Dialog key="dialog" open transitionDuration={0} onClose={note('dialog')}>
      <Popover name="popover in the dialog" />
    </Dialog>,
    <Menu key="menu" open anchorEl={document.body} transitionDuration={0} onClose={note('menu')} />,
  ];
  const page = mount(layers);
  const press = () => {
    closed = [];
    return pressBackKey();
  };
  // The dialog itself is missing, because the popover inside it takes the press first and both are
  // then removed together.
  const expected = ['menu', 'popover in the dialog', 'sheet', 'popover'];
  for (const [index, name] of expected.entries()) {
    expect(press()).toBe(true);
    expect(closed).toEqual([name]);
    // Takes away the layer that was just closed. Of the four, index 0 keeps three and drops the
    // menu, index 1 keeps two, index 2 one and index 3 none.
    page.update(layers.slice(0, expected.length - 1 - index));
  }
  // With nothing open the press is reported as not handled.
  expect(press()).toBe(false);

  const answer = web_alert.confirm('Leave?');
  await expect.poll(() => document.querySelector('[role=alertdialog]')).not.toBeNull();
  expect(press()).toBe(true);
  // Back answers a confirmation with no.
  expect(await answer).toBe(false);

  const unclosable = <Dialog key="unclosable" open transitionDuration={0} />;
  // A dialog without `onClose` does not take the key, so the press goes to the popover beneath.
  // Alone, it leaves the press unhandled.
  page.update([layers[0], unclosable]);
  expect(press()).toBe(true);
  expect(closed).toEqual(['popover']);
  page.update([unclosable]);
  expect(press()).toBe(false);
  page.unmount();
});

it('keeps the keys of what a layer covers from it, also while nothing in the layer has the focus', async () => {
  let heard: string[] = [];
  const hear = (name: string) => (key: string) => heard.push(`${name} ${key}`);
  const below = <Hotkeys key="below" keyName="a,b" filter={() => true} onKeyDown={hear('below')} />;
  const inside = <Hotkeys keyName="a" onKeyDown={hear('inside')} />;
  async function press(keys: string) {
    heard = [];
    await userEvent.keyboard(keys);
    return heard;
  }
  const sheet = <BottomPopoverMenu onOutsideClick={() => {}}>{inside}</BottomPopoverMenu>;
  const dialog = (
    <Dialog open transitionDuration={0}>
      {inside}
    </Dialog>
  );
  const page = mount([below]);
  for (const layer of [sheet, dialog]) {
    page.update([below, <Fragment key="layer">{layer}</Fragment>]);
    // Moves the focus out of the layer, so the keys no longer start from an element inside it.
    (document.activeElement as HTMLElement).blur();
    // The layer listens only for `a`. The `b` must be lost rather than reach the listener below,
    // which would take both.
    expect(await press('ab')).toEqual(['inside a']);
    page.update([below]);
    expect(await press('ab')).toEqual(['below a', 'below b']);
  }
  page.unmount();
});
