/*
 * Lays out the messaging page, choosing its panes by the width of the screen and the conversation
 * id in the route. That id is the only record of what is selected: the list marks it, the right
 * pane shows it and the live part uses it to load what is missing. The live part is mounted beside
 * the panes and not in one of them, so it keeps working whichever of them is on screen.
 */
import { type ComponentType, lazy, Suspense, useEffect } from 'react';
import { NativeBridge } from '../../bridge/native_bridge';
import { ServiceSettings } from '../../bridge/service_settings';
import { Screen } from '../../library/views/screen';
import { trackScreen } from '../../services/analytics/tracking';
import { Box } from '../../web_kit/box';
import { useIsWide } from '../../web_kit/theme/use_is_wide';
import { AppNavBarSpacer } from '../../webapp/frame/app_nav_bar';
import type { PersonRecord } from '../../webapp/session/auth/records';
import { useAuth } from '../../webapp/session/auth/use_auth';
import { isStudentOnly } from '../../webapp/session/auth/user_roles';
import { Redirect, useParams } from '../../webapp/session/routes/router';
import { CenteredSpinner } from '../../webapp/widgets/centered_spinner';
import { DRAFT_CONVERSATION_ID } from '../core/conversations';
import { createMessagingHook } from '../core/use_messaging';
import { StartingConversation } from './composer/starting_conversation';
import { ConversationView } from './conversation/conversation_view';
import { conversationPath } from './conversation_routes';
import { NuxBanner } from './frame/nux_banner';
import { TopBar } from './frame/top_bar';
import { ConversationList } from './list/conversation_list';
import { LiveConversations } from './live/live_conversations';
import { ScriptFailure } from './script_failure';

/**
 * A failed import yields a component that shows the cause, so only the right pane is affected and
 * the list beside it stays usable.
 */
const NewConversationComposer = lazy<ComponentType>(() =>
  import('./new_conversation/new_conversation_composer').catch((failure) => ({
    default: () => <ScriptFailure cause={failure} />,
  })),
);

/**
 * Also true before the first request has started, when there is neither a person nor an error;
 * otherwise the pane would be blank for a moment. It ends with a stored person or an error, and a
 * later reload makes it true again.
 */
const useIsListPending = createMessagingHook(
  ({ person, requestState }) => requestState.isLoading || !(person || requestState.error),
);

/** The list and the open conversation: side by side on a wide screen, one at a time on a narrow one. */
export const MessagingScreen = trackScreen('conversations')(function MessagingScreen() {
  const [{ user }] = useAuth();
  const { conversationId } = useParams();
  const isWide = useIsWide();
  // Passed as a bare function with no dependencies, so it runs once after the first mount, even if
  // there is no user yet.
  useEffect(NativeBridge.notifyFinishedLoadingScreen, []);
  if (!user) return null;
  // With an id, a narrow screen shows only the conversation; without one, only the list. A wide
  // screen shows both, and the flex values 1 and 2 give the list a third of the width.
  return (
    <>
      <LiveConversations personId={user.person_id} conversationId={conversationId} />
      <Screen>
        <TopBar />
        <AppNavBarSpacer />
        <NuxBanner
          stringKey="sharedDeviceTeacherBanner"
          nuxKey="MESSAGING_SHARED_DEVICE_TEACHER"
          learnMoreURL={ServiceSettings.studentSignInArticle}
        />
        <Box as="main" sx={{ flex: 1, minHeight: 0 }}>
          {(isWide || !conversationId) && (
            <Box
              sx={{
                flex: 1,
                minWidth: 0,
                ...(isWide && { zIndex: 1, borderRight: 1, borderColor: 'divider', boxShadow: 1 }),
              }}
            >
              <ConversationList selectedConversationId={conversationId} />
            </Box>
          )}
          {(isWide || conversationId) && (
            <Box sx={{ flex: 2, minWidth: 0, flexDirection: 'column', position: 'relative' }}>
              <Suspense fallback={<CenteredSpinner />}>
                <RightPane user={user} conversationId={conversationId} />
              </Suspense>
            </Box>
          )}
        </Box>
      </Screen>
      <StartingConversation />
    </>
  );
});

/**
 * The draft's id is the only one that leads to the composer. A person who is only a student is
 * sent back to the conversations' path instead, which repeats for typed addresses the rule by
 * which the list hides its button.
 */
function RightPane({ user, conversationId }: { user: PersonRecord; conversationId?: string }) {
  if (!conversationId) return <NoConversation />;
  if (conversationId !== DRAFT_CONVERSATION_ID) {
    // Has no key, so React keeps the same view when the route moves from one conversation to
    // another, and only the prop changes.
    return <ConversationView conversationId={conversationId} />;
  }
  return isStudentOnly(user) ? <Redirect to={conversationPath()} /> : <NewConversationComposer />;
}

/**
 * Renders nothing once the list has arrived or failed, so an empty pane does not look as if it
 * were still loading.
 */
function NoConversation() {
  const [isListPending] = useIsListPending();
  return isListPending && <CenteredSpinner />;
}
