import type { SyntheticEvent } from 'react';

const claimed = new WeakSet<Event>();

/**
 * Gives the event that begins a press to the innermost control that wants it: the events travel on,
 * for the page's other listeners, but no outer control gets a press out of them.
 */
export function claim({ currentTarget, nativeEvent }: SyntheticEvent<HTMLElement, Event>): boolean {
  // A dialog that is rendered by the control but stands elsewhere in the page is no part of it.
  const isInside = currentTarget.contains(nativeEvent.target as Node);
  if (!isInside || claimed.has(nativeEvent)) return false;
  claimed.add(nativeEvent);
  return true;
}
