/*
 * Draws the captions button of a player and, where the video has more than one text track, the
 * menu behind it. The tracks and the shown one are read from the media element through
 * useTextTracks, so the only state kept here is whether the menu is open. A press either opens the
 * menu or, without one, switches the captions directly. Both ways end in choose, which first
 * changes the element through the player's controls and then reports to the parent.
 */
import Menu from '@mui/material/Menu';
import { useRef, useState } from 'react';
import { Colors } from '../../library/style/colors';
import { useTranslation } from '../../services/texts/i18n';
import { IconButton } from '../../web_kit/controls/icon_button';
import { MenuItem } from '../../web_kit/controls/menu_item';
import { AppThemeContainer } from '../../web_kit/theme/app_theme_container';
import type { MediaPlayer } from '../element/create_html_media_hook';
import { CaptionsIcon } from './captions_icon';
import { useTextTracks } from './use_text_tracks';

const MENU_ID = 'video-captions-menu';

export interface CaptionReports {
  /** Told of the captions that the user chose, or of none. */
  onChoose: (shownTrack: TextTrack | undefined) => void;
  /**
   * Told of the menu only: true as it opens, false as it closes, by a choice or otherwise. A
   * button without a menu never calls it.
   */
  onMenuToggle: (isOpen: boolean) => void;
}

export default function CaptionsButtonInner({
  player: [, , controls, media],
  onChoose,
  onMenuToggle,
}: CaptionReports & { player: MediaPlayer }) {
  const { t } = useTranslation('creativeTools');
  const { tracks, shownTrack } = useTextTracks(media);
  const button = useRef<HTMLButtonElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  // One track needs no choice, so a press shows or hides it. With no tracks a press passes
  // undefined on, which hides captions.
  const hasMenu = tracks.length > 1;
  const toggleLabel = t(shownTrack ? 'captionsHideButton' : 'captionsShowButton');

  function toggleMenu(opens: boolean) {
    setIsOpen(opens);
    onMenuToggle(opens);
  }

  function choose(track: TextTrack | undefined) {
    // The controls take a position in the list, not the track itself, so the list must keep the
    // element's own order.
    if (track) controls.showTextTrack(tracks.indexOf(track));
    else controls.hideTextTracks();
    onChoose(track);
    // Without a menu nothing was opened, so the parent isn't told of a closing either.
    if (isOpen) toggleMenu(false);
  }

  // The anchor is a function because the button's ref is still empty during the first render.
  // keepMounted leaves the closed menu in the page, so that the id in aria-controls has an element
  // to point to.
  return (
    <AppThemeContainer>
      <IconButton
        ref={button}
        data-testid=":captions-media"
        aria-label={hasMenu ? t('captionsPresentMenuButton') : toggleLabel}
        aria-haspopup={hasMenu ? 'menu' : undefined}
        aria-controls={hasMenu ? MENU_ID : undefined}
        instrument={false}
        onClick={() => (hasMenu ? toggleMenu(true) : choose(shownTrack ? undefined : tracks[0]))}
        sx={{
          color: Colors.white,
          padding: '3px',
          '&.Mui-focusVisible': { outline: '5px solid', outlineColor: 'primary.main' },
        }}
      >
        <CaptionsIcon isFilled={shownTrack !== undefined} />
      </IconButton>
      {hasMenu && (
        <Menu
          id={MENU_ID}
          anchorEl={() => button.current}
          open={isOpen}
          onClose={() => toggleMenu(false)}
          keepMounted
        >
          <MenuItem disabled>{t('captionsMenuTitle')}</MenuItem>
          {tracks.map((track) => (
            <MenuItem
              key={track.language}
              data-testid=":show-captions"
              selected={track === shownTrack}
              instrument={false}
              onClick={() => choose(track)}
            >
              {track.label}
            </MenuItem>
          ))}
          <MenuItem
            data-testid=":hide-captions"
            selected={!shownTrack}
            instrument={false}
            onClick={() => choose(undefined)}
          >
            {t('captionsHideMenuOption')}
          </MenuItem>
        </Menu>
      )}
    </AppThemeContainer>
  );
}
