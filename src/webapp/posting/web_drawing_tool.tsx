import { useState } from 'react';
import { DrawingToolScreen } from '../../creative_tools/screen/drawing_tool_screen';
import type { DrawingToolScreenProps } from '../../creative_tools/screen/drawing_tool_screen_props';
import { useToolFonts } from '../../creative_tools/screen/fonts';
import { LoadingScreen } from '../../web_kit/loading_screen';
import type { KeptWork } from './kept_work';

/** The tool screen, going on with the kept work if there is any. Loaded on demand, with the canvas. */
export default function WebDrawingTool({
  work,
  ...props
}: DrawingToolScreenProps & { work: KeptWork }) {
  const [caches] = useState(() => work.caches());
  const hasFonts = useToolFonts(props.item, caches.cachedDrawingState);

  if (!hasFonts) return <LoadingScreen debugMessage="fonts" />;
  return (
    <DrawingToolScreen
      {...props}
      {...caches}
      {...work.pictureReports}
      ref={work.attach}
      hasOnlyTextCaptions
      storesNoLinkRefIds
    />
  );
}
