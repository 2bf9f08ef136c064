/*
 * Renders a page that throws at once, then checks both the notice left in the container and the
 * report to Android.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { renderPage } from './android_page';
import { DrawingCanvasBridge } from './drawing_canvas_bridge';
import { addPageContainer } from './page_container';

afterEach(() => {
  vi.restoreAllMocks();
  // Set by hand rather than spied on, so `restoreAllMocks` leaves it in place.
  delete window.androidBridge;
});

function BrokenPage(): never {
  throw new Error('no such pen');
}

test('a page that fails to render leaves a notice, and the host hears why', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const processDrawingCanvasMessage = vi.fn();
  window.androidBridge = { processDrawingCanvasMessage };
  const container = addPageContainer('page-under-test');
  renderPage(container, DrawingCanvasBridge, <BrokenPage />);
  // React renders after `renderPage` has returned, so the notice has to be waited for.
  await expect.poll(() => container.textContent).toContain('Something went wrong');
  expect(container.getBoundingClientRect().height).toBe(window.innerHeight);
  expect(JSON.parse(processDrawingCanvasMessage.mock.calls[0]?.[0])).toMatchObject({
    action: 'reactError',
    parameters: {
      jsError: expect.stringMatching(/^Error:no such pen:\nIn Components:\n\n.*BrokenPage/),
    },
  });
});
