type Listeners = {
  [Name in keyof DocumentEventMap]?: (event: DocumentEventMap[Name]) => void;
};

/** Adds listeners, by default where no handler on the way can silence them. Returns their remover. */
export function listen(target: EventTarget, listeners: Listeners, capture = true): () => void {
  const entries = Object.entries(listeners) as [string, EventListener][];
  for (const [name, listener] of entries) {
    // A browser that may have to wait for a handler's veto scrolls late.
    target.addEventListener(name, listener, { capture, passive: name === 'touchmove' });
  }
  return () => {
    for (const [name, listener] of entries) target.removeEventListener(name, listener, capture);
  };
}
