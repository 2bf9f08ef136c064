import type { ReactNode } from 'react';
import { CountdownOverlay } from '../../library/dialogs/countdown_overlay';
import { Modal } from '../../library/dialogs/modal';
import { Images } from '../../library/pictures/images';
import { StyleSheet } from '../../library/style/discrete';
import { FlexImage } from '../../library/views/flex_image';

export const COUNTDOWN_SECONDS = 3;

const GRAPHIC_ASPECT_RATIO = 3.140625;

const styles = StyleSheet.create({ graphic: { flex: 1 } });

/** Resolves true when the recording is to start, false when the user cancels or `signal` aborts. */
export type RecordingCountdown = (seconds: number, signal?: AbortSignal) => Promise<boolean>;

/** A countdown lies outside its screen's tree: a screen that goes away takes it down by `signal`. */
export async function showCountdown(
  render: (onComplete: () => void, onCancel: () => void) => ReactNode,
  signal?: AbortSignal,
): Promise<boolean> {
  if (signal?.aborted) return false;
  return Modal.appendToDOMWithPromise<boolean>((resolve) => {
    const cancel = () => resolve(false);
    signal?.addEventListener('abort', cancel, { once: true });
    // The user has left the app, and would not see that it records.
    window.addEventListener('audio:recording:pause', cancel, { once: true });
    return render(() => resolve(true), cancel);
  });
}

export const screenRecordingCountdown: RecordingCountdown = (seconds, signal) =>
  showCountdown(
    (onComplete, onCancel) => (
      <CountdownOverlay
        seconds={seconds}
        countdownMessage="Record your screen and voice in... "
        countdownCompleteMessage="Record your screen and voice in... GO!"
        completeButtonTitle="Start Recording"
        graphic={
          <FlexImage
            source={Images.Graphics.draw_plus_voice}
            aspectRatio={GRAPHIC_ASPECT_RATIO}
            resizeMode="contain"
            style={styles.graphic}
          />
        }
        onComplete={onComplete}
        onCancel={onCancel}
      />
    ),
    signal,
  );
