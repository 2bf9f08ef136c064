/*
 * Turns what the host reports into navigation. Two sources feed one handler: the answer to a
 * question put after mounting, and the push events of a channel. The handler parses the entry,
 * renews the conversation and, unless that is open already, drops the draft conversation and
 * pushes the new path.
 */
import { useCallback, useEffect } from 'react';
import {
  type ChannelEvent,
  NativeBridge,
  type NativeMessage,
  NativeNamespace,
  useChannel,
} from '../../../bridge/native_bridge';
import type { History } from '../../../webapp/session/routes/history';
import { useMessagingActions } from '../../core/use_messaging';
import { conversationPath, isConversationOpen } from '../conversation_routes';
import { type NativeEntry, type PushNotification, parseNativeEntry } from './native_entry';

function useNativeEntryHandler(history: History) {
  const { deleteDraftConversation, renewListedConversation } = useMessagingActions();
  return useCallback(
    (entry: NativeEntry) => {
      const parsed = parseNativeEntry(entry);
      if (!parsed) return;
      const { conversationId } = parsed;
      // The live connection may have died while the phone slept, which shows only after a while.
      renewListedConversation(conversationId);
      // An empty id stands for the list and matches a path without an id. Returning here also
      // keeps the draft conversation and adds no history entry.
      if (isConversationOpen(history, conversationId)) return;
      deleteDraftConversation();
      history.push(conversationPath(conversationId));
    },
    [deleteDraftConversation, history, renewListedConversation],
  );
}

/** Opens the conversation with which the app was entered, and that of every push while it runs. */
export function useNativeEntry(history: History): void {
  // Has to keep its identity between renders, or the effect below would put the question to the
  // host again.
  const handleEntry = useNativeEntryHandler(history);

  useEffect(() => {
    const question: NativeMessage = {
      namespace: NativeNamespace.EntryPoint,
      action: 'handleNativeEntry',
    };
    if (!NativeBridge.canSendMessage(question)) return;
    // A failed question counts as no entry: the app stays where it is.
    NativeBridge.sendMessage<NativeEntry>(question).then(handleEntry, () => {});
  }, [handleEntry]);

  const handlePush = useCallback(
    ({ type, pushNotification }: ChannelEvent) => {
      if (type !== 'pushNotification') return;
      handleEntry({ pushNotification: pushNotification as PushNotification });
    },
    [handleEntry],
  );
  useChannel('pushNotification', handlePush);
}
