// What runs inside the built creative tool: a user who is quick, and a host that confirms everything.
import { nextFrame, screen } from './drawing_page';

const STROKES = 6;

async function press(testID: string): Promise<void> {
  const selector = `[data-testid="${testID}"]:not([aria-disabled=true])`;
  await screen?.whenReady();
  while (!document.querySelector(selector)) await nextFrame();
  document.querySelector<HTMLElement>(selector)?.click();
}

const whenPages = (count: number) =>
  screen?.when(({ drawingState }) => drawingState?.numPages() === count);

/** Adds a page, draws on it and deletes it. The undo history grows by as many steps each time. */
async function usePages(count: number): Promise<void> {
  const { drawingBench } = window as unknown as {
    drawingBench: { draw(strokes: number): unknown };
  };
  for (let page = 0; page < count; page++) {
    await press(':add-page');
    await whenPages(2);
    await screen?.whenReady();
    await drawingBench.draw(STROKES);
    for (const step of [':undo-button', ':undo-button', ':redo-button']) await press(step);
    await press(':page-actions');
    await press(':page-delete-button');
    await whenPages(1);
  }
}

function confirmAlerts(): void {
  const { androidBridge } = window;
  const takeIn = androidBridge?.processDrawingCanvasMessage;
  Object.assign(androidBridge ?? {}, {
    processDrawingCanvasMessage(text: string) {
      if (!text.slice(0, 60).includes('"confirmAlertRequested"')) return takeIn?.(text);
      const { respond } = Reflect.get(window, 'nativeBridge');
      setTimeout(() => respond(JSON.parse(text).messageId, 'confirmed'));
    },
  });
}

Object.assign(window, { longUseBench: { confirmAlerts, usePages } });
