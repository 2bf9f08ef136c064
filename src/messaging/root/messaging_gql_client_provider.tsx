import { ApolloProvider } from '@apollo/client/react';
import { type ReactNode, useLayoutEffect } from 'react';
import { useSettings } from '../../bridge/settings';
import { useMessagingGqlClients } from '../../services/graphql/messaging_gql_clients';
import { useAuth } from '../../webapp/session/auth/use_auth';

/** Keeps the messaging clients at the environment's endpoints, and their connection to one person. */
export function MessagingGqlClientProvider({ children }: { children: ReactNode }) {
  const [{ gqlEnv, gqlHttpUrl, gqlWsUrl }] = useSettings();
  const [{ user }] = useAuth();
  const [{ messagingGqlClient, messagingSubscriptionClient }, { createGqlClients }] =
    useMessagingGqlClients();

  useLayoutEffect(() => {
    createGqlClients(gqlHttpUrl, gqlWsUrl, true);
    console.log(`Using ${gqlEnv} GraphQL endpoints at:`);
    console.log(gqlHttpUrl);
    console.log(gqlWsUrl);
  }, [createGqlClients, gqlEnv, gqlHttpUrl, gqlWsUrl]);

  // A layout effect: the next person's subscriptions begin after it, and aren't closed with these.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the connection carries the person's credentials.
  useLayoutEffect(
    () => () => messagingSubscriptionClient?.close(),
    [messagingSubscriptionClient, user?.person_id],
  );

  if (!messagingGqlClient) return null;
  return <ApolloProvider client={messagingGqlClient}>{children}</ApolloProvider>;
}
