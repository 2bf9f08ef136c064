import type { FabricObject } from 'fabric';
import { Environment } from '../../../bridge/environment';
import { debounce } from '../../../library/debounce';
import { MIN_SCALE_LIMIT } from '../../engine/base/saved_keys';
import { LockUtils } from '../../engine/locking/lock_utils';
import { TRACK_PAD_PINCH_SCALE_FACTOR } from '../../engine/page/canvas_viewport_manager';
import type { CanvasView } from '../canvas_view';
import { handleScaling } from './transforms';

/** No event tells that a wheel has stopped. It counts as at rest after so many milliseconds. */
export const WHEEL_REST = 500;

/** The wheel pans the page. With the control key, as track pads report a pinch, it sizes the selected object. */
export class Wheel {
  private pinched?: FabricObject;

  /** A whole pinch is one change. */
  readonly commitPinch = debounce(() => {
    const { pinched: target, view } = this;
    this.pinched = undefined;
    if (target) view._canvas.fire('object:modified', { target });
    view.menus.show();
  }, WHEEL_REST);

  constructor(private readonly view: CanvasView) {}

  turn(event: WheelEvent): void {
    event.preventDefault();
    const direction = Environment.isMacDevice ? -1 : 1;
    if (event.ctrlKey) this.pinch(event);
    else this.view.panBy(direction * event.deltaX, direction * event.deltaY, event);
  }

  private pinch(event: WheelEvent): void {
    const { view } = this;
    const target = view.getActiveObject();
    if (!target?.selectable || !view._canvasViewportManager.isObjectInViewport(target)) return;
    if (!LockUtils.objectIsActionable(target)) {
      const blocked = { target, action: 'scale', isSignificant: true };
      view._canvas.fire('orvaneLock:editBlocked', blocked);
      return;
    }
    if (target !== this.pinched) this.commitPinch.flush();
    this.pinched = target;
    this.commitPinch();
    const limit = target.minScaleLimit || MIN_SCALE_LIMIT;
    const resize = (scale: number) =>
      Math.max(limit, scale - event.deltaY * TRACK_PAD_PINCH_SCALE_FACTOR);
    target.set({ scaleX: resize(target.scaleX), scaleY: resize(target.scaleY) });
    handleScaling(view, target);
  }
}
