/*
 * Connects the navigation bar to the screen: the bar's flags and times are derived from the state
 * and the props at each render, and its presses go to the functions that leave, save, step through
 * history or stop a recording. Those functions act through the screen, and what they change in the
 * state returns to the bar as new props.
 */
import { useMemo } from 'react';
import type { PressEvent } from '../../../library/primitives/press_tracker';
import { View } from '../../../library/views/view';
import { DrawingToolNavBar } from '../../palette/nav_bar/drawing_tool_nav_bar';
import { recordingBarLook } from '../../recording/recording_control_styles';
import { maxVideoTimeMs } from '../../recording/recording_limits';
import { isExistingItem } from '../canvas_item';
import { confirmExit } from '../exit';
import { isRedoDisabled, isUndoDisabled, stepThroughHistory } from '../pages/history';
import { finishWork, isDoneDisabled } from '../saving/done';
import type { ToolScreen } from '../tool_screen';
import { isZoomDisabled } from '../tool_state';
import type { ScreenPartProps } from './screen_part';
import { toggleTools } from './toggle_tools';

/**
 * Each callback looks up what it needs on `screen` when it is pressed, such as the current
 * `screen.props`. That is why the set can be built once per screen without going stale.
 */
const createCallbacks = (screen: ToolScreen) => ({
  onExit: (event: PressEvent) => confirmExit(screen, event),
  // Finishing and saving a draft take the same path through `finishWork`; the name passed along
  // tells them apart.
  onDone: () => finishWork(screen, 'onDone'),
  onSaveDraft: () => finishWork(screen, 'onSaveDraft'),
  onUndo: () => stepThroughHistory(screen, 'undo'),
  onRedo: () => stepThroughHistory(screen, 'redo'),
  onShowHideTools: () => toggleTools(screen),
  onViewPromptInstructions: (event: PressEvent) => screen.props.onViewPromptInstructions(event),
  onDoneRecording: () => screen.recording.stop(),
});

export function MainNavigation({ screen, state, toolProps }: ScreenPartProps) {
  const callbacks = useMemo(() => createCallbacks(screen), [screen]);
  const { recordingState, elapsedRecordingTimeMs } = state;
  // The limit is worked out once and used twice, for the bar's maximum and for whether it flashes,
  // so the two can't disagree.
  const maxTimeMs = maxVideoTimeMs(toolProps.featureFlags?.maxVideoRecordingDuration);
  return (
    <View accessibilityRole="navigation" accessibilityLabel="Main">
      <DrawingToolNavBar
        {...callbacks}
        disableZoom={isZoomDisabled(state)}
        isUndoDisabled={isUndoDisabled(state)}
        isRedoDisabled={isRedoDisabled(state)}
        isDoneDisabled={isDoneDisabled(state)}
        isUploading={state.isHostUploading}
        isExistingItem={isExistingItem(toolProps.item)}
        prompt={toolProps.prompt}
        showSaveAsDraft={toolProps.showSaveAsDraft}
        areToolsVisible={state.showAllTools}
        showAudioTextCaption={state.showAudioTextCaption}
        recordingState={recordingState}
        elapsedRecordingTimeMs={elapsedRecordingTimeMs}
        maxRecordingTimeMs={maxTimeMs}
        isFlashing={recordingBarLook(recordingState, elapsedRecordingTimeMs, maxTimeMs).isFlashing}
      />
    </View>
  );
}
