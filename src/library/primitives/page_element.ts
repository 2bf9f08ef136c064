import { type Ref, type RefObject, useImperativeHandle, useRef } from 'react';

/** What a `ref` to a component of the library holds. Some components add their own operations. */
export interface ComponentHandle {
  /** The page element that the component renders. */
  getNode(): HTMLElement | null;
}

export type ElementSource =
  Element | ComponentHandle | RefObject<Element | ComponentHandle | null> | null | undefined;

/** The page element behind an element, a component's handle or a reference to either. */
export function pageElement(source: ElementSource): Element | null {
  if (!source || source instanceof Element) return source ?? null;
  return 'current' in source ? pageElement(source.current) : source.getNode();
}

/** A component's own reference to an element that its caller may hold as well. */
export function useSharedRef<T extends Element>(ref: Ref<T> | undefined): RefObject<T | null> {
  const own = useRef<T>(null);
  useImperativeHandle<T | null, T | null>(ref, () => own.current, []);
  return own;
}
