// Hundreds of quick steps in the built creative tool: once the undo history is full, nothing more may be kept.
import { withTool } from '../measuring.mjs';

const STEPS_FOR_A_PAGE = 11;
/** The undo history is full from the first on, and each time as long. */
const PAGES = [50, 250];

const call = (page, name, value) =>
  page.evaluate(([name, value]) => window.longUseBench[name](value), [name, value]);

export const measure = (browser) =>
  withTool(browser, 'tools/bench/long_use_page.ts', (inTool) =>
    inTool(undefined, measureSteps, { isSlow: false }),
  );

async function measureSteps(page) {
  await call(page, 'confirmAlerts');
  const table = {};
  let used = 0;
  for (const count of PAGES) {
    await call(page, 'usePages', count - used);
    used = count;
    await page.waitForTimeout(2000);
    table[`memory after ${count * STEPS_FOR_A_PAGE} quick steps, MB`] = await weigh(page);
  }
  return table;
}

/** Of objects, elements and texts, which hold the pictures of pages. The engine compiles more code for a while. */
async function weigh(page) {
  const session = await page.context().newCDPSession(page);
  const chunks = [];
  session.on('HeapProfiler.addHeapSnapshotChunk', ({ chunk }) => chunks.push(chunk));
  await session.send('HeapProfiler.takeHeapSnapshot', { reportProgress: false });
  const { snapshot, nodes } = JSON.parse(chunks.join(''));
  const { node_fields: fields, node_types } = snapshot.meta;
  const [type, size] = ['type', 'self_size'].map((field) => fields.indexOf(field));
  const code = node_types[type].indexOf('code');
  let bytes = 0;
  for (let node = 0; node < nodes.length; node += fields.length) {
    if (nodes[node + type] !== code) bytes += nodes[node + size];
  }
  return Math.round((10 * bytes) / 2 ** 20) / 10;
}
