import { useCallback } from 'react';
import {
  type ChannelEvent,
  NativeBridge,
  NativeNamespace,
  useChannel,
} from '../../../bridge/native_bridge';
import { pressBackKey } from '../../../library/back_key';
import type { History } from './history';
import { useHistory } from './router';

/** Closes what lies on top, else goes one screen back. `leaveApp` is for the first screen. */
export function goOneStepBack(history: History, leaveApp?: () => void): void {
  if (pressBackKey(leaveApp !== undefined)) return;
  // As the browser's own Back, which a screen may answer with a question.
  if (history.canGoBack()) window.history.back();
  else leaveApp?.();
}

const exitToHost = () =>
  NativeBridge.sendIfSupported({ namespace: NativeNamespace.AppDelegate, action: 'exit' });

/** Lets the phone's back key go one step back, and leave the app from the first screen. */
export function useHostBackKey(): void {
  const history = useHistory();
  const handleKey = useCallback(
    ({ type }: ChannelEvent) => {
      if (type === 'backButtonPressed') goOneStepBack(history, exitToHost);
    },
    [history],
  );
  useChannel('androidAction', handleKey);
}
