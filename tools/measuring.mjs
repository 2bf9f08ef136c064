// What the measurements in tools/bench/ share.
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build } from 'vite';
import { buildConfig, bundle } from './pages.mjs';

export { bundle };

const TABLET = { viewport: { width: 800, height: 600 }, hasTouch: true };

export const RUNS = Number(process.env.RUNS ?? 3);

/** As slow as the phones that many children have. */
export async function slowDown(page) {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
}

/** Bytes that the page's scripts hold. */
export async function measureMemory(page) {
  const session = await page.context().newCDPSession(page);
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  return usedSize;
}

/** Runs a script in a page of its own. */
export async function inNewPage(browser, script, use) {
  const page = await browser.newPage({ viewport: { width: 800, height: 600 } });
  try {
    await page.setContent('<html data-page="creative_tool"><div id="root"></div></html>');
    page.on('pageerror', (error) => console.error(error));
    await page.addScriptTag({ content: script });
    return await use(page);
  } finally {
    await page.close();
  }
}

let samplePages;

/** The texts of the pages of bench/sample_page.ts, made once for all measurements. */
export async function loadSamplePages(browser) {
  samplePages ??= await inNewPage(browser, await bundle('tools/bench/sample_page.ts'), (page) =>
    page.evaluate(async () => ({
      full: await window.samplePages.makePage(false),
      oneLayer: window.samplePages.makePageOfOneLayer(),
    })),
  );
  return samplePages;
}

/**
 * Builds the creative tool, and gives `use` a way to open it on a page of some content, with a first
 * stroke drawn. `file` runs before the tool's own script, and is or imports bench/drawing_page.ts.
 */
export async function withTool(browser, file, use) {
  const folder = await mkdtemp(join(tmpdir(), 'drawing-bench-'));
  try {
    await build(buildConfig('creative_tool', { outDir: folder }));
    const address = pathToFileURL(join(folder, 'creative_tool.html')).href;
    return await use(toolOpener(browser, address, await bundle(file)));
  } finally {
    await rm(folder, { recursive: true });
  }
}

function toolOpener(browser, address, script) {
  return async (pageText, use, { isSlow = true, ...screen } = {}) => {
    const page = await browser.newPage({ ...TABLET, ...screen });
    try {
      page.on('pageerror', (error) => console.error(error));
      await page.addInitScript(`${script}; drawingBench.playHost(${JSON.stringify(pageText)})`);
      if (isSlow) await slowDown(page);
      await page.goto(address, { waitUntil: 'commit' });
      return await use(page, await page.evaluate(() => window.drawingBench.drawFirstStroke()));
    } finally {
      await page.close();
    }
  };
}

export function median(values) {
  const middle = values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];
  return Math.round(middle * 10) / 10;
}

/** The value that this part of all values does not exceed. */
export const share = (values, part) =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length * part)];

/** How long each frame took during a gesture, the longest last. */
export async function timeFrames(page, gesture) {
  const frames = await page.evaluateHandle(() => {
    const record = { times: [], isRunning: true };
    let last;
    requestAnimationFrame(function next(now) {
      if (last) record.times.push(now - last);
      last = now;
      if (record.isRunning) requestAnimationFrame(next);
    });
    return record;
  });
  await gesture();
  const times = await frames.evaluate((record) => {
    record.isRunning = false;
    return record.times;
  });
  return times.toSorted((a, b) => a - b);
}
