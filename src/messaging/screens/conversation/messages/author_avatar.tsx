/*
 * Draws the round picture of a person with the initials as its content, or a skeleton while the
 * name is missing, and lays a badge on it for a blocked person.
 */
import { mdiCancel } from '@mdi/js';
import Skeleton from '@mui/material/Skeleton';
import { LabeledAvatar } from '../../../../web_kit/labeled_avatar';
import { PathIcon } from '../../../../web_kit/path_icon';
import { AVATAR_SIZE } from './row_styles';

interface AuthorAvatarProps {
  /** Without it a placeholder shows. */
  displayName?: string;
  profilePhotoUrl?: string;
  isBlocked: boolean;
}

/**
 * Shared by avatar and skeleton, so the row keeps its layout when the name arrives.
 */
const SIZE = { width: AVATAR_SIZE, height: AVATAR_SIZE, fontSize: 15 };

export function AuthorAvatar({ displayName, profilePhotoUrl, isBlocked }: AuthorAvatarProps) {
  return (
    <div className="avatar">
      {displayName ? (
        <LabeledAvatar label={displayName} src={profilePhotoUrl} style={SIZE}>
          {initialsOf(displayName)}
        </LabeledAvatar>
      ) : (
        <Skeleton variant="circular" style={SIZE} />
      )}
      {isBlocked && (
        <span className="blockBadge" data-testid=":blockBadge">
          <PathIcon path={mdiCancel} className="smallIcon" />
        </span>
      )}
    </div>
  );
}

/** The initials of a name. A role in parentheses behind it doesn't count. */
function initialsOf(label: string): string {
  // "Jane Doe (Teacher)" gives "JD" and "Jane" gives "Ja". Words after the second are ignored, and
  // an empty name gives an empty string. Spreading splits by code points, so a character made of a
  // surrogate pair stays whole.
  const [first = [], second] = label
    .replace(/ \(.*\)$/, '')
    .split(' ')
    .map((word) => [...word]);
  return (first[0] ?? '') + ((second ? second[0] : first[1]?.toLowerCase()) ?? '');
}
