/*
 * Presses at exact points around a tracker of known place and size, and reads the two flags that
 * it hands to its children from the text they render. A shared handle reaches the tracker's own
 * methods, and a shared counter tells how often it drew.
 */
import { afterEach, expect, it } from 'vitest';
import { mount } from '../../../tests/mount';
import { mouse, touch } from '../../../tests/page_input';
import { TouchTracker, type TouchTrackerHandle } from './touch_tracker';

let page: ReturnType<typeof mount> | undefined;
afterEach(() => page?.unmount());

let draws = 0;
const handle = { current: null as TouchTrackerHandle | null };

/** 100 x 100 at 200, 200; a press is near from 180 on at the left. */
async function show() {
  page = mount(
    <TouchTracker
      ref={handle}
      hitSlopLeft={20}
      style={{ position: 'absolute', left: 200, top: 200, width: 100, height: 100 }}
    >
      {(isTouched, isTouchTarget) => {
        draws += 1;
        return <b style={{ height: 100 }}>{`${isTouched} ${isTouchTarget}`}</b>;
      }}
    </TouchTracker>,
  );
  // Gives the measuring that mounting asks for a turn before a test reads the bounds.
  await Promise.resolve();
  return () => page?.host.querySelector('b')?.textContent;
}

it('tells a press that passes near from one that began on the content', async () => {
  const answer = await show();
  await mouse.move({ x: 250, y: 250 });
  expect(answer()).toBe('false false');
  await mouse.down({ x: 100, y: 250 });
  // The edge itself is not near: 200 - 20 = 180 must be less than the pointer's x, so 180 fails
  // and 181 passes.
  await mouse.drag({ x: 180, y: 250 });
  expect(answer()).toBe('false false');
  await mouse.drag({ x: 181, y: 250 });
  expect(answer()).toBe('true false');
  draws = 0;
  await mouse.drag({ x: 260, y: 250 });
  // From 181 to 260 the press stays near, so both flags keep their values and no render may
  // follow.
  expect(draws).toBe(0);
  await mouse.up({ x: 260, y: 250 });
  expect(answer()).toBe('false false');

  await mouse.down({ x: 250, y: 250 });
  expect(answer()).toBe('true true');
  await mouse.drag({ x: 100, y: 250 });
  // Where a press began holds until its release, though it has left the content.
  expect(answer()).toBe('false true');
  await mouse.up({ x: 100, y: 250 });
});

it('takes a touch that the browser cancels for a release, and hears one that its target stops', async () => {
  const answer = await show();
  // This stops the event at the document, on its way up to the window, so only a listener in the
  // capture phase can hear the release.
  document.addEventListener('touchend', (event) => event.stopPropagation(), { once: true });
  for (const release of [touch.cancel, touch.end]) {
    await touch.start({ x: 190, y: 250 });
    expect(answer()).toBe('true false');
    await release();
    expect(answer()).toBe('false false');
  }
});

it('follows content that was moved without its knowing', async () => {
  const answer = await show();
  handle.current?.getNode()?.style.setProperty('top', '50px');
  // At y 100 the press fits the moved content, 50 to 150, and not the bounds measured before, 200
  // to 300. The tracker has to measure again as the press starts.
  await mouse.down({ x: 190, y: 100 });
  expect(answer()).toBe('true false');
  await mouse.up({ x: 190, y: 100 });
});

it('uses the bounds that it is given in place of its own', async () => {
  const answer = await show();
  expect(handle.current?.getNodeBounds()).toEqual({ x: 200, y: 200, width: 100, height: 100 });
  handle.current?.setNodeBounds({ x: 200, y: 200, width: 300, height: 100 });
  // Its own right edge is at 300, the given one at 200 + 300 = 500. A start must not measure over
  // bounds that were given.
  await mouse.down({ x: 450, y: 250 });
  expect(answer()).toBe('true false');
  await mouse.up({ x: 450, y: 250 });
});
