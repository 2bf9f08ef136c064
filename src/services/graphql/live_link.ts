import { ApolloLink } from '@apollo/client';
import { print } from 'graphql';
import { Observable } from 'rxjs';
import type { LiveTransport } from './live_transport';

/** Lets the GraphQL client run its subscriptions over the live connection. */
export const createLiveLink = (transport: LiveTransport) =>
  new ApolloLink(
    ({ query, variables, operationName }) =>
      new Observable((observer) =>
        transport.subscribe({ query: print(query), variables, operationName }, observer),
      ),
  );
