/*
 * Checks how the page is fitted, zoomed and panned on a canvas element of 800 by 600 pixels, and
 * how objects are placed in sight. Each test gets a new page, acts through the viewport manager
 * and reads the result from the canvas's transform, the virtual dimensions or the events sent. The
 * last two numbers of a transform are where the page's origin lies in the element, in pixels.
 */
import { Rect } from 'fabric';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openPage } from '../../../../tests/drawn_page';
import { EventDispatcher } from '../../../library/event_dispatcher';
import type { ViewportEvents } from './viewport_events';

/**
 * The height decides: 600 / 1024 is smaller than 800 / 1024.
 */
const FIT = 0.5859375;

let page: ReturnType<typeof openPage>;

beforeEach(() => {
  page = openPage();
});
afterEach(() => page.close());

function listen<Name extends keyof ViewportEvents>(name: Name) {
  const heard = vi.fn<(detail: ViewportEvents[Name]) => void>();
  EventDispatcher.addListener<ViewportEvents[Name]>(name, heard);
  return heard;
}

/**
 * Without a stroke the bounding box is exactly `width` by `height`. `left` and `top` give the
 * centre, not a corner.
 */
function add(options: Partial<Rect>): Rect {
  const rect = new Rect({ strokeWidth: 0, ...options });
  page.canvas.add(rect);
  return rect;
}

test('an empty page is 1024 units wide and high and seen whole', () => {
  const { canvas, viewport } = page;
  expect(canvas.viewportTransform).toEqual([FIT, 0, 0, FIT, 400, 300]);
  expect(viewport.getFullScreenViewportTransform()).toEqual(canvas.viewportTransform);
  expect(viewport.getVirtualDimensions()).toEqual({
    ...{ left: -512, top: -512, right: 512, bottom: 512 },
    ...{ width: 1024, height: 1024, zoom: FIT },
  });
});

test('a page without bounds of its own gets them from what is on it, and keeps them', () => {
  const { canvas, viewport } = page;
  canvas.remove(...canvas.getObjects());
  // Reaches from -400 to 600 across and from -100 to 200 down. The page lies evenly around the
  // origin, so it takes twice the farther edge: 1200 by 400.
  const content = add({ left: 100, top: 50, width: 1000, height: 300 });
  viewport.setViewportToBounds();
  canvas.remove(content);
  viewport.setViewportToBounds();
  expect(viewport.getVirtualDimensions()).toMatchObject({ width: 1200, height: 400 });
  viewport.recreateImplicitBounds();
  viewport.setViewportToBounds();
  expect(viewport.getVirtualDimensions()).toMatchObject({ width: 1024, height: 1024 });
});

test('zooming goes in steps up to four times, and each is told', () => {
  const { canvas, viewport } = page;
  const zoomed = listen('viewport:zoom:changed');
  for (let step = 0; step < 7; step++) viewport.zoomIn();
  const zooms = zoomed.mock.calls.map(([{ zoom }]) => zoom);
  // The seventh step finds no higher level and stays at 4, but is still told.
  expect(zooms).toEqual([1.5, 2, 2.5, 3, 3.5, 4, 4]);
  expect(zoomed).toHaveBeenLastCalledWith(
    {
      oldZoom: 4,
      zoom: 4,
      viewport: [4 * FIT, 0, 0, 4 * FIT, 400, 300],
      canvasDimensions: { width: 800, height: 600 },
    },
    expect.any(Event),
  );
  viewport.zoomOut();
  expect(viewport.zoomPercentage).toBe(3.5);
  // Clamped to 1, where the offset has no room to move and the page is centred again.
  viewport.zoomTo(0.5);
  expect(canvas.viewportTransform).toEqual(viewport.getFullScreenViewportTransform());
});

test('panning moves the zoomed page and stops at its edges', () => {
  const { canvas, viewport } = page;
  const panned = listen('viewport:pan:changed');
  viewport.panBy(50, 50);
  expect(panned).not.toHaveBeenCalled();

  viewport.zoomTo(2);
  const wheel = new WheelEvent('wheel');
  viewport.panBy(100, -50, wheel);
  expect(canvas.viewportTransform.slice(4)).toEqual([500, 250]);
  // At zoom 2 the offset may go from 0 to 800 across and from 0 to 600 down, so 1500 and -750
  // become 800 and 0.
  viewport.panBy(1000, -1000, wheel);
  expect(panned).toHaveBeenLastCalledWith(
    {
      zoom: 2,
      oldViewport: [2 * FIT, 0, 0, 2 * FIT, 500, 250],
      viewport: [2 * FIT, 0, 0, 2 * FIT, 800, 0],
      canvasDimensions: { width: 800, height: 600 },
      originatingEvent: wheel,
    },
    expect.any(Event),
  );
  viewport.setViewportToBounds();
  expect(canvas.viewportTransform.slice(4)).toEqual([800, 0]);
});

test('zooming in goes towards the selected object, as far as the page reaches', () => {
  const { canvas, viewport } = page;
  canvas.setActiveObject(add({ left: 400, top: 100, width: 50, height: 50 }));
  viewport.zoomTo(2);
  // With a scale of 1.171875 the object's centre would need an offset of -68.75 across, which is
  // held at 0. Down, 300 - 100 * 1.171875 = 182.8125 is within reach.
  expect(canvas.viewportTransform).toEqual([2 * FIT, 0, 0, 2 * FIT, 0, 182.8125]);

  viewport.zoomTo(1);
  // An object as large as the page counts as its background, so the zoom keeps to the centre of
  // the view.
  canvas.setActiveObject(add({ width: 1024, height: 1024 }));
  viewport.zoomTo(2);
  expect(canvas.viewportTransform.slice(4)).toEqual([400, 300]);
});

test('an object is placed in sight, wherever the view is', () => {
  const { viewport } = page;
  viewport.zoomTo(4);
  // The view now spans about 256 to 597 across and -341 to -85 down, in page units, so the origin
  // is out of sight.
  viewport.panBy(-1000, 500);
  const rect = add({ left: 0, top: 0, width: 50, height: 50 });
  expect(viewport.isObjectInViewport(rect)).toBe(false);
  viewport.positionObjectInViewport(rect, 'top', true);
  expect(viewport.isObjectInViewport(rect)).toBe(true);
  const { x, y } = rect.getCenterPoint().transform(page.canvas.viewportTransform);
  // The top anchor is half of 800 and a quarter of 600; `noOffset` leaves out the random part.
  // Inverting the transform may cost a rounding error.
  expect([x, y]).toEqual([expect.closeTo(400), expect.closeTo(150)]);
});
