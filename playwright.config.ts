import { availableParallelism } from 'node:os';
import { defineConfig } from '@playwright/test';
import { launchOptions } from './tools/chromium.mjs';

export default defineConfig({
  testDir: 'tests',
  testMatch: '**/*.journey.ts',
  // A journey that is started by hand must not drive an old build.
  globalSetup: './tools/build_for_tests.mjs',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  // Half the cores that this run may use, which can be fewer than the machine has.
  workers: Math.max(1, Math.floor(availableParallelism() / 2)),
  // A busy machine is slow, not wrong.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  use: {
    viewport: { width: 400, height: 800 },
    hasTouch: true,
    // What never comes fails here, and not at the end of the longest journey's time.
    actionTimeout: 90_000,
    launchOptions: launchOptions(),
  },
});
