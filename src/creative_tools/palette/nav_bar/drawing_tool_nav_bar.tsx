/*
 * Lays out the bar's three parts: exit, zoom, tool visibility and history on the left, the prompt
 * in the centre, and recording controls or the draft and upload buttons on the right. Everything
 * comes from props and the size class; history, upload and recording are held by the caller.
 * `recordingBarLook` turns the recording's state and times into one look that the bar and its
 * buttons share. A compact layout moves undo and redo to the right, and editing a caption disables
 * most of the buttons.
 */
import { memo, use } from 'react';
import { DoneButton } from '../../../library/buttons/done_button';
import { ExitButton } from '../../../library/buttons/exit_button';
import { OutsideClickTarget } from '../../../library/input/outside_click_handler';
import { NavBar } from '../../../library/navigation/nav_bar';
import { Images } from '../../../library/pictures/images';
import type { PressHandler } from '../../../library/primitives/press_tracker';
import { ActivityIndicator } from '../../../library/status/activity_indicator';
import { DiscreteDimensionsContext, StyleSheet } from '../../../library/style/discrete';
import { Spacer } from '../../../library/views/spacer';
import { View } from '../../../library/views/view';
import type { ScreenRecordingState } from '../../../services/containers/screen_recording_state_container';
import { navBarProps, recordingBarLook } from '../../recording/recording_control_styles';
import { RecordingControls } from '../../recording/recording_controls';
import { NavBarButton } from './nav_bar_button';
import {
  PromptInstructionsNavBarButton,
  type PromptPreview,
} from './prompt_instructions_navbar_button';
import { SaveAsDraftButton } from './save_as_draft_button';
import { ZoomButton } from './zoom_button';

/**
 * Each entry has a picture for both motifs and one for the disabled state, as `NavBarButton`
 * requires. `hideTools` and `showTools` are two faces of the same button.
 */
const ICONS = {
  undo: {
    dark: Images.Icons.undo_black,
    light: Images.Icons.undo_white,
    disabled: Images.Icons.undo_grey,
  },
  redo: {
    dark: Images.Icons.redo_black,
    light: Images.Icons.redo_white,
    disabled: Images.Icons.redo_grey,
  },
  hideTools: {
    dark: Images.Icons.hide_tools_black,
    light: Images.Icons.hide_tools_white,
    disabled: Images.Icons.hide_tools_grey,
  },
  showTools: {
    dark: Images.Icons.show_tools_black,
    light: Images.Icons.show_tools_white,
    disabled: Images.Icons.show_tools_grey,
  },
};

/** Goes round the Done button, which is six pixels smaller. */
const UPLOADING_RING = { small: 36, medium: 41, large: 46 };

/**
 * The fill is relative to the `View` around the Done button. The ring is larger than that box, 36
 * against 30 on a small screen, so 3 pixels on each side show only because overflow is visible.
 */
const styles = StyleSheet.create({
  uploading: { ...StyleSheet.absoluteFill, overflow: 'visible' },
});

/**
 * Elements without state, made once and used in several places. Both may shrink when the bar runs
 * out of width.
 */
const wideGap = <Spacer width={40} flexShrink={1} />;
const narrowGap = <Spacer width={10} flexShrink={1} />;

export interface DrawingToolNavBarProps {
  onExit: PressHandler;
  onDone: PressHandler;
  onSaveDraft?: PressHandler;
  onUndo: PressHandler;
  onRedo: PressHandler;
  onShowHideTools: PressHandler;
  onViewPromptInstructions?: PressHandler;
  /**
   * Called from the recording controls, which take the place of the Done button while a recording
   * is active. `onDone` serves the rest of the time.
   */
  onDoneRecording: () => void;
  areToolsVisible: boolean;
  /**
   * The zoom button follows this flag alone; editing a caption does not disable it.
   */
  disableZoom?: boolean;
  isUndoDisabled?: boolean;
  isRedoDisabled?: boolean;
  /** Save as Draft is disabled with it. */
  isDoneDisabled?: boolean;
  /**
   * Only adds the ring. Done stays enabled unless `isDoneDisabled` is set as well.
   */
  isUploading?: boolean;
  /** Leaving a new item throws it away, and the exit button shows that. */
  isExistingItem?: boolean;
  /**
   * Has no effect while a recording is active, because the recording controls replace the draft
   * button too.
   */
  showSaveAsDraft?: boolean;
  /** The page's caption is being edited: whatever could lose it is disabled. */
  showAudioTextCaption?: boolean;
  prompt?: PromptPreview | null;
  /**
   * `memo` compares this by identity, so a state object that is changed in place does not redraw
   * the bar by itself.
   */
  recordingState: ScreenRecordingState;
  /**
   * The look takes milliseconds, but the recording controls take seconds: 90500 here is passed to
   * them as 90.5.
   */
  elapsedRecordingTimeMs: number;
  maxRecordingTimeMs: number;
  /** The recording is close to its limit. */
  isFlashing?: boolean;
}

/** The bar across the top of the creative tool. While the screen is recorded it shows the recording's state. */
export const DrawingToolNavBar = memo(function DrawingToolNavBar(props: DrawingToolNavBarProps) {
  const { prompt, recordingState, elapsedRecordingTimeMs, maxRecordingTimeMs } = props;
  const { areToolsVisible, showAudioTextCaption: isEditingCaption = false } = props;
  const { size } = use(DiscreteDimensionsContext);
  // Worked out without a recording too, since the bar takes its colours from the look in either
  // case.
  const look = recordingBarLook(recordingState, elapsedRecordingTimeMs, maxRecordingTimeMs);
  const { foregroundMotif } = look;
  const textStyles = { color: look.textColor };
  // Needs both a prompt and a size below medium. On a small screen without a prompt the centre is
  // empty, and undo and redo stay on the left.
  const isCompact = Boolean(prompt) && !DiscreteDimensionsContext.isSizeOrLarger(size, 'medium');
  // Shared by Done and Save as Draft. Undo, redo, exit and the tools button add the caption check
  // themselves.
  const isDoneDisabled = props.isDoneDisabled || isEditingCaption;

  // Placed on exactly one side, left or right, depending on `isCompact`. The wide gap at its end
  // separates it from whatever comes next.
  const undoAndRedo = (
    <>
      <NavBarButton
        testID=":undo-button"
        accessibilityLabel="Undo"
        icons={ICONS.undo}
        foregroundMotif={foregroundMotif}
        isDisabled={props.isUndoDisabled || isEditingCaption}
        onPress={props.onUndo}
      />
      {narrowGap}
      <NavBarButton
        testID=":redo-button"
        accessibilityLabel="Redo"
        icons={ICONS.redo}
        foregroundMotif={foregroundMotif}
        isDisabled={props.isRedoDisabled || isEditingCaption}
        onPress={props.onRedo}
      />
      {wideGap}
    </>
  );

  // An active recording gives even a new item the 'x' in place of the trash icon. The uploading
  // ring lies over the Done button and ignores pointer events, so presses still reach the button.
  return (
    <NavBar {...navBarProps(look)} isProgressBarFlashing={props.isFlashing}>
      <NavBar.Left>
        <ExitButton
          icon={props.isExistingItem || recordingState.isActive() ? 'x' : 'trash'}
          foregroundMotif={foregroundMotif}
          isDisabled={isEditingCaption}
          onPress={props.onExit}
        />
        {wideGap}
        <OutsideClickTarget target="ZoomButton">
          <ZoomButton isDisabled={props.disableZoom} foregroundMotif={foregroundMotif} />
        </OutsideClickTarget>
        {narrowGap}
        <NavBarButton
          testID=":show-hide-button"
          accessibilityLabel={areToolsVisible ? 'Hide tools' : 'Show tools'}
          icons={areToolsVisible ? ICONS.hideTools : ICONS.showTools}
          foregroundMotif={foregroundMotif}
          isDisabled={isEditingCaption}
          onPress={props.onShowHideTools}
        />
        {wideGap}
        {!isCompact && undoAndRedo}
      </NavBar.Left>
      <NavBar.Center>
        {prompt && (
          <PromptInstructionsNavBarButton
            prompt={prompt}
            onViewPromptInstructions={props.onViewPromptInstructions}
            textStyles={textStyles}
            foregroundMotif={foregroundMotif}
          />
        )}
      </NavBar.Center>
      <NavBar.Right keepsWidth={!isCompact}>
        {isCompact ? wideGap : narrowGap}
        {isCompact && undoAndRedo}
        {recordingState.isActive() ? (
          <RecordingControls
            recordingState={recordingState}
            elapsedTimeS={elapsedRecordingTimeMs / 1000}
            maxTimeS={maxRecordingTimeMs / 1000}
            textStyles={textStyles}
            onDone={props.onDoneRecording}
          />
        ) : (
          <>
            {props.showSaveAsDraft && (
              <SaveAsDraftButton
                isDisabled={isDoneDisabled}
                onSaveDraft={props.onSaveDraft}
                buttonStyles={isCompact && { marginRight: 5 }}
              />
            )}
            <View>
              <DoneButton
                accessibilityLabel="Upload"
                isDisabled={isDoneDisabled}
                onPress={props.onDone}
              />
              {props.isUploading && (
                <ActivityIndicator
                  accessibilityLabel="Uploading"
                  size={DiscreteDimensionsContext.getBestVariantForSize(UPLOADING_RING, size)}
                  pointerEvents="none"
                  style={styles.uploading}
                />
              )}
            </View>
          </>
        )}
      </NavBar.Right>
    </NavBar>
  );
});
