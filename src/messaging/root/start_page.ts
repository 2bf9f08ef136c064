import { defaults as storeDefaults } from 'react-sweet-state';
import { NativeBridge, type NativeMessage, NativeNamespace } from '../../bridge/native_bridge';
import { initSettings, type NativeAppConfig } from '../../bridge/settings';
import { setPageTitles } from '../../web_kit/page_title';
import {
  reportUnhandledErrors,
  setUpErrorReporting,
} from '../../webapp/session/errors/error_reporting';
import { renderApp } from './app';
import type { Apps } from './app_root';
import { coverWhatTapsUncover } from './double_taps';

function releaseName({ isClassApp, version, build }: NativeAppConfig): string {
  const app = isClassApp ? 'OrvaneFalvendoClass' : 'OrvaneFalvendoFamily';
  return ['android', app, version, build].join('/');
}

/**
 * Asks the host for its configuration and renders the app. If the host never answers, the page
 * stays empty.
 */
async function start(root: HTMLElement, apps: Apps): Promise<void> {
  await NativeBridge.fetchSupportedHandlers();
  const question: NativeMessage = { namespace: NativeNamespace.AppConfig, action: 'getAppConfig' };
  const config = NativeBridge.canSendMessage(question)
    ? await NativeBridge.sendMessage<NativeAppConfig>(question).catch(() => undefined)
    : undefined;
  setUpErrorReporting(initSettings(config).gqlEnv, config && releaseName(config));
  reportUnhandledErrors();
  renderApp(root, apps);
}

/** Sets up what every screen relies on, and shows one of the two apps. */
export function startPage(apps: Apps): void {
  // Developer tools would see the arguments of every action, passwords among them.
  storeDefaults.devtools = false;
  setPageTitles('%s - Orvane', 'Orvane');
  coverWhatTapsUncover();

  const root = document.getElementById('root');
  if (root) start(root, apps);

  // The page has no service worker. One that is registered for its origin would serve old files.
  navigator.serviceWorker?.ready.then((registration) => registration.unregister());
}
