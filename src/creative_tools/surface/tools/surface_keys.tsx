/*
 * Binds keys to the tools of a mounted surface. Each binding is a rendered Hotkeys element whose
 * handler gets the surface, so it reads the pen, page and props of the moment the key is pressed.
 * The two flags decide which bindings exist: Escape and zooming stay, the tool keys come and go,
 * and Shift with the arrows is given up while the hand is selected. The close function of the
 * shortcut summary is kept on the surface, where both a second key press and the unmounting of the
 * surface find it.
 */
import { lazy, memo, Suspense } from 'react';
import { dispatchViewportEvent } from '../../../canvas/engine/page/viewport_events';
import { Modal } from '../../../library/dialogs/modal';
import { Hotkeys } from '../../../library/input/hotkeys';
import type { PenType } from '../../palette/pens/pens';
import { takePhoto, takeVideo } from '../importing/cameras';
import { pickAssets } from '../importing/pickers';
import { hasSelectableObjects } from '../page_contents';
import type { Surface } from '../surface';
import { exitVideoPlayback, isVideoPlaying } from '../video/playback';
import { addLabel } from './add_objects';
import { changePen, confirmEraseAll, stepPenSize } from './pens';

/**
 * React's lazy wants a module with a default export, so the named one is wrapped. The import
 * starts when the dialog is first rendered.
 */
const HotkeySummaryDialog = lazy(async () => ({
  default: (await import('../../../canvas/view/keyboard/hotkey_summary')).HotkeySummaryDialog,
}));

/**
 * Bound here and also handed to the dialog as its toggleKey, so both must use the same string.
 */
const SUMMARY_KEY = 'cmd+/,ctrl+/';

const takePen = (pen: PenType) => (surface: Surface) => changePen(surface, pen);

const TOOL_KEYS: Record<string, (surface: Surface) => unknown> = {
  c: takePhoto,
  r: ({ props }) => props.toggleScreenRecording(),
  v: takeVideo,
  u: pickAssets,
  s: ({ props }) => props.onShowShapePicker(),
  b: ({ props }) => props.onShowBackgroundPicker(),
  // Refused on a page without selectable objects, where leaveHandToolIfEmpty would give the hand
  // up again.
  h: (surface) => hasSelectableObjects(surface.page) && changePen(surface, 'hand'),
  p: takePen('pencil'),
  m: takePen('pen'),
  l: takePen('highlighter'),
  g: takePen('glitter_pen'),
  e: takePen('eraser'),
  'cmd+shift+e,ctrl+shift+e': confirmEraseAll,
};

interface SurfaceKeysProps {
  surface: Surface;
  /** Without them only zooming and cancelling have keys. */
  hasToolKeys: boolean;
  /** Shift and the arrows then move the selected object, and are the canvas view's. */
  isHandSelected: boolean;
}

/**
 * The surface stays the same object while its state changes, so memo skips those renders and the
 * handlers still see fresh state.
 */
export const SurfaceKeys = memo(function SurfaceKeys({
  surface,
  hasToolKeys,
  isHandSelected,
}: SurfaceKeysProps) {
  return (
    <>
      <Hotkeys keyName="esc" onKeyDown={() => cancel(surface)} />
      {/* Many keyboards have the plus sign on a key that is typed with Shift. */}
      <Hotkeys keyName="=,+,shift&+,-" splitKey="&" onKeyDown={(key) => zoom(surface, key)} />
      {hasToolKeys && (
        <>
          {/* The letter would be the first of the new label. */}
          <Hotkeys keyName="t" preventDefault onKeyDown={() => addLabel(surface)} />
          {Object.entries(TOOL_KEYS).map(([keyName, act]) => (
            <Hotkeys key={keyName} keyName={keyName} onKeyDown={() => act(surface)} />
          ))}
          <Hotkeys
            keyName={SUMMARY_KEY}
            allowRepeat
            onKeyDown={() => toggleShortcutSummary(surface)}
          />
        </>
      )}
      {hasToolKeys && !isHandSelected && (
        <Hotkeys
          keyName="shift+up,shift+down"
          allowRepeat
          onKeyDown={(key) => stepPenSize(surface, key === 'shift+up' ? 1 : -1)}
        />
      )}
    </>
  );
});

/**
 * One press does one thing: with a video playing and an object selected, the first Escape stops
 * the video and the second drops the selection.
 */
function cancel(surface: Surface): void {
  if (isVideoPlaying(surface)) exitVideoPlayback(surface);
  else if (surface.view.getActiveObject()) surface.view.deselectActiveObjects();
}

function zoom(surface: Surface, key: string): void {
  if (!surface.props.viewportIsVisible) return;
  // Needs no check of its own, as it returns at once when no video plays.
  exitVideoPlayback(surface);
  // Only the minus zooms out, so '=', '+' and the plus typed with Shift all take the other branch.
  if (key === '-') {
    surface.view.zoomOut();
  } else {
    dispatchViewportEvent('viewport:show:toggle', { show: true });
    surface.view.zoomIn();
  }
}

async function toggleShortcutSummary(surface: Surface): Promise<void> {
  // The stored function doubles as the sign that the summary is open.
  if (surface.closeShortcutSummary) return surface.closeShortcutSummary();
  await Modal.appendToDOMWithPromise((close) => {
    surface.closeShortcutSummary = close;
    return (
      <Suspense>
        <HotkeySummaryDialog toggleKey={SUMMARY_KEY} removeModal={() => close()} />
      </Suspense>
    );
  });
  // Reached once the modal's promise has resolved. If the old function stayed, the next press
  // would call it instead of opening the summary.
  surface.closeShortcutSummary = undefined;
}
