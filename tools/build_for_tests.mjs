// Builds what the journeys use: the pages as they are shipped but with the stand-in platform's
// settings, the showcases, and the stand-in phone as one script to put before a page's own.
import { resolve } from 'node:path';
import { build } from 'vite';
import { buildPages } from './build.mjs';
import { projectRoot } from './pages.mjs';
import { STAND_IN_SETTINGS } from './stand_in_settings.mjs';

const outDir = resolve(projectRoot, 'build');

Object.assign(process.env, STAND_IN_SETTINGS);
await buildPages({ outDir, withShowcases: true });
await build({
  configFile: false,
  logLevel: 'warn',
  build: {
    outDir,
    emptyOutDir: false,
    minify: false,
    lib: {
      entry: resolve(projectRoot, 'stand_in/phone/install.ts'),
      formats: ['iife'],
      name: 'standInPhone',
      fileName: () => 'phone.js',
    },
  },
});
