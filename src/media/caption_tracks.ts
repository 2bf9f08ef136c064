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
export function showPreferredCaptions(video: HTMLMediaElement): void {
  const { textTracks } = video;
  const preferred = readStored('local', PREFERRED_CAPTION_LANGUAGE_LOCAL_STORAGE_KEY);
  const adopt = (track: TextTrack) => {
    const isPreferred = track.language === preferred;
    track.mode = isPreferred ? TEXT_TRACK_MODES.SHOWING : TEXT_TRACK_MODES.HIDDEN;
    track.oncuechange = () => liftCaptions(track, video.clientHeight);
  };
  for (const track of textTracks) adopt(track);
  textTracks.onaddtrack = ({ track }) => {
    if (track) adopt(track);
  };
}

/** How high the player's controls reach, in pixels. */
const CONTROLS_HEIGHT = 50;
/** The browser draws captions in lines that are this share of the video's height. */
const LINE_SHARE = 0.06;

/** Puts the captions above the controls. Lines below zero count from the lower edge. */
function liftCaptions({ activeCues }: TextTrack, videoHeight: number): void {
  const linesBelow = Math.ceil(CONTROLS_HEIGHT / (videoHeight * LINE_SHARE || CONTROLS_HEIGHT));
  for (const cue of activeCues ?? []) {
    if (cue instanceof VTTCue && cue.line === 'auto') cue.line = -1 - linesBelow;
  }
}
