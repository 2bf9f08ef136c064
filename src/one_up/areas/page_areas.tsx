/*
 * Lays the controls of a page's areas over its picture and, in full screen, a layer with their
 * videos on top. A press on a control comes to the local `takeAction`, which either hands it to
 * the carousel or records the medium in `media`. Controls and videos then compare
 * `media.activeKey` with their own key. As there is one such key for the page, starting one medium
 * ends the other.
 */
import type { PressEvent } from '../../library/primitives/press_tracker';
import { StyleSheet } from '../../library/style/discrete';
import { View } from '../../library/views/view';
import {
  type ClickMapAction,
  clickMapOf,
  type FeedItemPageRecord,
  findAction,
} from '../page/feed_item_record';
import { type PageLayout, ZValue } from '../page/page_layout';
import { AreaControls } from './area_controls';
import { AreaVideo } from './area_video';
import type { PageOfItem } from './link_details';
import { getKey, type PageMedia } from './use_page_media';

export interface ErrorAlert {
  errorType: string;
  errorTitle: string;
  errorMessage: string;
}

/** What a page needs of the carousel around it, and what it reports. */
export interface PageSurroundings extends PageOfItem {
  /** Full screen: media play in place. Otherwise the page is a small view that opens the full one. */
  is1upView: boolean;
  /**
   * While this is true, the voice and link buttons are disabled.
   */
  isZoomed?: boolean;
  /** Follows links and, from a small view, opens the full one. */
  takeAction: (action: ClickMapAction, areaIndex: number) => void;
  requestErrorAlert: (error: ErrorAlert) => void;
  onPlayVideo?: () => void;
  onStopVideo?: () => void;
  onOpenAudioPlayer?: () => void;
  onCloseAudioPlayer?: () => void;
}

interface PageAreasProps {
  page: FeedItemPageRecord;
  layout: PageLayout;
  media: PageMedia;
  logData: Record<string, unknown>;
  surroundings: PageSurroundings;
}

const styles = StyleSheet.create({
  picture: { position: 'absolute' },
  videos: { ...StyleSheet.absoluteFill, zIndex: ZValue.TOP_LAYER },
});

const UNKNOWN_ACTION: ErrorAlert = {
  errorType: 'UnrecognizedClickMapAction',
  errorTitle: 'Error',
  errorMessage: 'This action is not supported',
};

/** What lies over a page's picture: the controls of its areas, and above them its videos. */
export function PageAreas({ page, layout, media, logData, surroundings }: PageAreasProps) {
  const { is1upView, onPlayVideo, onStopVideo } = surroundings;
  const areas = clickMapOf(page);

  function takeAction(action: ClickMapAction, areaIndex: number, event?: PressEvent) {
    // Links leave the page in either view, and a small view plays nothing itself, so these cases
    // must go out before any key is set.
    if (!is1upView || action.action === 'link') {
      surroundings.takeAction(action, areaIndex);
      return;
    }
    const activeKey = getKey(action.action, areaIndex);
    switch (action.action) {
      case 'video':
        // Clearing `focusedKey` closes a popout that is still open beside an area. The keyboard
        // moves to the player unless the press came from touch; a press without an event counts as
        // not touch.
        media.change({
          activeKey,
          focusedKey: undefined,
          takesFocus: event?.pressedBy !== 'touch',
        });
        break;
      case 'audio':
        // The same key is made active and focused, so the voice button is highlighted from the
        // moment its audio starts.
        media.change({ activeKey, focusedKey: activeKey });
        break;
      default:
        surroundings.requestErrorAlert(UNKNOWN_ACTION);
    }
  }

  // With `box-none` neither layer takes presses itself, but their children do. The video layer
  // covers the whole picture above the controls and would otherwise swallow each press meant for
  // them.
  return (
    <View pointerEvents="box-none" style={[styles.picture, layout.picture]}>
      {areas.map((area, areaIndex) => (
        <AreaControls
          key={getKey('link', areaIndex)}
          {...{ area, areaIndex, layout, media, logData, surroundings, takeAction }}
        />
      ))}
      {is1upView && (
        <View pointerEvents="box-none" style={styles.videos}>
          {areas.map((area, areaIndex) => {
            // Kind and index make up the key, and both loops run over the same `areas`, so a video
            // answers to the key that its area's watch button has set.
            const key = getKey('video', areaIndex);
            // An area without a video renders nothing here. One with a video is mounted even while
            // inactive, so that the player is there before the first press.
            const video = findAction(area, 'video')?.payload;
            return (
              video && (
                <AreaVideo
                  key={key}
                  {...{ area, video, logData, onPlayVideo, onStopVideo }}
                  scale={layout.scale}
                  isActive={media.activeKey === key}
                  takesFocus={media.takesFocus ?? false}
                  onExit={media.stop}
                />
              )
            );
          })}
        </View>
      )}
    </View>
  );
}
