import { rm } from 'node:fs/promises';
import { resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build } from 'vite';
import { buildConfig, PAGES, projectRoot, SHOWCASES } from './pages.mjs';

/** Writes the pages that the phone app ships, and on demand the showcases beside them, into a fresh folder. */
export async function buildPages({ outDir, withShowcases = false }) {
  await rm(outDir, { recursive: true, force: true });
  for (const page of Object.keys(PAGES)) await build(buildConfig(page, { outDir }));
  if (!withShowcases) return;
  for (const showcase of SHOWCASES)
    await build(buildConfig(showcase, { outDir, isShowcase: true }));
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  await buildPages({ outDir: resolve(projectRoot, 'dist') });
  console.log('The pages are in dist/.');
}
