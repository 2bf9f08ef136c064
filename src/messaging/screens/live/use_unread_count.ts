import { gql } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useCallback, useEffect, useRef, useState } from 'react';
import { subscriptionClient as itemDataConnection } from '../../../services/graphql/gql_provider';
import { useLiveEvents } from '../../core/graphql/use_live_events';

interface CountPayload {
  count?: number | null;
}

const messagingCounts = gql`
  query messagingCounts {
    getCount(input: { field: "messaging" }) {
      __typename
      ... on Error { debugMessage }
      ... on CountPayload { count }
    }
  }
`;

const unreadMessagingCount = gql`
  subscription unreadMessagingCount {
    unreadMessagingCount {
      __typename
      ... on Error { debugMessage }
      ... on CountPayload { count }
    }
  }
`;

/** How many messages the person has not read, kept live. Zero until the server has told. */
export function useUnreadMessagingCount(personId: string) {
  const client = useApolloClient();
  const [count, setCount] = useState(0);
  /** Grows with every event and request, so that a stale answer is dropped. */
  const version = useRef(0);

  const refetch = useCallback(() => {
    const asked = ++version.current;
    client
      .query<{ getCount?: CountPayload }>({
        query: messagingCounts,
        variables: { personId },
        // The document is the same for everybody: the cache would answer with the last person's count.
        fetchPolicy: 'no-cache',
      })
      .then(({ data }) => {
        if (asked === version.current) setCount(data?.getCount?.count ?? 0);
      }, console.error);
  }, [client, personId]);

  useEffect(() => {
    refetch();
    return () => itemDataConnection.close();
  }, [refetch]);

  useLiveEvents<CountPayload>(unreadMessagingCount, { personId }, (payload) => {
    version.current++;
    setCount(payload.count ?? 0);
  });

  return { count, refetch };
}
