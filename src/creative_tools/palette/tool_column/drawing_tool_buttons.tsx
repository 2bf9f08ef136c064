/*
 * Lays out the tool column and decides when it slides away. Recording state, size class and screen
 * height are turned into one block of buttons, which goes unchanged into the tracker's render
 * function; that function only picks the resting or the away state. Presses go to the handlers in
 * the props. The two menus also switch the canvas off when they open, and on again when they are
 * left without a choice.
 */
import { memo, use } from 'react';
import { ImageButton } from '../../../library/buttons/image_button';
import { HIDE_TOOL_ON_DRAWING_DISTANCE_PIXELS, TO_THE_EDGE } from '../../../library/input/hit_slop';
import { TouchTracker } from '../../../library/input/touch_tracker';
import { Images } from '../../../library/pictures/images';
import type { PressHandler } from '../../../library/primitives/press_tracker';
import {
  DiscreteDimensionsContext,
  type DiscreteDimensionsInfo,
  StyleSheet,
} from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import {
  type ScreenRecordingState,
  useScreenRecordingState,
} from '../../../services/containers/screen_recording_state_container';
import { AnimationStyles, recordingButtonProps } from '../../recording/recording_control_styles';
import { RecordingState } from '../../recording/recording_state';
import { useIsLowScreen } from '../low_screen';
import { SLIDE_BACK_MS, SLIDE_OUT_MS, slideTo } from '../slide';
import { DrawingToolOptionsButton, type ToolOption } from './drawing_tool_options_button';
import { toolButtonStyleProps } from './tool_button_styles';

/** A stroke this near pushes the column away; so does one anywhere to its left. */
const NEAR = {
  hitSlopTop: HIDE_TOOL_ON_DRAWING_DISTANCE_PIXELS,
  hitSlopRight: HIDE_TOOL_ON_DRAWING_DISTANCE_PIXELS,
  hitSlopBottom: HIDE_TOOL_ON_DRAWING_DISTANCE_PIXELS,
  hitSlopLeft: TO_THE_EDGE,
};

/**
 * Takes the place of the real size class for the buttons on a low screen, even if the screen is
 * wide.
 */
const SMALL: DiscreteDimensionsInfo = { size: 'small', fullScreenTabletAspectRatio: false };

/**
 * The column and its gaps may shrink when height is short. `inPlace` and `away` each carry the
 * duration of the move towards them, so leaving takes 500 ms and returning 1000 ms.
 */
const styles = StyleSheet.create({
  tracker: {
    alignSelf: 'flex-start',
    flexShrink: 1,
    marginLeft: 10,
    marginVertical: 'auto',
    overflow: 'visible',
  },
  column: { alignItems: 'flex-start', flexShrink: 1 },
  inPlace: slideTo({}, SLIDE_BACK_MS),
  away: slideTo({ x: -80 }, SLIDE_OUT_MS),
  gap: { flexShrink: 1, height: 30, small: { height: 20 } },
});

/**
 * One element serves all the gaps, since React elements are immutable and may appear in several
 * places.
 */
const gap = <View style={styles.gap} />;

export interface DrawingToolButtonsProps {
  onAddLabel: PressHandler;
  onToggleScreenRecording: PressHandler;
  /** An open menu turns the canvas off. Each of these handlers has to turn it on again. */
  onTakePhoto: PressHandler;
  onTakeVideo: PressHandler;
  onAddAsset: PressHandler;
  onShowShapePicker: PressHandler;
  onShowBackgroundPicker: PressHandler;
  onShowLinkAdder: PressHandler;
  onPressVoiceButton: PressHandler;
  onAddCaption: PressHandler;
  setIsCanvasDisabled: (isDisabled: boolean) => void;
  /**
   * Decides whether the caption option is in the menu at all, unlike the flags below, which leave
   * their button visible but disabled.
   */
  showCaptionButtonInMoreMenu: boolean;
  isRecordingDisabled?: boolean;
  isPhotoDisabled?: boolean;
  isVideoDisabled?: boolean;
  hasFullScreenTabletAspectRatio: boolean;
}

/** The column of tools at the left edge. It makes way for a stroke that comes near. */
export const DrawingToolButtons = memo(function DrawingToolButtons(props: DrawingToolButtonsProps) {
  const { setIsCanvasDisabled, hasFullScreenTabletAspectRatio } = props;
  // The default applies only while the container holds undefined, so the code below can call the
  // state's methods without a check.
  const [recordingState = RecordingState.OFF] = useScreenRecordingState();
  const sizeClass = use(DiscreteDimensionsContext);
  const isLowScreen = useIsLowScreen();
  const styleProps = toolButtonStyleProps(hasFullScreenTabletAspectRatio);
  // Shared by both menus. Choosing an option calls neither callback, so the canvas stays off until
  // the option's own handler turns it on.
  const menu = {
    hasFullScreenTabletAspectRatio,
    onImageButtonClick: () => setIsCanvasDisabled(true),
    onOutsideClick: () => setIsCanvasDisabled(false),
  };

  // Built outside the tracker's function, so that sliding renders none of them again.
  const buttons = (
    <DiscreteDimensionsContext value={isLowScreen ? SMALL : sizeClass}>
      <ImageButton
        {...styleProps}
        testID=":label-button"
        accessibilityLabel="Label"
        imageSrc={Images.Icons.label_tool_black}
        onPress={props.onAddLabel}
      />
      {gap}
      <RecordButton
        state={recordingState}
        isDisabled={props.isRecordingDisabled}
        styleProps={styleProps}
        onPress={props.onToggleScreenRecording}
      />
      {gap}
      <DrawingToolOptionsButton
        {...menu}
        testID=":add-photo-menu"
        accessibilityLabel="Camera Tools"
        imageSrc={Images.Icons.photo_tool_black}
        options={cameraOptions(props)}
      />
      {gap}
      <DrawingToolOptionsButton
        {...menu}
        testID=":more-options-menu"
        accessibilityLabel="More Tools"
        imageSrc={Images.Icons.three_dots_black}
        options={moreOptions(props, recordingState)}
      />
    </DiscreteDimensionsContext>
  );

  return (
    <TouchTracker {...NEAR} style={styles.tracker}>
      {(isTouched, isTouchTarget) => {
        // A touch that the tracker reports as aimed at the column must not move it, or the button
        // would slide from under the finger.
        const isAway = isTouched && !isTouchTarget;
        // While away the column takes no pointer input, so a stroke can pass through it. At rest,
        // `box-none` lets the buttons be pressed but keeps the column's own box, such as the space
        // between them, from catching input.
        return (
          <View
            accessibilityRole="region"
            accessibilityLabel="Creative Tools"
            pointerEvents={isAway ? 'none' : 'box-none'}
            style={[styles.column, isAway ? styles.away : styles.inPlace]}
          >
            {buttons}
          </View>
        );
      }}
    </TouchTracker>
  );
});

interface RecordButtonProps {
  state: ScreenRecordingState;
  /**
   * The owner's wish to disable the button, kept apart from the disabling that follows from the
   * recording state, because only this one shows the grey icon.
   */
  isDisabled: boolean | undefined;
  styleProps: ReturnType<typeof toolButtonStyleProps>;
  onPress: PressHandler;
}

/**
 * Combines the common tool button style with what the recording state asks for, and picks the
 * icons from that state.
 */
function RecordButton({ state, styleProps, isDisabled, onPress }: RecordButtonProps) {
  // The image props are held back because the blink style is merged into them below; the rest goes
  // through `recordingButtonProps`.
  const { imageProps, ...own } = styleProps;
  const buttonProps = recordingButtonProps(state, own);
  const isPaused = state.isPaused();
  // The icon shows what a press leads to: a microphone when off or paused, a pause sign otherwise.
  const imageSrc =
    state.isOff() || isPaused ? Images.Icons.microphone_black : Images.Icons.pause_white;
  // Either source can disable the button. When only the recording state does so, the disabled
  // image is the current icon, so the button does not turn grey. The props from
  // `recordingButtonProps` are spread first, so that the ones named here win.
  return (
    <ImageButton
      {...buttonProps}
      isDisabled={isDisabled || buttonProps.isDisabled}
      testID=":add-recording"
      accessibilityLabel="Draw and Record"
      imageSrc={imageSrc}
      imageHoverSrc={isPaused ? Images.Icons.microphone_white : imageSrc}
      imageDisabledSrc={isDisabled ? Images.Icons.microphone_grey : imageSrc}
      imageProps={{ ...imageProps, style: [imageProps.style, isPaused && AnimationStyles.blink] }}
      onPress={onPress}
    />
  );
}

/**
 * Photo and video can be disabled separately, while upload stays available when both are, for
 * example on a device that has no camera to offer.
 */
function cameraOptions(props: DrawingToolButtonsProps): ToolOption[] {
  return [
    {
      testID: ':add-photo',
      label: 'Photo',
      imageSrc: Images.Icons.photo_tool_black,
      isDisabled: props.isPhotoDisabled,
      onPress: props.onTakePhoto,
    },
    {
      testID: ':add-video',
      label: 'Video',
      imageSrc: Images.Icons.video_tool_black,
      isDisabled: props.isVideoDisabled,
      onPress: props.onTakeVideo,
    },
    {
      testID: ':add-file',
      label: 'Upload',
      imageSrc: Images.Icons.photo_upload_black,
      onPress: props.onAddAsset,
    },
  ];
}

/**
 * Builds the second menu anew from the current props and recording state, so voice is disabled for
 * as long as `isActive()` holds.
 */
function moreOptions(props: DrawingToolButtonsProps, state: ScreenRecordingState): ToolOption[] {
  const caption: ToolOption = {
    testID: ':add-caption',
    label: 'Caption',
    imageSrc: Images.Icons.caption_tool_black,
    onPress: props.onAddCaption,
  };
  // The caption goes last, so showing or hiding it moves no other option: four entries without it,
  // five with it.
  return [
    {
      testID: ':show-shape-picker',
      label: 'Shapes',
      imageSrc: Images.Icons.shape_tool_black,
      onPress: props.onShowShapePicker,
    },
    {
      testID: ':show-background-picker',
      label: 'Background',
      imageSrc: Images.Icons.canvas_styles_black,
      onPress: props.onShowBackgroundPicker,
    },
    {
      testID: ':show-link-adder',
      label: 'Link',
      imageSrc: Images.Icons.link_black,
      onPress: props.onShowLinkAdder,
    },
    {
      testID: ':add-voice',
      label: 'Voice',
      imageSrc: Images.Icons.audio_black,
      imageDisabledSrc: Images.Icons.audio_disabled,
      isDisabled: state.isActive(),
      onPress: props.onPressVoiceButton,
    },
    ...(props.showCaptionButtonInMoreMenu ? [caption] : []),
  ];
}
