/*
 * Writes into a label through real browser input and checks what reaches its text, the upper
 * canvas, the focus and the saved page. Before each test a page is opened with an empty label that
 * is already in editing, so a test starts in the middle of the writing. Text goes in by the
 * DevTools protocol or the keyboard, presses by the mouse, and small readers fetch the outcome
 * from the label, the canvas and the page.
 */
import { type Canvas, Textbox } from 'fabric';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import { openPage } from '../../../../tests/drawn_page';
import { mouse, type Point } from '../../../../tests/page_input';
import { LABEL_EMPTY_PLACEHOLDER } from '../base/saved_keys';
import { loadPage } from '../loading/load_page';
import { LockUtils } from '../locking/lock_utils';
import { maintainSoftKeyboardFocusOn, showSoftKeyboardFor } from './soft_keyboard';

let page: ReturnType<typeof openPage>;
let buttons: HTMLElement;
let canvas: Canvas;
let label: Textbox;

beforeEach(() => {
  page = openPage({ height: 400 });
  canvas = page.canvas;
  // enterEditing() returns at once while the pen is active, so the label below would never start
  // its writing.
  canvas.isDrawingMode = false;
  buttons = document.body.appendChild(document.createElement('div'));
  // Three places to press: a button marked as part of the writing, one that is not, and a
  // paragraph that can't take the focus.
  buttons.innerHTML = `<button data-label-keep-focused="true">red</button>
    <button>Done</button><p>nothing</p>`;
  // It sticks out of the page and is cut there.
  label = new Textbox(LABEL_EMPTY_PLACEHOLDER, { width: 3000, textAlign: 'center' });
  canvas.add(label);
  canvas.setActiveObject(label);
  label.enterEditing();
});

afterEach(async () => {
  buttons.remove();
  await page.close();
});

/**
 * Gives the text in one piece, without key presses, and ends a composition by putting the text in
 * its place.
 */
const type = (text: string) => cdp().send('Input.insertText', { text });
/**
 * Each call replaces what the composition had so far. The caret goes to its end, as both ends of
 * the selection are the length of the text.
 */
const compose = (text: string) =>
  cdp().send('Input.imeSetComposition', {
    text,
    selectionStart: text.length,
    selectionEnd: text.length,
  });
const press = async (at: Point) => {
  await mouse.down(at);
  await mouse.up(at);
};
/**
 * The placeholder may stay in the text after something is written, so it is taken out before
 * comparing.
 */
const written = () => label.text.replaceAll(LABEL_EMPTY_PLACEHOLDER, '');
const savedLabel = () => page.saved().objects.at(-1);
/**
 * Looks at all four bytes of a pixel: a black cursor shows in the alpha byte alone.
 */
const hasCursor = () => {
  const { width, height } = canvas.upperCanvasEl;
  return canvas.contextTop.getImageData(0, 0, width, height).data.some((value) => value > 0);
};

test('writes what keyboards, input methods and the clipboard give', async () => {
  await compose('に');
  await compose('にほ');
  canvas.renderAll();
  expect(written()).toBe('にほ');
  expect(hasCursor()).toBe(true);
  await type('日本');
  await type('👩‍👩‍👧👍🏽');
  // The backspace takes the whole thumb with its skin tone, though it is several code units long.
  await userEvent.keyboard('{Backspace}{Enter}abc');
  expect(written()).toBe('日本👩‍👩‍👧\nabc');
  // Two steps to the left select "bc" and the cut leaves "a"; pasting twice then makes "abcbc".
  await userEvent.keyboard('{Shift>}{ArrowLeft}{ArrowLeft}{/Shift}{Control>}x{/Control}');
  await userEvent.keyboard('{Control>}v{/Control}{Control>}v{/Control}');
  // With nothing selected there is nothing to cut.
  await userEvent.keyboard('{Control>}x{/Control}');
  expect(written()).toBe('日本👩‍👩‍👧\nabcbc');
  expect(label.text).toContain(LABEL_EMPTY_PLACEHOLDER);
});

test('a press elsewhere in the text loses nothing of a word that was begun', async () => {
  await compose('last');
  // Left of the centred text, so the cursor goes to its start. Blurring and focusing the input
  // ends the composition there, and "last" stays behind the new word.
  await press({ x: 10, y: 200 });
  await compose('first ');
  expect(written()).toBe('first last');
});

test('a word that is chosen to be replaced leaves its line alone', async () => {
  await type('one\ntwo');
  // Index 5 falls into the second line, so "two" is replaced and the break before it stays.
  label.selectWord(5);
  await type('2');
  expect(written()).toBe('one\n2');
});

// The blur handler ends the writing only if an unmarked element receives the focus. A press on the
// paragraph names no receiver, so the writing goes on there as well.
test.each([
  { pressed: 'button[data-label-keep-focused]', goesOn: true },
  { pressed: 'button:last-of-type', goesOn: false },
  { pressed: 'p', goesOn: true },
])('a press on "$pressed" keeps the writing going: $goesOn', async ({ pressed, goesOn }) => {
  await compose('half a wo');
  await userEvent.click(buttons.querySelector(pressed) as Element);
  expect(label.isEditing).toBe(goesOn);
  expect(written()).toBe('half a wo');
});

test('the on-screen keyboard outlasts the choice of a colour, and comes back', async () => {
  const red = buttons.querySelector('button') as HTMLElement;
  red.addEventListener('click', (event) => maintainSoftKeyboardFocusOn(label, event));
  await compose('half a wo');
  await userEvent.click(red);
  // The focus comes back from a timeout, so the next part of the word has to wait for it.
  await expect.poll(() => document.activeElement).toBe(label.hiddenTextarea);
  await compose('rd');
  await userEvent.click(buttons.querySelector('p') as Element);
  // Here the focus returns within the call, so typing can follow at once.
  showSoftKeyboardFor(label);
  await type(' or two');
  expect(written()).toBe('half a word or two');
});

// While the label is written it refuses to be deselected, which leaves it selected after the first
// press. By the second press it is no longer in editing and gives way.
test('a press beside the label ends the writing, the next one the selection', async () => {
  const beside = { x: 10, y: 10 };
  await press(beside);
  expect([label.isEditing, canvas.getActiveObject()]).toEqual([false, label]);
  await press(beside);
  expect(canvas.getActiveObject()).toBe(undefined);
});

test('the label has its handles back when the writing ends', async () => {
  canvas.renderAll();
  let timesDrawn = 0;
  // Counting starts after a full draw, so that only the frame requested by exitEditing() is seen.
  canvas.on('after:render', () => timesDrawn++);
  label.exitEditing();
  await expect.poll(() => timesDrawn).toBe(1);
});

test('an object that the program selects takes the place of the label', () => {
  const next = new Textbox('next');
  canvas.add(next);
  // A selection without an event counts as a replacement, which a label in editing does not
  // refuse.
  canvas.setActiveObject(next);
  expect([label.isEditing, canvas.getActiveObject()]).toEqual([false, next]);
});

test.each<[string, () => unknown]>([
  ['the page is left', () => loadPage(canvas, { objects: [] })],
  ['the label is removed', () => canvas.remove(label)],
  ['all is removed', () => canvas.clear()],
])('when %s, the text is told and nothing stays selected', async (_what, leave) => {
  const texts: string[] = [];
  canvas.on('object:modified', ({ target }) => texts.push((target as Textbox).text));
  await type('never lost');
  await leave();
  // One entry, so the change is reported once, and with the final text.
  expect(texts).toEqual([label.text]);
  expect([label.isEditing, canvas.getActiveObject()]).toEqual([false, undefined]);
  expect(document.querySelector('textarea')).toBe(null);
});

test('a page saved meanwhile has the text so far and no trace of the writing', async () => {
  const before = savedLabel();
  await type('so far');
  const meanwhile = savedLabel();
  expect(meanwhile).toEqual({ ...before, text: label.text });
  label.exitEditing();
  // The very same record, not merely an equal one: ending the writing changes nothing that is
  // saved.
  expect(savedLabel()).toBe(meanwhile);
});

test('a label that is locked meanwhile keeps what is written, and the lock', async () => {
  await type('kept');
  // The lock arrives while the writing has its own values for movement; ending it must not bring
  // back the unlocked ones.
  LockUtils.setLockStatusForObject(label, 'locked');
  await type(' too');
  label.exitEditing();
  expect(savedLabel()).toMatchObject({ text: label.text, editable: false });
  expect([written(), label.lockMovementX]).toEqual(['kept too', true]);
});

test('a pen writes nothing, and a host with an editor of its own is asked', () => {
  // The label is in editing since the setup, and has to leave it for enterEditing() to be tried
  // afresh.
  label.exitEditing();
  let asked = 0;
  canvas.on('text:editing:entered', () => {
    asked++;
  });
  canvas.isDrawingMode = true;
  label.enterEditing();
  expect([label.isEditing, asked]).toEqual([false, 0]);
  canvas.isDrawingMode = false;
  canvas.implementsCustomTextEditing = true;
  label.enterEditing();
  expect([label.isEditing, asked]).toEqual([false, 1]);
});
