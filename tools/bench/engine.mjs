// The canvas engine beside the plain canvas library, on the same page and with a slow processor.
import { fileURLToPath } from 'node:url';
import { build } from 'vite';
import { sharedConfig } from '../pages.mjs';

const SLOWED = 4;
const RUNS = Number(process.env.RUNS ?? 5);

export async function measure(browser) {
  const script = await bundle('./engine_page.ts');
  const [full, empty] = await inNewPage(browser, script, (page) =>
    Promise.all([false, true].map((isEmpty) => page.evaluate(`engineBench.makePage(${isEmpty})`))),
  );
  const runs = { plain: [], ours: [], 'ours, empty page': [] };
  for (let run = 0; run < RUNS; run++) {
    runs.plain.push(await runSteps(browser, script, true, full));
    runs.ours.push(await runSteps(browser, script, false, full));
    runs['ours, empty page'].push(await runSteps(browser, script, false, empty));
  }
  return Object.fromEntries(
    Object.keys(runs.ours[0]).map((step) => [
      step,
      Object.fromEntries(
        Object.entries(runs).map(([side, results]) => [side, median(results.map((r) => r[step]))]),
      ),
    ]),
  );
}

async function runSteps(browser, script, isPlain, pageText) {
  return inNewPage(browser, script, async (page) => {
    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
    const { times, surfaces } = await page.evaluate(
      ([plain, text]) => window.engineBench.runSteps(plain, text),
      [isPlain, pageText],
    );
    await session.send('HeapProfiler.collectGarbage');
    const { usedSize } = await session.send('Runtime.getHeapUsage');
    return {
      ...Object.fromEntries(
        Object.entries(times).map(([step, rounds]) => [`${step}, ms`, median(rounds)]),
      ),
      'memory, MB': (usedSize + surfaces) / 2 ** 20,
      'of it drawing surfaces, MB': surfaces / 2 ** 20,
    };
  });
}

async function inNewPage(browser, script, use) {
  const page = await browser.newPage({ viewport: { width: 800, height: 600 } });
  try {
    await page.setContent('<html data-page="creative_tool"><body></body></html>');
    await page.addScriptTag({ content: script });
    return await use(page);
  } finally {
    await page.close();
  }
}

async function bundle(file) {
  const { output } = await build({
    ...sharedConfig({ page: 'creative_tool' }),
    build: {
      write: false,
      rolldownOptions: {
        input: fileURLToPath(new URL(file, import.meta.url)),
        output: { format: 'iife' },
      },
    },
  });
  return output[0].code;
}

function median(values) {
  const middle = values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];
  return Math.round(middle * 10) / 10;
}
