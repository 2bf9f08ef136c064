import {
  classRegistry,
  FabricImage,
  type FabricObject,
  type ImageProps,
  type Point,
  util,
} from 'fabric';
import { Colors } from '../../../library/style/colors';
import type { CaptionTrack } from '../../../media/captions/caption_tracks';
import { setDefaults } from '../base/class_defaults';
import { getScaledDimensions } from '../base/object_geometry';

export type VideoOrigin = 'SCREEN_RECORDING' | 'VIDEO_RECORDING' | 'FILE_UPLOAD';

export interface VideoKeys {
  videoSrc: string | null;
  videoSrc_S3id: unknown;
  videoId: string | null;
  origin: VideoOrigin | null;
  captions: CaptionTrack[];
  is_transcoding?: boolean;
}

type VideoOptions = Partial<ImageProps & VideoKeys & { crossOrigin: string | null }>;

/** A video on a page: its poster picture with a play button. It plays in a player over the canvas. */
export class OrvaneVideo extends FabricImage implements VideoKeys {
  declare videoSrc: string | null;
  declare videoSrc_S3id: unknown;
  declare videoId: string | null;
  declare origin: VideoOrigin | null;
  declare captions: CaptionTrack[];
  declare is_transcoding?: boolean;

  static override type = 'orvaneVideo';

  /** Both switches hold for every video of the web page. */
  static hideAllPlayButtons = false;
  static disablePlayButtons = false;

  constructor(element?: HTMLImageElement, options?: VideoOptions) {
    super(element as HTMLImageElement, options);
  }

  getPlaybackData(): VideoPlaybackData {
    return getPlaybackData(this, this);
  }

  /** A point of the page, inside the square around the button. Also true while the buttons are hidden. */
  isPointInPlayButton(point: Point): boolean {
    const center = this.getCenterPoint();
    const reach = this.getPlayButtonRadius() * this.scaleX;
    return Math.abs(point.x - center.x) < reach && Math.abs(point.y - center.y) < reach;
  }

  /** In the object's own units. It follows the zoom, so that the button is never tiny or huge on the screen. */
  private getPlayButtonRadius(): number {
    const seen = this.canvas?.vptCoords;
    const seenWidth = seen ? seen.br.x - seen.tl.x : Number.NaN;
    const seenHeight = seen ? seen.br.y - seen.tl.y : Number.NaN;
    return (
      Math.min(
        withinSight(this.width, this.scaleX, seenWidth),
        withinSight(this.height, this.scaleY, seenHeight),
      ) / 8
    );
  }

  override _render(ctx: CanvasRenderingContext2D): void {
    super._render(ctx);
    if (!OrvaneVideo.hideAllPlayButtons) drawPlayButton(ctx, this.getPlayButtonRadius());
  }

  /** A poster that can't be loaded gives a video without a picture element. */
  static override async fromURL(url: string, options?: VideoOptions): Promise<OrvaneVideo> {
    const poster = util.loadImage(url, { crossOrigin: 'anonymous' });
    return new OrvaneVideo(await poster.catch(() => undefined), options);
  }
}

setDefaults(OrvaneVideo, { lockUniScaling: true });
classRegistry.setClass(OrvaneVideo);

export type VideoPlaybackData = ReturnType<typeof getPlaybackData>;

/** What a player needs to play a video exactly over an object. */
export function getPlaybackData(video: VideoKeys, place: FabricObject) {
  const { videoId, videoSrc, videoSrc_S3id, is_transcoding, captions } = video;
  return {
    videoId,
    videoSrc,
    videoS3Id: videoSrc_S3id,
    isTranscoding: is_transcoding,
    captions,
    ...getScaledDimensions(place),
  };
}

function withinSight(size: number, scale: number, seen: number): number {
  if (size * scale > seen / 1.5) return seen / (1.5 * scale);
  if (size * scale < seen / 8) return seen / (8 * scale);
  return size;
}

function drawPlayButton(ctx: CanvasRenderingContext2D, radius: number): void {
  ctx.save();
  ctx.globalAlpha = 1;
  ctx.shadowColor = Colors.darkGray;
  ctx.shadowBlur = 7;
  ctx.fillStyle = Colors.white;
  fillDisc(ctx, 0, 0, radius);
  ctx.shadowColor = 'transparent';
  ctx.fillStyle = Colors.trueBlack;
  ctx.lineJoin = 'bevel';
  fillRoundedTriangle(ctx, radius / 2);
  ctx.restore();
}

/** Points to the right; its corners lie on a circle of the given radius and are rounded by discs. */
function fillRoundedTriangle(ctx: CanvasRenderingContext2D, radius: number): void {
  const corner = radius / 8;
  const height = (radius * Math.sqrt(3)) / 2;
  const edge = corner * Math.sqrt(3);
  ctx.beginPath();
  ctx.moveTo(-radius / 2, height - edge);
  ctx.lineTo(-radius / 2, edge - height);
  ctx.lineTo(1.5 * corner - radius / 2, edge / 2 - height);
  ctx.lineTo(radius - 1.5 * corner, -edge / 2);
  ctx.lineTo(radius - 1.5 * corner, edge / 2);
  ctx.lineTo(1.5 * corner - radius / 2, height - edge / 2);
  ctx.closePath();
  ctx.fill();
  fillDisc(ctx, corner - radius / 2, height - edge, corner);
  fillDisc(ctx, radius - 2 * corner, 0, corner);
  fillDisc(ctx, corner - radius / 2, edge - height, corner);
}

function fillDisc(ctx: CanvasRenderingContext2D, x: number, y: number, radius: number): void {
  ctx.beginPath();
  ctx.arc(x, y, radius, 0, 2 * Math.PI);
  ctx.fill();
}
