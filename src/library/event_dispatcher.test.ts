/*
 * Checks how EventDispatcher finds its target, what it hands to a handler, and that adding twice
 * or removing works by handler, element and event name. Two of the tests share one mock handler.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { EventDispatcher } from './event_dispatcher';

const handler = vi.fn();
// The handler would else stay on the window after a failed test and count the next one's events.
afterEach(() => {
  EventDispatcher.removeListener('test:event', handler);
  handler.mockReset();
});

it('calls a handler once, with the payload or else the event first, until it is removed', () => {
  EventDispatcher.addListener('test:event', handler);
  // Naming the window is the same as naming no target, so this second call adds nothing.
  EventDispatcher.addListener(window, 'test:event', handler);
  EventDispatcher.dispatch('test:event', { show: true });
  expect(handler.mock.calls).toEqual([[{ show: true }, expect.any(CustomEvent)]]);

  EventDispatcher.dispatch(window, 'test:event');
  // An event without a payload has no detail, so the handler gets the event itself as both
  // arguments.
  const [first, second] = handler.mock.lastCall ?? [];
  expect(first).toBeInstanceOf(CustomEvent);
  expect(first).toBe(second);

  EventDispatcher.removeListener('test:event', handler);
  EventDispatcher.dispatch('test:event');
  expect(handler).toHaveBeenCalledTimes(2);
});

it('finds the page element behind references and handles, and does nothing without one', () => {
  const element = document.createElement('div');
  const reference = { current: { getNode: () => element } };
  EventDispatcher.addListener(reference, 'test:event', handler);
  EventDispatcher.dispatch(element, 'test:event', 'payload');
  expect(handler).toHaveBeenCalledOnce();

  // Added through the reference and removed through the handle inside it: both lead to the same
  // element, which is what counts.
  EventDispatcher.removeListener(reference.current, 'test:event', handler);
  EventDispatcher.dispatch(element, 'test:event', 'payload');
  EventDispatcher.addListener({ current: null }, 'test:event', handler);
  EventDispatcher.dispatch({ current: null }, 'test:event');
  expect(handler).toHaveBeenCalledOnce();
});

it('posts a message to the window for a later turn', async () => {
  const heard = new Promise<MessageEvent>((resolve) => {
    // Has to listen before the dispatch, and `once` takes the listener off by itself.
    window.addEventListener('message', resolve, { once: true });
  });
  EventDispatcher.dispatch('message', { name: 'canvasQuery' });
  expect((await heard).data).toEqual({ name: 'canvasQuery' });
});
