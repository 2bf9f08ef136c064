import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { liveCommands } from './tests/live_commands.ts';
import { platformCommands } from './tests/platform_commands.ts';
import { launchOptions } from './tools/chromium.mjs';
import { sharedConfig } from './tools/pages.mjs';

const { define, plugins, envPrefix } = sharedConfig();

/** A busy machine is slow, not wrong. */
const patience = {
  testTimeout: 120_000,
  hookTimeout: 120_000,
  expect: { poll: { timeout: 30_000 } },
};

export default defineConfig({
  test: {
    // Read from here only, not from a project.
    browser: { connectTimeout: 180_000 },
    projects: [
      {
        define,
        plugins,
        envPrefix,
        // Found anew before the tests run: a library that is found while they run interrupts them.
        optimizeDeps: { entries: ['src/**/*.{ts,tsx}'], force: true },
        test: {
          name: 'pages',
          include: ['src/**/*.test.{ts,tsx}'],
          setupFiles: ['./tests/module_setup.ts'],
          ...patience,
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            commands: { ...platformCommands, ...liveCommands },
            provider: playwright({ launchOptions: launchOptions() }),
            instances: [{ browser: 'chromium', viewport: { width: 800, height: 600 } }],
          },
        },
      },
      {
        test: {
          name: 'tools',
          ...patience,
          environment: 'node',
          include: ['stand_in/**/*.test.ts', 'tools/**/*.test.ts'],
        },
      },
    ],
  },
});
