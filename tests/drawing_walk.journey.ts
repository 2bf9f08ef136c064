import type { ObjectRecord } from '../src/canvas/engine/page_record';
import { DrawingBench, expect, type Place, test } from './drawing_bench';
import { seededRandom } from './seeded_random';

const SEED = Number(process.env.SEED ?? 1);
const STEPS = Number(process.env.STEPS ?? 1000);

test('a thousand random steps lose nothing, and the canvas shows what the document says', async ({
  bench,
  browser,
}) => {
  test.setTimeout(300_000);
  const faults: string[] = [];
  bench.page.on('pageerror', (error) => faults.push(error.message));
  bench.page.on('console', (line) => line.type() === 'error' && faults.push(line.text()));

  const random = seededRandom(SEED);
  const below = (limit: number) => Math.floor(random() * limit);
  const twin = new DrawingBench(await browser.newPage(), bench.address);
  await bench.open();
  await twin.open();

  /** What each page held after each change, by page id, and which of the changes is the last not undone. */
  const history: Map<string, string[]>[] = [await contents(bench)];
  let at = 0;
  const note = async () => {
    history.splice(++at, Number.POSITIVE_INFINITY, await contents(bench));
  };
  const isEnabled = (testID: string) => bench.page.getByTestId(testID).isEnabled();

  async function stroke(): Promise<Place[]> {
    const { width, height } = await bench.canvasBox();
    let [x, y] = [below(width), below(height)];
    return Array.from({ length: 1 + below(6) }, () => {
      x += below(120) - 60;
      y += below(120) - 60;
      return [Math.min(Math.max(x, 0), width - 1), Math.min(Math.max(y, 0), height - 1)];
    });
  }

  const steps = {
    async draw() {
      const before = history[at]?.get(await currentPageId(bench)) ?? [];
      await bench.press(':pen');
      await bench.draw(...(await stroke()));
      await note();
      const after = history[at]?.get(await currentPageId(bench)) ?? [];
      expect(after.slice(0, -1)).toEqual(before);
    },
    async erase() {
      await bench.press(':eraser');
      await bench.draw(...(await stroke()));
      const before = history[at]?.get(await currentPageId(bench)) ?? [];
      await note();
      const after = history[at]?.get(await currentPageId(bench)) ?? [];
      expect(after.filter((path) => before.includes(path))).toEqual(before);
    },
    async undo() {
      if (!(await isEnabled(':undo'))) return;
      await bench.press(':undo');
      at--;
    },
    async redo() {
      if (!(await isEnabled(':redo'))) return;
      await bench.press(':redo');
      at++;
    },
    async add() {
      await bench.press(':add-page');
      await note();
    },
    async remove() {
      if (!(await isEnabled(':delete-page'))) return;
      await bench.press(':delete-page');
      await note();
    },
    async move() {
      if (!(await isEnabled(':move-page'))) return;
      await bench.press(':move-page');
      await note();
    },
    async choose() {
      await bench.press(`:page-${1 + below(history[at]?.size ?? 1)}`);
    },
    async resize() {
      await bench.page.setViewportSize({ width: 400 + below(900), height: 400 + below(500) });
      await bench.settle();
    },
    async reload() {
      await bench.page.reload();
      await bench.settle();
      history.splice(0, Number.POSITIVE_INFINITY, await contents(bench));
      at = 0;
    },
  };
  const chances: Record<keyof typeof steps, number> = {
    ...{ draw: 40, erase: 8, undo: 16, redo: 10 },
    ...{ add: 4, remove: 3, move: 3, choose: 12, resize: 2, reload: 2 },
  };
  const bag = Object.entries(chances).flatMap(([name, chance]) =>
    Array<keyof typeof steps>(chance).fill(name as keyof typeof steps),
  );

  for (let step = 1; step <= STEPS; step++) {
    const name = bag[below(bag.length)] as keyof typeof steps;
    await test.step(`${step}: ${name}`, async () => {
      await steps[name]();
      expect([...(await contents(bench))]).toEqual([...(history[at] ?? [])]);
      if (step % 20 === 0) await compareWithTwin(bench, twin);
      expect(faults).toEqual([]);
    });
  }
});

function currentPageId({ page }: DrawingBench): Promise<string> {
  return page.evaluate(() => window.bench.pages()[window.bench.currentPageIndex()]?.id ?? '');
}

/** The strokes of each page and what was erased, in their order, by the page's id. */
async function contents(bench: DrawingBench): Promise<Map<string, string[]>> {
  const pages = await bench.pages();
  return new Map(pages.map(({ id, fabricData }) => [id as string, pathsIn(fabricData.objects)]));
}

function pathsIn(records: ObjectRecord[]): string[] {
  return records.flatMap((record) => [
    ...(record.type === 'path' ? [JSON.stringify(record.path)] : []),
    ...pathsIn(record.objects ?? []),
    ...pathsIn(record.clipPath ? [record.clipPath] : []).map((path) => `erased ${path}`),
  ]);
}

/** A page that is opened for the first time can't show anything that is not in its record. */
async function compareWithTwin(bench: DrawingBench, twin: DrawingBench): Promise<void> {
  await bench.settle();
  const picture = await bench.look();
  const pages = await bench.pages();
  const index = await bench.page.evaluate(() => window.bench.currentPageIndex());
  await twin.page.setViewportSize(bench.page.viewportSize() ?? { width: 0, height: 0 });
  await twin.page.evaluate((stored) => window.bench.open(stored), pages.slice(index, index + 1));
  await twin.settle();
  expect(await twin.differenceTo(picture)).toBeLessThan(0.001);
}
