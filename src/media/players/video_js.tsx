import { type ComponentProps, lazy, Suspense } from 'react';

/** Evaluated for the first video: the player library would slow down every start of a page. */
const VideoJsPlayer = lazy(() => import('./video_js_player'));

export function VideoJs(props: ComponentProps<typeof VideoJsPlayer>) {
  return (
    <Suspense>
      <VideoJsPlayer {...props} />
    </Suspense>
  );
}
