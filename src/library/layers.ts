import { createContext, type RefObject } from 'react';

/**
 * The stack of what lies over the page: dialogs and sheets of this library, and dialogs, menus and
 * drawers of MUI. Each joins the document behind those that were there, so the
 * document's order is the stack's: the last is on top, holds the focus and gets every key.
 */

/** Marks a layer of this library. */
export const LAYER_CLASS = 'orvane-layer';

/** Where MUI puts its own. */
export const LAYER_Z_INDEX = 1300;

/** A closed layer is hidden from screen readers at once, though it may still fade out. */
const MUI_LAYERS =
  ':is(.MuiDialog-root, .MuiPopover-root, .MuiDrawer-modal):not(.MuiModal-hidden, [aria-hidden=true])';

const openLayers = () => [...document.querySelectorAll(`.${LAYER_CLASS}, ${MUI_LAYERS}`)];

export const layersFromTop = (): Element[] => openLayers().reverse();

export function topLayer(): Element | undefined {
  return openLayers().at(-1);
}

/** For a layer that opens now: as high as it asks, and never below one that is open. */
export function zIndexOnTop(least = LAYER_Z_INDEX): number {
  return Math.max(
    least,
    ...openLayers().map((layer) => Number(getComputedStyle(layer).zIndex) || 0),
  );
}

/** What stands in a layer; null for the page itself. */
export type OwnLayer = RefObject<Element | null> | null;

/** The layer around a component. */
export const LayerContext = createContext<OwnLayer>(null);

/** Whether nothing lies over this layer. */
export function isOnTop(layer: OwnLayer): boolean {
  const top = topLayer();
  return !top || top.contains(layer?.current ?? null);
}
