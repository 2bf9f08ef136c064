/*
 * Tries the shared controls in a browser: clicks are recorded and reach their handlers, addresses
 * and routes open, the page title follows the screens and dialogs, and tooltips answer to touch,
 * mouse and keyboard. A test mounts a control, finds it with `control`, acts on it and unmounts
 * it. Tracking listeners and the form of the title belong to the whole page, so the tests that set
 * them undo that at the end.
 */
import MenuList from '@mui/material/MenuList';
import { type ReactNode, useLayoutEffect } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { mount } from '../../../tests/mount';
import { centreOf, touch, until } from '../../../tests/page_input';
import { addTrackingListener } from '../../services/analytics/tracking';
import { Dialog } from '../dialog';
import { setPageTitles, usePageTitle } from '../page_title';
import { CoreButton } from './core_button';
import { CoreButtonBase } from './core_button_base';
import { CoreCardActionArea } from './core_card_action_area';
import { CoreSwitch } from './core_switch';
import { IconButton } from './icon_button';
import { MenuItem } from './menu_item';
import { TapTooltip } from './tap_tooltip';

// Runs after a failed test too, so fake timers or a stubbed `window.open` don't leak into the next
// one.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * Takes the first match in document order, so a host should hold one control.
 */
const control = (host: HTMLElement) =>
  host.querySelector('button, a, input, [role=menuitem]') as HTMLElement;

/**
 * The caller must call `stop`, or the listener goes on collecting the events of later tests.
 */
function recordEvents() {
  const events: unknown[] = [];
  const stop = addTrackingListener((eventType, properties) => events.push([eventType, properties]));
  return { events, stop };
}

test.each([
  ['button', CoreButton],
  ['plain button', CoreButtonBase],
  ['card', CoreCardActionArea],
  ['icon button', IconButton],
  ['menu item', MenuItem],
])('a click on a %s records the event that it names and reaches the screen', async (_, Control) => {
  const { events, stop } = recordEvents();
  const onClick = vi.fn();
  const { host, update, unmount } = mount(
    <MenuList>
      <Control instrument="send" eventProperties={{ to: 'class' }} onClick={onClick}>
        Send
      </Control>
    </MenuList>,
  );
  await userEvent.click(control(host));
  // The same control, now with `instrument` off: the second click reaches the handler but adds no
  // event, hence one event and two calls.
  update(
    <MenuList>
      <Control instrument={false} onClick={onClick}>
        Send
      </Control>
    </MenuList>,
  );
  await userEvent.click(control(host));
  expect(events).toEqual([['send', { to: 'class' }]]);
  expect(onClick).toHaveBeenCalledTimes(2);
  unmount();
  stop();
});

test.each([
  ['button', CoreButton],
  ['icon button', IconButton],
])(
  'a %s with an address opens it, which is recorded, and never calls onClick',
  async (_, Control) => {
    const { events, stop } = recordEvents();
    // Stubbed so that no window opens. The arguments are what is checked.
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    const onClick = vi.fn();
    const { host, update, unmount } = mount(
      <Control instrument="help" href="/help" target="guide" onClick={onClick} />,
    );
    await userEvent.click(control(host));
    expect(open).toHaveBeenCalledExactlyOnceWith('/help', 'guide', 'noopener,noreferrer');
    // A hash address changes the page's own location, so it can be read back from there. Nothing
    // is named to record, and the count of events stays at one.
    update(<Control href="#here" onClick={onClick} />);
    await userEvent.click(control(host));
    expect(location.hash).toBe('#here');
    expect(events).toHaveLength(1);
    expect(onClick).not.toHaveBeenCalled();
    unmount();
    stop();
  },
);

test('a button with a route is a link that runs onClick first', async () => {
  // Checked inside the handler, as this is the only moment that shows the route has not been
  // followed yet.
  const onClick = vi.fn(() => expect(location.hash).not.toBe('#/c/5'));
  const { host, unmount } = mount(<CoreButton to="#/c/5" onClick={onClick} />);
  await userEvent.click(control(host));
  expect(onClick).toHaveBeenCalledOnce();
  await expect.poll(() => location.hash).toBe('#/c/5');
  unmount();
});

test('a switch records its changes; the compact look gives way to the caller’s class', async () => {
  const { events, stop } = recordEvents();
  const look = (props: object) => {
    const { host, unmount } = mount(<CoreSwitch instrument="mute" {...props} />);
    // Measured right after mounting, before any click.
    const [root, thumb] = ['.MuiSwitch-root', '.MuiSwitch-thumb'].map((part) => {
      const { width } = getComputedStyle(host.querySelector(part) as Element);
      return width;
    });
    return { host, unmount, widths: [root, thumb] };
  };
  const compact = look({});
  await userEvent.click(control(compact.host));
  expect(events).toEqual([['mute', {}]]);
  // A class for the thumb drops only the compact thumb, 14px back to 20px, while the root stays at
  // 40px. With `useUpdatedStyling` off, the root is back at 58px too.
  const withClass = look({ classes: { thumb: 'own' } });
  const plain = look({ useUpdatedStyling: false });
  expect([compact, withClass, plain].map(({ widths }) => widths)).toEqual([
    ['40px', '14px'],
    ['40px', '20px'],
    ['58px', '20px'],
  ]);
  for (const { unmount } of [compact, withClass, plain]) unmount();
  stop();
});

function Titled({ title, children }: { title?: string; children?: ReactNode }) {
  usePageTitle(title);
  return children;
}

test('the page is titled by what was shown last, in the form of the page', () => {
  setPageTitles('%s - Orvane', 'Orvane');
  // The second dialog is open throughout but has no title, so it must not take the place of one
  // that has.
  const screen = (title?: string, dialog?: string) => (
    <Titled title={title}>
      <Dialog open={dialog !== undefined} pageTitle={dialog} />
      <Dialog open />
    </Titled>
  );
  const { update, unmount } = mount(screen('Messages', 'Message Info'));
  const titles = [document.title];
  // In turn: a title changed beneath a dialog stays hidden, closing the dialog reveals it, and a
  // screen without a title leaves the bare name. `$&` is a pattern in the replacement text of
  // `String.replace`, so it shows that titles are inserted literally.
  for (const next of [
    screen('(1) Messages', 'Message Info'),
    screen('(1) Messages'),
    screen('(1) Messages', 'Save $& Post'),
    screen(),
  ]) {
    update(next);
    titles.push(document.title);
  }
  expect(titles).toEqual([
    'Message Info - Orvane',
    'Message Info - Orvane',
    '(1) Messages - Orvane',
    'Save $& Post - Orvane',
    'Orvane',
  ]);
  unmount();
  setPageTitles('%s', '');
});

interface TransitionProps {
  in: boolean;
  onEnter(): void;
  onExited(): void;
  children?: ReactNode;
}

/**
 * Comes and goes at once: the time that a tooltip takes to fade is not what is tried here. Until it is told
 * that it enters, a tooltip has no place, and lies over its button.
 */
function NoTransition({ in: isShown, onEnter, onExited, children }: TransitionProps) {
  // Without a dependency list this runs after every render, so the callbacks can be called again
  // though `in` is unchanged.
  useLayoutEffect(() => (isShown ? onEnter() : onExited()));
  return isShown && children;
}

const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve));

// The extra brackets keep each list whole, as `test.each` spreads a row into arguments. A second
// touch, even at 2000 ms, must not put off the closing.
test.each([[[0]], [[0, 1000]], [[0, 2000]]])(
  'a tooltip touched at %j ms closes at 3000 ms',
  async (touches) => {
    // Animation frames stay real, since `nextFrame` waits for them.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const clicked = vi.fn();
    const { host, unmount } = mount(
      <TapTooltip title="Ada Lovelace" disableInteractive slots={{ transition: NoTransition }}>
        AL
      </TapTooltip>,
    );
    host.addEventListener('click', clicked);
    let now = 0;
    // Moves the clock by the difference from the last time asked for, so times must not go
    // backwards. The two frames let the change reach the page.
    async function isOpenAt(time: number) {
      vi.advanceTimersByTime(time - now);
      now = time;
      await nextFrame();
      await nextFrame();
      return document.querySelector('[role=tooltip]')?.textContent === 'Ada Lovelace';
    }
    for (const [index, time] of touches.entries()) {
      // Closed before the first touch, and still open from it before the second.
      expect(await isOpenAt(time)).toBe(index > 0);
      await touch.start(centreOf(control(host)));
      await touch.end();
      // The click follows the touch with a delay. Waiting for it keeps the clock still until the
      // touch has been handled.
      await until(() => clicked.mock.calls.length > index);
    }
    expect(await isOpenAt(2900)).toBe(true);
    expect(await isOpenAt(3200)).toBe(false);
    unmount();
  },
);

test('a tooltip opens by the mouse and by the keyboard, and closes when they leave', async () => {
  const { host, unmount } = mount(
    <TapTooltip title="Ada Lovelace" slots={{ transition: NoTransition }}>
      AL
    </TapTooltip>,
  );
  const isShown = () => document.querySelector('[role=tooltip]')?.textContent === 'Ada Lovelace';
  await userEvent.hover(control(host));
  await until(isShown);
  await userEvent.unhover(control(host));
  await until(() => !isShown());
  // The pointer has left, so it is the focus alone that opens the tooltip here. Escape closes it
  // with the focus still on the button.
  await userEvent.tab();
  await until(isShown);
  await userEvent.keyboard('{Escape}');
  await until(() => !isShown());
  unmount();
});
