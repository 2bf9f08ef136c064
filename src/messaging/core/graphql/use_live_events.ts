import type { DocumentNode } from 'graphql';
import { useEffect, useEffectEvent } from 'react';
import { useMessagingGqlClients } from '../../../services/graphql/messaging_gql_clients';
import { readPayload } from './read_payload';

/**
 * Runs a subscription on the messaging client while there are variables, and hands over the payload
 * of every event. What the server ends begins again by itself; `useCatchUp` tells of the gap.
 */
export function useLiveEvents<Payload>(
  query: DocumentNode,
  variables: Record<string, string> | undefined,
  onPayload: (payload: Payload) => void,
): void {
  const [{ messagingGqlClient }] = useMessagingGqlClients();
  const handOver = useEffectEvent(onPayload);
  const variablesJson = JSON.stringify(variables);

  useEffect(() => {
    if (!messagingGqlClient || !variablesJson) return;
    const subscription = messagingGqlClient
      .subscribe<Record<string, Payload | null>>({
        query,
        variables: JSON.parse(variablesJson),
        fetchPolicy: 'no-cache',
      })
      .subscribe(({ data }) => {
        const [payload] = Object.values(data ?? {});
        if (payload) handOver(readPayload(payload));
      });
    return () => subscription.unsubscribe();
  }, [messagingGqlClient, query, variablesJson]);
}
