import { useEffectEvent, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { Hotkeys } from '../../library/input/hotkeys';
import { View } from '../../library/views/view';
import { WithFeatureFlags } from '../../services/containers/feature_flags_container';
import { CanvasView } from './canvas_view';
import type { OrvaneFabricCanvasProps } from './canvas_view_props';

/** Shows one page of the drawing, has the user change it and reports each change. */
export const OrvaneFabricCanvas = WithFeatureFlags(function OrvaneFabricCanvas({
  ref,
  ...props
}: OrvaneFabricCanvasProps) {
  const place = useRef<HTMLDivElement>(null);
  const view = useRef<CanvasView>(null);

  const mount = useEffectEvent(() => {
    view.current = new CanvasView(place.current as HTMLDivElement, props);
  });
  useLayoutEffect(() => {
    mount();
    return () => {
      view.current?.unmount();
      view.current = null;
    };
  }, []);
  useImperativeHandle(ref, () => view.current as CanvasView, []);
  useLayoutEffect(() => view.current?.update(props));

  return (
    <View style={props.style} accessibilityLabel="Creative Canvas" accessibilityRole="main">
      <Hotkeys
        keyName="delete,backspace"
        preventDefault
        onKeyDown={() => view.current?.deleteActiveObject()}
      />
      <div ref={place} style={{ alignSelf: 'stretch', flexGrow: 1, touchAction: 'none' }} />
    </View>
  );
});
