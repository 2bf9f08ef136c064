/*
 * Ties a surface to the clipboard events of the document and to its `canvasUpdate` page event,
 * whose updates go to `addOutsideImage`. Both subscriptions start in one call and end together
 * through the returned function; until that runs, the handlers keep hold of the surface.
 */
import { listenToPageEvent } from '../../library/event_dispatcher';
import { listen } from '../../library/primitives/listen';
import { copy, cut, paste } from './clipboard/object_clipboard';
import { addOutsideImage, type CanvasUpdate } from './importing/links';
import type { Surface } from './surface';

/** What the surface does about events of the whole document. Returns the unsubscribe function. */
export function listenToDocument(surface: Surface): () => void {
  const stopClipboard = listen(
    document,
    {
      copy: (event) => copy(surface, event),
      cut: (event) => cut(surface, event),
      paste: (event) => paste(surface, event),
    },
    false,
  );
  const stopUpdates = listenToPageEvent(document, 'canvasUpdate', (update: CanvasUpdate) =>
    addOutsideImage(surface, update),
  );
  return () => {
    stopClipboard();
    stopUpdates();
  };
}
