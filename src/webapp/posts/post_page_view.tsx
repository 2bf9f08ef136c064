import { FlexImage } from '../../library/views/flex_image';
import { ConfigurableVideo } from '../../media/players/configurable_video';
import { MissingPicture } from '../../one_up/page/missing_picture';
import { usePictureLoad } from '../../one_up/page/use_picture_load';
import { getVideoMimeType } from '../../web_kit/video_mime_type';
import { PlayMark } from './play_mark';
import type { PostPage } from './post_record';

/** Width divided by height, or "natural" for the page's own shape. */
export type ThumbnailAspectRatio = number | 'natural';

export interface PageLook {
  thumbnailAspectRatio: ThumbnailAspectRatio;
  allowInlinePlayback?: boolean;
  maxVideoWidth?: number;
}

const PLAYER_OPTIONS = { controls: true, autoplay: false };

/** For a page that doesn't tell its size, and would otherwise be rendered without any. */
const USUAL_SIZE = { width: 1024, height: 768 };

/** On a wide screen what stands below a page, such as the instructions, has to show that it is there. */
const MAX_HEIGHT = '60vh';

/** In a lower view the dots for paging would lie over "Try Again". */
const MIN_HEIGHT_WITH_RETRY = 140;

interface PostPageViewProps extends PageLook {
  page: PostPage;
  label: string;
  /** Then it can hold no button of its own. */
  isButton: boolean;
}

/** A page's picture, or its video. */
export function PostPageView({
  page,
  label,
  isButton,
  thumbnailAspectRatio,
  allowInlinePlayback,
  maxVideoWidth = Number.POSITIVE_INFINITY,
}: PostPageViewProps) {
  const { video_url: video, composite_image_url: picture, composite_image_size: size } = page;
  const load = usePictureLoad(picture, true);
  const isPictureMissing = !video && (!picture || load.hasFailed);
  const minHeight = isPictureMissing && !isButton ? MIN_HEIGHT_WITH_RETRY : undefined;
  const width = size?.width || USUAL_SIZE.width;
  const height = size?.height || USUAL_SIZE.height;
  const aspectRatio = thumbnailAspectRatio === 'natural' ? width / height : thumbnailAspectRatio;

  if (video && allowInlinePlayback) {
    return (
      <ConfigurableVideo
        sources={[{ src: video, type: getVideoMimeType(video) }]}
        poster={picture}
        playerOptions={PLAYER_OPTIONS}
        style={{
          width: Math.min(width, maxVideoWidth),
          maxWidth: '100%',
          maxHeight: MAX_HEIGHT,
          margin: '0 auto',
          aspectRatio: `${aspectRatio}`,
        }}
      />
    );
  }
  return (
    <div style={{ position: 'relative', minHeight }}>
      <FlexImage
        key={`${aspectRatio} ${load.key}`}
        source={picture}
        accessibilityLabel={label}
        aspectRatio={aspectRatio}
        resizeMode="contain"
        style={{ maxHeight: MAX_HEIGHT }}
        onError={load.onFail}
      />
      {video && <PlayMark />}
      {isPictureMissing && (
        <MissingPicture
          hasAddress={Boolean(picture)}
          isAtLowerEdge={false}
          onRetry={isButton ? undefined : load.retry}
        />
      )}
    </div>
  );
}
