// What the measurements in tools/bench/ share.
import { resolve } from 'node:path';
import { build } from 'vite';
import { projectRoot, sharedConfig } from './pages.mjs';

export const RUNS = Number(process.env.RUNS ?? 5);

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

/** Builds one script of the project for a page. */
export async function bundle(file) {
  const { output } = await build({
    ...sharedConfig({ page: 'creative_tool' }),
    build: {
      write: false,
      assetsInlineLimit: Number.POSITIVE_INFINITY,
      rolldownOptions: {
        input: resolve(projectRoot, file),
        output: { format: 'iife' },
      },
    },
  });
  return output[0].code;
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
