// Runs every check of the project and ends with one line: how many passed, how many failed.
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { ensurePackages } from './packages.mjs';

const projectRoot = resolve(dirname(fileURLToPath(import.meta.url)), '..');
const reports = mkdtempSync(join(tmpdir(), 'orvane-test-'));
/** Far longer than any step takes: whoever waits that long waits for nothing. */
const LONGEST_STEP_MS = 30 * 60_000;

let passed = 0;
let failed = 0;

function run(title, command, args, env = {}) {
  console.log(`\n— ${title}`);
  const { status } = spawnSync(process.execPath, [command, ...args], {
    cwd: projectRoot,
    stdio: 'inherit',
    timeout: LONGEST_STEP_MS,
    env: { ...process.env, ...env },
  });
  return status === 0;
}

function check(title, command, ...args) {
  const isGood = run(title, command, args);
  if (isGood) passed += 1;
  else failed += 1;
  return isGood;
}

/** Adds what a test runner counted. One that broke without a failed test still counts as a failure. */
function addTests(isGood, report, count) {
  let counted = { passed: 0, failed: 0 };
  try {
    counted = count(JSON.parse(readFileSync(join(reports, report), 'utf8')));
  } catch {
    console.error(`The test runner left no report (${report}).`);
  }
  passed += counted.passed;
  failed += isGood ? counted.failed : Math.max(1, counted.failed);
}

try {
  ensurePackages(projectRoot);
  const { ensureChromium } = await import('./chromium.mjs');
  const env = { CHROMIUM: await ensureChromium() };

  check(
    'Formatting and lint',
    'node_modules/@biomejs/biome/bin/biome',
    'check',
    '--error-on-warnings',
  );
  check('Types', 'node_modules/typescript/bin/tsc', '--noEmit');
  const isBuilt = check('Build', 'tools/build_for_tests.mjs');

  const moduleTests = run(
    'Module tests',
    'node_modules/vitest/vitest.mjs',
    [
      'run',
      '--reporter=default',
      '--reporter=json',
      `--outputFile.json=${join(reports, 'modules')}`,
    ],
    env,
  );
  addTests(moduleTests, 'modules', ({ numPassedTests, numFailedTests }) => ({
    passed: numPassedTests,
    failed: numFailedTests,
  }));

  if (isBuilt) {
    const journeys = run(
      'Journeys',
      'node_modules/@playwright/test/cli.js',
      ['test', '--reporter=list,json'],
      { ...env, PLAYWRIGHT_JSON_OUTPUT_NAME: join(reports, 'journeys') },
    );
    addTests(journeys, 'journeys', ({ stats }) => ({
      passed: stats.expected + stats.flaky,
      failed: stats.unexpected,
    }));
  }
} catch (error) {
  console.error(error.message);
  failed += 1;
} finally {
  rmSync(reports, { recursive: true, force: true });
}

console.log(`\n${passed} passed, ${failed} failed`);
process.exitCode = failed === 0 ? 0 : 1;
