/*
 * Draws one message, stored or still being sent. Whose it is, whether it was removed and whether
 * its author is blocked decide between the bubble and the removal notice, and which of avatar,
 * previews, menu and status go with it. The choice to see a blocked author's message is held here
 * and handed to the menu, which has the switch for it. Links are found once in the text, for the
 * previews and for the check of refused links.
 */
import { memo, useMemo } from 'react';
import type { RequestState } from '../../../../services/request_state';
import { useTranslation } from '../../../../services/texts/i18n';
import { ChatBubbleCard } from '../../../../web_kit/chat_bubble_card';
import { RelativeTime } from '../../../../webapp/widgets/relative_time';
import type { Message } from '../../../core/records';
import { useIsUserBlocked } from '../../../core/use_messaging';
import { LinkPreview } from '../../attachments/links/link_preview';
import { useRefusedLinks } from '../../attachments/links/message_links';
import { findLinks, LinkedText } from '../../linked_text';
import { AuthorAvatar } from './author_avatar';
import { LinkedConversationReference } from './linked_conversation_reference';
import { MessageAttachment } from './message_attachment';
import { MessageMenu } from './message_menu';
import { PendingStatus, SeenStatus } from './message_status';
import { NewMessagesDivider } from './new_messages_divider';
import { RemovedMessageText } from './removed_message_text';
import type { AuthorDescription } from './use_authors';
import { useShownBlocked } from './use_shown_blocked';

/** A pending message has no id yet, and its date in seconds since the epoch. */
export type RowMessage = Omit<Message, 'id' | 'createDate'> & {
  /**
   * Its absence marks the message as pending for `isStored`, and such a row gets neither a menu
   * nor a seen status.
   */
  id?: string;
  createDate?: string | number;
};

interface MessageRowProps extends AuthorDescription {
  message: RowMessage;
  userId?: string;
  conversationId: string;
  /** Only of a message that the server has not confirmed. */
  pendingRequestState?: RequestState;
  /**
   * Puts the divider at the top of this row, above the message.
   */
  isLeastRecentNewMessage: boolean;
  goToConversation(id: string): void;
  showMessageInfo(message: Message): void;
}

/**
 * Looks at the id alone, yet narrows the whole object. Whatever carries an id must therefore have
 * the date of a stored message too.
 */
const isStored = (message: RowMessage): message is Message => message.id !== undefined;

/**
 * The list renders again while it scrolls, and `memo` compares each prop by identity. Callbacks,
 * message and author must stay the same objects, or the row renders for nothing.
 */
export const MessageRow = memo(function MessageRow({
  message,
  userId,
  conversationId,
  pendingRequestState,
  displayName,
  profilePhotoUrl,
  author,
  isLeastRecentNewMessage,
  goToConversation,
  showMessageInfo,
}: MessageRowProps) {
  const { t } = useTranslation('messaging');
  const { authorId, content = '', createDate, item, isRemoved } = message;
  // Both parts must be present for the reference to show. A pending message has the edge in any
  // case, perhaps with undefined in it.
  const { conversationId: linkedId, linkedConversationSnippet } =
    message.linkedConversationEdge ?? {};
  // Pending rows get the user's own id as their author, so they come out as own messages.
  const fromMe = authorId === userId;
  // A removed message may have lost its author: with `isRemoved` true and no `authorId` this is
  // false, and neither avatar nor name is drawn.
  const showsAuthor = !fromMe && (!isRemoved || Boolean(authorId));
  const [isAuthorBlocked] = useIsUserBlocked(authorId);
  // The choice goes through the draft storage, so a row that windowing has unmounted reads it
  // again when it mounts.
  const [isShownBlocked, toggleShown] = useShownBlocked(userId, message.id);
  // For a blocked author whose message is not shown, a notice replaces the text, and attachment
  // and previews are left out. The bubble and its menu remain, so that the message can still be
  // shown.
  const isContentVisible = !isAuthorBlocked || isShownBlocked;
  const links = useMemo(() => findLinks(content), [content]);
  // The inner memo hands the hook the same array for as long as the text is the same.
  const [refusedLinks] = useRefusedLinks(useMemo(() => links.map(({ value }) => value), [links]));
  // A failed message still has its request state, so it gets no previews either.
  const showsPreviews = !pendingRequestState && !isRemoved && isContentVisible;

  return (
    <article className="row" data-testid=":messageRow">
      {isLeastRecentNewMessage && <NewMessagesDivider />}
      <div className={fromMe ? 'message own' : 'message'}>
        {showsAuthor && (
          <AuthorAvatar
            displayName={displayName}
            profilePhotoUrl={profilePhotoUrl}
            isBlocked={isAuthorBlocked}
          />
        )}
        <div className="parts">
          {showsAuthor && <span className="caption">{displayName}</span>}
          {showsPreviews &&
            links.map(({ href, value }, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a text may hold one address twice.
              <LinkPreview key={index} link={href} text={value} />
            ))}
          {linkedId && linkedConversationSnippet && (
            <LinkedConversationReference
              conversationId={linkedId}
              linkedConversationSnippet={linkedConversationSnippet}
              goToConversation={goToConversation}
            />
          )}
          {isRemoved ? (
            <RemovedMessageText
              removedBy={message.removedBy}
              userId={userId}
              isShowingAuthor={showsAuthor}
            />
          ) : (
            <ChatBubbleCard fromMe={fromMe}>
              <div className="bubble">
                {item && isContentVisible && (
                  <MessageAttachment messageId={message.id} item={item} />
                )}
                <p className="text" dir="auto" data-testid=":messageText">
                  {isContentVisible ? (
                    <LinkedText
                      text={content}
                      linkClassName={fromMe ? 'fromMe' : 'fromThem'}
                      isRefused={(value) => refusedLinks.includes(value)}
                    />
                  ) : (
                    t('userBlocked')
                  )}
                </p>
                <div className="footer">
                  <span className="caption">{createDate && <RelativeTime ts={createDate} />}</span>
                  {isStored(message) && (
                    <MessageMenu
                      message={message}
                      author={author}
                      isBlocked={isAuthorBlocked}
                      isShownBlocked={isShownBlocked}
                      toggleMessageVisibility={toggleShown}
                    />
                  )}
                </div>
              </div>
            </ChatBubbleCard>
          )}
          {pendingRequestState && <PendingStatus requestState={pendingRequestState} />}
          {fromMe && !isRemoved && isStored(message) && (
            <SeenStatus
              message={message}
              conversationId={conversationId}
              showMessageInfo={showMessageInfo}
            />
          )}
        </div>
      </div>
    </article>
  );
});
