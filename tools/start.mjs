// Starts the stand-in phone with the built pages, or for `npm run dev` with the working tree's modules one by one.
import { tmpdir } from 'node:os';
import { dirname, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { ensurePackages } from './packages.mjs';

const USUAL_PORT = 7999;
/** The phone's autosave outlasts a restart, so the files that it names have to as well. */
const phoneFolder = resolve(tmpdir(), 'orvane_stand_in_phone');

ensurePackages(resolve(dirname(fileURLToPath(import.meta.url)), '..'));
const { PHONE_PAGE, projectRoot } = await import('./pages.mjs');
const port = Number(process.env.PORT ?? USUAL_PORT);
try {
  const { startPhone } = process.argv.includes('dev')
    ? await import('./development.mjs')
    : await loadBuiltPhone();
  const { origin } = await startPhone({ port, phoneFolder });
  console.log(`\n  The phone is at ${origin}${PHONE_PAGE}\n`);
} catch (error) {
  const isTaken = error.code === 'EADDRINUSE';
  console.error(isTaken ? `Port ${port} is taken: name another one in the setting PORT.` : error);
  process.exit(1);
}

async function loadBuiltPhone() {
  const { default: ensureBuild } = await import('./build_for_tests.mjs');
  ensureBuild();
  const { runnerImport } = await import('vite');
  const file = resolve(projectRoot, 'tools/built_phone.ts');
  return (await runnerImport(file, { configFile: false, root: projectRoot })).module;
}
