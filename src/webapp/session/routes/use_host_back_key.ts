import { useCallback } from 'react';
import {
  type ChannelEvent,
  NativeBridge,
  NativeNamespace,
  useChannel,
} from '../../../bridge/native_bridge';
import { pressBackKey } from '../../../library/back_key';
import type { History } from './history';

/** Closes what lies on top, else goes one screen back. The first leads to the start, or to `leaveApp`. */
export function goOneStepBack(history: History, leaveApp?: () => void): void {
  if (pressBackKey(leaveApp !== undefined)) return;
  if (history.canGoBack()) history.askToGoBack();
  else if (leaveApp) history.askToExit(leaveApp);
  else history.replace('/');
}

export const leaveApp = () =>
  NativeBridge.sendIfSupported({ namespace: NativeNamespace.AppDelegate, action: 'exit' });

/** Lets the phone's back key go one step back, and leave the app from the first screen. */
export function useHostBackKey(history: History): void {
  const handleKey = useCallback(
    ({ type }: ChannelEvent) => {
      if (type === 'backButtonPressed') goOneStepBack(history, leaveApp);
    },
    [history],
  );
  useChannel('androidAction', handleKey);
}
