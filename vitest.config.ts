import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { liveCommands } from './tests/live_commands.ts';
import { platformCommands } from './tests/platform_commands.ts';
import { launchOptions } from './tools/chromium.mjs';
import { listLibraries } from './tools/libraries.mjs';
import { sharedConfig } from './tools/pages.mjs';

/** What the project's modules need to be run one by one. */
function configOf(page?: string) {
  const { define, plugins, envPrefix } = sharedConfig({ page });
  return { define, plugins, envPrefix };
}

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
        ...configOf(),
        optimizeDeps: { include: listLibraries('src') },
        test: {
          name: 'pages',
          include: ['src/**/*.test.{ts,tsx}'],
          exclude: ['**/*.node.test.ts'],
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
        ...configOf('creative_tool'),
        test: {
          name: 'node',
          ...patience,
          environment: 'node',
          // Of the pages' code, what needs no page: such a test takes a second there, and ten in the browser.
          include: ['src/**/*.node.test.ts', 'stand_in/**/*.test.ts', 'tools/**/*.test.ts'],
        },
      },
    ],
  },
});
