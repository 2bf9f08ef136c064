import { useEffect, useEffectEvent } from 'react';
import { type ElementSource, pageElement } from './primitives/page_element';

/** Its first argument is the event's payload or, if there is none, the event itself. */
export type PageEventHandler<Payload> = (payload: Payload, event: Event) => void;

/** A component's handle and a reference stand for the page element behind them. */
export type PageEventTarget = EventTarget | ElementSource;

/** The window is the target when a call names none. */
type Call<Last> = [target: PageEventTarget, name: string, last: Last] | [name: string, last: Last];

function read<Last>(call: Call<Last> | [PageEventTarget, string] | [string]) {
  const [target, name, last] = typeof call[0] === 'string' ? [window, ...call] : call;
  return {
    node: target instanceof EventTarget ? target : pageElement(target as ElementSource),
    name: name as string,
    last: last as Last,
  };
}

/** What the page really calls: one wrapper for each handler, target and event, so that none is added twice. */
const wrappers = new WeakMap<object, WeakMap<EventTarget, Map<string, EventListener>>>();

function wrappersOf(handler: object, node: EventTarget): Map<string, EventListener> {
  const byNode = wrappers.get(handler) ?? new WeakMap<EventTarget, Map<string, EventListener>>();
  const byName = byNode.get(node) ?? new Map<string, EventListener>();
  wrappers.set(handler, byNode.set(node, byName));
  return byName;
}

/** Tells components that don't hold each other what happened, and listens to the page's own events. */
export const EventDispatcher = {
  addListener<Payload>(...call: Call<PageEventHandler<Payload>>): void {
    const { node, name, last: handler } = read(call);
    if (!node || !name || !handler) return;
    const byName = wrappersOf(handler, node);
    const wrapper =
      byName.get(name) ??
      ((event) => {
        const payload = event instanceof CustomEvent && event.detail;
        handler(payload || event, event);
      });
    byName.set(name, wrapper);
    node.addEventListener(name, wrapper);
  },

  removeListener<Payload>(...call: Call<PageEventHandler<Payload>>): void {
    const { node, name, last: handler } = read(call);
    if (!node || !name || !handler) return;
    const wrapper = wrappers.get(handler)?.get(node)?.get(name);
    if (wrapper) node.removeEventListener(name, wrapper);
  },

  /** All handlers have run when this returns, except for a "message" on the window, which is posted. */
  dispatch(...call: Call<unknown> | [PageEventTarget, string] | [string]): void {
    const { node, name, last: payload } = read(call);
    if (!node || !name) return;
    // "/" is the page's own origin, also for a page at a file address, which can't name it.
    if (node === window && name === 'message') window.postMessage(payload, '/');
    else node.dispatchEvent(new CustomEvent(name, { detail: payload }));
  },
};

/** Adds a listener and returns its remover. */
export function listenToPageEvent<Payload>(...call: Call<PageEventHandler<Payload>>): () => void {
  EventDispatcher.addListener(...call);
  return () => EventDispatcher.removeListener(...call);
}

/** Listens on the window while the component is mounted, with the handler of the latest render. */
export function usePageEvent<Payload>(name: string, handler: (payload: Payload) => void): void {
  const handle = useEffectEvent(handler);
  useEffect(() => listenToPageEvent<Payload>(name, (payload) => handle(payload)), [name]);
}
