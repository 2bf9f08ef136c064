import { useCallback } from 'react';
import { NativeNamespace, useNativeAction } from '../../../bridge/native_bridge';
import { useBackKey } from '../../../library/back_key';
import { useHistory } from '../../../webapp/session/routes/router';
import { conversationPath } from '../conversation_routes';

/** What the back button and the phone's back key do: leave the app from the base route, else go back. */
export function useBackAction(isAtBaseRoute: boolean) {
  const history = useHistory();
  const exit = useNativeAction(NativeNamespace.AppDelegate, 'exit');

  const goBack = useCallback(() => {
    if (isAtBaseRoute) {
      if (!exit.canDoAction) throw new Error('Unhandled Error: Cannot exit app at base route');
      history.askToExit(() => exit.doAction().catch(console.error));
    } else if (history.canGoBack()) {
      history.goBack();
    } else {
      // The page was opened in this conversation: there would be no way to the list.
      history.replace(conversationPath());
    }
  }, [exit, history, isAtBaseRoute]);

  useBackKey((mayLeaveApp) => {
    if (mayLeaveApp || !isAtBaseRoute) goBack();
  });

  return { goBack, canExit: exit.canDoAction };
}
