/*
 * Shows the selected object's menu in one mode at a time: a lone button while collapsed, the link
 * editor, the voice editor, or the open menus. A change of mode goes to the view and comes back as
 * the `mode` prop, so nothing here stores it. The layer around the menu carries the key handlers,
 * and the shortcuts stay mounted in every mode. Actions, editors and shortcuts share one target of
 * view, owner and object.
 */
import type { FabricObject } from 'fabric';
import { use } from 'react';
import { KEEP_LABEL_FOCUSED } from '../../../canvas/engine/labels/keep_label_focused';
import { isShape } from '../../../canvas/engine/objects/shape_utils';
import type { CanvasView } from '../../../canvas/view/canvas_view';
import type { FreeCanvasDimensions } from '../../../canvas/view/canvas_view_props';
import type { ObjectContextMenuMode } from '../../../canvas/view/selection/interaction_store';
import { DiscreteDimensionsContext, StyleSheet } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import { useScreenRecordingState } from '../../../services/containers/screen_recording_state_container';
import type { MenuTarget, ObjectToolsOwner } from '../object_tools_owner';
import { getMainMenuOptions } from './context_menu_options';
import type { ContextMenuPosition } from './context_menu_position';
import { LinkEditor } from './link_editor';
import { keepKeyboardOnLabel, onObjectAction } from './menu_actions';
import { MENU_Z_INDEX, type MenuPlace } from './menu_layout';
import { MoreOptionsButton } from './more_options_button';
import { ObjectShortcuts } from './object_shortcuts';
import { OpenMenus } from './open_menus';
import { LABEL_STYLE_OPTIONS, SHAPE_STYLE_OPTIONS } from './style_options';
import { type ObjectStyling, useIsFontLoading } from './style_submenu';
import { useMenuKeyboard } from './use_menu_keyboard';
import { VoiceEditor } from './voice_editor';

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill },
  // The pens reach into the free area. Only a menu of the tools, which disables the canvas, lies higher.
  raised: { zIndex: MENU_Z_INDEX },
});

interface ObjectContextMenuManagerProps {
  view: CanvasView;
  owner: ObjectToolsOwner;
  activeObject: FabricObject;
  mode: ObjectContextMenuMode;
  position: ContextMenuPosition;
  freeCanvasDimensions: FreeCanvasDimensions;
  /** The canvas view leads the Tab key to the button. */
  manuallyManagesButtonFocus: boolean;
}

/** The "More Options" menu of the selected object, in whatever mode the canvas view holds. */
export function ObjectContextMenuManager({
  view,
  owner,
  activeObject,
  mode,
  position,
  freeCanvasDimensions,
  manuallyManagesButtonFocus,
}: ObjectContextMenuManagerProps) {
  const { size } = use(DiscreteDimensionsContext);
  const [recordingState] = useScreenRecordingState();
  // Taken off the view and called without it, so the method must work without its own `this`.
  const setMode = view.changeObjectContextMenuMode;
  // Fonts matter only to the style submenu of a textbox; for a shape this is false at once. It is
  // worked out here because two parts need it: the submenu, and the keyboard hook, which moves the
  // focus only after loading.
  const isFontLoading = useIsFontLoading(mode === 'style_open' && activeObject.type === 'textbox');
  const keyboard = useMenuKeyboard(mode, setMode, isFontLoading);

  const target: MenuTarget = { view, owner, object: activeObject };
  const options = getMainMenuOptions(activeObject, view.props.featureFlags, recordingState);
  // The number of entries varies with the object, the feature flags and the recording state, so
  // the place is worked out after the options.
  const place: MenuPlace = { ...position, numEntries: options.length, size, freeCanvasDimensions };

  function renderMode() {
    switch (mode) {
      case 'collapsed':
        return (
          <MoreOptionsButton
            buttonRef={view._moreOptionsMenuButtonRef}
            position={position}
            focusable={!manuallyManagesButtonFocus}
            onPress={(event) => setMode('open', event.nativeEvent)}
          />
        );
      case 'link_insert':
        return <LinkEditor target={target} place={place} />;
      case 'audio_open':
        return <VoiceEditor target={target} place={place} />;
      // Covers 'open' and the three submenus. A new mode without a case of its own would land here
      // too, and OpenMenus would show it as the lock submenu.
      default:
        return (
          <OpenMenus
            {...{ mode, setMode, options, place, isFontLoading }}
            styling={stylingOf(target)}
            onObjectAction={(action, event) => onObjectAction(target, action, event)}
          />
        );
    }
  }

  // With "box-none" the layer itself takes no press, so the canvas under its empty parts stays
  // usable. `keyboard` also brings the ref through which the hook finds the controls, so it must
  // stay on the element that encloses every mode.
  return (
    <View
      {...KEEP_LABEL_FOCUSED}
      {...keyboard}
      pointerEvents="box-none"
      style={[styles.layer, !view.props.isCanvasDisabled && styles.raised]}
    >
      <ObjectShortcuts target={target} />
      {renderMode()}
    </View>
  );
}

/**
 * Options, preset and setter are chosen together, so a shape's choice cannot reach the label
 * preset. Whatever is not a shape counts as a label. The setter is called apart from `owner`, so
 * it too must work without `this`.
 */
function stylingOf({ view, owner, object }: MenuTarget): ObjectStyling {
  const [options, preset, apply] = isShape(object)
    ? [SHAPE_STYLE_OPTIONS, owner.shapeStylePreset, owner.onShapeStylePresetChange]
    : [LABEL_STYLE_OPTIONS, owner.labelStylePreset, owner.onLabelStylePresetChange];
  return {
    options,
    preset,
    onChange(changed, event) {
      apply(changed);
      keepKeyboardOnLabel(view, event);
    },
  };
}
