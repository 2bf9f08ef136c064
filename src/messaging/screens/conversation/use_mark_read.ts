import { useEffect } from 'react';
import { messageEdgesOf } from '../../core/conversations';
import { useStoredConversation } from '../../core/use_messaging';
import { useWindowFocus } from '../use_window_focus';

/** Marks what the user can see as read, and takes the "New" divider away when they leave. */
export function useMarkRead(userId: string, conversationId: string): void {
  const [conversation, { updateConvReadStatus, resetPreviousLastSeen }] =
    useStoredConversation(conversationId);
  const isFocused = useWindowFocus();
  // Not their number: a refresh can bring new messages and leave as many as before, or fewer.
  const messages = messageEdgesOf(conversation);

  useEffect(() => {
    if (isFocused && messages.length > 0) updateConvReadStatus(userId, conversationId);
  }, [isFocused, messages, userId, conversationId, updateConvReadStatus]);

  useEffect(
    () => () => resetPreviousLastSeen(conversationId),
    [conversationId, resetPreviousLastSeen],
  );
}
