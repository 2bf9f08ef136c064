import { useState } from 'react';
import { withTimeout } from '../../../services/with_timeout';
import type { PickAudio } from '../../assets/host_assets';

/** In milliseconds. A host may never tell that the user has backed out. */
const HOST_PATIENCE_MS = 60_000;

/** No recording should begin while `isPicking`: the file that then comes would be in its way. */
export function useFilePicker(pickAudio: PickAudio) {
  const [openPickers, setOpenPickers] = useState(0);
  const pick: PickAudio = async (...request) => {
    setOpenPickers((count) => count + 1);
    await withTimeout(pickAudio(...request), HOST_PATIENCE_MS).catch(() => {});
    setOpenPickers((count) => count - 1);
  };
  return { isPicking: openPickers > 0, pick };
}
