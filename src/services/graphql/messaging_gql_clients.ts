import type { ApolloClient } from '@apollo/client';
import type { Action } from 'react-sweet-state';
import { getClassCodeStudentId, getToken } from '../../bridge/token';
import { createGqlHook, createGqlStore, type GqlState } from './create_gql_store';
import { createClient } from './gql_clients';
import type { LiveTransport } from './live_transport';

interface MessagingClients {
  messagingGqlClient?: ApolloClient;
  messagingSubscriptionClient?: LiveTransport;
}

interface MessagingClientsState extends GqlState, MessagingClients {
  /** True already before the first subscription connects, so that nobody waits for it. */
  isSubscriptionClientConnected: boolean;
}

type Thunk<Result = void> = Action<MessagingClientsState, void, Result>;

const initialState: MessagingClientsState = { isSubscriptionClientConnected: false };

const actions = {
  /** Returns the clients of the store. They are built when there are none, or rebuilt with `force`. */
  createGqlClients:
    (httpUrl: string, wsUrl: string, force = false): Thunk<MessagingClients> =>
    ({ getState, dispatch }) => {
      const { messagingGqlClient, messagingSubscriptionClient } = getState();
      if (!force && (messagingGqlClient || messagingSubscriptionClient)) {
        return { messagingGqlClient, messagingSubscriptionClient };
      }
      const clients = createClient(httpUrl, wsUrl, getToken, getClassCodeStudentId);
      return dispatch(actions._setGqlClients(clients.gqlClient, clients.subscriptionClient));
    },

  _setGqlClients:
    (
      messagingGqlClient?: ApolloClient,
      messagingSubscriptionClient?: LiveTransport,
    ): Thunk<MessagingClients> =>
    ({ getState, setState }) => {
      messagingSubscriptionClient?.onConnectionChange((change) => {
        // A client that was replaced may still be open.
        if (getState().messagingSubscriptionClient !== messagingSubscriptionClient) return;
        setState({ isSubscriptionClientConnected: change !== 'disconnected' });
      });
      const clients = { messagingGqlClient, messagingSubscriptionClient };
      setState({
        ...clients,
        isSubscriptionClientConnected: Boolean(messagingSubscriptionClient),
      });
      return clients;
    },
};

/** The clients by which the messaging screens query and listen. */
export const useMessagingGqlClients = createGqlHook(
  createGqlStore({ name: 'messagingGqlClients', initialState, actions }),
);
