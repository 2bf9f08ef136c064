/*
 * Draws the round picture of a conversation: the other person's photo or a person icon, or for a
 * group an icon on a colour derived from the conversation's id. A marker in the corner shows that
 * the conversation is closed or that the other person is blocked.
 */
import { mdiAccount, mdiAccountMultiple, mdiCancel, mdiLock } from '@mdi/js';
import Avatar from '@mui/material/Avatar';
import { PathIcon } from '../../../web_kit/path_icon';
import type { Conversation, PersonEdge } from '../../core/records';
import { useIsUserBlocked } from '../../core/use_messaging';

/** @public */
export const GROUP_CONVERSATION_COLORS = ['#6F1494', '#D50101', '#5EA239', '#E66E05', '#0096D1'];

const SIZES = {
  small: { avatar: 40, icon: 24, marker: 15 },
  large: { avatar: 120, icon: 75, marker: 45 },
};
const GAP_TO_TEXT = 12;

/**
 * The other apps compute the same hash, which gives a group the same colour in all. So only the
 * shifted term is cut to 32 bits.
 */
export function conversationColorHash(text: string): number {
  let hash = 0;
  for (let index = 0; index < text.length; index++) {
    // The shift and the subtraction multiply by 31: "ab" gives 97, then 98 + (3104 - 97) = 3105.
    // The shift yields a signed number, so the hash can turn negative.
    hash = text.charCodeAt(index) + ((hash << 5) - hash);
  }
  return hash;
}

function groupColorOf(conversationId = '') {
  const count = GROUP_CONVERSATION_COLORS.length;
  // The remainder keeps the sign of the hash, so it runs from -4 to 4, and `at` counts a negative
  // one from the end. A plain index would find no colour there. 3105 % 5 is 0, the first colour.
  return GROUP_CONVERSATION_COLORS.at(conversationColorHash(conversationId) % count);
}

interface ConversationAvatarProps {
  conversation?: Conversation;
  iconSize: keyof typeof SIZES;
  inlineWithText?: boolean;
  isGroupConversation: boolean;
  personEdgesExcludingUser?: PersonEdge[];
}

export function ConversationAvatar({
  conversation,
  iconSize,
  inlineWithText,
  isGroupConversation: isGroup,
  personEdgesExcludingUser,
}: ConversationAvatarProps) {
  const size = SIZES[iconSize];
  const other = isGroup ? undefined : personEdgesExcludingUser?.[0]?.person;
  // Hooks must run at every render, so this one is called for a group too, with an empty id.
  const [isBlocked] = useIsUserBlocked(other?.id ?? '');
  // Both markers use the same corner, so when both apply the blocked one, drawn later, lies over
  // the lock. The padding grows with the marker: 15 / 8 is 1.875 px, 45 / 8 is 5.625 px.
  const markerStyle = {
    position: 'absolute',
    right: 0,
    bottom: 0,
    fontSize: size.marker,
    padding: size.marker / 8,
    borderRadius: '50%',
    background: 'white',
  } as const;
  return (
    <div
      style={{
        position: 'relative',
        flexShrink: 0,
        marginInlineEnd: inlineWithText ? GAP_TO_TEXT : 0,
      }}
    >
      <Avatar
        alt=""
        src={other?.profilePhotoUrl || undefined}
        style={{
          width: size.avatar,
          height: size.avatar,
          backgroundColor: isGroup ? groupColorOf(conversation?.id) : undefined,
        }}
      >
        <PathIcon
          path={isGroup ? mdiAccountMultiple : mdiAccount}
          style={{ fontSize: size.icon }}
        />
      </Avatar>
      {conversation?.isClosedToGroup && (
        <PathIcon path={mdiLock} color="action" data-testid=":closedMarker" style={markerStyle} />
      )}
      {isBlocked && (
        <PathIcon path={mdiCancel} color="error" data-testid=":blockedMarker" style={markerStyle} />
      )}
    </div>
  );
}
