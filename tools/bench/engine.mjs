// The canvas engine beside the plain canvas library, on the same page and with a slow processor.
import { bundle, inNewPage, measureMemory, median, RUNS, slowDown } from '../measuring.mjs';

export async function measure(browser) {
  const script = await bundle('tools/bench/engine_page.ts');
  const [full, empty] = await inNewPage(browser, script, (page) =>
    Promise.all([false, true].map((isEmpty) => page.evaluate(`engineBench.makePage(${isEmpty})`))),
  );
  const runs = { plain: [], ours: [], 'ours, empty page': [] };
  // Only a yardstick, and most of its steps take many seconds: once will do.
  runs.plain.push(await runSteps(browser, script, true, full));
  for (let run = 0; run < RUNS; run++) {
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
    await slowDown(page);
    const { times, surfaces } = await page.evaluate(
      ([plain, text]) => window.engineBench.runSteps(plain, text),
      [isPlain, pageText],
    );
    const usedSize = await measureMemory(page);
    return {
      ...Object.fromEntries(
        Object.entries(times).map(([step, rounds]) => [`${step}, ms`, median(rounds)]),
      ),
      'memory, MB': (usedSize + surfaces) / 2 ** 20,
      'of it drawing surfaces, MB': surfaces / 2 ** 20,
    };
  });
}
