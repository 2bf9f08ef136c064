import type { FabricObject } from 'fabric';
import { withTimeout } from '../../../services/with_timeout';
import { LOAD_TIMEOUT_MS } from '../../engine/loading/picture_loader';
import type { CanvasView } from '../canvas_view';

/**
 * Objects that take time to load land in the order in which they were asked for, each on the page
 * that is shown by then. Nothing is held while they load, so drawing goes on and is saved.
 */
export class PlacementQueue {
  /** Nothing lands until it settles: other pages are shown than the one that the user works on. */
  pause?: Promise<unknown>;

  private last: Promise<unknown> = Promise.resolve();

  constructor(private readonly view: CanvasView) {}

  /** Returns the object once it is placed; nothing if it did not load or has no page to come to. */
  place<Placed extends FabricObject>(
    loading: Promise<Placed>,
    put: (object: Placed) => void,
  ): Promise<Placed | undefined> {
    const { view } = this;
    const loaded = withTimeout(loading, LOAD_TIMEOUT_MS).catch(
      (error) => void console.error('Failed to load an object', error),
    );
    const placed = this.last.then(async () => {
      const object = await loaded;
      if (!object) return undefined;
      await this.pause;
      await view.whenPageIsShown();
      if (!view.pages.isShown || view._canvas.disposed) return undefined;
      put(object);
      return object;
    });
    this.last = placed.catch(() => {});
    return placed;
  }
}
