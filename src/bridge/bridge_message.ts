/** What a page sends to its host, whichever channel it takes. */
export interface BridgeMessage {
  action: string;
  messageId: string;
  parameters: unknown;
  /** The box of the element that led to the message, in page pixels. */
  x?: number;
  y?: number;
  width?: number;
  height?: number;
}

/** Hands a message to the host. */
export type Transport = (message: BridgeMessage) => void;

/** The press or other event that led to a message: React's or the browser's own. */
export interface TriggeringEvent {
  stopPropagation(): void;
  target?: EventTarget | null;
}

/** Hosts that take messages as objects have a handler for each namespace or channel. */
export interface MessageHandlers {
  [name: string]: { postMessage(message: BridgeMessage): void } | undefined;
}

declare global {
  interface Window {
    /** There on iOS. */
    webkit?: { messageHandlers?: MessageHandlers };
  }
}

/** Each channel numbers its messages under a prefix of its own, so that no two share an id. */
export function createMessageIds(): () => string {
  const prefix = `${Math.random()}_`;
  let count = 0;
  return () => `${prefix}${++count}`;
}

/** The box to send along: that of the given element, else of the event's target if it has one. */
export function boxOf(
  boundingElement: Element | null | undefined,
  event: TriggeringEvent | null | undefined,
): Pick<BridgeMessage, 'x' | 'y' | 'width' | 'height'> {
  const element = boundingElement ?? event?.target;
  if (!(element instanceof Element)) return {};
  const { left, top, right, bottom } = element.getBoundingClientRect();
  return { x: left, y: top, width: right - left, height: bottom - top };
}
