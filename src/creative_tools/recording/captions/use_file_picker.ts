import { useEffect, useRef, useState } from 'react';
import { withTimeout } from '../../../services/with_timeout';
import type { PickAudio } from '../../assets/host_assets';
import type { RecordingState } from '../recording_state';

/** In milliseconds. A host may never tell that the user has backed out. */
const HOST_PATIENCE_MS = 60_000;

/**
 * No recording should begin while `isPicking`. If the host takes longer, and one has begun by then, the
 * file is dropped: it can be had again.
 */
export function useFilePicker(pickAudio: PickAudio, recordingState: RecordingState) {
  const [openPickers, setOpenPickers] = useState(0);
  const isFileWanted = useRef(false);
  useEffect(() => {
    if (!recordingState.isOff()) isFileWanted.current = false;
  }, [recordingState]);

  const pick: PickAudio = async (event, saveAudio, onAudioSelected, onError) => {
    const take: typeof saveAudio = (file) => (isFileWanted.current ? saveAudio(file) : onError?.());
    isFileWanted.current = true;
    setOpenPickers((count) => count + 1);
    const picking = pickAudio(event, take, onAudioSelected, onError);
    await withTimeout(picking, HOST_PATIENCE_MS).catch(() => {});
    setOpenPickers((count) => count - 1);
  };
  return { isPicking: openPickers > 0, pick };
}
