/*
 * Joins React to a CanvasView that lives outside it. React renders an empty div, the view is built
 * into it once, and every later render passes the new props on through update. The overlay waits
 * for the view in state, since setting a ref would not render again.
 */
import { useEffectEvent, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { View } from '../../library/views/view';
import { WithFeatureFlags } from '../../services/containers/feature_flags_container';
import { CanvasView } from './canvas_view';
import type { OrvaneFabricCanvasProps } from './canvas_view_props';
import { CanvasOverlay } from './overlay/canvas_overlay';

/** Shows one page of the drawing, has the user change it and reports each change. */
export const OrvaneFabricCanvas = WithFeatureFlags(function OrvaneFabricCanvas({
  ref,
  renderObjectTools,
  ...props
}: OrvaneFabricCanvasProps) {
  const place = useRef<HTMLDivElement>(null);
  const view = useRef<CanvasView>(null);
  const [mounted, setMounted] = useState<CanvasView>();

  // As an effect event it reads the current props without making them a dependency, which would
  // rebuild the canvas.
  const mount = useEffectEvent(() => {
    view.current = new CanvasView(place.current as HTMLDivElement, props);
    setMounted(view.current);
  });
  useLayoutEffect(() => {
    mount();
    return () => {
      view.current?.unmount();
      view.current = null;
    };
  }, []);
  // Layout effects run in order, so this must stay below the one that creates the view.
  useImperativeHandle(ref, () => view.current as CanvasView, []);
  useLayoutEffect(() => view.current?.update(props));

  return (
    <View style={props.style} accessibilityLabel="Creative Canvas" accessibilityRole="main">
      <div ref={place} style={{ alignSelf: 'stretch', flexGrow: 1, touchAction: 'none' }} />
      {mounted && (
        <CanvasOverlay
          view={mounted}
          featureFlags={props.featureFlags}
          freeCanvasDimensions={props.freeCanvasDimensions}
          renderObjectTools={renderObjectTools}
        />
      )}
    </View>
  );
});
