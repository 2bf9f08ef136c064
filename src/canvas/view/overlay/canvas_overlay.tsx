/*
 * Renders the key bindings, the rotate button, the status message and the host's tools from the
 * view's interaction store. A change of that store re-renders this component, and the message's
 * fade-out writes back to it.
 */
import { useStoreState } from '../../../library/external_store';
import { TransientStatusMessage } from '../../../library/status/transient_status_message';
import type { CanvasView } from '../canvas_view';
import type { OrvaneFabricCanvasProps } from '../canvas_view_props';
import { CanvasKeys } from '../keyboard/canvas_keys';
import { ObjectOverlay } from './object_overlay';
import { RotateBackgroundButton } from './rotate_background_button';

type CanvasOverlayProps = { view: CanvasView } & Pick<
  OrvaneFabricCanvasProps,
  'featureFlags' | 'freeCanvasDimensions' | 'renderObjectTools'
>;

/** All that follows the selection. It re-renders by itself, without the canvas's owner. */
export function CanvasOverlay({
  view,
  featureFlags,
  freeCanvasDimensions,
  renderObjectTools,
}: CanvasOverlayProps) {
  const state = useStoreState(view.interaction);
  // Without freeCanvasDimensions there is no anchor even when an object is active, which turns off
  // nudging, the rotate button and the message together. The host's tools still get the whole
  // state.
  const anchor = freeCanvasDimensions ? state.activeObject : null;
  const message = state.activeObjectStatusMessage;
  return (
    <>
      <CanvasKeys
        view={view}
        canNavigate={Boolean(featureFlags?.canvasKeyboardNavigation)}
        canNudge={anchor !== null}
      />
      {anchor && <RotateBackgroundButton view={view} object={anchor} />}
      {anchor && message && (
        <ObjectOverlay
          fabricObject={anchor}
          relativeCorner
          center={
            <TransientStatusMessage
              statusMessage={message}
              onFadeOutStatusMessage={() =>
                view.interaction.setState({ activeObjectStatusMessage: null })
              }
            />
          }
        />
      )}
      {renderObjectTools?.(view, state)}
    </>
  );
}
