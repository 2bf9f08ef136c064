// Runs every check of the project, or only the test files and journeys that are named. It ends with what
// failed, and then with one line of counts.
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { ensurePackages } from './packages.mjs';
import { readJourneysReport, readModulesReport } from './test_reports.mjs';

const projectRoot = resolve(dirname(fileURLToPath(import.meta.url)), '..');
const reports = mkdtempSync(join(tmpdir(), 'orvane-test-'));
/** Far longer than any step takes: whoever waits that long waits for nothing. */
const LONGEST_STEP_MS = 30 * 60_000;

const named = process.argv.slice(2);
const runsAll = named.length === 0;
/** Journeys are all that lies in tests/ and runs by itself. */
const namedJourneys = named.filter((file) => /(^|[\\/])tests[\\/]/.test(file));
const namedTests = named.filter((file) => !namedJourneys.includes(file));

let passed = 0;
/** Repeated at the end, since often only the end of a long log is kept. */
const failures = [];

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
  else failures.push(title);
  return isGood;
}

/** Adds what a test runner counted. One that broke without a failed test still counts as a failure. */
function addTests(isGood, report, read) {
  let counted = { passed: 0, failures: [] };
  try {
    counted = read(JSON.parse(readFileSync(join(reports, report), 'utf8')));
  } catch {
    console.error(`The test runner left no report (${report}).`);
  }
  passed += counted.passed;
  failures.push(...counted.failures);
  if (!isGood && counted.failures.length === 0) {
    failures.push(`The runner of the ${report} failed outside any test`);
  }
}

try {
  ensurePackages(projectRoot);
  const { ensureChromium } = await import('./chromium.mjs');
  const env = { CHROMIUM: await ensureChromium() };

  let isBuilt = true;
  if (runsAll) {
    check(
      'Formatting and lint',
      'node_modules/@biomejs/biome/bin/biome',
      'check',
      '--error-on-warnings',
    );
    check('Types', 'node_modules/typescript/bin/tsc', '--noEmit');
    isBuilt = check('Build', 'tools/build_for_tests.mjs');
  }

  if (runsAll || namedTests.length > 0) {
    const moduleTests = run(
      'Module tests',
      'node_modules/vitest/vitest.mjs',
      [
        'run',
        '--reporter=default',
        '--reporter=json',
        `--outputFile.json=${join(reports, 'modules')}`,
        ...namedTests,
      ],
      env,
    );
    addTests(moduleTests, 'modules', readModulesReport);
  }

  if (isBuilt && (runsAll || namedJourneys.length > 0)) {
    const journeys = run(
      'Journeys',
      'node_modules/@playwright/test/cli.js',
      ['test', '--reporter=list,json', ...namedJourneys],
      { ...env, PLAYWRIGHT_JSON_OUTPUT_NAME: join(reports, 'journeys') },
    );
    addTests(journeys, 'journeys', readJourneysReport);
  }
} catch (error) {
  failures.push(error.message);
} finally {
  rmSync(reports, { recursive: true, force: true });
}

for (const failure of failures) console.log(`\nFAILED: ${failure}`);
console.log(`\n${passed} passed, ${failures.length} failed`);
process.exitCode = failures.length === 0 ? 0 : 1;
