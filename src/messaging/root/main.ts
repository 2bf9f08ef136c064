import { NativeBridge, NativeNamespace } from '../../bridge/native_bridge';
import { initSettings, type NativeAppConfig } from '../../bridge/settings';
import { renderApp } from './app';

const root = document.getElementById('root');

/** Without a host that answers, the page stays empty. */
async function start(): Promise<void> {
  await NativeBridge.fetchSupportedHandlers();
  const question = { namespace: NativeNamespace.AppConfig, action: 'getAppConfig' };
  if (NativeBridge.canSendMessage(question)) {
    initSettings(await NativeBridge.sendMessage<NativeAppConfig>(question));
  }
  if (root) renderApp(root);
}

start();
