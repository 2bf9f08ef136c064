import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

/** The browser of the tests: the one named in the setting CHROMIUM, else the first found on PATH. */
export function findChromium() {
  if (process.env.CHROMIUM) {
    if (isProgram(process.env.CHROMIUM)) return process.env.CHROMIUM;
    throw new Error(`The setting CHROMIUM names no program: ${process.env.CHROMIUM}`);
  }
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of NAMES) {
      const path = join(folder, name);
      if (isProgram(path)) return path;
    }
  }
  return undefined;
}

const DISABLED_FEATURES = [
  // Each window would load these two pages of the browser's own, which cost as much as one of ours.
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
  // Chromium reads only the last `--disable-features`, so Playwright's own are named again.
  'AimEnabled',
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  'LensOverlay',
  'MediaRouter',
  'NetworkTimeServiceQuerying',
  'OptimizationHints',
  'PaintHolding',
  'PreconnectToSearch',
  'SuppressFullscreenFromUnfocusedView',
  'ThirdPartyStoragePartitioning',
];

/** How every check starts the browser: as the phone's web view is set. */
export const launchOptions = () => ({
  executablePath: findChromium(),
  args: ['--autoplay-policy=no-user-gesture-required', `--disable-features=${DISABLED_FEATURES}`],
});

/** Finds a Chromium, or installs one in whatever way this machine allows. */
export async function ensureChromium() {
  const found = findChromium() ?? (await findPlaywrightChromium());
  if (found) return found;
  console.log('No Chromium found: installing one …');
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    spawnSync('apt-get', ['update'], { stdio: 'ignore' });
    spawnSync('apt-get', ['install', '-y', 'chromium'], { stdio: 'ignore' });
  }
  if (!findChromium()) {
    spawnSync('npx', ['playwright', 'install', 'chromium'], { stdio: 'ignore' });
  }
  const installed = findChromium() ?? (await findPlaywrightChromium());
  if (installed) return installed;
  throw new Error(
    'The tests need Chromium, and none could be installed. Install it with your system’s package manager, or name the program in the setting CHROMIUM.',
  );
}

async function findPlaywrightChromium() {
  const { chromium } = await import('playwright');
  const path = chromium.executablePath();
  return path && existsSync(path) ? path : undefined;
}

function isProgram(path) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
