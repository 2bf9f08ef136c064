/*
 * Drives a button by touch, mouse and keyboard, and checks which presses and hovers it tells and
 * which status it shows. `Square` reports through two channels: its handlers push short notes to
 * the shared `events`, which is emptied before each test, and it draws its own status as text. The
 * clock is faked, so the half second of a long press and the second without hover pass when a test
 * moves the time on.
 */
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { mount } from '../../../tests/mount';
import { centreOf, key, mouse, type Point, touch, wait } from '../../../tests/page_input';
import type { PressEvent } from '../primitives/press_tracker';
import { Button, type ButtonProps } from './button';

let events: string[] = [];
let page: ReturnType<typeof mount> | undefined;

// Only a test lets time pass: on a busy machine a tap may take longer than a long press.
beforeEach(() => {
  // `Date` has to be faked along with the timers, because the hover state measures the time since
  // a touch with `Date.now()`.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  events = [];
});
afterEach(() => {
  page?.unmount();
  vi.useRealTimers();
});

/**
 * Writes who was pressed and by what, as in 'press :square touch', so one list shows order, target
 * and kind of input.
 */
const note = (name: string) => (event: PressEvent) => {
  events.push(`${name} ${event.target.dataset.testid} ${event.pressedBy}`);
};

/** A square at 100, 100 that tells its status. */
function Square({ children, ...props }: Partial<ButtonProps>) {
  return (
    <Button
      testID=":square"
      style={{ position: 'absolute', left: 100, top: 100, width: 100, height: 100 }}
      onPress={note('press')}
      onLongPress={note('long')}
      {...props}
    >
      {children ?? ((status) => status)}
    </Button>
  );
}

/**
 * The input beside the square gives a test something else that can hold the focus.
 */
function show(props: Partial<ButtonProps> = {}) {
  page = mount(
    <>
      <Square {...props} />
      <input />
    </>,
  );
  return page.host.querySelector('[data-testid=":square"]') as HTMLElement;
}

const CENTRE = { x: 150, y: 150 };
const at = (dx: number, dy: number): Point => ({ x: CENTRE.x + dx, y: CENTRE.y + dy });

// Each direction is measured by itself: 25 px both across and down still makes a tap, though that
// is about 35 px in a straight line. The two misses end inside the square, so it is the distance
// that rules them out.
it.each([
  { to: at(25, 25), presses: 1 },
  { to: at(26, 0), presses: 0 },
  { to: at(0, -26), presses: 0 },
])('takes a touch that ends at most 25 px away for a tap: $to', async ({ to, presses }) => {
  show();
  await touch.start(CENTRE);
  await touch.move(to);
  await touch.end();
  expect(events).toHaveLength(presses);
});

it('feels a press until it strays 20 px from the edges, 30 from the lower one, and again when it returns', async () => {
  const button = show({
    onPressIn: note('in'),
    onPressOut: note('out'),
  });
  await mouse.down(CENTRE);
  expect(button.textContent).toBe('active');
  // The square ends at y 200, so 229 is 29 px below it and within the 30 allowed there.
  await mouse.drag({ x: 150, y: 229 });
  expect(button.textContent).toBe('active');
  // The right edge is at x 200: 221 lies 21 px beyond it and ends the feeling of a press, 219 lies
  // 19 px beyond and brings it back.
  await mouse.drag({ x: 221, y: 150 });
  expect(button.textContent).not.toBe('active');
  await mouse.drag({ x: 219, y: 150 });
  await mouse.up({ x: 219, y: 150 });
  const [pressIn, pressOut] = ['in :square mouse', 'out :square mouse'];
  expect(events).toEqual([pressIn, pressOut, pressIn, pressOut, 'press :square mouse']);
});

it('takes what is held for half a second for a long press, unless the finger strays', async () => {
  show();
  await touch.start(CENTRE);
  vi.advanceTimersByTime(600);
  await touch.end();
  expect(events).toEqual(['long :square touch']);

  await touch.start(CENTRE);
  // 16 px is enough to call off the long press but less than the 25 px of a tap, so the release
  // still counts as a press, even after 600 ms.
  await touch.move(at(16, 0));
  vi.advanceTimersByTime(600);
  await touch.end();
  expect(events).toEqual(['long :square touch', 'press :square touch']);
});

it('is pressed by the keyboard once, when the key comes up', async () => {
  const button = show();
  button.focus();
  // This Enter starts no press, so its release adds nothing to the list, which is still empty
  // further down.
  await key.down('Enter', true);
  await key.up('Enter');
  await key.down('Space');
  await key.down('Space', true);
  // Stays below the half second of a long press, so the release of Space gives an ordinary press.
  vi.advanceTimersByTime(200);
  await key.down('Space', true);
  expect(events).toEqual([]);
  await key.up('Space');
  expect(events).toEqual(['press :square key']);

  await key.down('Enter');
  vi.advanceTimersByTime(600);
  await key.up('Enter');
  expect(events).toEqual(['press :square key', 'long :square key']);

  await key.down('Enter');
  // Losing the focus drops the press that Enter began: the release adds no third event.
  button.blur();
  await key.up('Enter');
  expect(events).toHaveLength(2);
});

it.each([
  {
    name: 'a second finger',
    interrupt: () => touch.start(CENTRE, at(20, 0)).then(() => touch.end()),
  },
  { name: 'the browser', interrupt: () => touch.cancel() },
  {
    name: 'being disabled',
    interrupt: () => {
      // Disables the button while the finger is still down, so the touch ends on a button that
      // takes no presses.
      page?.update(<Square isDisabled />);
      return touch.end();
    },
  },
])('lets $name end a press that then does not count', async ({ interrupt }) => {
  const button = show();
  await touch.start(CENTRE);
  expect(button.textContent).toBe('active');
  await interrupt();
  expect(button.textContent).not.toBe('active');
  expect(events).toEqual([]);
});

it('leaves the focus, and the page without mouse events, at a tap', async () => {
  const button = show();
  const field = page?.host.querySelector('input') as HTMLInputElement;
  field.focus();
  const heard: string[] = [];
  const hear = ({ type }: Event) => heard.push(type);
  // A tap may be heard on the document as `touchend`, but not as the mouse events that browsers
  // send after it.
  for (const type of ['touchend', 'mousedown', 'click']) {
    document.addEventListener(type, hear);
    onTestFinished(() => document.removeEventListener(type, hear));
  }
  await touch.start(centreOf(button));
  await touch.end();
  // Leaves time for late mouse events to arrive, without which their absence would prove nothing.
  await wait(100);
  expect(events).toEqual(['press :square touch']);
  expect(heard).toEqual(['touchend']);
  expect(document.activeElement).toBe(field);
});

it('gives a press to the innermost control, and a lone click counts as one', async () => {
  const button = show({ children: <Square testID=":inner" /> });
  const inner = button.querySelector('[data-testid=":inner"]') as HTMLElement;
  await touch.start(centreOf(inner));
  await touch.end();
  await mouse.down(centreOf(inner));
  await mouse.up(centreOf(inner));
  // A click with no mouse down or up before it is told as a mouse press. None of the three presses
  // on the inner square reaches the outer one's handler.
  inner.click();
  button.click();
  expect(events).toEqual([
    'press :inner touch',
    'press :inner mouse',
    'press :inner mouse',
    'press :square mouse',
  ]);
});

it('keeps the click of a stopped press from the elements around it', async () => {
  let clicks = 0;
  const hear = () => {
    clicks += 1;
  };
  document.addEventListener('click', hear);
  onTestFinished(() => document.removeEventListener('click', hear));
  show();
  await mouse.down(CENTRE);
  await mouse.up(CENTRE);
  expect(clicks).toBe(1);
  // Stopping the press event also stops the click beneath it, so the listener on the document
  // stays at one.
  page?.update(<Square onPress={(event) => event.stopPropagation()} />);
  await mouse.down(CENTRE);
  await mouse.up(CENTRE);
  expect(clicks).toBe(1);
});

it('can be pressed from beyond its edges, by its hit slop', async () => {
  show({ hitSlop: { left: 40 } });
  // The square begins at x 100, so the finger lands 35 px to its left, within the slop of 40.
  await touch.start({ x: 65, y: 150 });
  await touch.end();
  expect(events).toEqual(['press :square touch']);
});

it('is not pressed by a finger that scrolls the page with it, or stops a page that glides', async () => {
  // The given `style` replaces the square's own as a whole, so it is no longer placed absolutely,
  // and its height makes the box around it scroll.
  page = mount(
    <div style={{ position: 'fixed', inset: 0, overflow: 'auto' }}>
      <Square style={{ height: 20000 }} />
    </div>,
  );
  const scroller = page.host.firstElementChild as HTMLElement;
  const scrolled = new Promise((resolve) => scroller.addEventListener('scroll', resolve));
  await touch.start(CENTRE);
  // The finger ends 24 px away, which would still be a tap: it is the scrolling that takes the
  // press from the button.
  for (const dy of [-8, -16, -20, -24]) await touch.move(at(0, dy));
  await scrolled;
  await touch.end();
  expect(events).toEqual([]);

  await touch.start(CENTRE);
  // What the browser says when a finger stops a page that glided.
  scroller.dispatchEvent(new Event('scrollend'));
  // Again within the reach of a tap, so the end of the glide must be what cancels the press.
  await touch.move(at(20, 0));
  await touch.end();
  expect(events).toEqual([]);
});

it('shows no hover for a second after a touch', async () => {
  const hovers: string[] = [];
  const button = show({
    onHoverStart: () => hovers.push('start'),
    onHoverEnd: () => hovers.push('end'),
  });
  await mouse.move({ x: 300, y: 150 });
  // Forgets what the pointer told on its way here, so the list begins with the touch.
  hovers.length = 0;
  // The touch is far from the square on purpose: a touch anywhere on the page holds hover back.
  await touch.start({ x: 400, y: 400 });
  await touch.end();
  await mouse.move(CENTRE);
  expect(button.textContent).toBe('inactive');
  await mouse.move({ x: 300, y: 150 });
  vi.advanceTimersByTime(1000);
  // Hover comes back with a mouse move, and the browser tells of entering an element before it
  // tells of the move. So the pointer has to move once outside the square first.
  await mouse.move({ x: 310, y: 150 });
  await mouse.move(CENTRE);
  expect(button.textContent).toBe('hover');
  // The 'end' has no 'start' before it: entering was ignored after the touch, but leaving is told
  // regardless.
  expect(hovers).toEqual(['end', 'start']);
});
