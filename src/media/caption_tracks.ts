import { readStored, removeStored, writeStored } from '../bridge/page_storage';
import { TEXT_TRACK_MODES } from './media_controls';

/** The captions of a video in one language. */
export interface CaptionTrack {
  languageCode: string;
  /** The address of the file. Without one there is nothing to show. */
  captionSrc?: string | null;
  captionSrc_S3id?: string;
}

/** Holds the language in which this device's user last turned captions on. */
export const PREFERRED_CAPTION_LANGUAGE_LOCAL_STORAGE_KEY = 'orvane_preferred_caption_language';

export function rememberCaptionLanguage(shownTrack: TextTrack | undefined): void {
  const key = PREFERRED_CAPTION_LANGUAGE_LOCAL_STORAGE_KEY;
  if (shownTrack) writeStored('local', key, shownTrack.language);
  else removeStored('local', key);
}

/** Shows the captions in the preferred language, also where they come later, and no others. */
export function showPreferredCaptions({ textTracks }: HTMLMediaElement): void {
  const preferred = readStored('local', PREFERRED_CAPTION_LANGUAGE_LOCAL_STORAGE_KEY);
  const adopt = (track: TextTrack) => {
    const isPreferred = track.language === preferred;
    track.mode = isPreferred ? TEXT_TRACK_MODES.SHOWING : TEXT_TRACK_MODES.HIDDEN;
    track.oncuechange = () => liftCaptions(track);
  };
  for (const track of textTracks) adopt(track);
  textTracks.onaddtrack = ({ track }) => {
    if (track) adopt(track);
  };
}

/** Counted in lines from the lower edge, where the player's controls are. */
const CAPTION_LINE = -4;

function liftCaptions({ activeCues }: TextTrack): void {
  for (const cue of activeCues ?? []) {
    if (cue instanceof VTTCue && cue.line === 'auto') cue.line = CAPTION_LINE;
  }
}
