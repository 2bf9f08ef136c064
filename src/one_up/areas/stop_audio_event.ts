/** The in-page event that ends every voice. */
export const STOP_AUDIO_EVENT = 'audio:playback:stop';
