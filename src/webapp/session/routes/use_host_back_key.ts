import { useCallback } from 'react';
import {
  type ChannelEvent,
  NativeBridge,
  NativeNamespace,
  useChannel,
} from '../../../bridge/native_bridge';
import { pressBackKey } from '../../../library/back_key';
import { useHistory } from './router';

/** The phone's back key: closes what lies on top, else goes one screen back, and leaves the app from the first. */
export function useHostBackKey(): void {
  const history = useHistory();
  const handleKey = useCallback(
    ({ type }: ChannelEvent) => {
      if (type !== 'backButtonPressed' || pressBackKey()) return;
      // As the browser's own Back, which a screen may answer with a question.
      if (history.canGoBack()) window.history.back();
      else NativeBridge.sendIfSupported({ namespace: NativeNamespace.AppDelegate, action: 'exit' });
    },
    [history],
  );
  useChannel('androidAction', handleKey);
}
