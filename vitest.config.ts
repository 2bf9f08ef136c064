import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { liveCommands } from './tests/live_commands.ts';
import { platformCommands } from './tests/platform_commands.ts';
import { launchOptions } from './tools/chromium.mjs';
import { sharedConfig } from './tools/pages.mjs';

const { define, plugins, envPrefix } = sharedConfig();

export default defineConfig({
  test: {
    projects: [
      {
        define,
        plugins,
        envPrefix,
        // Found before the first test runs: one that is found later interrupts it.
        optimizeDeps: { entries: ['src/**/*.{ts,tsx}'] },
        test: {
          name: 'pages',
          include: ['src/**/*.test.{ts,tsx}'],
          setupFiles: ['./tests/module_setup.ts'],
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
          environment: 'node',
          include: ['stand_in/**/*.test.ts', 'tools/**/*.test.ts'],
        },
      },
    ],
  },
});
