/*
 * Mounts the canvas view in a real page under a small owner, and supplies page data, sample
 * objects and mouse clicks for it. `openView` holds the owner's props in a closure, where reports
 * from the view and changes from the test meet. `openPageWith` builds on it: it makes the page
 * with `pageWith`, waits until that is shown and hands out the objects. `middleOf` then turns an
 * object into a point for `click`.
 */
import type { FabricObject } from 'fabric';
import { onTestFinished } from 'vitest';
import { getScaledDimensions } from '../src/canvas/engine/base/object_geometry';
import type { FabricData, ObjectRecord } from '../src/canvas/engine/base/page_record';
import type { CanvasView } from '../src/canvas/view/canvas_view';
import type { OrvaneFabricCanvasProps } from '../src/canvas/view/canvas_view_props';
import { OrvaneFabricCanvas } from '../src/canvas/view/orvane_fabric_canvas_web';
import type { PenSettings } from '../src/canvas/view/pen_settings';
import { FeatureFlagsContainer } from '../src/services/containers/feature_flags_container';
import { mount } from './mount';
import { mouse, type Point } from './page_input';

type Props = OrvaneFabricCanvasProps;

export const PEN: PenSettings = { mode: 'default', size: 6, color: '#00BCFF' };
export const BLANK: FabricData = { backgroundColor: '#ffffff', objects: [] };

/** A view and its owner, which keeps each reported page as the tool does. `calls` tells what the owner heard. */
export function openView(first: Partial<Props> = {}) {
  // The browser's default margin would push the view away from the window's corner, and mouse
  // positions would no longer match those on the canvas.
  document.body.style.margin = '0';
  const calls: string[] = [];
  const reports: FabricData[] = [];
  // The cast keeps the compiler from narrowing the variable to null, since it can't see that the
  // ref callback assigns it.
  let view = null as CanvasView | null;
  let props: Props = {
    fabricData: BLANK,
    pageId: 'first',
    // The report is stored but not rendered at once: the view gets it back with the next `set`. A
    // test that passes its own handler in `first` replaces this one, and `reports` stays empty.
    onFabricDataChanged(fabricData) {
      reports.push(fabricData);
      props = { ...props, fabricData };
    },
    onCanvasInitialized: () => calls.push('initialized'),
    setDeserializing: (isLoading) => calls.push(isLoading ? 'loading' : 'loaded'),
    onDeserialize: (error) => calls.push(error ? 'failed' : 'shown'),
    onDeserializingAndImageLoadingDone: () => calls.push('done'),
    addExternalAssetsToCanvas: () => calls.push('assets'),
    drawingMode: 'draw',
    pen: PEN,
    dimensions: { width: 800, height: 600 },
    freeCanvasDimensions: { x: 0, y: 0, width: 800, height: 600 },
    testID: ':drawing-canvas',
    ...first,
  };
  // One function for all renders. With a new one at each render, React would take the ref away and
  // hand it out again every time.
  const keep = (current: CanvasView | null) => {
    view = current;
  };
  const element = () => (
    <FeatureFlagsContainer featureFlags={props.featureFlags}>
      <OrvaneFabricCanvas {...props} ref={keep} />
    </FeatureFlagsContainer>
  );
  const mounted = mount(element());
  // Merges into the latest props, so a change of the pen, for example, also carries the last
  // reported page and doesn't bring back the first one.
  function set(change: Partial<Props>): void {
    props = { ...props, ...change };
    mounted.update(element());
  }
  onTestFinished(mounted.unmount);
  // The view is read once, after mounting. The null that the ref receives on unmounting doesn't
  // reach the caller.
  return { calls, reports, set, close: mounted.unmount, view: view as CanvasView };
}

/** A page with these objects and the hand tool. A page unit is a pixel, and the origin lies at 400, 300. */
export async function openPageWith(records: Partial<ObjectRecord>[], props: Partial<Props> = {}) {
  const opened = openView({
    fabricData: pageWith(records),
    drawingMode: 'select',
    pen: { ...PEN, mode: 'select' },
    ...props,
  });
  // The objects can be picked up only once the page is on the canvas.
  await opened.view.whenPageIsShown();
  // `pageWith` puts the bounds first, so `slice(1)` leaves the given records in their order. The
  // list is taken once, while `saved` looks up the last report at each call and tells the bounds
  // by their flag.
  return {
    ...opened,
    objects: opened.view._canvas.getObjects().slice(1) as [FabricObject, ...FabricObject[]],
    /** The objects of the last report. */
    saved: () => opened.reports.at(-1)?.objects.filter((record) => !record.orvaneImplicitBounds),
  };
}

export function pageWith(records: Partial<ObjectRecord>[]): FabricData {
  // An invisible rectangle that takes no events. Centred on the origin, it spans -400 to 400 and
  // -300 to 300, the whole view.
  const idle = { opacity: 0, selectable: false, evented: false, orvaneImplicitBounds: true };
  // `left` and `top` name the middle of an object: at left 100 and width 200 it spans 0 to 200. A
  // record's own values are spread last and win over these.
  const centered = { version: '7.4.0', originX: 'center', originY: 'center', strokeWidth: 0 };
  return {
    ...BLANK,
    objects: [{ width: 800, height: 600, ...idle }, ...records].map((record) => ({
      type: 'rect',
      ...centered,
      left: 0,
      top: 0,
      ...record,
    })),
  };
}

/**
 * Draws the picture on the spot, so that loading it needs no server.
 */
export function pictureOf(width: number, height: number): string {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  canvas.getContext('2d')?.fillRect(0, 0, width, height);
  return canvas.toDataURL();
}

export const PICTURE = { type: 'image', src: pictureOf(200, 100), width: 200, height: 100 };
export const VIDEO = { ...PICTURE, type: 'orvaneVideo', videoId: 'clip', origin: 'FILE_UPLOAD' };
export const LABEL = { type: 'textbox', text: 'world', width: 200, fontSize: 30 };
export const ARROW = { type: 'orvaneArrow', width: 200, height: 100, fill: '#ff0000' };

/** In pixels of the window. */
export function middleOf(object: FabricObject): Point {
  // A 200 by 100 object at the origin starts at 300, 250, which gives 400, 300 as its middle.
  const { x, y, width, height } = getScaledDimensions(object);
  return { x: x + width / 2, y: y + height / 2 };
}

export async function click(at: Point, dragBy = 0): Promise<void> {
  const to = { x: at.x + dragBy, y: at.y };
  await mouse.move(at);
  await mouse.down(at);
  // The button is held during this move. With `dragBy` 0 it is left out, and press and release
  // happen at the same point.
  if (dragBy) await mouse.drag(to);
  await mouse.up(to);
}
