import { useEffect, useEffectEvent, useState } from 'react';
import { listen } from '../../../library/primitives/listen';
import { useMessagingGqlClients } from '../../../services/graphql/messaging_gql_clients';
import { useWindowFocus } from '../use_window_focus';

interface Gap {
  /** Otherwise it is only the moment between the first load and the first connection. */
  afterDisconnect: boolean;
}

/**
 * Calls back when events may have been missed: each time the socket connects, subscriptions that the
 * server had ended run again, or the network returns.
 * While the window has no focus the call waits, and several reasons make one call.
 */
export function useCatchUp(onCatchUp: (gap: Gap) => void): void {
  const [{ messagingSubscriptionClient }] = useMessagingGqlClients();
  const hasFocus = useWindowFocus();
  const [needsRefresh, setNeedsRefresh] = useState<Gap>();

  useEffect(() => {
    let wasDisconnected = false;
    const stopWatchingSocket = messagingSubscriptionClient?.onConnectionChange((change) => {
      if (change !== 'connected') wasDisconnected = true;
      if (change !== 'disconnected') setNeedsRefresh({ afterDisconnect: wasDisconnected });
    });
    const stopWatchingNetwork = listen(window, {
      online: () => setNeedsRefresh({ afterDisconnect: true }),
    });
    return () => {
      stopWatchingSocket?.();
      stopWatchingNetwork();
    };
  }, [messagingSubscriptionClient]);

  const catchUp = useEffectEvent(onCatchUp);
  useEffect(() => {
    if (!needsRefresh || !hasFocus) return;
    setNeedsRefresh((latest) => (latest === needsRefresh ? undefined : latest));
    catchUp(needsRefresh);
  }, [needsRefresh, hasFocus]);
}
