/*
 * Moves between the drawing tool and the camera through the browser history and carries the result
 * back as props. The camera button keeps the tool's caches, bookmarks the current entry and pushes
 * the camera's path. A picture or video then goes into `taken`, which is spread into the tool's
 * props until the tool reports it as added.
 */
import { useRef, useState } from 'react';
import { VIDEO_AS_PAGE } from '../../creative_tools/assets/host_assets';
import type { RecordedVideo } from '../../creative_tools/recording/recorded_video';
import { CREATIVE_TOOL } from '../../creative_tools/screen/creative_tool';
import type {
  DrawingToolCaches,
  DrawingToolScreenProps,
} from '../../creative_tools/screen/drawing_tool_screen_props';
import { generatePath } from '../session/routes/path_pattern';
import { useHistory, useRouteMatch } from '../session/routes/router';
import type { KeptWork } from './kept_work';

type Taken = Pick<
  DrawingToolScreenProps,
  'canvasPhotoUrl' | 'canvasVideoData' | 'backgroundImages'
>;

/** Leads from the drawing to the camera and back, and holds what was taken until the tool has placed it. */
export function useCameraDetour(work: KeptWork, hasStoredPages: boolean) {
  const history = useHistory();
  const { path, params } = useRouteMatch();
  const [taken, setTaken] = useState<Taken>({});
  const pathOf = (creativeTool: string) => generatePath(path, { ...params, creativeTool });
  const returnToDrawing = useRef<() => void>(undefined);
  // Asked when the camera delivers, not when it opens. With a drawing a picture arrives as
  // `canvasPhotoUrl`; without one it becomes the single entry of `backgroundImages`.
  const hasDrawing = () => hasStoredPages || work.caches().cachedDrawingState !== undefined;
  const forget = () => setTaken({});

  function returnWith(result: Taken) {
    setTaken(result);
    // A new entry in the history would make the tool's exit lead to the camera.
    if (returnToDrawing.current) returnToDrawing.current();
    else history.replace(pathOf(CREATIVE_TOOL.DRAWING_TOOL));
  }

  return {
    forget,
    toolProps: {
      ...taken,
      onCanvasPhotoAdded: forget,
      onCanvasVideoAdded: forget,
      onCanvasCameraButtonPressed(isVideoCamera: boolean, caches: DrawingToolCaches) {
        // Comes before the push, as the route change may unmount the tool, and `hasDrawing` asks
        // `work` for its caches once the result is there.
        work.keepForDetour(caches);
        returnToDrawing.current = history.bookmark();
        history.push(
          pathOf(isVideoCamera ? CREATIVE_TOOL.VIDEO_CAMERA : CREATIVE_TOOL.PHOTO_CAMERA),
        );
      },
    },
    cameraProps: {
      onPictureTaken: (imgUrl: string) =>
        returnWith(hasDrawing() ? { canvasPhotoUrl: imgUrl } : { backgroundImages: [{ imgUrl }] }),
      onVideoTaken: (video: RecordedVideo) =>
        returnWith({
          canvasVideoData: { ...video, options: hasDrawing() ? { scale: 1 } : VIDEO_AS_PAGE },
        }),
    },
  };
}
