/*
 * Draws everything that accompanies the canvas objects, from the interaction state and the view.
 * The menu's position is computed once per render and given to both the buttons and the menu, so
 * the two agree. The menu exists only with a position, the focus ring only with the keyboard
 * navigation flag.
 */
import { getControlPoints } from '../../canvas/engine/base/object_geometry';
import type { CanvasView } from '../../canvas/view/canvas_view';
import type { FreeCanvasDimensions } from '../../canvas/view/canvas_view_props';
import { isImageFitToCanvas } from '../../canvas/view/overlay/rotate_background_button';
import type { InteractionState } from '../../canvas/view/selection/interaction_store';
import { useFeatureFlag } from '../../services/containers/feature_flags_container';
import { CanvasFocusView } from './accessibility/canvas_focus_view';
import { ActionManager } from './buttons/action_manager';
import { getObjectContextMenuPosition } from './menu/context_menu_position';
import { ObjectContextMenuManager } from './menu/object_context_menu_manager';
import type { ObjectToolsOwner } from './object_tools_owner';

interface ObjectToolsProps {
  view: CanvasView;
  state: InteractionState;
  owner: ObjectToolsOwner;
  freeCanvasDimensions: FreeCanvasDimensions;
}

/**
 * The objects' buttons, the menu of the selected one and the ring of the focused one. Objects change
 * in place, so nothing here is memoised: each render reads where they lie now.
 */
export function ObjectTools({ view, state, owner, freeCanvasDimensions }: ObjectToolsProps) {
  const hasKeyboardNavigation = Boolean(useFeatureFlag('canvas-keyboard-navigation'));
  const { activeObject, objectContextMenuMode } = state;
  // Without an active object there is no position either, so the single check on `position` below
  // also guarantees the object that the menu needs.
  const position =
    activeObject &&
    getObjectContextMenuPosition(
      getControlPoints(activeObject),
      activeObject,
      isImageFitToCanvas(view, activeObject),
      freeCanvasDimensions,
      objectContextMenuMode,
    );
  // With keyboard navigation on, the "More Options" button is no longer focusable by itself, since
  // the canvas view then leads the focus to it.
  const shared = {
    view,
    owner,
    freeCanvasDimensions,
    manuallyManagesButtonFocus: hasKeyboardNavigation,
  };
  // Read from the document during the render. A focus change alone does not render this component,
  // so the value is as old as the last render.
  const isCanvasFocused = document.activeElement === view._canvas.upperCanvasEl;
  // The ring's border needs both keyboard use and focus on the canvas; otherwise it is hidden
  // while the view stays mounted. It gets the active object from the view directly, whereas the
  // menu follows `state`.
  return (
    <>
      <ActionManager {...shared} state={state} contextMenu={position} />
      {position && (
        <ObjectContextMenuManager
          {...shared}
          activeObject={activeObject}
          position={position}
          mode={objectContextMenuMode}
        />
      )}
      {hasKeyboardNavigation && (
        <CanvasFocusView
          focusedObject={state.focusedObject}
          activeObject={view.getActiveObject()}
          hideBorder={!(state.usingKeyboardNavigation && isCanvasFocused)}
        />
      )}
    </>
  );
}
