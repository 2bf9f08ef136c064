/*
 * Runs the mini-map beside a real canvas page and feeds it mouse, touch and wheel input. Its
 * callbacks act on the page's viewport, whose events come back to move or resize the window, so
 * the tests can check both ends of the loop. A profiler counts renders, and transitions are
 * switched off so that measured places are final at once.
 */
import { Rect } from 'fabric';
import { Profiler } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import { openPage } from '../../../../tests/drawn_page';
import { mount } from '../../../../tests/mount';
import { centreOf, mouse, touch, wait } from '../../../../tests/page_input';
import { EventDispatcher } from '../../../library/event_dispatcher';
import { generateCompositeImageData } from '../page/page_picture';
import { dispatchViewportEvent } from '../page/viewport_events';
import { Viewport, type ViewportHandle, type ViewportProps } from './viewport';

let page: ReturnType<typeof openPage>;
let miniMap: ReturnType<typeof mount>;
const handle = { current: null as ViewportHandle | null };
const onRender = vi.fn();
/**
 * Zooms the real page: the buttons ask for one step back, hiding the mini-map asks for the whole
 * page.
 */
const onZoomOut = vi.fn((fully?: boolean) =>
  fully ? page.viewport.zoomTo(1) : page.viewport.zoomOut(),
);

beforeEach(async () => {
  page = openPage();
  miniMap = mount(shown());
  dispatchViewportEvent('viewport:show:toggle', { show: true });
  // Until it has unfolded, presses go to the canvas behind it.
  await expect.poll(() => find(':viewport-container').offsetHeight).toBeGreaterThan(4);
});

afterEach(async () => {
  miniMap.unmount();
  await page.close();
});

const shown = (props: Partial<ViewportProps> = {}) => (
  <Profiler id="mini-map" onRender={onRender}>
    <style>{'* { transition: none !important }'}</style>
    <div style={{ position: 'absolute', left: 100, top: 400 }}>
      <Viewport
        ref={handle}
        canvasDimensions={{ width: 800, height: 600 }}
        onPan={(dx, dy) => page.viewport.panBy(dx, dy)}
        onZoomIn={() => page.viewport.zoomIn()}
        onZoomOut={onZoomOut}
        {...props}
      />
    </div>
  </Profiler>
);

const find = (testId: string) =>
  miniMap.host.querySelector(`[data-testid="${testId}"]`) as HTMLElement;
const pictureBox = () => find(':viewport-container').firstElementChild as HTMLElement;
/** Left, top, width and height of the part of the picture that is not dimmed. */
const windowBox = () => {
  // The window is the last child of the picture box, after the image. Its offsets are whole
  // numbers, so halves are lost.
  const { offsetLeft, offsetTop, offsetWidth, offsetHeight } = pictureBox()
    .lastElementChild as HTMLElement;
  return [offsetLeft, offsetTop, offsetWidth, offsetHeight];
};

test('drags pan the page and move the window without a redraw, and outlast one', async () => {
  const told: string[] = [];
  const listeners = ['viewport:pan:start', 'viewport:pan:end'].map((name) => {
    const hear = () => told.push(name);
    EventDispatcher.addListener(name, hear);
    return () => EventDispatcher.removeListener(name, hear);
  });
  const { x, y } = centreOf(pictureBox());
  await mouse.down({ x, y });
  // A press without movement is not a pan, so neither event may have been told.
  await mouse.up({ x, y });
  expect(told).toEqual([]);

  await userEvent.click(find(':zoom-in-button'));
  await userEvent.click(find(':zoom-in-button'));
  expect(page.viewport.zoomPercentage).toBe(2);
  // At zoom 2 the window is half of 152 x 114 and sits in the middle: (152 - 76) / 2 = 38 from the
  // left, and 28.5 from the top, which is read as 28.
  await expect.poll(windowBox).toEqual([38, 28, 76, 57]);
  const [, , , , left = 0, top] = page.canvas.viewportTransform;
  // The button that the mouse leaves renders once more.
  onRender.mockClear();
  await mouse.move({ x, y });
  await expect.poll(() => onRender).toHaveBeenCalledOnce();
  onRender.mockClear();
  await mouse.down({ x, y });
  await mouse.drag({ x: x + 5, y });
  await mouse.drag({ x: x + 10, y });
  expect(onRender).not.toHaveBeenCalled();
  // Renders in the middle of the drag with new callbacks. The gesture has to go on as if nothing
  // had happened.
  miniMap.update(shown({ visible: true }));
  await mouse.drag({ x: x + 15, y });
  await mouse.up({ x: x + 15, y });
  // Of the 15 pixels dragged, 10 count, as the window shows by going from 38 to 48. They are 10 *
  // 800 / 152, about 52.6 units of the page, and twice that on the canvas at zoom 2.
  expect(page.canvas.viewportTransform[4]).toBeCloseTo(left - 10 * (800 / 152) * 2);
  expect(page.canvas.viewportTransform[5]).toBe(top);
  expect(windowBox()).toEqual([48, 28, 76, 57]);
  expect(told).toEqual(['viewport:pan:start', 'viewport:pan:end']);
  for (const remove of listeners) remove();
});

test('a pinch steps on for as long as the fingers stay apart', async () => {
  const { x, y } = centreOf(pictureBox());
  // One finger rests: the browser may tell of two that move in one event or in two.
  const fingers = (distance: number) => [
    { x: x - 60, y },
    { x: x - 60 + distance, y },
  ];
  const zoomBecomes = (zoom: number) => expect.poll(() => page.viewport.zoomPercentage).toBe(zoom);
  await touch.start(...fingers(40));
  await touch.moveAndBeHeard(...fingers(80));
  await touch.moveAndBeHeard(...fingers(84));
  await zoomBecomes(1);
  await touch.moveAndBeHeard(...fingers(120));
  await zoomBecomes(1.5);
  // Two more pixels are enough for the next step, so the fingers need not spread again by as much
  // as the first step took.
  await touch.moveAndBeHeard(...fingers(122));
  await zoomBecomes(2);
  await touch.end();
});

test('a pinched track pad zooms by and by; a turned wheel pans', async () => {
  const turnWheel = (deltaX: number, deltaY: number, modifiers = 0) =>
    cdp().send('Input.dispatchMouseEvent', {
      ...{ type: 'mouseWheel', ...centreOf(pictureBox()) },
      ...{ deltaX, deltaY, modifiers },
    });
  // The bit for the Ctrl key in the browser's debugging protocol. Browsers report a pinch on a
  // track pad as a wheel turn with Ctrl held.
  const CONTROL = 2;
  // Four small turns add up without a visible effect; the fifth brings the step from 1 to 1.5.
  for (let turn = 1; turn <= 4; turn++) await turnWheel(0, -1, CONTROL);
  expect(page.viewport.zoomPercentage).toBe(1);
  await turnWheel(0, -1, CONTROL);
  await expect.poll(() => page.viewport.zoomPercentage).toBe(1.5);
  const [, , , , left = 0, top = 0] = page.canvas.viewportTransform;
  await turnWheel(10, 20);
  await expect.poll(() => page.canvas.viewportTransform.slice(4)).toEqual([left + 10, top + 20]);
});

test('hidden, it shows the whole page again and takes no presses', async () => {
  // Zoomed in first, or the return to the whole page could not be seen.
  page.viewport.zoomTo(2);
  dispatchViewportEvent('viewport:show:toggle', { show: false });
  expect(page.viewport.zoomPercentage).toBe(1);
  // Folded to a height of 0, the frame still has its two borders of 2 pixels.
  await expect.poll(() => find(':viewport-container').offsetHeight).toBe(4);
  expect(find(':zoom-in-button').ariaDisabled).toBe('true');
  miniMap.update(shown({ visible: false }));
  // An element under `display: none` has no offset parent.
  expect(find(':viewport-container').offsetParent).toBe(null);
});

test('it steps aside for a stroke that comes near, not for a drag of its own', async () => {
  const left = () => find(':viewport-container').getBoundingClientRect().left;
  const { x, y } = centreOf(pictureBox());
  await mouse.down({ x: 400, y: 200 });
  await mouse.drag({ x: 330, y });
  // The wrapper stands at 100 and the frame has a margin of 10. Stepping aside moves it left by
  // the picture's width of 152 and 60 more, which takes it out of view.
  expect(left()).toBe(110);
  await mouse.drag({ x: 310, y });
  expect(left()).toBe(110 - 152 - 60);
  await mouse.up({ x: 310, y });
  expect(left()).toBe(110);
  await mouse.down({ x, y });
  await mouse.drag({ x: x + 10, y });
  expect(left()).toBe(110);
  await mouse.up({ x, y });
});

test('it shows the newest picture of the page that can be loaded', async () => {
  page.canvas.add(new Rect({ width: 900, height: 900, fill: 'red' }));
  const picture = generateCompositeImageData(page.canvas, page.viewport, true);
  dispatchViewportEvent('drawing:thumbnail:changed', picture);
  const address = () => pictureBox().querySelector('img')?.src;
  await expect.poll(address).toBe(picture.uncropped.imageUrl);
  const loadImage = () => Promise.reject(new Error('broken'));
  // The copy is a new object and so becomes the newest picture, but its loading fails. The address
  // shown before has to stay.
  const broken = { ...picture, uncropped: { ...picture.uncropped, loadImage } };
  dispatchViewportEvent('drawing:thumbnail:changed', broken);
  // Nothing is expected to change, so there is nothing to poll for, only time to let the failure
  // arrive.
  await wait(50);
  expect(address()).toBe(picture.uncropped.imageUrl);
});

// The picture keeps the proportions of the canvas: 160 wide for 1025 x 768 makes it 160 * 768 /
// 1025 = 119.8829 high.
test.each([
  [800, 600, 152, 114],
  [1025, 768, 160, 119.8829],
  [640, 360, 130, 73.125],
  [360, 640, 71.4375, 127],
  [300, 100, 100, 33.3333],
])('a canvas of %d x %d gets a picture of %d x %d', (width, height, ...size) => {
  miniMap.update(shown({ canvasDimensions: { width, height } }));
  const { controlDimensions } = handle.current as ViewportHandle;
  expect(controlDimensions.width).toBeCloseTo(size[0] ?? 0);
  expect(controlDimensions.height).toBeCloseTo(size[1] ?? 0);
});
