// Drawing on a full page beside drawing on an empty one: the price of a change must not grow with the page.
import { readFile } from 'node:fs/promises';
import { bundle, inNewPage, measureMemory, median, RUNS, slowDown } from '../measuring.mjs';

const ROUNDS = 4;
const CHANGES = 100;

const call = (page, name, value) =>
  page.evaluate(([name, value]) => window.drawingBench[name](value), [name, value]);

export async function measure(browser) {
  const script = await bundle('tools/bench/drawing_page.ts');
  const style = await readFile('pages/bench/drawing.css', 'utf8');
  const onBench = (use) => inNewPage(browser, script, use, { style });
  const [full, empty] = await onBench((page) =>
    Promise.all([false, true].map((isEmpty) => call(page, 'makePage', isEmpty))),
  );

  const times = {};
  for (let run = 0; run < RUNS; run++) {
    await onBench((emptyPage) =>
      onBench(async (fullPage) => {
        const habits = await call(emptyPage, 'open', empty);
        await call(fullPage, 'open', full);
        await slowDown(emptyPage);
        await slowDown(fullPage);
        for (const step of habits.flatMap((steps) => Array(ROUNDS).fill(steps).flat())) {
          times[step] ??= { empty: [], full: [] };
          // One after the other, so that whatever else the machine does slows both down.
          times[step].empty.push(await call(emptyPage, 'measure', step));
          times[step].full.push(await call(fullPage, 'measure', step));
        }
      }),
    );
  }
  const rows = Object.entries(times).map(([step, { empty, full }]) => [
    `${step}, ms`,
    { 'empty page': median(empty), 'full page': median(full) },
  ]);

  const [changed, stored] = await onBench(async (page) => {
    await call(page, 'open', full);
    await call(page, 'draw', CHANGES);
    return [await memoryOf(page), await call(page, 'firstPage')];
  });
  const openedAnew = await onBench(async (page) => {
    await call(page, 'open', stored);
    return memoryOf(page);
  });
  const memory = { 'opened anew': openedAnew, 'full page': changed };
  return Object.fromEntries(
    [...rows, [`memory after ${CHANGES} changes, MB`, memory]].map(([name, row]) => {
      const [base, measured] = Object.values(row);
      return [name, { ...row, times: Math.round((100 * measured) / base) / 100 }];
    }),
  );
}

async function memoryOf(page) {
  const bytes = (await measureMemory(page)) + (await call(page, 'surfaces'));
  return Math.round(bytes / 2 ** 20);
}
