// How the pages are built and served: one place for the build, the development server and the tests.
import { dirname, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import { build } from 'vite';
import { classicScripts } from './classic_scripts.mjs';
import { fetchBeforeImport } from './fetch_before_import.mjs';
import { licenseNotices } from './licenses.mjs';

export const projectRoot = resolve(dirname(fileURLToPath(import.meta.url)), '..');

/** Android pages are loaded from a file address, where only classic scripts run. */
export const PAGES = {
  one_up: { classicScript: true },
  creative_tool: { classicScript: true },
  messaging: { classicScript: false },
};

/** Development pages that show parts of the programs alone. They are never shipped. */
export const SHOWCASES = ['library', 'webapp'];

/** The stand-ins lie beside the pages' folder, which is the root of their addresses. */
export const STAND_IN_ALIAS = { '/stand_in': resolve(projectRoot, 'stand_in') };

/** The oldest web view with all that the pages call; `lib` in tsconfig.json holds them to it. */
const OLDEST_WEB_VIEW = 'chrome93';

/** Outside a build of one page, the page's own mark says which it is. */
const PAGE_READ_FROM_DOCUMENT = 'document.documentElement.dataset.page';

export function sharedConfig({ page } = {}) {
  return {
    configFile: false,
    root: resolve(projectRoot, 'pages'),
    base: './',
    envPrefix: 'ORVANE_',
    logLevel: 'warn',
    resolve: { alias: { '/src': resolve(projectRoot, 'src') } },
    define: { __PAGE__: page ? JSON.stringify(page) : PAGE_READ_FROM_DOCUMENT },
    plugins: [react(), emptyParentDomain()],
  };
}

/** A setting that is not given would otherwise stay in the page as its placeholder. */
function emptyParentDomain() {
  return {
    name: 'empty-parent-domain',
    config: () =>
      process.env.ORVANE_PARENT_DOMAIN
        ? {}
        : { define: { 'import.meta.env.ORVANE_PARENT_DOMAIN': '""' } },
  };
}

/** Builds one script of the project for a page. */
export async function bundle(file, page = 'creative_tool') {
  const { output } = await build({
    ...sharedConfig({ page }),
    build: {
      write: false,
      target: OLDEST_WEB_VIEW,
      assetsInlineLimit: Number.POSITIVE_INFINITY,
      rolldownOptions: {
        checks: { emptyImportMeta: false },
        input: resolve(projectRoot, file),
        output: { format: 'iife', codeSplitting: false },
      },
    },
  });
  return output[0].code;
}

/** The page around the stand-in phone. Every address that names no file is the messaging page's. */
export const PHONE_PAGE = '/phone.html';

export function phonePageConfig(outDir) {
  const root = resolve(projectRoot, 'stand_in/phone');
  const shared = sharedConfig();
  return {
    ...shared,
    root,
    base: '/',
    resolve: { alias: { ...shared.resolve.alias, ...STAND_IN_ALIAS } },
    build: {
      outDir,
      emptyOutDir: false,
      assetsDir: 'phone',
      rolldownOptions: { input: resolve(root, 'phone.html') },
    },
  };
}

const MP3_WORKER = 'messaging/wav_to_mp3.js';

/** The web app turns voices into MP3 in a worker, whose script the page names in a link. */
function mp3Worker() {
  return {
    name: 'mp3-worker',
    async buildStart() {
      const source = await bundle('src/creative_tools/recording/mp3/worker.ts', 'messaging');
      this.emitFile({ type: 'asset', fileName: MP3_WORKER, source });
    },
    transformIndexHtml: () => [
      {
        tag: 'link',
        attrs: { rel: 'orvane-wav-to-mp3', href: `/${MP3_WORKER}` },
        injectTo: 'head',
      },
    ],
  };
}

export function buildConfig(name, { outDir, isShowcase = false }) {
  const isClassic = !isShowcase && PAGES[name].classicScript;
  const page = isShowcase ? undefined : name;
  const shared = sharedConfig({ page });
  return {
    ...shared,
    // The messaging page is served under deep addresses too, such as "/c/conversation.1".
    base: isClassic ? './' : '/',
    plugins: [
      ...shared.plugins,
      isClassic && classicScripts(),
      page === 'messaging' && fetchBeforeImport(/\/web_(drawing_tool|camera)-/),
      page === 'messaging' && mp3Worker(),
      page && licenseNotices(page),
    ],
    build: {
      outDir,
      emptyOutDir: false,
      target: OLDEST_WEB_VIEW,
      modulePreload: { polyfill: false },
      // Otherwise the script of a classic page would carry its style sheet.
      cssCodeSplit: !isClassic,
      chunkSizeWarningLimit: Number.POSITIVE_INFINITY,
      // A page at a file address may not fetch fonts and other files of its own. Elsewhere small files stand in
      // the program, except the pictures that are to be served.
      assetsInlineLimit: isClassic
        ? Number.POSITIVE_INFINITY
        : (file) => (file.includes('/pictures/served/') ? false : undefined),
      rolldownOptions: {
        ...(isClassic ? { checks: { emptyImportMeta: false } } : {}),
        input: resolve(projectRoot, 'pages', isShowcase ? 'showcase' : '', `${name}.html`),
        // The library's modules, and those for dates, only define things: what a page doesn't use of them stays out of it.
        treeshake: {
          moduleSideEffects: [
            { test: /\/src\/library\/.*\.tsx?$/, sideEffects: false },
            { test: /\/date_lib\.ts$|\/dayjs\//, sideEffects: false },
          ],
        },
        output: {
          ...(isClassic ? { format: 'cjs' } : {}),
          entryFileNames: isClassic ? '[name].js' : `${name}/[name]-[hash].js`,
          chunkFileNames: isClassic ? '[name].js' : `${name}/[name]-[hash].js`,
          assetFileNames: isClassic ? `${name}[extname]` : `${name}/[name]-[hash][extname]`,
        },
      },
    },
  };
}
