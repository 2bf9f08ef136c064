/*
 * Joins the messages being sent and the loaded ones into one array, newest first, and renders the
 * part of it that the reversed window picks. The window hands that part back from top to bottom,
 * and two spacers stand in for the height of the rest. A sentinel at the top loads older messages
 * while there is a next page. Since scrolling renders this component again, the row elements are
 * memoised, and what they depend on has to keep its identity.
 */
import Typography from '@mui/material/Typography';
import { type RefObject, useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { RequestState } from '../../../../services/request_state';
import { useTranslation } from '../../../../services/texts/i18n';
import { useRequestStateErrorAlert } from '../../../../web_kit/alerts/use_request_state_error_alert';
import { useAuth } from '../../../../webapp/session/auth/use_auth';
import { LoadMoreSentinel } from '../../../../webapp/widgets/load_more_sentinel';
import { messageEdgesOf } from '../../../core/conversations';
import type { Message } from '../../../core/records';
import type { PendingMessage } from '../../../core/store/state';
import { useConversation } from '../../../core/use_messaging';
import { MessageRow, type RowMessage } from './message_row';
import { Scroller } from './row_styles';
import { useAuthors } from './use_authors';
import { useReversedWindow } from './use_reversed_window';

interface ScrollableMessageListProps {
  conversationId: string;
  /** Placed below the newest message. */
  bottomOfMessagesRef: RefObject<HTMLDivElement | null>;
  goToConversation(id: string): void;
  showMessageInfo(message: Message): void;
}

interface Row {
  /**
   * The message id, or the temporary id of one being sent. React, the virtualizer and the search
   * for the last seen message use it, so it must be unique among both kinds.
   */
  key: string;
  message: RowMessage;
  /**
   * Its absence marks a stored message, the only kind that gets an author's description or the
   * divider.
   */
  pending?: PendingMessage;
}

/** The messages with the newest at the bottom, and below them those that are still being sent. */
export function ScrollableMessageList({
  conversationId,
  bottomOfMessagesRef,
  goToConversation,
  showMessageInfo,
}: ScrollableMessageListProps) {
  const { t } = useTranslation('messaging');
  const [{ user }] = useAuth();
  const userId = user?.person_id;
  const [{ edge, pendingMessages, previousLastSeenMessageId, requestState }, actions] =
    useConversation(conversationId);
  // Set by the sentinel through `onFailureInView`, so the alert follows what the sentinel reports
  // rather than `requestState` itself.
  const [failureInView, setFailureInView] = useState<RequestState>();
  useRequestStateErrorAlert('pageLoad', failureInView);
  const conversation = edge?.conversation;
  const describeAuthor = useAuthors(conversation);

  const edges = messageEdgesOf(conversation);
  const pendingRows = useMemo(() => toRows(pendingMessages, userId), [pendingMessages, userId]);
  // Index 0 is the lowest row on the screen. With P2 and P1 pending and M9 and M8 loaded, the
  // order is P2, P1, M9, M8, and M8 is drawn on top.
  const rows = useMemo(
    (): Row[] => [...pendingRows, ...edges.map(({ message }) => ({ key: message.id, message }))],
    [pendingRows, edges],
  );
  const list = useReversedWindow(rows);

  // Who sends a message wants to see it. One of somebody else leaves the reader where they are.
  const newestTempId = pendingRows[0]?.key ?? '';
  // Starts with the newest id at mount, so messages that are already pending then cause no scroll.
  const lastSent = useRef(newestTempId);
  // Runs after each render, when the new row is in the document but not yet painted.
  useLayoutEffect(() => {
    // The ids are compared as text, so later ones must sort higher. After 'b', a new 'c' scrolls.
    // Once 'c' is confirmed, the newest is 'b' or '', and neither does. The ref is set before
    // scrolling, so one message scrolls the list only once.
    if (newestTempId <= lastSent.current) return;
    lastSent.current = newestTempId;
    list.scrollToBottom();
  });

  // Scrolling re-renders this component, mostly with the same rows.
  const { shown, measureRow } = list;
  // `index` counts in `rows`, not in `shown`, so `index + 1` is the next older message. If M7 was
  // seen last and `rows` is M9, M8, M7, the divider goes to M8 at index 1. If the last seen
  // message is not loaded, no row gets it.
  const shownRows = useMemo(
    () =>
      shown.map(({ row: { key, message, pending }, index }) => (
        <div key={key} ref={measureRow} data-index={index}>
          <MessageRow
            message={message}
            userId={userId}
            conversationId={conversationId}
            pendingRequestState={pending?.requestState}
            isLeastRecentNewMessage={
              !pending &&
              previousLastSeenMessageId !== undefined &&
              rows[index + 1]?.key === previousLastSeenMessageId
            }
            goToConversation={goToConversation}
            showMessageInfo={showMessageInfo}
            {...(!pending && describeAuthor(message.authorId))}
          />
        </div>
      )),
    [
      shown,
      measureRow,
      rows,
      userId,
      conversationId,
      previousLastSeenMessageId,
      goToConversation,
      showMessageInfo,
      describeAuthor,
    ],
  );

  return (
    <Scroller
      ref={list.scrollerRef}
      id="scrollableMessageList"
      data-testid=":messageList"
      aria-label={t('messages')}
      tabIndex={0}
    >
      <div ref={list.contentRef} className="content">
        {conversation?.messagesConnection?.pageInfo?.hasNextPage ? (
          <LoadMoreSentinel
            loadedCount={edges.length}
            requestState={requestState}
            loadMore={() => actions.loadMoreConversation(conversationId)}
            scrollerRef={list.scrollerRef}
            onFailureInView={setFailureInView}
          />
        ) : (
          <Typography variant="caption" component="p" color="textSecondary" align="center" sx={TOP}>
            {t('beginningOfConversationMessage')}
          </Typography>
        )}
        <div style={{ height: list.spaceAbove }} />
        {shownRows}
        <div style={{ height: list.spaceBelow }} />
        <div ref={bottomOfMessagesRef} />
      </div>
    </Scroller>
  );
}

const TOP = { p: 2 };

/** Newest first. */
function toRows(pendingMessages: Record<string, PendingMessage>, authorId?: string): Row[] {
  // The highest temporary id comes first, matching the scroll check above. The user's id is filled
  // in as author, which makes MessageRow draw these as own messages.
  return Object.entries(pendingMessages)
    .sort(([a], [b]) => (a < b ? 1 : -1))
    .map(([tempId, pending]) => ({
      key: tempId,
      pending,
      message: {
        authorId,
        content: pending.content,
        item: pending.item,
        createDate: pending.clientCreateDate,
        linkedConversationEdge: {
          conversationId: pending.linkedConversationId,
          linkedConversationSnippet: pending.linkedConversationSnippet,
        },
      },
    }));
}
