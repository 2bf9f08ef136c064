/*
 * Builds an Apollo client that sends queries and mutations by HTTP and subscriptions over a
 * `LiveTransport`. Both ways take their credentials from one reader: HTTP puts them into headers,
 * the transport into the first frame of a connection.
 */
import { ApolloClient, InMemoryCache } from '@apollo/client';
import { SetContextLink } from '@apollo/client/link/context';
import { BaseHttpLink } from '@apollo/client/link/http';
import { RetryLink } from '@apollo/client/link/retry';
import { OperationTypeNode } from 'graphql';
import { createLiveLink } from './live_link';
import { LiveTransport } from './live_transport';

export interface GqlClients {
  gqlClient: ApolloClient;
  /** What carries the client's subscriptions. It is here so that its owner can close it. */
  subscriptionClient: LiveTransport;
}

type ReadCredential = () => Promise<string | undefined>;

/** The credentials are read again for every query, mutation and live connection. */
export function createClient(
  httpUrl: string,
  wsUrl: string,
  getAuthToken: ReadCredential,
  getClassCodeStudentId: ReadCredential,
): GqlClients {
  const readCredentials = async () => ({
    authToken: (await getAuthToken()) || undefined,
    classCodeStudentId: (await getClassCodeStudentId()) || undefined,
  });
  // This opens no socket yet: the transport connects with its first subscription.
  const subscriptionClient = new LiveTransport(wsUrl, readCredentials);

  // A credential that is missing adds no header, and the headers from the operation's own context
  // are kept.
  const withCredentials = new SetContextLink(async ({ headers }) => {
    const { authToken, classCodeStudentId } = await readCredentials();
    return {
      headers: {
        ...headers,
        ...(authToken && { Authorization: `Bearer ${authToken}` }),
        ...(classCodeStudentId && { classCodeStudentId }),
      },
    };
  });
  // The retry stands before the credentials, so a repeated HTTP try reads them afresh instead of
  // sending a token that may have expired.
  const gqlClient = new ApolloClient({
    link: new RetryLink().split(
      ({ operationType }) => operationType === OperationTypeNode.SUBSCRIPTION,
      createLiveLink(subscriptionClient),
      withCredentials.concat(new BaseHttpLink({ uri: httpUrl })),
    ),
    cache: new InMemoryCache(),
  });
  return { gqlClient, subscriptionClient };
}
