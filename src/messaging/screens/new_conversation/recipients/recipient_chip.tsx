/*
 * Shows one recipient, a person or a class with a role, as a chip that can be removed. Both kinds
 * are first brought to the same set of values, so the markup below needs no further cases. The
 * removal is tracked with the kind of recipient and hands the same object back to the owner, which
 * keeps the list.
 */
import { mdiAccount, mdiAccountMultiple, mdiCloseCircle } from '@mdi/js';
import Avatar from '@mui/material/Avatar';
import Chip from '@mui/material/Chip';
import { memo } from 'react';
import { useTracking } from '../../../../services/analytics/tracking';
import { useTranslation } from '../../../../services/texts/i18n';
import { PathIcon } from '../../../../web_kit/path_icon';
import type { ClassRoleKey } from '../../../core/drafts/new_conversation_recipients';
import type { Person } from '../../../core/records';
import { CLASS_ROLE_NAME_KEYS } from '../class_role_names';

export type Recipient = Person | ClassRoleKey;

/**
 * Tells the two kinds apart by the presence of the property alone, so a Person must never carry a
 * `classFilter`.
 */
export const isClassRoleKey = (recipient: object): recipient is ClassRoleKey =>
  'classFilter' in recipient;

interface RecipientChipProps {
  recipient: Recipient;
  /** Its place in the field, whose arrow keys go from chip to chip by it. */
  index: number;
  /** Must be stable: a whole district's chips are not to be rendered at every key. */
  onRemove(recipient: Recipient): void;
}

export const RecipientChip = memo(function RecipientChip({
  recipient,
  index,
  onRemove,
}: RecipientChipProps) {
  const { t } = useTranslation('messaging');
  const { instrument } = useTracking();
  // A person without a display name is shown by id. `removed` holds the tracking properties and
  // names the role only for a class.
  const { label, picture, icon, variant, removed } = isClassRoleKey(recipient)
    ? {
        label: t('classRoleInClassName', {
          roleString: t(CLASS_ROLE_NAME_KEYS[recipient.role]),
          className: recipient.classFilter.className,
        }),
        picture: recipient.classFilter.iconUrl,
        icon: mdiAccountMultiple,
        variant: 'rounded' as const,
        removed: { type: 'class', role: recipient.role },
      }
    : {
        label: recipient.displayName ?? recipient.id,
        picture: recipient.profilePhotoUrl,
        icon: mdiAccount,
        variant: 'circular' as const,
        removed: { type: 'person' },
      };
  // The chip can take focus from code but is no Tab stop, so a long list does not have to be
  // tabbed through. An empty picture URL becomes undefined, and the avatar then shows the icon.
  // The delete button's name includes the label, to tell it from those of the other chips.
  return (
    <Chip
      data-testid=":recipientChip"
      data-item-index={index}
      tabIndex={-1}
      label={label}
      avatar={
        <Avatar alt="" variant={variant} src={picture || undefined}>
          <PathIcon path={icon} />
        </Avatar>
      }
      deleteIcon={
        <PathIcon
          path={mdiCloseCircle}
          role="button"
          aria-hidden={false}
          aria-label={`${t('common:delete')} ${label}`}
          data-testid=":removeRecipientButton"
        />
      }
      onDelete={instrument('removeToMember', () => onRemove(recipient), removed)}
    />
  );
});
