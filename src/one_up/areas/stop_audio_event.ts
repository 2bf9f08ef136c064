/** The in-page event that ends every voice, and every video that still loads. */
export const STOP_AUDIO_EVENT = 'audio:playback:stop';
