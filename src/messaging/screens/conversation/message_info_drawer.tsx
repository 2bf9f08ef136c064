/*
 * Shows a message and the people who have seen it in a drawer on the right, which can be closed by
 * its button, by Escape or by the back key. The drawer is persistent and so brings no focus
 * handling, which an effect supplies. The list of people is virtualized: just the rows around the
 * scrolled part are in the page, each placed by its computed offset.
 */
import { mdiAccount, mdiClose } from '@mdi/js';
import Avatar from '@mui/material/Avatar';
import Drawer from '@mui/material/Drawer';
import ListItem from '@mui/material/ListItem';
import Typography from '@mui/material/Typography';
import { useVirtualizer } from '@tanstack/react-virtual';
import { memo, useEffect, useRef } from 'react';
import { useBackKey } from '../../../library/back_key';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { ChatBubbleCard } from '../../../web_kit/chat_bubble_card';
import { IconButton } from '../../../web_kit/controls/icon_button';
import { PathIcon } from '../../../web_kit/path_icon';
import { AppNavBarSpacer } from '../../../webapp/frame/app_nav_bar';
import type { Message, PersonEdge } from '../../core/records';
import { ItemPreview } from '../composer/item_preview';

/**
 * Taken off the drawer's width to get that of the item preview: a drawer of 300 leaves 240.
 */
const BUBBLE_INSET = 60;
/**
 * Both the virtualizer's estimate and the real height of a row. The rows are never measured, so
 * the two must agree or rows would overlap or leave gaps. The row with index 3 starts at 3 × 72 =
 * 216.
 */
const ROW_HEIGHT = 72;

interface MessageInfoDrawerProps {
  /**
   * Without a message the drawer has no content but the spacer.
   */
  message?: Message;
  seenByEdges: PersonEdge[];
  drawerWidth: number;
  isDrawerOpen: boolean;
  onClose(): void;
}

/** Lists who has seen a message. */
export const MessageInfoDrawer = memo(function MessageInfoDrawer({
  message,
  seenByEdges,
  drawerWidth,
  isDrawerOpen,
  onClose,
}: MessageInfoDrawerProps) {
  const { t } = useTranslation('messaging');
  const closeButton = useRef<HTMLButtonElement>(null);
  useBackKey(onClose, isDrawerOpen);
  // A persistent drawer leaves the focus alone: take it, and give it back to what opened the drawer.
  useEffect(() => {
    // The effect depends on isDrawerOpen alone, so showing another message in the open drawer
    // neither moves the focus nor replaces the remembered opener.
    if (!isDrawerOpen) return;
    // Read before the focus moves, or the close button would be taken for the opener.
    const opener = document.activeElement;
    // Focusing normally scrolls the element into view, which could shift the page while the drawer
    // is still sliding in.
    closeButton.current?.focus({ preventScroll: true });
    // Runs when the drawer closes and also if it unmounts while open. The active element can be
    // null or no HTMLElement, hence the check.
    return () => {
      if (opener instanceof HTMLElement) opener.focus({ preventScroll: true });
    };
  }, [isDrawerOpen]);

  // The persistent variant has no modal around it that would listen for Escape, so the key is
  // handled here. The event arrives only while the focus is inside the drawer, which the effect
  // above sees to on opening.
  return (
    <Drawer
      variant="persistent"
      anchor="right"
      open={isDrawerOpen}
      onKeyDown={({ key }) => key === 'Escape' && onClose()}
      slotProps={{
        paper: { sx: { boxSizing: 'border-box', width: drawerWidth, boxShadow: 8 } },
      }}
    >
      <AppNavBarSpacer />
      {message && (
        <Box
          data-testid=":messageInfoDrawer"
          sx={{ flex: 1, flexDirection: 'column', gap: 1, px: 2, '& > *': { flex: 'none' } }}
        >
          <Box sx={{ alignItems: 'center', pt: 1 }}>
            <Typography variant="h6" component="h2" sx={{ flex: 1 }}>
              {t('messageInfo')}
            </Typography>
            <IconButton
              ref={closeButton}
              data-testid=":closeMessageInfoButton"
              aria-label={t('closeMessageInfo')}
              edge="end"
              instrument="clickCloseMessageInfoButton"
              onClick={() => onClose()}
            >
              <PathIcon path={mdiClose} sx={{ color: 'grey.500' }} />
            </IconButton>
          </Box>
          <ChatBubbleCard fromMe>
            <Box sx={{ flexDirection: 'column', gap: 1, p: 1.5 }}>
              {message.item && (
                <ItemPreview item={message.item} width={drawerWidth - BUBBLE_INSET} />
              )}
              <Typography dir="auto" sx={THREE_LINES}>
                {message.content}
              </Typography>
            </Box>
          </ChatBubbleCard>
          <Typography variant="subtitle1" component="h3">
            {t('seenBy')}
          </Typography>
          <SeenByList edges={seenByEdges} label={t('seenBy')} />
        </Box>
      )}
    </Drawer>
  );
});

/**
 * The clamp works only together with this display and orientation. Text past the third line is
 * cut, and a long word without spaces breaks instead of widening the card.
 */
const THREE_LINES = {
  display: '-webkit-box',
  WebkitBoxOrient: 'vertical',
  WebkitLineClamp: 3,
  overflow: 'hidden',
  overflowWrap: 'anywhere',
} as const;

/**
 * The section scrolls, and the list inside it is given the full height of all rows, so that the
 * scrollbar is right though few rows exist. With 10 edges the list is 720 high.
 */
function SeenByList({ edges, label }: { edges: PersonEdge[]; label: string }) {
  const scroller = useRef<HTMLElement>(null);
  const list = useVirtualizer({
    count: edges.length,
    // Read through a function because the ref is still null during the first render.
    getScrollElement: () => scroller.current,
    estimateSize: () => ROW_HEIGHT,
  });
  // The section takes the height that is left over in the drawer, but at least two rows, 144.
  return (
    <section
      ref={scroller}
      aria-label={label}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard must be able to scroll it
      tabIndex={0}
      style={{ flex: '1 1 0', minHeight: 2 * ROW_HEIGHT, overflowY: 'auto' }}
    >
      <ul style={{ position: 'relative', height: list.getTotalSize(), margin: 0, padding: 0 }}>
        {list.getVirtualItems().map(({ index, start }) => (
          <ListItem
            key={index}
            disableGutters
            style={{ position: 'absolute', top: start, height: ROW_HEIGHT, gap: 16 }}
          >
            <Avatar alt="" src={edges[index]?.person?.profilePhotoUrl}>
              <PathIcon path={mdiAccount} />
            </Avatar>
            <Typography noWrap>{edges[index]?.person?.displayName}</Typography>
          </ListItem>
        ))}
      </ul>
    </section>
  );
}
