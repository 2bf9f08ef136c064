/*
 * Hosts the drawing tool or the camera that the route names, with a message and a way back for
 * other names. Done takes two steps: the thumbnails of the pages open the save dialog, and its
 * answer closes it and starts the save, whose progress is then shown. The object from
 * `useKeptWork` is shared by uploading, saving, the exit and the camera detour. It is held here,
 * above the lazily loaded screens, so it outlasts their restarts.
 */
import Typography from '@mui/material/Typography';
import { lazy, Suspense, useState } from 'react';
import { CREATIVE_TOOL, isCamera, isDrawingTool } from '../../creative_tools/screen/creative_tool';
import { Screen } from '../../library/views/screen';
import { useTranslation } from '../../services/texts/i18n';
import { Box } from '../../web_kit/box';
import { CoreButton } from '../../web_kit/controls/core_button';
import { LoadingScreen } from '../../web_kit/loading_screen';
import { useHistory, useParams } from '../session/routes/router';
import { ProgressDialog } from '../widgets/progress_dialog';
import { ActivityInstructionsDialog } from './activity_instructions_dialog';
import {
  answeredActivityOf,
  type CreativeToolsProps,
  destinationOf,
  toCanvasItem,
  toPrompt,
} from './creative_tools_props';
import { useKeptWork } from './leaving/use_kept_work';
import { useToolExit } from './leaving/use_tool_exit';
import { SavePostDialog } from './saving/save_post_dialog';
import { usePostSaving } from './saving/use_post_saving';
import { ToolBoundary } from './tool_boundary';
import { usePostUploader } from './upload/use_post_uploader';
import { useCameraDetour } from './use_camera_detour';
import { useFlagsForTool } from './use_flags_for_tool';

/** A lazy component keeps a failed load for good, so each retry needs new ones. */
const createScreens = () => ({
  WebDrawingTool: lazy(() => import('./web_drawing_tool')),
  WebCamera: lazy(() => import('./web_camera')),
});

/**
 * The creative tool's host on the web. It shows the tool that the route parameter `creativeTool` names,
 * and turns Done into a saved post. It has to stand inside a `Screen`.
 */
export function CreativeTools(props: CreativeToolsProps) {
  const { t } = useTranslation('creativeTools');
  const history = useHistory();
  const { creativeTool = '' } = useParams();
  const hasFlags = useFlagsForTool();
  // Kept in state, because lazy components made anew in each render would be new types to React
  // and would remount the tool every time. The function is passed uncalled, so it runs for the
  // first render only.
  const [{ WebDrawingTool, WebCamera }, setScreens] = useState(createScreens);
  // Part of the key of `ToolBoundary`: when the count goes from 0 to 1, React drops the tool with
  // all its state and mounts a fresh one.
  const [restartCount, setRestartCount] = useState(0);
  const work = useKeptWork();
  const detour = useCameraDetour(work, props.post !== undefined);

  // Throws during the render if the props lack what their destination needs, such as a `classId`
  // for a class.
  const destination = destinationOf(props);
  const uploader = usePostUploader({
    destination,
    onGetPostUploadData: (storageIds) => work.getUploadData(storageIds),
  });
  const { progress, save } = usePostSaving(uploader, work, props);
  // Undefined means that the dialog is closed. An empty list still opens it, as an empty array is
  // truthy.
  const [thumbnailsToSave, setThumbnailsToSave] = useState<(string | undefined)[]>();
  const [showsInstructions, setShowsInstructions] = useState(false);
  // Undefined if the answered post is no activity; the tool then gets no prompt, and the
  // instructions dialog can't open.
  const activity = answeredActivityOf(props);
  const { camera, leaveDrawing, leaveCamera } = useToolExit(work, props, {
    isSaving: progress !== undefined,
    onDiscard: detour.forget,
    onRestart: () => setRestartCount((count) => count + 1),
  });

  function openSaveDialog() {
    const thumbnails = work.screen?.generatePageIdToThumbnailUrlMap() ?? {};
    // The drawing state gives the order of the pages, and the map only their pictures. Pages `a`,
    // `b` and `c` with pictures for `a` and `c` give three entries with undefined in the middle,
    // so positions still match the pages. Without a screen the list is empty.
    const pageIds = work.screen?.getDrawingState()?.pageIdList() ?? [];
    setThumbnailsToSave(pageIds.map((pageId) => thumbnails[pageId]));
  }

  // Called as a plain function: as a component defined in here it would be a new type in each
  // render, and the tool would lose its state.
  function renderScreen() {
    const shared = {
      prompt: toPrompt(activity),
      onViewPromptInstructions: () => setShowsInstructions(true),
    };
    if (isDrawingTool(creativeTool)) {
      return (
        // Fixed, as the phone's keyboard makes the page lower: a canvas that changes its size ends strokes.
        <Screen style={{ position: 'fixed' }}>
          <WebDrawingTool
            {...shared}
            {...detour.toolProps}
            work={work}
            item={toCanvasItem(props.post)}
            showLinkPopover={creativeTool === CREATIVE_TOOL.LINK}
            canvasUploadService={uploader.assetUploadController}
            onDone={openSaveDialog}
            onExit={leaveDrawing}
          />
        </Screen>
      );
    }
    if (isCamera(creativeTool)) {
      return (
        <WebCamera
          {...shared}
          {...detour.cameraProps}
          ref={camera}
          cameraType={creativeTool}
          uploadService={uploader.assetUploadController}
          onExit={leaveCamera}
        />
      );
    }
    // Reached when neither test accepts the name in the route. The button leaves through the same
    // `leaveDrawing` as the drawing tool.
    return (
      <Box
        sx={{ flexDirection: 'column', alignItems: 'center', gap: 2, margin: 'auto', padding: 2 }}
      >
        <Typography align="center">
          {t('creativeToolNotImplementedMessage', { currentCreativeTool: creativeTool })}
        </Typography>
        <CoreButton
          variant="contained"
          data-testid=":leaveToolButton"
          onClick={(event) => leaveDrawing(event, false)}
        >
          {t('common:goBackButtonTitle')}
        </CoreButton>
      </Box>
    );
  }

  // Stands below all the hooks, so that their order is the same before and after the flags arrive.
  if (!hasFlags) return <LoadingScreen debugMessage="feature flags" />;
  // Another tool in the route changes the boundary's key, so a failure caught for one tool doesn't
  // stay for the next. A retry keeps the key and swaps the lazy components, which makes their
  // imports run again.
  return (
    <>
      <ToolBoundary
        key={`${creativeTool} ${restartCount}`}
        onRetry={() => setScreens(createScreens())}
        onGoBack={isCamera(creativeTool) ? history.goBack : undefined}
      >
        <Suspense fallback={<LoadingScreen debugMessage={creativeTool || 'creative tool'} />}>
          {renderScreen()}
        </Suspense>
      </ToolBoundary>
      {thumbnailsToSave && (
        <SavePostDialog
          destination={destination}
          thumbnailUrls={thumbnailsToSave}
          onClose={() => setThumbnailsToSave(undefined)}
          onSavePost={({ chosenScopes }) => {
            // The thumbnails served the dialog alone and can go: the save is given just the chosen
            // scopes.
            setThumbnailsToSave(undefined);
            save(chosenScopes);
          }}
        />
      )}
      {progress && (
        <ProgressDialog
          shown
          determinate
          flavor="linear"
          title={t(progress.titleKey)}
          progress={progress.percent}
        />
      )}
      {activity && showsInstructions && (
        <ActivityInstructionsDialog
          activity={activity}
          onClose={() => setShowsInstructions(false)}
        />
      )}
    </>
  );
}
