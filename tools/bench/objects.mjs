// Dragging a picture and typing in a label in the built creative tool: a full page must give the frames of an empty one.
import { loadSamplePages, median, RUNS, slowDown, withTool } from '../measuring.mjs';

const GESTURES = { dragPicture: 'dragging a picture', typeInLabel: 'typing in a label' };

export async function measure(browser) {
  const { full } = await loadSamplePages(browser);
  const table = {};
  const note = (row, column, value) => {
    table[row] ??= { empty: [], full: [] };
    table[row][column].push(value);
  };
  await withTool(browser, 'tools/bench/objects_page.ts', async (inTool) => {
    for (let run = 0; run < RUNS; run++) {
      for (const [column, pageText] of Object.entries({ empty: undefined, full })) {
        const measureGestures = async (page) => {
          await slowDown(page);
          for (const [gesture, name] of Object.entries(GESTURES)) {
            const frames = await page.evaluate((each) => window.objectsBench[each](), gesture);
            const total = frames.reduce((sum, frame) => sum + frame);
            note(`${name}: mean frame, ms`, column, total / frames.length);
            note(`${name}: longest frame, ms`, column, Math.max(...frames));
          }
        };
        // How long the page takes to open is not measured here.
        await inTool(pageText, measureGestures, { isSlow: false });
      }
    }
  });
  return Object.fromEntries(
    Object.entries(table).map(([name, times]) => {
      const [empty, full] = [median(times.empty), median(times.full)];
      const ratio = Math.round((100 * full) / empty) / 100;
      return [name, { 'empty page': empty, 'full page': full, 'full / empty': ratio }];
    }),
  );
}
