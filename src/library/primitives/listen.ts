type Events = DocumentEventMap & WindowEventMap;

type Listeners = { [Name in keyof Events]?: (event: Events[Name]) => void };

/** These listeners can't call `preventDefault`, so the browser needn't wait for them to scroll. */
const PASSIVE = ['touchstart', 'touchmove'];

/** Adds listeners, by default where no handler on the way can silence them. Returns their remover. */
export function listen(target: EventTarget, listeners: Listeners, capture = true): () => void {
  const entries = Object.entries(listeners) as [string, EventListener][];
  for (const [name, listener] of entries) {
    target.addEventListener(name, listener, { capture, passive: PASSIVE.includes(name) });
  }
  return () => {
    for (const [name, listener] of entries) target.removeEventListener(name, listener, capture);
  };
}
