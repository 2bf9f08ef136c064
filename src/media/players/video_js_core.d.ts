/** The player library without its streaming engine. */
declare module 'video.js/core' {
  export { default } from 'video.js';
}
