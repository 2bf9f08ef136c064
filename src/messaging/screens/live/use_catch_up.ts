import { useEffect, useEffectEvent, useState } from 'react';
import { listen } from '../../../library/primitives/listen';
import { useMessagingGqlClients } from '../../../services/graphql/messaging_gql_clients';
import { createMessagingHook } from '../../core/use_messaging';
import { useWindowFocus } from '../use_window_focus';

interface Gap {
  /** Otherwise it is only the moment between the first load and the first connection. */
  afterDisconnect: boolean;
}

const FIRST_PAUSE_MS = 1000;
const LONGEST_PAUSE_MS = 15_000;

/** None while the list is being asked for: the answer may mend them. */
const useFailures = createMessagingHook(({ failedCatchUp, requestState }) =>
  requestState.isLoading ? 0 : (failedCatchUp?.times ?? 0),
);

/**
 * Calls back when events may have been missed: each time the socket connects, subscriptions that the
 * server had ended run again, or the network returns.
 * While the window has no focus the call waits, and several reasons make one call. After a failure it
 * calls again, after growing pauses.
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

  const [failures] = useFailures();
  useEffect(() => {
    if (failures === 0) return;
    const pause = Math.min(LONGEST_PAUSE_MS, FIRST_PAUSE_MS * 2 ** (failures - 1));
    const timer = setTimeout(() => setNeedsRefresh({ afterDisconnect: true }), pause);
    return () => clearTimeout(timer);
  }, [failures]);

  const catchUp = useEffectEvent(onCatchUp);
  useEffect(() => {
    if (!needsRefresh || !hasFocus) return;
    setNeedsRefresh((latest) => (latest === needsRefresh ? undefined : latest));
    catchUp(needsRefresh);
  }, [needsRefresh, hasFocus]);
}
