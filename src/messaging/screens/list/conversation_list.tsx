/*
 * Shows the signed-in person's conversations as a scrolling list, topped by a button that starts a
 * new one unless the person is only a student. The outer component owns navigation and hands it
 * down; the inner one reads the list from the store, renders an item for each edge and asks for
 * further pages at the end. The button and the items share one navigation callback, so the draft
 * is deleted before the route changes, whichever of them was clicked.
 */
import { mdiPlus } from '@mdi/js';
import Typography from '@mui/material/Typography';
import { memo, useCallback, useMemo } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { PathIcon } from '../../../web_kit/path_icon';
import { useAuth } from '../../../webapp/session/auth/use_auth';
import { isStudentOnly } from '../../../webapp/session/auth/user_roles';
import { useHistory } from '../../../webapp/session/routes/router';
import { CenteredSpinner } from '../../../webapp/widgets/centered_spinner';
import { LoadMoreSentinel } from '../../../webapp/widgets/load_more_sentinel';
import { DRAFT_CONVERSATION_ID } from '../../core/conversations';
import { useRecipientsActions } from '../../core/drafts/new_conversation_recipients';
import { useConversationList, useMessagingActions } from '../../core/use_messaging';
import { openConversation } from '../conversation_routes';
import { useParticipantDetails } from '../people/use_participant_details';
import { ConversationListItem } from './conversation_list_item';
import { PullToRefresh } from './pull_to_refresh';

interface ConversationListProps {
  selectedConversationId?: string;
}

export const ConversationList = memo(function ConversationList({
  selectedConversationId,
}: ConversationListProps) {
  const { t } = useTranslation('messaging');
  const [{ user }] = useAuth();
  const history = useHistory();
  const { deleteDraftConversation } = useMessagingActions();
  const { resetRecipients } = useRecipientsActions();

  // Memoized because it ends up as a prop of the memoized list items: a new function on each
  // render would make every row render again. The draft is deleted first, so the route never
  // changes from here with an old draft still in place.
  const goToConversation = useCallback(
    (id: string) => {
      deleteDraftConversation();
      openConversation(history, id);
    },
    [deleteDraftConversation, history],
  );

  // Has to come after the hooks, since React needs the same hooks to run on each render.
  if (!user) return null;
  return (
    <Box sx={{ flex: 1, minWidth: 0, flexDirection: 'column' }}>
      {!isStudentOnly(user) && (
        <CoreButton
          data-testid=":newConversationButton"
          instrument="startNewConversation"
          size="large"
          startIcon={<PathIcon path={mdiPlus} />}
          sx={{
            flexShrink: 0,
            minHeight: 56,
            borderRadius: 0,
            borderBottom: 1,
            borderColor: 'divider',
            fontWeight: 700,
          }}
          onClick={() => {
            // Comes before the navigation, so the new conversation's route opens on recipients
            // that were already reset.
            resetRecipients();
            goToConversation(DRAFT_CONVERSATION_ID);
          }}
        >
          {t('newConversationButtonTitle')}
        </CoreButton>
      )}
      <Rows
        personId={user.person_id}
        selectedConversationId={selectedConversationId}
        goToConversation={goToConversation}
      />
    </Box>
  );
});

interface RowsProps extends ConversationListProps {
  personId: string;
  goToConversation(conversationId: string): void;
}

/**
 * Reads the list here and not in the parent, with `edges` telling the states apart. Undefined
 * edges mean that no list has arrived: a spinner while loading, a retry after an error. Once there
 * are edges they stay on screen, also while a refresh runs or after it has failed.
 */
function Rows({ personId, selectedConversationId, goToConversation }: RowsProps) {
  const [{ edges, hasNextPage, requestState }, { loadConversations, loadMoreConversations }] =
    useConversationList();
  // Keeps the same array for as long as the edges are the same, so the hook below is not handed a
  // new one on each render.
  const conversations = useMemo(() => edges?.map((edge) => edge.conversation) ?? [], [edges]);
  useParticipantDetails(personId, conversations);
  const load = () => loadConversations(personId);
  // Only a load without any list replaces the pane. If a refresh did so too, the pane would
  // unmount in the middle of the person's scrolling.
  if (!edges && requestState.isLoading) return <CenteredSpinner />;
  return (
    <PullToRefresh id="scrollableConvList" personId={personId} onRefresh={load}>
      {!edges && requestState.error && <ListFailure onRetry={load} />}
      <ul style={{ margin: 0, padding: 0, listStyle: 'none' }}>
        {edges?.map((edge) => (
          <ConversationListItem
            key={edge.conversation.id}
            conversationSourceEdge={edge}
            selected={edge.conversation.id === selectedConversationId}
            goToConversation={goToConversation}
          />
        ))}
      </ul>
      {hasNextPage && (
        <LoadMoreSentinel
          loadedCount={edges?.length ?? 0}
          requestState={requestState}
          loadMore={() => loadMoreConversations(personId)}
        />
      )}
    </PullToRefresh>
  );
}

/** Stays when the alert is gone: a list that didn't load must not pass for an empty one. */
function ListFailure({ onRetry }: { onRetry(): void }) {
  const { t } = useTranslation('common');
  return (
    <Box sx={{ flexDirection: 'column', alignItems: 'center', gap: 2, padding: 4 }}>
      <Typography align="center" color="textSecondary">
        {t('cannotLoad')}
      </Typography>
      <CoreButton variant="outlined" data-testid=":retryListButton" onClick={() => onRetry()}>
        {t('retryButtonTitle')}
      </CoreButton>
    </Box>
  );
}
