import type { BridgeMessage, Transport } from './bridge_message';
import { createHostChannel, nativeBridge } from './host_channel';
import { registerCallback } from './host_commands';

type ClickHandler = (this: unknown, ...args: unknown[]) => unknown;

declare global {
  interface Window {
    /** There when this page is embedded by one that takes the messages itself. */
    processDrawingCanvasMessage?(message: BridgeMessage): void;
  }
}

const clickHandlers: Record<string, ClickHandler> = {};
Object.assign(window, { clickHandlers });

function registerClickHandler(handlerName: string, handlerFn: ClickHandler): void {
  clickHandlers[handlerName] = handlerFn;
}

/** Finds the window that frames this page. Without one, `parent` is the page's own window. */
function findEmbeddingPage(): Transport | undefined {
  const { parent } = window;
  try {
    if (!parent.processDrawingCanvasMessage) return undefined;
  } catch {
    // A parent of another origin may not even be asked.
    return undefined;
  }
  return (message) => parent.processDrawingCanvasMessage?.(message);
}

/** Talks to the host of the creative tool; the alerts of the one-up viewer go this way too. */
export const DrawingCanvasBridge = {
  ...createHostChannel<'drawing canvas'>('processDrawingCanvasMessage', findEmbeddingPage),
  registerCallback,
  registerClickHandler,
  nativeBridge,
  clickHandlers,
};
