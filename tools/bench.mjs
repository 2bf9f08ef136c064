// Measures speed and memory: npm run bench, or npm run bench NAME for one of the modules in tools/bench/.
// Each exports `measure(browser)`, which answers rows of a table.
// RUNS=1 npm run bench takes each figure once, in place of the median of three.
import { readdir } from 'node:fs/promises';
import { chromium } from 'playwright';
import { ensureChromium, launchOptions } from './chromium.mjs';

const [only] = process.argv.slice(2);
const folder = new URL('./bench/', import.meta.url);
const names = (await readdir(folder))
  .filter((file) => file.endsWith('.mjs'))
  .map((file) => file.replace('.mjs', ''));

const browser = await chromium.launch({
  ...launchOptions(),
  executablePath: await ensureChromium(),
});
try {
  for (const name of names) {
    if (only && name !== only) continue;
    console.log(`\n${name}`);
    const { measure } = await import(new URL(`${name}.mjs`, folder).href);
    const start = performance.now();
    console.table(await measure(browser));
    console.log(`measured in ${Math.round((performance.now() - start) / 1000)} s`);
  }
} finally {
  await browser.close();
}
