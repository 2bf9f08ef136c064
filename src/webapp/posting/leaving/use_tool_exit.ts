import { useRef } from 'react';
import type { CameraScreenHandle } from '../../../creative_tools/camera/camera_props';
import { useBackKey } from '../../../library/back_key';
import { activityPath } from '../../posts/post_record';
import { classPath } from '../../session/routes/class_path';
import { useHistory } from '../../session/routes/router';
import { answeredActivityOf, type CreativeToolsProps } from '../creative_tools_props';
import type { KeptWork } from '../kept_work';
import { confirmDiscard } from './confirm_discard';
import { useLeaveGuard } from './use_leave_guard';

interface ToolExitOptions {
  isSaving: boolean;
  onDiscard(): void;
  /** Mounts a new tool screen on the kept work. */
  onRestart(): void;
}

/** Every way out of the tool and its camera: their exit buttons, the browser's Back, the phone's back key. */
export function useToolExit(
  work: KeptWork,
  props: CreativeToolsProps,
  { isSaving, onDiscard, onRestart }: ToolExitOptions,
) {
  const history = useHistory();
  const camera = useRef<CameraScreenHandle>(null);

  const isCameraBusy = () =>
    Boolean(camera.current?.isRecording() || camera.current?.isHandingOver());
  const hasUnsavedWork = () => isCameraBusy() || work.isUnsaved();

  function goBack() {
    const activity = answeredActivityOf(props);
    if (history.canGoBack()) history.goBack();
    // A link opened the page in the tool, which would else stay on screen.
    else if (activity) history.replace(activityPath(activity));
    else history.replace(props.classId ? classPath(props.classId) : '/');
  }

  async function leaveDrawing(event: unknown, skipsQuestion: boolean) {
    // The tool gives up by itself over a page that it can't load, whatever the other pages hold.
    const hasFailed = event === null;
    if ((hasFailed || !skipsQuestion) && work.isUnsaved() && !(await confirmDiscard())) {
      if (!hasFailed) return;
      work.returnToLastChange();
      onRestart();
      return;
    }
    work.discard();
    onDiscard();
    const exit = props.onExit ?? goBack;
    exit();
  }

  async function leaveCamera(_event: unknown, skipsQuestion: boolean) {
    if (skipsQuestion || (await confirmDiscard())) goBack();
  }

  /** Back does what the exit button does. A save in progress ends by itself, one way or the other. */
  function handleBack() {
    if (isSaving) return;
    if (camera.current?.isHandingOver()) void leaveCamera(undefined, false);
    else if (camera.current) void camera.current.goBack();
    else if (work.isScreenMounted && work.isUnsaved()) void work.screen?.confirmExit();
    else void leaveDrawing(undefined, false);
  }

  useLeaveGuard({ hasUnsavedWork, isLeftBy: ({ isTraversal }) => isTraversal, ask: handleBack });
  useBackKey(handleBack);

  return { camera, leaveDrawing, leaveCamera };
}
