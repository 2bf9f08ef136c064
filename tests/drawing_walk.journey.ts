/*
 * Takes a seeded random walk through the drawing tool and checks it against a simple model. The
 * model is a list of document contents with an index into it, which moves as undo and redo do.
 * After each step the document must equal the entry at that index. Every 20th step a second
 * browser page opens the current page from its record alone, and both pictures must agree.
 */
import type { ObjectRecord } from '../src/canvas/engine/base/page_record';
import { DrawingBench, expect, type Place, test } from './drawing_bench';
import { seededRandom } from './seeded_random';

/** Another walk: SEED=2 npx playwright test drawing_walk */
const SEED = Number(process.env.SEED ?? 1);
const STEPS = 1000;

/** The strokes of each page and what was erased. */
type Contents = [pageId: string, paths: string[]][];

test('a thousand random steps lose nothing, and the canvas shows what the document says', async ({
  bench,
  browser,
}) => {
  test.setTimeout(900_000);
  const faults: string[] = [];
  bench.page.on('pageerror', ({ message }) => faults.push(message));
  bench.page.on('console', (line) => line.type() === 'error' && faults.push(line.text()));
  // A page from browser.newPage has a browser context of its own, so the twin shares no storage
  // with the bench.
  const twin = new DrawingBench(await browser.newPage(), bench.address);
  await bench.open();
  await twin.open();

  // Every random choice draws from this one generator. One more or one fewer call to below changes
  // all later steps of a given seed.
  const random = seededRandom(SEED);
  const below = (limit: number) => Math.floor(random() * limit);

  /** The document after each change, and which of the changes is the last that was not undone. */
  const history = [await contentsOf(bench)];
  let at = 0;
  const noteChange = async () => {
    // A change after an undo drops what could have been redone. With five entries and at = 2, at
    // becomes 3, entries 3 and 4 go, and four remain.
    history.splice(++at, history.length, await contentsOf(bench));
  };
  const pressIfEnabled = async (testID: string) => {
    const isEnabled = await bench.page.getByTestId(testID).isEnabled();
    if (isEnabled) await bench.press(testID);
    return isEnabled;
  };
  const changePages = async (testID: string) => {
    if (await pressIfEnabled(testID)) await noteChange();
  };
  const drawWith = async (tool: ':pen' | ':eraser') => {
    const { width, height } = await bench.canvasBox();
    let [x, y] = [below(width), below(height)];
    const stroke = Array.from({ length: 1 + below(12) }, (): Place => {
      // Each move is between -60 and 59 pixels and is held inside the canvas: from x = 30, a move
      // of -55 ends at 0 and not at -25.
      x = Math.min(Math.max(x + below(120) - 60, 0), width - 1);
      y = Math.min(Math.max(y + below(120) - 60, 0), height - 1);
      return [x, y];
    });
    await bench.press(tool);
    await bench.scribble(stroke);
    // Must be read before noteChange, which moves the index on.
    const before = history[at] as Contents;
    await noteChange();
    // Earlier paths must all still be there, page by page. An eraser may only add entries marked
    // as erased, so the count of strokes grows by one for the pen and by none for the eraser.
    for (const [index, [, paths]] of (history[at] as Contents).entries()) {
      expect(paths).toEqual(expect.arrayContaining(before[index]?.[1] ?? []));
    }
    expect(countStrokes(history[at]) - countStrokes(before)).toBe(tool === ':pen' ? 1 : 0);
  };

  const steps: Record<string, () => Promise<unknown>> = {
    draw: () => drawWith(':pen'),
    erase: () => drawWith(':eraser'),
    // The index moves only if the button was enabled and pressed, so it can't leave the list while
    // the tool and the model agree.
    undo: async () => (await pressIfEnabled(':undo')) && at--,
    redo: async () => (await pressIfEnabled(':redo')) && at++,
    'add a page': () => changePages(':add-page'),
    'delete the page': () => changePages(':delete-page'),
    'move the page': () => changePages(':move-page'),
    'choose a page': () => bench.press(`:page-${1 + below(history[at]?.length ?? 1)}`),
    'resize the window': async () => {
      await bench.page.setViewportSize({ width: 400 + below(900), height: 400 + below(500) });
      await bench.settle();
    },
    reload: async () => {
      await bench.page.reload();
      await bench.settle();
      // The undo steps end with a reload, so only the current contents stay, as entry 0.
      history.splice(0, history.length, history[at] as Contents);
      at = 0;
    },
  };
  /** How often each is taken, in the same order. */
  const chances = [40, 8, 16, 10, 4, 3, 3, 12, 2, 2];
  // Each name is put in as often as its chance says. The chances add up to 100, so each is a
  // percentage; a step without one is never taken.
  const bag = Object.keys(steps).flatMap((name, index) =>
    Array<string>(chances[index] ?? 0).fill(name),
  );

  for (let step = 1; step <= STEPS; step++) {
    const name = bag[below(bag.length)] as string;
    await test.step(`${step}: ${name}`, async () => {
      await steps[name]?.();
      expect(await contentsOf(bench)).toEqual(history[at]);
      if (step % 20 === 0) await compareWithTwin(bench, twin);
      expect(faults).toEqual([]);
    });
  }
});

/** A path is known by its beginning. */
function contentsOf({ page }: DrawingBench): Promise<Contents> {
  return page.evaluate(() => {
    // Declared in here because the function runs in the browser and can't reach helpers of the
    // test. Paths inside a clipPath are what an eraser left, and get a prefix that countStrokes
    // leaves out.
    const pathsIn = (records: ObjectRecord[]): string[] =>
      records.flatMap(({ type, path, objects = [], clipPath }) => [
        ...(type === 'path' ? [String(path).slice(0, 60)] : []),
        ...pathsIn(objects),
        ...pathsIn(clipPath ? [clipPath] : []).map((erased) => `erased ${erased}`),
      ]);
    return window.bench
      .pages()
      .map(({ id, fabricData }) => [id as string, pathsIn(fabricData.objects)]);
  });
}

function countStrokes(contents: Contents = []): number {
  return contents.flatMap(([, paths]) => paths.filter((path) => !path.startsWith('erased'))).length;
}

/** A page that is opened for the first time can't show anything that is not in its record. */
async function compareWithTwin(bench: DrawingBench, twin: DrawingBench): Promise<void> {
  await bench.settle();
  const picture = await bench.look();
  const pages = await bench.pages();
  const index = await bench.page.evaluate(() => window.bench.currentPageIndex());
  await twin.page.setViewportSize(bench.page.viewportSize() ?? { width: 0, height: 0 });
  // The slice holds just the page that is open in the bench.
  await twin.page.evaluate((stored) => window.bench.open(stored), pages.slice(index, index + 1));
  await twin.settle();
  expect(await twin.differenceTo(picture)).toBeLessThan(0.001);
}
