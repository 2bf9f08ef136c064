// Draws the pictures of the post that the stand-in phone shows. Run it only to change them.
import { writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { chromium } from 'playwright';
import { build } from 'vite';
import { findChromium } from './chromium.mjs';

const outDir = resolve(import.meta.dirname, '../stand_in/platform/media');

/**
 * The bundle stays in memory: `write: false` returns it in `output`, and the endless inline limit
 * puts assets into it as data URLs, since the blank page below has no server to fetch files from.
 */
const { output } = await build({
  configFile: false,
  logLevel: 'warn',
  build: {
    write: false,
    assetsInlineLimit: Number.POSITIVE_INFINITY,
    rolldownOptions: { input: resolve(import.meta.dirname, 'sample_post/pages.js') },
  },
});
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage();
for (const { type, code, source } of output) {
  if (type === 'chunk') await page.addScriptTag({ content: code, type: 'module' });
  else await page.addStyleTag({ content: String(source) });
}
const pictures = await page.evaluate(() => window.drawPages());
await browser.close();
for (const [index, picture] of pictures.entries()) {
  // Entries count from 0, so the first picture becomes garden_1.jpg; 'base64' turns the page's
  // text back into bytes.
  writeFileSync(resolve(outDir, `garden_${index + 1}.jpg`), picture, 'base64');
}
