/*
 * Types, clicks and presses keys in a label that is being edited, and checks where the cursor
 * lands in lines that run right to left or mix both directions.
 */
import { Canvas, Textbox } from 'fabric';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import { mouse } from '../../../../tests/page_input';
import { OrvaneFabricExtensions } from '../orvane_fabric_extensions';

let canvas: Canvas;
let label: Textbox;

beforeEach(() => {
  OrvaneFabricExtensions.initialize();
  const element = document.body.appendChild(document.createElement('canvas'));
  canvas = new Canvas(element, { width: 600, height: 300 });
  label = new Textbox('', { left: 300, top: 150, width: 500, textAlign: 'center' });
  canvas.add(label);
  canvas.setActiveObject(label);
  label.enterEditing();
});

afterEach(() => canvas.dispose());

const type = (text: string) => cdp().send('Input.insertText', { text });
/** From 0, at the left edge of the line, to 1. */
const cursorPlace = () => {
  // The cursor's place counts from the middle of the centred line, so the left edge gives -0.5 +
  // 0.5 = 0.
  const { left, width } = label.getCursorRenderingData();
  return (left + width / 2) / label.getLineWidth(0) + 0.5;
};

test('the cursor stands beside what was written last, whichever way that runs', async () => {
  await type('مرحبا');
  expect(cursorPlace()).toBeCloseTo(0, 1);
  await type(' Orvane');
  // The Latin word stands left of the Arabic one but runs to the right, so its end is inside the
  // line.
  expect(cursorPlace()).toBeGreaterThan(0.4);
  await type('!');
  expect(cursorPlace()).toBeCloseTo(0, 1);
  await userEvent.keyboard('{Control>}a{/Control}Orvane');
  expect(cursorPlace()).toBeCloseTo(1, 1);
});

test('presses and arrow keys go where they point', async () => {
  await type('مرحبا');
  const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
  const rightOfText = { x: left + 400, y: top + 150 };
  await mouse.down(rightOfText);
  await mouse.up(rightOfText);
  expect(cursorPlace()).toBeCloseTo(1, 1);
  // Two steps left pass two letters. The new letter goes in third, the step right goes back over
  // it, and Backspace removes the second letter.
  await userEvent.keyboard('{ArrowLeft}{ArrowLeft}و{ArrowRight}{Backspace}');
  expect(label.text).toBe('موحبا');
});
