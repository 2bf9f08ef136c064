// Writes the pages that the phone app ships into dist/. Into a folder that is named it writes the showcases
// and the stand-in phone as well.
import { rm, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { build } from 'vite';
import { buildConfig, bundle, PAGES, phonePageConfig, projectRoot, SHOWCASES } from './pages.mjs';

const [folder] = process.argv.slice(2);
const outDir = resolve(projectRoot, folder ?? 'dist');

await rm(outDir, { recursive: true, force: true });
await Promise.all(Object.keys(PAGES).map((page) => build(buildConfig(page, { outDir }))));
if (folder) {
  await Promise.all([
    ...SHOWCASES.map((page) => build(buildConfig(page, { outDir, isShowcase: true }))),
    build(phonePageConfig(outDir)),
    // The host, for whoever puts it before a page's own scripts.
    bundle('stand_in/phone/install.ts').then((code) => writeFile(join(outDir, 'phone.js'), code)),
  ]);
} else {
  console.log('The pages are in dist/.');
}
