// Reads the JSON reports of the two test runners: how many tests passed, and which failed and why.
import { relative } from 'node:path';
import { stripVTControlCharacters } from 'node:util';

const LINES_OF_AN_ERROR = 8;

/**
 * Colour codes and empty lines go first, so they don't use up the limit; without an error the
 * heading stands alone.
 */
function describeFailure(file, title, error = '') {
  const lines = stripVTControlCharacters(error).split('\n').filter(Boolean);
  return [`${file} › ${title}`, ...lines.slice(0, LINES_OF_AN_ERROR)].join('\n  ');
}

export function readModulesReport({ numPassedTests, testResults }) {
  const failures = testResults.flatMap(({ name, status, message, assertionResults }) => {
    const file = relative('.', name);
    const failed = assertionResults.filter((test) => test.status === 'failed');
    if (status === 'failed' && failed.length === 0) {
      // A file can fail with no failed test in it, as when an import throws, and would otherwise
      // go unlisted.
      return describeFailure(file, 'the file itself', message);
    }
    return failed.map((test) => describeFailure(file, test.fullName, test.failureMessages?.[0]));
  });
  return { passed: numPassedTests, failures };
}

/**
 * Suites nest, so this calls itself on them; the defaults let the report itself pass as the
 * outermost suite.
 */
function journeysOf({ specs = [], suites = [] }) {
  return [...specs, ...suites.flatMap(journeysOf)];
}

export function readJourneysReport(report) {
  const failures = journeysOf(report)
    .filter(({ ok }) => !ok)
    .map(({ file, title, tests }) =>
      describeFailure(file, title, tests[0].results.at(-1)?.error?.message),
    );
  // Playwright counts a journey that passed only on a retry as flaky: it is ok, yet not in this
  // number.
  return { passed: report.stats.expected, failures };
}
