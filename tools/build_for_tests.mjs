// Keeps the build that `npm start` and the journeys use as new as its sources.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { STAND_IN_SETTINGS } from './stand_in_settings.mjs';

const projectRoot = resolve(dirname(fileURLToPath(import.meta.url)), '..');
export const BUILD_FOLDER = join(projectRoot, 'build');

const SOURCES = ['package-lock.json', 'pages', 'src', 'stand_in', 'tools'];
const OTHER_FILES = /\.test\.|[\\/]tools[\\/]bench[\\/]/;
/** Says of which sources and settings the build was made. */
const FINGERPRINT_FILE = 'fingerprint';

/** Builds unless the last build was made of the same sources. */
export default function ensureBuild() {
  const env = { ...process.env, ...STAND_IN_SETTINGS, NODE_ENV: 'production' };
  const fingerprint = takeFingerprint(env);
  if (readFingerprint() === fingerprint) return;
  console.log('Building the pages …');
  // Built aside, so that neither a running phone nor another build meets half of it.
  const folder = `${BUILD_FOLDER}.${process.pid}`;
  try {
    const args = [join(projectRoot, 'tools/build.mjs'), folder];
    const { status } = spawnSync(process.execPath, args, { env, stdio: 'inherit' });
    if (status !== 0) throw new Error('The pages could not be built: see above.');
    writeFileSync(join(folder, FINGERPRINT_FILE), fingerprint);
    rmSync(BUILD_FOLDER, { recursive: true, force: true });
    renameSync(folder, BUILD_FOLDER);
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
}

function readFingerprint() {
  try {
    return readFileSync(join(BUILD_FOLDER, FINGERPRINT_FILE), 'utf8');
  } catch {
    return undefined;
  }
}

function takeFingerprint(env) {
  const files = SOURCES.flatMap((name) => listFiles(join(projectRoot, name)));
  const facts = files
    .filter(({ path }) => !OTHER_FILES.test(path))
    .map(({ path, mtimeMs, size }) => [path, mtimeMs, size]);
  const settings = Object.entries(env).filter(([name]) => name.startsWith('ORVANE_'));
  return createHash('sha256')
    .update(JSON.stringify([facts, settings]))
    .digest('hex');
}

function listFiles(path) {
  const facts = statSync(path);
  if (!facts.isDirectory()) return [{ path, mtimeMs: facts.mtimeMs, size: facts.size }];
  return readdirSync(path).flatMap((name) => listFiles(join(path, name)));
}

if (process.argv[1] === fileURLToPath(import.meta.url)) ensureBuild();
