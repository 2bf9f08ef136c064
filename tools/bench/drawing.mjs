// The built creative tool on a full page beside an empty one: the price of a change must not grow with the page.
import { setTimeout } from 'node:timers/promises';
import { loadSamplePages, measureMemory, median, RUNS, withTool } from '../measuring.mjs';

/**
 * Rounds in each opened page. With three runs, a row noted in each round has 3 × 3 = 9 values in a
 * column, and the table shows their median.
 */
const ROUNDS = 3;
/**
 * One touch that starts a stroke and 39 that move it, so a stroke takes at least 39 × 16 = 624 ms.
 */
const POINTS = 40;
const TOUCH_PERIOD_MS = 16;
const CHANGES = 100;

const EMPTY = 'empty page';
const FULL = 'full page';
const ONE_LAYER = 'full, in its one layer';

/**
 * `evaluate` hands over a single argument, so name and value travel as a pair. Only functions that
 * the page script put on `window.drawingBench` can be called.
 */
const call = (page, name, value) =>
  page.evaluate(([name, value]) => window.drawingBench[name](value), [name, value]);

export const measure = (browser) =>
  withTool(browser, 'tools/bench/drawing_page.ts', (inTool) => measureTool(browser, inTool));

async function measureTool(browser, inTool) {
  const { full, oneLayer } = await loadSamplePages(browser);
  const pages = { [EMPTY]: undefined, [FULL]: full, [ONE_LAYER]: oneLayer };

  const table = {};
  // Keeps each value in a list by row and column, so that runs and rounds add to the same cell
  // until the medians are taken.
  const note = (row, column, value) => {
    table[row] ??= {};
    table[row][column] = [...(table[row][column] ?? []), value];
  };
  // Every run goes through all three pages, so a slow spell of the machine doesn't fall on one
  // column alone.
  for (let run = 0; run < RUNS; run++) {
    for (const [column, pageText] of Object.entries(pages)) {
      await inTool(pageText, async (page, first) => {
        note('navigation until the first stroke is saved, ms', column, first.fromNavigation);
        note('first stroke: pen lifted until saved, ms', column, first.savedMs);
        // Takes back the first stroke before `measureSteps` starts to draw into the existing top
        // layer.
        if (column === ONE_LAYER) await call(page, 'measurePress', testID(':undo-button'));
        await measureSteps(page, column === ONE_LAYER, (row, value) => note(row, column, value));
      });
    }
  }

  // Weighs the page after the strokes, then opens the stored text in a new tool. What the first
  // figure has above the second is held by the session, not by the drawing.
  for (const column of [EMPTY, FULL]) {
    const [changed, stored] = await inTool(pages[column], drawAndWeigh, { isSlow: false });
    note(`memory after ${CHANGES} strokes, MB`, column, changed);
    note(
      'the same drawing opened anew, MB',
      column,
      await inTool(stored, memoryOf, { isSlow: false }),
    );
  }

  return Object.fromEntries(
    Object.entries(table).map(([name, columns]) => {
      const row = Object.fromEntries(
        Object.entries(columns).map(([key, all]) => [key, median(all)]),
      );
      // Rounded to two decimals: 30 ms beside 20 ms gives 1.5. A row whose empty page is missing
      // or 0 gets no ratio, as nothing can be divided by it.
      const times = row[EMPTY] ? Math.round((100 * row[FULL]) / row[EMPTY]) / 100 : undefined;
      return [name, { ...row, ...(times && { 'full / empty': times }) }];
    }),
  );
}

async function measureSteps(page, isInTopLayer, note) {
  const press = (selector) => call(page, 'measurePress', selector);
  const session = await page.context().newCDPSession(page);
  let strokes = 0;
  // Lets the page call back into Node, where the session sends real touches. The counter moves
  // each stroke to a place of its own. A name can be exposed only once in a page, so this function
  // runs once for each.
  await page.exposeFunction('moveFinger', () => moveFinger(session, strokes++));
  const draw = () =>
    page.evaluate(
      (isInTopLayer) => window.drawingBench.measureStroke(isInTopLayer, window.moveFinger),
      isInTopLayer,
    );
  // The first stroke enables the undo button.
  await draw();
  // Undo and redo cancel out, so each round leaves its stroke behind and the next one starts with
  // one more.
  for (let round = 0; round < ROUNDS; round++) {
    const stroke = await draw();
    note('pen lifted until the host has the text, ms', stroke.savedMs);
    note('one plain copy of that text, ms', stroke.copyMs);
    note('JSON.stringify of the same, ms', stroke.plainMs);
    note('longest frame in a stroke, ms', stroke.longestFrameMs);
    note('longest frame after it, ms', stroke.longestFrameAfterMs);
    note('controls rendered by a stroke', stroke.controls);
    note('undo until painted, ms', await press(testID(':undo-button')));
    note('redo until painted, ms', await press(testID(':redo-button')));
  }
  note('page added until painted, ms', await press(testID(':add-page')));
  // Counted after the page was added: with two thumbnails, the new page is "View Page 2". This
  // holds as long as a new page comes last.
  const addedPage = await page.locator('[aria-label^="View Page"]').count();
  const turn = await call(page, 'measureTurn', thumbnail(1));
  note('page turned back until first seen, ms', turn.seenMs);
  note('page turned back until painted, ms', turn.paintedMs);
  // Changes the first page again, or the next turn would leave an unchanged one.
  await draw();
  const leaving = await call(page, 'measureTurn', thumbnail(addedPage));
  note('changed page left until the next is first seen, ms', leaving.seenMs);
  note('changed page left until the next is painted, ms', leaving.paintedMs);
}

/** At the pace of a real one, which doesn't wait for the page. */
async function moveFinger(session, stroke) {
  // Collected instead of awaited one by one, so a busy page can't slow the finger. Waiting for all
  // of them at the end still brings a failed one to light.
  const sent = [];
  const touch = (type, ...touchPoints) =>
    sent.push(session.send('Input.dispatchTouchEvent', { type, touchPoints }));
  // Stroke 0 starts at (120, 150) and ends at x = 471. Each further stroke lies 5 to the right and
  // 30 lower.
  const place = (point) => ({
    x: 120 + 5 * stroke + 9 * point,
    y: 150 + 30 * stroke + 40 * Math.sin(point / 5),
  });
  touch('touchStart', place(0));
  for (let point = 1; point < POINTS; point++) {
    await setTimeout(TOUCH_PERIOD_MS);
    touch('touchMove', place(point));
  }
  touch('touchEnd');
  await Promise.all(sent);
}

const testID = (name) => `[data-testid="${name}"]`;
const thumbnail = (number) => `[aria-label="View Page ${number}"]`;

async function drawAndWeigh(page) {
  await call(page, 'draw', CHANGES);
  // Weighed first, as reading the page parses and writes its whole text and would add to the
  // memory.
  return [await memoryOf(page), await call(page, 'firstPage')];
}

/**
 * Adds the canvas memory of the objects to what `measureMemory` tells, in whole MB of 2^20 bytes.
 */
async function memoryOf(page) {
  const bytes = (await measureMemory(page)) + (await call(page, 'surfaces'));
  return Math.round(bytes / 2 ** 20);
}
