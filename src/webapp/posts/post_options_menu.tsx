/*
 * Offers the actions that a post's permissions allow, in a menu behind a button with dots. The
 * table of options drives it all: it is filtered by the permissions, then rendered as menu items,
 * and the chosen action becomes the end of the address that is pushed to the history.
 */
import { mdiDotsVertical } from '@mdi/js';
import Menu from '@mui/material/Menu';
import { useState } from 'react';
import { useTranslation } from '../../services/texts/i18n';
import { IconButton } from '../../web_kit/controls/icon_button';
import { MenuItem } from '../../web_kit/controls/menu_item';
import { PathIcon } from '../../web_kit/path_icon';
import { useHistory } from '../session/routes/router';
import type { PostRecord } from './post_record';

/**
 * The field needs names a flag in the post's permissions, and title is a key of the translations.
 * The action serves as React key, as part of the test id and as the last part of the path, so a
 * new one needs a matching route.
 */
const OPTIONS = [
  { needs: 'can_edit', action: 'edit', title: 'editPostActionTitle', instrument: 'clickEditPost' },
  {
    needs: 'can_duplicate',
    action: 'duplicate',
    title: 'copyEditPostActionTitle',
    instrument: 'clickCopyEditPost',
  },
] as const;

/** Lies over the top right corner of what it stands in. A post that allows nothing has none. */
export function PostOptionsMenu({ post }: { post: PostRecord }) {
  const { t } = useTranslation('common');
  const history = useHistory();
  // The button that was pressed, which also tells that the menu is open; undefined means closed.
  const [anchor, setAnchor] = useState<HTMLElement>();
  const options = OPTIONS.filter(({ needs }) => post.permissions?.[needs]);
  if (options.length === 0) return null;

  function choose(action: string) {
    // Closes first, since the menu would otherwise stay open wherever this component outlives the
    // navigation.
    setAnchor(undefined);
    history.push(`/post/${encodeURIComponent(post.post_id)}/${action}`);
  }

  // The page counter of a post with several pages has the corner, and the arrow is below it.
  const right = (post.main_content?.num_pages ?? 0) > 1 ? 72 : 4;
  return (
    <>
      <IconButton
        aria-label="actions"
        aria-haspopup="menu"
        data-testid=":postOptionsButton"
        instrument={false}
        sx={{ position: 'absolute', top: 4, right, zIndex: 1, bgcolor: 'rgba(255, 255, 255, 0.8)' }}
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        <PathIcon path={mdiDotsVertical} />
      </IconButton>
      <Menu
        keepMounted
        open={Boolean(anchor)}
        anchorEl={anchor}
        onClose={() => setAnchor(undefined)}
      >
        {options.map(({ action, title, instrument }) => (
          <MenuItem
            key={action}
            data-testid={`:${action}PostMenuItem`}
            instrument={instrument}
            onClick={() => choose(action)}
          >
            {t(title)}
          </MenuItem>
        ))}
      </Menu>
    </>
  );
}
