/** The full screen that only a video has, in browsers that have none for pages. */
interface WebkitVideo {
  webkitDisplayingFullscreen?: boolean;
  webkitEnterFullscreen?: () => void;
  webkitExitFullscreen?: () => void;
}

export function openFullScreen(video: (HTMLMediaElement & WebkitVideo) | null): void {
  // A browser may refuse: then the video stays where it is.
  if (document.fullscreenEnabled) video?.requestFullscreen().catch(() => {});
  else video?.webkitEnterFullscreen?.();
}

export function leaveFullScreen(video: HTMLMediaElement & WebkitVideo): void {
  if (document.fullscreenElement) document.exitFullscreen().catch(() => {});
  else if (video.webkitDisplayingFullscreen) video.webkitExitFullscreen?.();
}
