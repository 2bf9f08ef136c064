/** Files as a phone or a child may bring them. */

export type PictureForm = [width: number, height: number, type?: string];

/**
 * Red, green, blue and yellow quarters, row by row. It runs in a browser and uses nothing of this
 * module, so that a journey can send it to its page.
 */
export async function pictureFile([width, height, type = 'image/png']: PictureForm) {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d') as CanvasRenderingContext2D;
  for (const [index, color] of ['red', 'lime', 'blue', 'yellow'].entries()) {
    context.fillStyle = color;
    context.fillRect(((index % 2) * width) / 2, index < 2 ? 0 : height / 2, width / 2, height / 2);
  }
  const bytes = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type));
  return new File([bytes as Blob], 'picture', { type });
}

const ascii = (text: string) => [...text].map((letter) => letter.charCodeAt(0));

const app1Segment = (bytes: number[]) =>
  new Uint8Array([0xff, 0xe1, 0, bytes.length + 2, ...bytes]);

/** The JPEG as a camera stores it that was held another way up. */
export function withOrientation(
  jpeg: File,
  orientation: number,
  { isLittleEndian = false, hasXmpFirst = false } = {},
): File {
  const tiff = new DataView(new ArrayBuffer(26));
  tiff.setUint16(0, isLittleEndian ? 0x4949 : 0x4d4d);
  tiff.setUint16(2, 42, isLittleEndian);
  tiff.setUint32(4, 8, isLittleEndian);
  // A directory of one entry: the orientation, as one short number.
  tiff.setUint16(8, 1, isLittleEndian);
  tiff.setUint16(10, 274, isLittleEndian);
  tiff.setUint16(12, 3, isLittleEndian);
  tiff.setUint32(14, 1, isLittleEndian);
  tiff.setUint16(18, orientation, isLittleEndian);
  const segments = [
    ...(hasXmpFirst ? [app1Segment(ascii('http://ns.example/xap/1.0/\0<x/>'))] : []),
    app1Segment([...ascii('Exif\0\0'), ...new Uint8Array(tiff.buffer)]),
  ];
  return new File([jpeg.slice(0, 2), ...segments, jpeg.slice(2)], jpeg.name, { type: jpeg.type });
}
