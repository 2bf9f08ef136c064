import { ApolloProvider } from '@apollo/client/react';
import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { PAGE_NAME } from '../../bridge/page_build';
import { ServiceSettings } from '../../bridge/service_settings';
import { cookies } from '../utils_cookies';
import { createClient } from './gql_clients';

function chooseEndpoints() {
  const { latest, beta, sec, prod } = ServiceSettings.gqlEndpoints;
  const others = new Map(Object.entries({ latest, beta, sec }));
  return (PAGE_NAME === 'messaging' && others.get(ServiceSettings.messagingGqlEnv)) || prod;
}

const readCookie = (name: string) => async () => cookies.get(name);

const { httpUrl, wsUrl } = chooseEndpoints();

/** The clients for the dialogs and players that every page has. They live as long as the page. */
const clients = createClient(
  httpUrl,
  wsUrl,
  readCookie('authToken'),
  readCookie('currentStudentId'),
);

/** Closed by whoever ends the subscriptions that it began. */
export const { subscriptionClient } = clients;

interface GqlProviderProps {
  user?: { person_id?: string };
  children?: ReactNode;
}

export function GqlProvider({ user, children }: GqlProviderProps) {
  const personId = user?.person_id;
  const lastPersonId = useRef<string>(undefined);
  // Before the children subscribe: what they begin for the new user must not be closed with the old.
  useLayoutEffect(() => {
    if (personId !== lastPersonId.current) subscriptionClient.close();
    lastPersonId.current = personId;
  }, [personId]);
  return <ApolloProvider client={clients.gqlClient}>{children}</ApolloProvider>;
}
