export interface VideoFrameImage {
  /** A JPEG, unless another type was asked for. */
  dataUrl: string;
  width: number;
  height: number;
}

/** The frame that the element shows, at the video's own size. Rejects while there is none. */
export async function extract_video_frame(
  video: HTMLVideoElement,
  mirror = false,
  type = 'image/jpeg',
): Promise<VideoFrameImage> {
  const { videoWidth: width, videoHeight: height } = video;
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d');
  if (!context || !width || !height) throw new Error('The video has no picture.');
  if (mirror) context.setTransform(-1, 0, 0, 1, width, 0);
  context.drawImage(video, 0, 0, width, height);
  return { dataUrl: canvas.toDataURL(type), width, height };
}
