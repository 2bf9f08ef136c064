import { defineConfig } from '@playwright/test';
import { findChromium } from './tools/chromium.mjs';

export default defineConfig({
  testDir: 'tests',
  testMatch: '**/*.journey.ts',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  timeout: 60_000,
  use: {
    viewport: { width: 400, height: 800 },
    hasTouch: true,
    launchOptions: {
      executablePath: findChromium(),
      // The phone's web view lets media play without a touch.
      args: ['--autoplay-policy=no-user-gesture-required'],
    },
  },
});
