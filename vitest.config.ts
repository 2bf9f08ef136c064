import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { liveCommands } from './tests/live_commands.ts';
import { findChromium } from './tools/chromium.mjs';
import { sharedConfig } from './tools/pages.mjs';

const { define, plugins, envPrefix } = sharedConfig();

export default defineConfig({
  test: {
    projects: [
      {
        define,
        plugins,
        envPrefix,
        // Named here so that no test is interrupted by the discovery of another library.
        optimizeDeps: {
          include: [
            'react',
            'react-dom',
            'react-dom/client',
            'react/jsx-runtime',
            'react/jsx-dev-runtime',
            'fabric',
            'react-sweet-state',
            'js-cookie',
            '@apollo/client',
            '@apollo/client/link/context',
            '@apollo/client/link/retry',
            '@apollo/client/react',
            '@apollo/client/link/http',
            'graphql',
            'rxjs',
            'i18next',
            'react-i18next',
            'dayjs/esm',
            'dayjs/esm/plugin/calendar',
            'dayjs/esm/plugin/localizedFormat',
            'dayjs/esm/plugin/relativeTime',
            'dayjs/esm/plugin/utc',
          ],
        },
        test: {
          name: 'pages',
          include: ['src/**/*.test.{ts,tsx}'],
          setupFiles: ['./tests/module_setup.ts'],
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            commands: liveCommands,
            provider: playwright({ launchOptions: { executablePath: findChromium() } }),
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
