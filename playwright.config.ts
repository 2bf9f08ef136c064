import { defineConfig } from '@playwright/test';
import { launchOptions } from './tools/chromium.mjs';

export default defineConfig({
  testDir: 'tests',
  testMatch: '**/*.journey.ts',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  timeout: 60_000,
  use: {
    viewport: { width: 400, height: 800 },
    hasTouch: true,
    launchOptions: launchOptions(),
  },
});
