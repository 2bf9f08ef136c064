/*
 * Shows a button with a menu of one entry, which passes the complete item to the native host for
 * download. Choosing it closes the menu, brings up a note and waits for all pages before the
 * bridge is called. Menu and note have separate states, because the note stays when the menu has
 * gone.
 */
import { mdiDotsHorizontal } from '@mdi/js';
import Menu from '@mui/material/Menu';
import Portal from '@mui/material/Portal';
import Snackbar from '@mui/material/Snackbar';
import { useState } from 'react';
import { NativeNamespace, useNativeAction } from '../../../bridge/native_bridge';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { IconButton } from '../../../web_kit/controls/icon_button';
import { MenuItem } from '../../../web_kit/controls/menu_item';
import { PathIcon } from '../../../web_kit/path_icon';
import { toDownload } from './item_view/feed_item_adapters';
import type { LoadItem } from './use_item_pages';

/**
 * Left alone, the note starts to leave after 2500 ms and is gone 500 ms later, about 3 seconds
 * after it came.
 */
const NOTE_SHOWN_MS = 2500;
const NOTE_TRANSITION_MS = 500;

/** The footer of an item's card, whose menu hands the whole item to the host. Only a host that saves gets one. */
export function SaveItemMenu({ loadAllPages }: { loadAllPages: LoadItem }) {
  const { t } = useTranslation('common');
  const download = useNativeAction(NativeNamespace.MessageAttachment, 'downloadItem');
  // The button that was clicked both opens the menu and gives it its place; undefined means
  // closed.
  const [menuAnchor, setMenuAnchor] = useState<HTMLElement>();
  const [snackbarOpen, setSnackbarOpen] = useState(false);
  // This has to stay below the hooks, which React needs in the same order at each render.
  if (!download.canDoAction) return null;

  async function save(): Promise<void> {
    setMenuAnchor(undefined);
    // The note comes before the wait, so that a tap has an answer while pages are still being
    // fetched.
    setSnackbarOpen(true);
    const item = await loadAllPages();
    // Without the item no download begins, so the note that announced one is taken away.
    if (!item) return setSnackbarOpen(false);
    // The host tells the user itself how the download ends.
    download.doAction({ item: toDownload(item) }).catch(console.error);
  }

  return (
    <Box sx={{ alignItems: 'center', justifyContent: 'flex-end', mr: '30px', mb: '2px' }}>
      <IconButton
        color="inherit"
        aria-label="More Options"
        aria-haspopup="menu"
        data-testid=":openMoreOptionsMenu"
        onClick={({ currentTarget }) => setMenuAnchor(currentTarget)}
      >
        <PathIcon path={mdiDotsHorizontal} />
      </IconButton>
      <Menu
        id="more-options-menu"
        open={Boolean(menuAnchor)}
        anchorEl={menuAnchor}
        anchorOrigin={{ vertical: 'top', horizontal: 'right' }}
        transformOrigin={{ vertical: 'bottom', horizontal: 'right' }}
        onClose={() => setMenuAnchor(undefined)}
      >
        <MenuItem aria-label={t('saveItem')} data-testid=":saveItemButton" onClick={save}>
          {t('save')}
        </MenuItem>
      </Menu>
      {/* The message list would hold it inside its own box. */}
      <Portal>
        <Snackbar
          open={snackbarOpen}
          message={t('downloadStarted')}
          anchorOrigin={{ vertical: 'bottom', horizontal: 'left' }}
          autoHideDuration={NOTE_SHOWN_MS}
          transitionDuration={NOTE_TRANSITION_MS}
          onClose={() => setSnackbarOpen(false)}
        />
      </Portal>
    </Box>
  );
}
