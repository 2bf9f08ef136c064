/*
 * Finds existing conversations for the recipients of the draft, which the recipients field offers
 * after the people it found. The recipients come from the draft store, the query runs while there
 * are some, and its answer is unpacked into a plain list. That list is also passed on to load the
 * details of its participants.
 */
import { gql } from '@apollo/client';
import { useEffect, useMemo } from 'react';
import { useGqlQuery } from '../../../../services/alerting_requests';
import { useDraftConversationRecipients } from '../../../core/drafts/new_conversation_recipients';
import { ConversationFieldsFragment } from '../../../core/graphql/fragments';
import { readPayload } from '../../../core/graphql/read_payload';
import type { Connection, Conversation } from '../../../core/records';
import { useParticipantDetails } from '../../people/use_participant_details';

export type ExistingConversation = Conversation & { __typename: 'Conversation' };

interface SearchPayload {
  conversationsConnection?: Connection<{ conversation?: ExistingConversation }>;
}

/**
 * Asks for three conversations at most. Both kinds of edge hold a `conversation`, so the reader
 * below need not tell them apart.
 */
const existingConversationsQuery = gql`
  query existingConversations($personRecipients: [PersonID!], $classRecipients: [ClassRecipient!]) {
    conversationsSearch(
      input: {
        personRecipients: $personRecipients
        classRecipients: $classRecipients
        page: { first: 3 }
      }
    ) {
      __typename
      ... on Error { debugMessage }
      ... on ConversationsSearchPayload {
        conversationsConnection {
          edges {
            ... on ConversationClassesEdge { conversation { __typename ...ConversationFieldsFragment } }
            ... on ConversationPeopleEdge { conversation { __typename ...ConversationFieldsFragment } }
          }
        }
      }
    }
  }
  ${ConversationFieldsFragment}
`;

/** The conversations that the chosen recipients already share with the user. */
export function useExistingConversations(userId: string) {
  const [{ personRecipients, classRoleKeyRecipients }, { generateClassRoleKeyApiPayload }] =
    useDraftConversationRecipients();
  // Also drops the old answer when the last recipient is removed, as no new run comes to replace
  // it.
  const hasRecipients = personRecipients.length + classRoleKeyRecipients.length > 0;
  const { run, data, isLoading } = useGqlQuery<SearchPayload>({
    query: existingConversationsQuery,
    variables: {
      personRecipients: personRecipients.map(({ id }) => id),
      classRecipients: generateClassRoleKeyApiPayload(),
    },
  });
  // Sends again whenever `run` changes identity, so a new `run` has to come with new recipients
  // for the search to follow them.
  useEffect(() => {
    if (hasRecipients) run();
  }, [hasRecipients, run]);

  // Until the newest run has ended, the data is that of other recipients.
  const answer = hasRecipients && !isLoading ? data?.result : undefined;
  // Edges without a conversation are dropped: A, nothing, B becomes [A, B]. The memo keeps the
  // same list until the answer changes.
  const conversations = useMemo(() => {
    const edges = readPayload(answer)?.conversationsConnection?.edges ?? [];
    return edges.flatMap(({ conversation }) => conversation ?? []);
  }, [answer]);

  useParticipantDetails(userId, conversations);

  return { conversations, isProbing: isLoading };
}
