/*
 * Runs `npm ci` unless npm's own record inside node_modules is at least as new as the lock file,
 * where equal times count as up to date.
 */
import { spawnSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import { join } from 'node:path';

/** Installs the packages when they are missing or older than the lock file. */
export function ensurePackages(projectRoot) {
  const lock = join(projectRoot, 'package-lock.json');
  const installed = join(projectRoot, 'node_modules', '.package-lock.json');
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync(lock).mtimeMs) return;
  console.log('Installing packages …');
  const { status } = spawnSync('npm', ['ci', '--include=dev'], {
    cwd: projectRoot,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  // The status is null when npm could not start, so that throws too.
  if (status !== 0) throw new Error('The packages could not be installed: see npm’s words above.');
}
