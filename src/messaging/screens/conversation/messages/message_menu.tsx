/*
 * Offers what the user may do with one stored message, from a button with three dots to the menu
 * and the dialogs behind it. Two pieces of state drive it: the element that the menu hangs from,
 * which also means that the menu is open, and the dialog that was chosen. A click on an entry does
 * its own work first and then reaches the menu, whose handler closes it. The dialogs are rendered
 * beside the menu rather than in it, so they stay when it goes.
 */
import { mdiDeleteOutline, mdiDotsHorizontal, mdiEyeOffOutline, mdiEyeOutline } from '@mdi/js';
import Menu from '@mui/material/Menu';
import { useState } from 'react';
import { useTranslation } from '../../../../services/texts/i18n';
import { LightButton } from '../../../../web_kit/controls/light_button';
import { MenuItem } from '../../../../web_kit/controls/menu_item';
import { PathIcon } from '../../../../web_kit/path_icon';
import type { Message, Person } from '../../../core/records';
import { BlockDialog, BlockIcon, RemoveDialog } from './message_dialogs';
import { RowIcon } from './row_icon';

interface MessageMenuProps {
  /**
   * Its id goes to the remove dialog, and its permissions decide whether removal is offered.
   */
  message: Message;
  /** As the people cache has them. Until it does, they can't be blocked. */
  author?: Person;
  /**
   * Adds the entry that shows or hides the message, and turns the block entry into one that
   * unblocks.
   */
  isBlocked: boolean;
  /**
   * Picks between hide and show, so it matters only while `isBlocked` is true.
   */
  isShownBlocked: boolean;
  /**
   * The state belongs to the row, which needs it to choose between the text and the placeholder.
   */
  toggleMessageVisibility(): void;
}

const MENU_ID = 'long-menu';
/**
 * Lets an entry wrap, as a long display name may need. Without `as const`, 'normal' would widen to
 * string, which `sx` does not accept.
 */
const ENTRY = { gap: 1.5, whiteSpace: 'normal' } as const;
const RED_ENTRY = { ...ENTRY, color: 'error.dark' } as const;
/** Near the edge of the screen the menu would otherwise shrink, and wrap its short entries. */
const MENU_PARTS = { paper: { sx: { width: 'max-content' } } };

/** Remove, show or hide, block or unblock. Where none applies there is no button either. */
export function MessageMenu({
  message,
  author,
  isBlocked,
  isShownBlocked,
  toggleMessageVisibility,
}: MessageMenuProps) {
  const { t } = useTranslation('messaging');
  // Taken from `currentTarget`, which is the button even when the click lands on the icon in it.
  const [anchor, setAnchor] = useState<HTMLElement>();
  const [dialog, setDialog] = useState<'remove' | 'block'>();
  const canRemove = message.permissions?.canRemove;
  // Has to follow the hooks, which React needs in the same order on each render. A blocked author
  // keeps the button even with no permissions, since showing the message needs none. Returning
  // null also unmounts a dialog that is open.
  if (!canRemove && !isBlocked && !author?.canBlockUser) return null;

  // Without an anchor the menu is unmounted at once, not rendered as closed.
  const closeMenu = () => setAnchor(undefined);
  const closeDialog = () => setDialog(undefined);
  return (
    <>
      <LightButton
        className="menuButton"
        data-testid=":messageMenuButton"
        aria-label="more"
        aria-controls={anchor && MENU_ID}
        aria-haspopup="true"
        instrument="openMessageMenu"
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        <RowIcon path={mdiDotsHorizontal} />
      </LightButton>
      {anchor && (
        <Menu
          open
          id={MENU_ID}
          variant="menu"
          anchorEl={anchor}
          slotProps={MENU_PARTS}
          onClick={closeMenu}
          onClose={closeMenu}
        >
          {canRemove && (
            <MenuItem
              data-testid=":removeMessageMenuItem"
              instrument="selectRemoveMessage"
              onClick={() => setDialog('remove')}
              sx={RED_ENTRY}
            >
              <PathIcon path={mdiDeleteOutline} />
              {t('removeMessage.menuItem')}
            </MenuItem>
          )}
          {isBlocked && (
            <MenuItem
              data-testid=":messageVisibilityMenuItem"
              instrument="toggleMessageVisibility"
              onClick={toggleMessageVisibility}
              sx={ENTRY}
            >
              <PathIcon path={isShownBlocked ? mdiEyeOffOutline : mdiEyeOutline} />
              {t(isShownBlocked ? 'hideMessage' : 'showMessage')}
            </MenuItem>
          )}
          {author?.canBlockUser && (
            <MenuItem
              data-testid=":blockUserMenuItem"
              instrument="selectBlockUser"
              onClick={() => setDialog('block')}
              sx={isBlocked ? ENTRY : RED_ENTRY}
            >
              <BlockIcon isBlocked={isBlocked} />
              {t(isBlocked ? 'unblockUser.menuItem' : 'blockUser.menuItem', {
                blockeeName: author.displayName ?? '',
              })}
            </MenuItem>
          )}
        </Menu>
      )}
      {dialog === 'remove' && <RemoveDialog messageId={message.id} onClose={closeDialog} />}
      {dialog === 'block' && author && (
        <BlockDialog person={author} isBlocked={isBlocked} onClose={closeDialog} />
      )}
    </>
  );
}
