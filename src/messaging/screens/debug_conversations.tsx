/*
 * Sends one fixed GraphQL query when the screen mounts and prints the answer as indented JSON. The
 * page component just passes the query on; the view below it starts the request, shows a spinner
 * while it loads and then the raw result, with no mapping in between.
 */
import { gql } from '@apollo/client';
import type { DocumentNode } from 'graphql';
import { useEffect } from 'react';
import { Screen } from '../../library/views/screen';
import { useGqlQuery } from '../../services/alerting_requests';
import { CenteredSpinner } from '../../webapp/widgets/centered_spinner';

/**
 * An edge is one of several types, so its fields are asked for by type. An edge of a type not
 * named here would come back without them.
 */
const debugConversationsQuery = gql`
  query {
    getCount(input: { field: "total" }) {
      ... on CountPayload { count }
    }
    person(input: {}) {
      ... on PersonPayload {
        person {
          conversationsConnection {
            edges {
              ... on ConversationRecipientEdge {
                conversation {
                  id
                  createDate
                  lastUpdated
                  readStatus { unreadCount lastSeen lastSeenMessageId }
                  messagesConnection { edges { message { id createDate content } } }
                  readConnection { edges { personId lastSeenMessageId } }
                }
              }
              ... on ConversationPeopleEdge { personId }
              ... on ConversationClassesEdge { classId roles }
            }
          }
        }
      }
    }
  }
`;

/** What the server holds of the signed-in person's conversations, for developers to read. */
export default function DebugConversations() {
  return <QueryResultView query={debugConversationsQuery} />;
}

function QueryResultView({ query }: { query: DocumentNode }) {
  const { run, data, isLoading } = useGqlQuery({ query }, 'userAction', undefined, true);
  useEffect(() => {
    run();
  }, [run]);
  // Before there is data, JSON.stringify gets undefined and gives undefined back, which React
  // renders as an empty block.
  return (
    <Screen>
      {isLoading ? (
        <CenteredSpinner />
      ) : (
        // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard must be able to scroll it
        <pre tabIndex={0} style={{ margin: 0, padding: 16, overflow: 'auto' }}>
          {JSON.stringify(data?.result, undefined, 2)}
        </pre>
      )}
    </Screen>
  );
}
