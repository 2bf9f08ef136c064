/*
 * Turns the video, audio and link actions of one area into controls: a button over the whole area
 * for the video, round ones beside it for voice and link. The place of the round ones is worked
 * out first, from the area's corners through several corrections, and shared by both. Which medium
 * is active and which button is focused is kept in the page's `media`, where this code reads it by
 * key and asks for changes. Presses go up through `takeAction`, which decides what they do.
 */
import { useEffect, useRef } from 'react';
import { Button, type ButtonHandle } from '../../library/buttons/button';
import type { PressEvent } from '../../library/primitives/press_tracker';
import { PopoutAudioPlayerStyle } from '../../library/style/style_constants';
import { calculateLinkDetailWidth } from '../../links/canvas_link_utils';
import { type ClickMapAction, type ClickMapArea, findAction } from '../page/feed_item_record';
import { type PageLayout, seenArea, ZValue } from '../page/page_layout';
import { AreaOutlines } from './area_action_button';
import { getButtonPositions, keepOffPagingButtons, moveIntoView } from './button_positions';
import { LinkButton } from './link_button';
import { describeLink, type PageOfItem } from './link_details';
import { shiftIntoView } from './popout_style';
import { getKey, type PageMedia } from './use_page_media';
import { VoiceButton } from './voice_button';

interface AreaControlsProps {
  area: ClickMapArea;
  areaIndex: number;
  layout: PageLayout;
  media: PageMedia;
  logData: Record<string, unknown>;
  surroundings: PageOfItem & {
    is1upView: boolean;
    isZoomed?: boolean;
    onOpenAudioPlayer?: () => void;
    onCloseAudioPlayer?: () => void;
  };
  takeAction: (action: ClickMapAction, areaIndex: number, event?: PressEvent) => void;
}

/**
 * An element that is removed leaves the focus on the body, and one that is hidden by `display:
 * none` has no client rects. Focus that has moved on to a visible element is not lost and must not
 * be pulled away.
 */
const isFocusLost = ({ activeElement, body } = document) =>
  activeElement === body || activeElement?.getClientRects().length === 0;

/** What can be pressed on and beside one area of a page. */
export function AreaControls({
  area,
  areaIndex,
  layout,
  media,
  logData,
  surroundings,
  takeAction,
}: AreaControlsProps) {
  const { is1upView, isZoomed = false, onOpenAudioPlayer, onCloseAudioPlayer } = surroundings;
  const [video, audio, link] = [
    findAction(area, 'video'),
    findAction(area, 'audio'),
    findAction(area, 'link'),
  ];
  const { scale, viewWidth, sizeClass, buttonSize, picture } = layout;
  const { corners, angle, outline } = seenArea(area, scale);

  const details = link && describeLink(link.payload, surroundings);
  const detailsWidth = details ? calculateLinkDetailWidth(sizeClass, details, !details.url) : 0;
  // One set of positions serves both buttons, so room is kept for the wider of the two popouts.
  const popOutWidth = audio ? Math.max(PopoutAudioPlayerStyle.width, detailsWidth) : detailsWidth;
  const positions = getButtonPositions(
    audio && link ? 2 : 1,
    corners,
    angle,
    scale,
    popOutWidth,
    buttonSize,
    viewWidth,
    picture.width,
  );
  // The order matters: whether a button meets the paging buttons depends on its height, so it is
  // first moved up or down into view. The popout's shift then starts from the button's final
  // height.
  const placements = moveIntoView(positions, buttonSize, picture).map((free) => {
    const placement =
      surroundings.numPages > 1
        ? keepOffPagingButtons(free, popOutWidth, buttonSize, viewWidth, picture)
        : free;
    return { ...placement, popoutShift: shiftIntoView(placement.position.y, picture) };
  });
  // With two buttons the first position is the lower one, which is the link's, and the last is the
  // voice's. With one button both names mean the same position, and just one of them is used.
  const linkPlacement = placements[0];
  const audioPlacement = placements[placements.length - 1];

  const watchButton = useRef<ButtonHandle>(null);
  const hasLentFocus = media.activeKey === getKey('video', areaIndex) && media.takesFocus;
  // The player is hidden when the video is left: the keyboard goes back to where it came from.
  useEffect(() => {
    // This cleanup runs after the watch button has been rendered again, so its ref is filled by
    // then. If the whole area goes away instead, the ref is null and nothing is focused.
    if (!hasLentFocus) return;
    return () => {
      if (isFocusLost()) watchButton.current?.focus();
    };
  }, [hasLentFocus]);

  const focusOf = (kind: 'audio' | 'link') => {
    const key = getKey(kind, areaIndex);
    const isFocused = media.focusedKey === key;
    return {
      isFocused,
      onFocusChange(isNow: boolean) {
        // Only real changes are passed on. When the pointer leaves the link button while the voice
        // button has the focus, `isNow` and `isFocused` are both false, and the voice button's key
        // stays.
        if (isNow !== isFocused) media.change({ focusedKey: isNow ? key : undefined });
      },
    };
  };
  // This disables just the round buttons. The watch button still takes presses in a small view,
  // where `takeAction` hands them to the carousel.
  const common = { buttonSize, isDisabled: !is1upView || isZoomed };
  // One control at most gets the area's box as its own: the video's button, else the voice button,
  // else the link's. Otherwise they would compete for the same press.
  return (
    <>
      {video && media.activeKey !== getKey('video', areaIndex) && (
        <Button
          ref={watchButton}
          testID=":watch-video"
          accessibilityLabel="Watch Video"
          style={[outline, { zIndex: ZValue.BOTTOM_LAYER }]}
          hoverStyle={is1upView && AreaOutlines.hover}
          activeStyle={is1upView && AreaOutlines.active}
          onFocus={() => media.change({ focusedKey: undefined })}
          onPress={(event) => takeAction(video, areaIndex, event)}
        />
      )}
      {audio && audioPlacement && (
        <VoiceButton
          {...common}
          {...focusOf('audio')}
          {...{ logData, onOpenAudioPlayer, onCloseAudioPlayer }}
          audioSrc={audio.payload.audioSrc}
          placement={audioPlacement}
          outline={video ? undefined : outline}
          isActive={media.activeKey === getKey('audio', areaIndex)}
          onPlay={() => takeAction(audio, areaIndex)}
          onExit={media.stop}
        />
      )}
      {link && details && linkPlacement && (
        <LinkButton
          {...common}
          {...focusOf('link')}
          details={details}
          detailsWidth={detailsWidth}
          placement={linkPlacement}
          outline={video || audio ? undefined : outline}
          onFollow={() => takeAction(link, areaIndex)}
        />
      )}
    </>
  );
}
