/** The size of the landscape pictures. */
const SIZE = { width: 1600, height: 1200 };

const CANVAS_WIDTH = 1024;

let pageCount = 0;

/** A page for each of these files of the folder "media", with the picture locked onto its canvas. */
export function samplePages(pictures: string[]) {
  return pictures.map((file) => {
    const pictureId = `media/${file}`;
    const scale = CANVAS_WIDTH / SIZE.width;
    const picture = {
      type: 'image',
      originX: 'center',
      originY: 'center',
      left: 0,
      top: 0,
      ...SIZE,
      scaleX: scale,
      scaleY: scale,
      crossOrigin: 'anonymous',
      orvaneLockStatus: 'locked',
      src: null,
      src_S3id: pictureId,
    };
    const canvas = { background: '#ffffff', objects: [picture] };
    return { id: `item_page.sample-${++pageCount}`, pictureId, size: SIZE, canvas };
  });
}
