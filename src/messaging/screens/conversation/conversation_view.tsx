/*
 * Assembles the page of one conversation from header, banner, message list, footer and the drawer
 * about a single message. Header, banner and footer share one record, which comes from the store
 * or, for a private reply, is made up from the draft's recipients. The side effects, such as
 * marking as read, run as hooks ahead of the early returns, since React needs the same hooks in
 * the same order on each render.
 */
import { useCallback, useRef } from 'react';
import { Box } from '../../../web_kit/box';
import type { PersonRecord } from '../../../webapp/session/auth/records';
import { useAuth } from '../../../webapp/session/auth/use_auth';
import { Redirect, useHistory } from '../../../webapp/session/routes/router';
import { CenteredSpinner } from '../../../webapp/widgets/centered_spinner';
import { REPLY_CONVERSATION_ID } from '../../core/conversations';
import type { Conversation } from '../../core/records';
import {
  useConvSeenStatusSubscription,
  useNewConversation,
  useStoredConversation,
} from '../../core/use_messaging';
import { conversationPath } from '../conversation_routes';
import { ClosedConversationBanner } from './closed_conversation_banner';
import { ConversationFooter } from './conversation_footer';
import { ConversationHeader } from './conversation_header';
import { MessageInfoDrawer } from './message_info_drawer';
import { ScrollableMessageList } from './messages/scrollable_message_list';
import { useRestoredReply } from './private_reply';
import { useAuthorDetails } from './use_author_details';
import { useIsPainted } from './use_is_painted';
import { useMarkRead } from './use_mark_read';
import { useMessageInfo } from './use_message_info';
import { useScrollAboveKeyboard } from './use_scroll_above_keyboard';

/**
 * Passed on to MessageInfoDrawer, which also derives the width of its item preview from it.
 */
const MESSAGE_INFO_WIDTH = 300;

/** One conversation of the store, or a private reply that is yet to be started. */
export function ConversationView({ conversationId }: { conversationId: string }) {
  const [{ user }] = useAuth();
  // This return is why the page is split in two: OpenConversation can call its hooks with a user
  // that is surely there.
  if (!user) return null;
  return (
    <OpenConversation
      // Drawers, scroll position and quotation belong to one person's one conversation.
      key={`${user.person_id}:${conversationId}`}
      user={user}
      conversationId={conversationId}
    />
  );
}

function OpenConversation({
  user,
  conversationId,
}: {
  user: PersonRecord;
  conversationId: string;
}) {
  const userId = user.person_id;
  const isPrivateReply = conversationId === REPLY_CONVERSATION_ID;
  const [conversation] = useStoredConversation(conversationId);
  const [{ draftConversationPersonRecipients: recipients }] = useNewConversation();
  const isRestored = useRestoredReply(userId, conversationId);
  // With recipients [A, B] a private reply is shown as { id, author: A }, and with an empty list
  // its author is undefined, which leads to the redirect below. While recipients is unset the
  // stored record is used, and without one the spinner stays.
  const shown: Conversation | undefined =
    isPrivateReply && recipients ? { id: conversationId, author: recipients[0] } : conversation;

  useMarkRead(userId, conversationId);
  useConvSeenStatusSubscription(conversationId);
  // This and useMessageInfo get the stored record, not the one made up for a private reply.
  useAuthorDetails(userId, conversation);
  const bottomOfMessagesRef = useRef<HTMLDivElement>(null);
  useScrollAboveKeyboard(bottomOfMessagesRef);
  // The drawer has no open flag of its own. It is open exactly while a message is set here.
  const messageInfo = useMessageInfo(conversation);
  const isPainted = useIsPainted();

  const history = useHistory();
  // Stays the same function while history does, so that it alone gives no memoized child a reason
  // to render again.
  const goToConversation = useCallback(
    (id: string) => history.push(conversationPath(id)),
    [history],
  );

  // This must come before the redirect: a private reply may be judged to lack an author only once
  // useRestoredReply has reported that it is done.
  if (!shown || !isRestored) return <CenteredSpinner />;
  // The back key leads here after the reply's conversation was started behind another one.
  if (isPrivateReply && !shown.author) return <Redirect to={conversationPath()} />;
  return (
    <Box data-testid=":conversationView" sx={COLUMN}>
      {isPainted && (
        <MessageInfoDrawer
          message={messageInfo.message}
          seenByEdges={messageInfo.seenByEdges}
          drawerWidth={MESSAGE_INFO_WIDTH}
          isDrawerOpen={Boolean(messageInfo.message)}
          onClose={messageInfo.close}
        />
      )}
      <ConversationHeader conversation={shown} />
      <ClosedConversationBanner conversation={shown} userId={userId} />
      <ScrollableMessageList
        conversationId={conversationId}
        bottomOfMessagesRef={bottomOfMessagesRef}
        goToConversation={goToConversation}
        showMessageInfo={messageInfo.show}
      />
      <ConversationFooter conversation={shown} user={user} goToConversation={goToConversation} />
    </Box>
  );
}

/**
 * With flex-end, content that is taller than the column overflows at the top, where hidden cuts it
 * off. The constant is read only during rendering, when the module has been evaluated, so it may
 * stand below its use.
 */
const COLUMN = {
  flex: 'none',
  height: '100%',
  flexDirection: 'column',
  // Above the keyboard of a phone on its side the header gives way, and not the text box.
  justifyContent: 'flex-end',
  minWidth: 0,
  overflow: 'hidden',
} as const;
