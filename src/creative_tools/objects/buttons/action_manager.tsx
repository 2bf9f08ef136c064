/*
 * Draws the voice and link buttons over the canvas, with one audio player shared by them all. On
 * each render the canvas's objects and the view's state go through layOutButtons, and the places
 * that it finds go to ObjectButton and LinkButton. The view holds which voice is wanted, while the
 * state kept here only tells which link or player is popped out and which audio button is pointed
 * at. A press therefore sets the view's playback object, and the player follows from that.
 */
import type { FabricObject } from 'fabric';
import { use, useEffect, useLayoutEffect, useState } from 'react';
import type { CanvasView } from '../../../canvas/view/canvas_view';
import type { FreeCanvasDimensions } from '../../../canvas/view/canvas_view_props';
import type { ButtonRef } from '../../../canvas/view/keyboard/focus_order';
import type { InteractionState } from '../../../canvas/view/selection/interaction_store';
import { useBackKey } from '../../../library/back_key';
import { Images } from '../../../library/pictures/images';
import { DiscreteDimensionsContext, StyleSheet } from '../../../library/style/discrete';
import { PopoutAudioPlayerStyle } from '../../../library/style/style_constants';
import { View } from '../../../library/views/view';
import { readLink } from '../../../links/canvas_link_utils';
import { AudioPlayer } from '../../../media/players/audio_player';
import { useScreenRecordingState } from '../../../services/containers/screen_recording_state_container';
import { FocusRing } from '../focus_ring';
import { KeptInView } from '../kept_in_view';
import { MENU_Z_INDEX } from '../menu/menu_layout';
import type { ObjectToolsOwner } from '../object_tools_owner';
import { type ButtonScene, layOutButtons, type ObjectButtons, placePopout } from './button_layout';
import { LinkButton } from './link_button';
import { ObjectButton } from './object_button';

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill },
  // What pops out lies over the other buttons and the tool's controls, and below an open menu.
  raised: { zIndex: MENU_Z_INDEX - 1 },
  belowLinkDetails: { zIndex: MENU_Z_INDEX - 2 },
  hidden: { display: 'none' },
});

interface ActionManagerProps extends Pick<ButtonScene, 'contextMenu'> {
  view: CanvasView;
  state: InteractionState;
  owner: ObjectToolsOwner;
  freeCanvasDimensions: FreeCanvasDimensions;
  /** The canvas view leads the Tab key to the buttons. */
  manuallyManagesButtonFocus: boolean;
}

/** The buttons that play the voices and follow the links of the page's objects, and the voice player. */
export function ActionManager({
  view,
  state,
  owner,
  manuallyManagesButtonFocus,
  ...props
}: ActionManagerProps) {
  const { size } = use(DiscreteDimensionsContext);
  const [recordingState] = useScreenRecordingState();
  const [expandedLink, setExpandedLink] = useState<FabricObject | null>(null);
  // The object whose player is popped out. Setting it to null only hides the player; the voice
  // goes on.
  const [expandedAudio, setExpandedAudio] = useState<FabricObject | null>(null);
  const [focusedAudio, setFocusedAudio] = useState<FabricObject | null>(null);

  const objects = view._canvas.getObjects();
  // Without a recording state the comparison gives false, so a missing state counts as not
  // recording.
  const isRecording = recordingState?.isOff() === false;
  const wanted = state.playbackAudioObject;
  // A voice plays only while its object has a source, is still on the canvas and no recording is
  // on. Once one of these fails this is null, and the effect below ends the playback in the view
  // too.
  const playing = wanted?.audioSrc && objects.includes(wanted) && !isRecording ? wanted : null;
  useEffect(() => {
    if (wanted && !playing) view.exitAudioPlayback();
  }, [view, wanted, playing]);

  // The props left over here are contextMenu and freeCanvasDimensions, which the layout needs as
  // well.
  const scene: ButtonScene = {
    ...props,
    size,
    dimensions: view.props.dimensions,
    implicitZoom: view._canvasViewportManager.getVirtualDimensions().zoom,
    activeObject: view.getActiveObject(),
    showCaptionButtonInMoreMenu: owner.showCaptionButtonInMoreMenu,
  };
  const isShown =
    state.shouldActionButtonsShow && view.pages.isShown && !view.activeLabelIsEditing();
  // While the buttons are hidden the list is empty. The player then has no button to stand beside
  // and is hidden too, but it stays mounted.
  const buttons = isShown ? layOutButtons(objects, scene) : [];
  // A new map for each render, filled by renderButtons as the buttons are built. The layout effect
  // has no dependency list, so the view gets the map that belongs to the latest buttons.
  const buttonRefs = new WeakMap<FabricObject, ButtonRef[]>();
  useLayoutEffect(() => {
    view._actionButtonRefsByFabricObjectRef.current = buttonRefs;
  });

  // A press during a recording only shows the notice. Otherwise the player is also expanded, so
  // that it pops out at once.
  function play(object: FabricObject) {
    if (isRecording) return owner.showAudioDisabledPill();
    view.setPlaybackAudioObject(object);
    setExpandedAudio(object);
  }

  function renderButtons({ object, audio, link }: ObjectButtons, index: number) {
    const [audioRef, linkRef]: [ButtonRef, ButtonRef] = [{ current: null }, { current: null }];
    // Audio comes before link. Both refs are stored even if the object has just one of the
    // buttons; the other ref then stays null.
    buttonRefs.set(object, [audioRef, linkRef]);
    const shared = { focusable: !manuallyManagesButtonFocus, isDisabled: state.isDrawingOnCanvas };
    // The owner can also open the details from outside by naming an object as the flashing one.
    const isLinkExpanded = object === expandedLink || object === owner.flashingLinkFabricObject;
    // The expanded audio counts only while something plays, so a value left over from an ended
    // playback draws no ring.
    const isFramed = [expandedLink, focusedAudio, playing && expandedAudio].includes(object);
    return (
      <View
        key={index}
        pointerEvents={state.isDrawingOnCanvas ? 'none' : 'box-none'}
        style={[styles.layer, isLinkExpanded && styles.raised]}
      >
        {isFramed && <FocusRing fabricObject={object} />}
        {audio && (
          <ObjectButton
            {...shared}
            buttonRef={audioRef}
            place={audio}
            testID=":audio-action-button"
            accessibilityLabel="Play Audio"
            picture={Images.Icons.audio_black}
            isHighlighted={object === focusedAudio || object === playing}
            onPress={() => play(object)}
            onPointedAt={(isPointedAt) => {
              // Pointing at the button of the voice that is playing brings its hidden player back;
              // for other objects it only highlights the button.
              setFocusedAudio(isPointedAt ? object : null);
              if (isPointedAt && object === playing) setExpandedAudio(object);
            }}
          />
        )}
        {link && (
          <LinkButton
            {...{ ...shared, owner, scene }}
            buttonRef={linkRef}
            place={link}
            link={readLink(object.orvaneLink)}
            isExpanded={isLinkExpanded}
            onExpandedChange={(isExpanded) => setExpandedLink(isExpanded ? object : null)}
          />
        )}
      </View>
    );
  }

  // The player is placed only if the playing object is also the expanded one. With nothing playing
  // both may be null, and then no button matches and there is no place.
  const playerButton =
    playing === expandedAudio && buttons.find(({ object }) => object === playing)?.audio;
  const playerPlace =
    playerButton &&
    placePopout(playerButton, PopoutAudioPlayerStyle.width, props.freeCanvasDimensions);
  useBackKey(view.exitAudioPlayback, Boolean(playerPlace));
  useBackKey(
    () => setExpandedLink(null),
    buttons.some(({ object, link }) => link && object === expandedLink),
  );
  return (
    <>
      {buttons.map(renderButtons)}
      {playing?.audioSrc && (
        <KeptInView>
          {/* Hidden, it stays mounted and plays on. */}
          <AudioPlayer
            src={playing.audioSrc}
            logData={{
              origin: 'Error on voice player in creative tools.',
              s3id: playing.audioSrc_S3id,
            }}
            style={playerPlace ? [playerPlace.style, styles.belowLinkDetails] : styles.hidden}
            onExit={view.exitAudioPlayback}
            onHoverEnd={() => setExpandedAudio(null)}
            onOutsideClick={() => setExpandedAudio(null)}
          />
        </KeptInView>
      )}
    </>
  );
}
