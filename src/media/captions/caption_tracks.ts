import { readStored, removeStored, writeStored } from '../../basics/browser_storage';
import { fieldsOf, listOf, textOf } from '../../basics/outside_values';
import { TEXT_TRACK_MODES } from '../element/media_controls';

/** The captions of a video in one language. */
export interface CaptionTrack {
  languageCode: string;
  /** The address of the file. Without one there is nothing to show. */
  captionSrc?: string | null;
  captionSrc_S3id?: string;
}

/** Stored tracks with every field of its type. */
export function readCaptionTracks(stored: unknown): CaptionTrack[] {
  return listOf(stored)
    .map(fieldsOf)
    .map(({ languageCode, captionSrc, captionSrc_S3id }) => ({
      languageCode: textOf(languageCode) ?? '',
      captionSrc: textOf(captionSrc),
      captionSrc_S3id: textOf(captionSrc_S3id),
    }));
}

/**
 * Holds the language in which this device's user last turned captions on.
 *
 * @public
 */
export const PREFERRED_CAPTION_LANGUAGE_LOCAL_STORAGE_KEY = 'orvane_preferred_caption_language';

export function rememberCaptionLanguage(shownTrack: TextTrack | undefined): void {
  const key = PREFERRED_CAPTION_LANGUAGE_LOCAL_STORAGE_KEY;
  if (shownTrack) writeStored('local', key, shownTrack.language);
  else removeStored('local', key);
}

/** Shows the captions in the preferred language, also where they come later, and no others. */
export function showPreferredCaptions(media: HTMLMediaElement): void {
  const preferred = readStored('local', PREFERRED_CAPTION_LANGUAGE_LOCAL_STORAGE_KEY);
  const notePlace = () => {
    media.dataset.captionsAt = placeOfCaptions(media.textTracks);
  };
  const adopt = (track: TextTrack) => {
    const isPreferred = track.language === preferred;
    track.mode = isPreferred ? TEXT_TRACK_MODES.SHOWING : TEXT_TRACK_MODES.HIDDEN;
    track.oncuechange = notePlace;
  };
  for (const track of media.textTracks) adopt(track);
  // Captions may be turned on in the middle of a sentence.
  media.textTracks.onchange = notePlace;
  media.textTracks.onaddtrack = ({ track }) => {
    if (track) adopt(track);
  };
}

/** Where the captions of this moment stand: by themselves at the lower edge, unless their file says otherwise. */
function placeOfCaptions(tracks: TextTrackList): 'lower edge' | 'upper edge' | 'elsewhere' {
  const shown = [...tracks].find(({ mode }) => mode === TEXT_TRACK_MODES.SHOWING);
  for (const cue of shown?.activeCues ?? []) {
    if (!(cue instanceof VTTCue) || cue.line === 'auto') continue;
    if (!cue.snapToLines && cue.line >= 80) return 'lower edge';
    const isHigh = cue.line >= 0 && cue.line < (cue.snapToLines ? 2 : 20);
    return isHigh ? 'upper edge' : 'elsewhere';
  }
  return 'lower edge';
}
