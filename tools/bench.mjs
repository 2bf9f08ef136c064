// Measures speed and memory: npm run bench, or npm run bench NAME for one of the modules in tools/bench/.
// Each exports `measure(browser)`, which answers rows of a table.
// RUNS=1 npm run bench takes each figure once, in place of the median of three.
import { readdir } from 'node:fs/promises';
import { chromium } from 'playwright';
import { ensureChromium } from './chromium.mjs';

const [only] = process.argv.slice(2);
const folder = new URL('./bench/', import.meta.url);
const names = (await readdir(folder))
  .filter((file) => file.endsWith('.mjs'))
  .map((file) => file.replace('.mjs', ''));

const browser = await chromium.launch({ executablePath: await ensureChromium() });
try {
  for (const name of names) {
    if (only && name !== only) continue;
    console.log(`\n${name}`);
    const { measure } = await import(new URL(`${name}.mjs`, folder).href);
    console.table(await measure(browser));
  }
} finally {
  await browser.close();
}
