export interface Size {
  width: number;
  height: number;
}

export interface Box extends Size {
  left: number;
  top: number;
}

/** Where a picture lies that is seen whole, in the middle of the view, and as large as can be. */
export function fitPicture(picture: Size, view: Size): Box & { scale: number } {
  const scale = Math.min(view.width / picture.width, view.height / picture.height);
  const width = picture.width * scale;
  const height = picture.height * scale;
  return {
    scale,
    width,
    height,
    left: (view.width - width) / 2,
    top: (view.height - height) / 2,
  };
}
