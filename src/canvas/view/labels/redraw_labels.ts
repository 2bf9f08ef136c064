import type { Canvas } from 'fabric';

const DELAY = 500;

/** The web view of iOS 10 draws a label before its font is there. */
export function redrawLabelsLater(canvas: Canvas): void {
  const labels = canvas.getObjects('textbox');
  if (labels.length === 0) return;
  console.log('Applying special hacks for labels to support iOS 10');
  setTimeout(() => {
    for (const label of labels) label.dirty = true;
    canvas.requestRenderAll();
  }, DELAY);
}
