import type { Textbox } from 'fabric';

/** What the browser makes of a line, measured from its left edge. */
export interface LineLayout {
  /** Where each character is drawn. */
  characters: { left: number; width: number }[];
  /** Where the cursor stands before each character and at the end. */
  cursorStops: number[];
}

const RIGHT_TO_LEFT =
  /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc\u{10800}-\u{10fff}\u{1e800}-\u{1efff}]/u;

/** By what Fabric measured of a line, which it does again whenever the line changes. */
const layouts = new WeakMap<object, LineLayout>();

/** The first letter of a paragraph decides, wherever it is broken into lines. */
export function directionOf(label: Textbox, lineIndex: number): 'ltr' | 'rtl' {
  const firstLetter = paragraphOf(label, lineIndex).find((character) => /\p{L}/u.test(character));
  return isRightToLeft(firstLetter ?? '') ? 'rtl' : 'ltr';
}

/** Matches where there is Arabic, Hebrew or their like; Fabric lays out the rest. */
export function layOutBidirectionalLine(label: Textbox, lineIndex: number): LineLayout | undefined {
  if (!paragraphOf(label, lineIndex).some(isRightToLeft)) return undefined;
  const measured = label.__charBounds[lineIndex] as object;
  const layout = layouts.get(measured) ?? layOut(label, lineIndex);
  layouts.set(measured, layout);
  return layout;
}

function paragraphOf(label: Textbox, lineIndex: number): string[] {
  return label._unwrappedTextLines[label._styleMap[lineIndex]?.line ?? 0] ?? [];
}

function isRightToLeft(character: string): boolean {
  return RIGHT_TO_LEFT.test(character);
}

function layOut(label: Textbox, lineIndex: number): LineLayout {
  const characters = label._textLines[lineIndex] ?? [];
  const line = document.createElement('span');
  line.dir = directionOf(label, lineIndex);
  line.style.cssText = 'position: fixed; left: 0; top: 0; visibility: hidden; white-space: pre;';
  line.style.font = label._getFontDeclaration();
  const text = document.createTextNode(characters.join(''));
  line.append(text);
  document.body.append(line);
  const range = document.createRange();
  const select = (start: number, end: number) => {
    range.setStart(text, start);
    range.setEnd(text, end);
    return range;
  };

  const layout: LineLayout = { characters: [], cursorStops: [] };
  let start = 0;
  for (const character of [...characters, '']) {
    const end = start + character.length;
    // Where the direction changes there are two stops; the last is beside what was written before.
    const stop = [...select(start, start).getClientRects()].at(-1);
    layout.cursorStops.push(stop?.left ?? 0);
    if (character) layout.characters.push(select(start, end).getBoundingClientRect());
    start = end;
  }
  line.remove();
  return layout;
}
