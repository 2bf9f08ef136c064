/*
 * Takes the drawing tool through a seeded row of random actions and checks after each that its
 * pages still match a model kept in the test. The model is `history`, a list of page contents, and
 * `at`, the index of the entry that should be on the canvas: a change appends an entry, undo and
 * redo only move the index, and a restart leaves just the current entry. At intervals the picture
 * is also compared with a second tool that is loaded from the record alone. The pages that
 * `finish` hands over are held against the model as well.
 */
import type { DrawingPage } from '../../src/canvas/document/drawing_page';
import type { ObjectRecord } from '../../src/canvas/engine/base/page_record';
import { seededRandom } from '../seeded_random';
import { expect, type Place, Tool, test } from './tool';

/** Another walk: SEED=2 STEPS=1000 npx playwright test drawing_walk */
const SEED = Number(process.env.SEED ?? 1);
const STEPS = Number(process.env.STEPS ?? 120);
const STEPS_BETWEEN_LOOKS = 20;

/** So many thumbnails are in sight in the lowest window. */
const MAX_PAGES = 4;

/** The strokes of each page and what was erased. */
type Contents = [pageId: string, paths: string[]][];

test('random steps and restarts lose nothing, and the canvas shows what the host has saved', async ({
  tool,
  otherPhone,
}) => {
  // The limit grows with the walk, by three seconds a step: 120 steps get 360 seconds, and a
  // longer walk doesn't run into a fixed timeout.
  test.setTimeout(3000 * STEPS);
  const { page } = tool;
  const faults: string[] = [];
  // The listeners only collect. The list is checked inside each step, so a fault is reported under
  // the step in which it came up.
  page.on('pageerror', ({ message }) => faults.push(message));
  page.on('console', (line) => {
    const isFault = line.type() === 'error' && !line.location().url.endsWith('favicon.ico');
    if (isFault) faults.push(line.text());
  });
  const twin = new Tool(await otherPhone());
  await Promise.all([tool.open(), twin.open()]);

  const random = seededRandom(SEED);
  // All random choices draw on this one generator, so the order of the calls is part of the walk:
  // one more call shifts every later choice for the same seed.
  const below = (limit: number) => Math.floor(random() * limit);

  /** The document after each change, and which of the changes is the last that was not undone. */
  const history = [await contentsOf(tool)];
  let at = 0;
  const pageCount = () => history[at]?.length ?? 0;
  const change = async (act: () => Promise<unknown>) => {
    await act();
    await tool.settle();
    // Drops what could still be redone and appends the new contents. With three entries and `at`
    // 0, `at` becomes 1, entries 1 and 2 go, and the new entry takes index 1.
    history.splice(++at, history.length, await contentsOf(tool));
  };
  // A dispatched event reaches a disabled or covered button too, which is why `pressIfEnabled`
  // asks first.
  const press = (testID: string) => page.getByTestId(testID).dispatchEvent('click');
  // Tells whether it pressed, so that undo and redo move `at` only if the tool offered them.
  const pressIfEnabled = async (testID: string) => {
    const isEnabled = await page.getByTestId(testID).isEnabled();
    if (isEnabled) await press(testID);
    return isEnabled;
  };
  const drawWith = async (penKey: 'm' | 'e') => {
    const { width, height } = await tool.canvasBox();
    let [x, y] = [below(width), below(height)];
    // A stroke has 1 to 12 points. Each lies -60 to 59 pixels from the one before in both
    // directions and is held within the canvas, so that no point falls on the tools around it.
    const stroke = Array.from({ length: 1 + below(12) }, (): Place => {
      x = Math.min(Math.max(x + below(120) - 60, 0), width - 1);
      y = Math.min(Math.max(y + below(120) - 60, 0), height - 1);
      return [x, y];
    });
    await page.keyboard.press(penKey);
    const before = history[at] as Contents;
    await change(() => tool.scribble(stroke));
    // Pages can be matched by index because drawing neither adds nor moves one. New entries are
    // allowed, but none that was there before may vanish.
    for (const [index, [, paths]] of (history[at] as Contents).entries()) {
      expect(paths).toEqual(expect.arrayContaining(before[index]?.[1] ?? []));
    }
    // The eraser adds no stroke of its own: its path is found under a `clipPath`, gets the prefix
    // `erased` and is not counted.
    expect(countStrokes(history[at]) - countStrokes(before)).toBe(penKey === 'm' ? 1 : 0);
  };
  // Takes any page but the last, which has nothing below it: of 4 pages, numbers 1 to 3 can be
  // drawn. The mouse is pressed where it already is, so this relies on `goToPage` leaving it on
  // the thumbnail.
  const dragPageDown = async (number: number) => {
    await tool.goToPage(number);
    const { x = 0, y = 0, height = 0 } = (await tool.thumbnail(number).boundingBox()) ?? {};
    await page.mouse.down();
    await page.mouse.move(x + 20, y + 15 + 1.3 * height, { steps: 4 });
    await tool.settle();
    await page.mouse.up();
  };

  /** Each with how often it is taken. */
  const steps: Record<string, [chance: number, take: () => unknown]> = {
    draw: [38, () => drawWith('m')],
    erase: [8, () => drawWith('e')],
    undo: [16, async () => (await pressIfEnabled(':undo-button')) && at--],
    redo: [10, async () => (await pressIfEnabled(':redo-button')) && at++],
    'add a page': [3, () => pageCount() < MAX_PAGES && change(() => press(':add-page'))],
    'duplicate the page': [
      2,
      () => pageCount() < MAX_PAGES && change(() => page.keyboard.press('Control+Shift+d')),
    ],
    'delete the page': [
      3,
      () => pageCount() > 1 && change(() => tool.usePageMenu(':page-delete-button')),
    ],
    'move a page': [
      3,
      () => pageCount() > 1 && change(() => dragPageDown(1 + below(pageCount() - 1))),
    ],
    'choose a page': [12, () => tool.goToPage(1 + below(pageCount()))],
    'resize the window': [
      2,
      () => page.setViewportSize({ width: 520 + below(780), height: 520 + below(380) }),
    ],
    restart: [
      3,
      async () => {
        await tool.restart();
        // `history[at]` is read before the list is emptied, so `at` may be reset only afterwards.
        // An undo that the tool still offered after a restart would take `at` to -1 and fail the
        // comparison.
        history.splice(0, history.length, history[at] as Contents);
        at = 0;
      },
    ],
  };
  // Each name is in the bag as often as its chance says. The chances add up to 100, so they can be
  // read as percentages.
  const bag = Object.entries(steps).flatMap(([name, [chance]]) => Array<string>(chance).fill(name));

  for (let step = 1; step <= STEPS; step++) {
    const name = bag[below(bag.length)] as string;
    await test.step(`${step}: ${name}`, async () => {
      await steps[name]?.[1]();
      await tool.settle();
      expect(await contentsOf(tool)).toEqual(history[at]);
      if (step % STEPS_BETWEEN_LOOKS === 0) await compareWithTwin(tool, twin);
      expect(faults).toEqual([]);
    });
  }

  const { sortedPageIds, pages } = await tool.finish();
  // The pages come keyed by id and their order comes separately, so the list is put together again
  // before it is compared.
  const uploaded = sortedPageIds.map((id) => ({ id, ...pages[id] }) as DrawingPage);
  expect(toContents(uploaded)).toEqual(history[at]);
});

const contentsOf = async (tool: Tool) => toContents(await tool.pages());

/** A path is known by its beginning. */
function toContents(pages: DrawingPage[]): Contents {
  // Goes down through groups and clip paths alike. A path within a `clipPath` gets the prefix
  // `erased` once for each such level, so an erasure counts as a difference between pages but not
  // as a stroke.
  const pathsIn = (records: ObjectRecord[]): string[] =>
    records.flatMap(({ type, path, objects = [], clipPath }) => [
      ...(type === 'path' ? [String(path).slice(0, 60)] : []),
      ...pathsIn(objects),
      ...pathsIn(clipPath ? [clipPath] : []).map((erased) => `erased ${erased}`),
    ]);
  return pages.map(({ id, fabricData }) => [id as string, pathsIn(fabricData.objects)]);
}

function countStrokes(contents: Contents = []): number {
  return contents.flatMap(([, paths]) => paths.filter((path) => !path.startsWith('erased'))).length;
}

/** A tool that is opened for the first time can't show anything that is not in the record. */
async function compareWithTwin(tool: Tool, twin: Tool): Promise<void> {
  const [picture, fabricData] = [await tool.look(), await tool.record()];
  const [first] = await tool.pages();
  // The walk resizes its own window, so the twin has to take over the size before the two pictures
  // can be compared.
  await twin.page.setViewportSize(tool.page.viewportSize() ?? { width: 0, height: 0 });
  await twin.resume([{ ...(first as DrawingPage), fabricData }]);
  expect(await twin.differenceTo(picture)).toBeLessThan(0.001);
}
