/*
 * Shows the progress of uploads in a dialog whose code is loaded on first use. The dialog starts
 * from the latest value kept here and follows events after that. Showing it closes the one before,
 * so one is open at a time.
 */
import { lazy, Suspense } from 'react';
import { Modal } from '../../../library/dialogs/modal';
import { EventDispatcher } from '../../../library/event_dispatcher';

const UPDATE_EVENT = 'progressAlert:update';

/** What the host says while the dialog's code loads must not get lost. */
let latestProgress = 0;
let closeAlert: (() => void) | undefined;

const UploadProgressAlert = lazy(async () => {
  const { ProgressAlert } = await import('../../surface/progress_alert');
  return {
    default: () => (
      <ProgressAlert
        title="Uploading..."
        startProgress={latestProgress}
        updateEventName={UPDATE_EVENT}
      />
    ),
  };
});

/** Progress runs from 0 to 1. */
export function showUploadingProgressAlert(progress: number): void {
  hideUploadingProgressAlert();
  latestProgress = progress;
  closeAlert = Modal.appendToDOM(
    <Suspense>
      <UploadProgressAlert />
    </Suspense>,
  );
}

export function updateAssetUploadsProgress(progress: number): void {
  // Kept as well as dispatched: if 0.4 arrives during loading, the dialog starts at 0.4.
  latestProgress = progress;
  EventDispatcher.dispatch(UPDATE_EVENT, { progress });
}

export function hideUploadingProgressAlert(): void {
  closeAlert?.();
  closeAlert = undefined;
}
