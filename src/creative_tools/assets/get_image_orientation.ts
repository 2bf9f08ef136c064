/** Of the eight EXIF orientations, the one that needs no turning. */
export const UPRIGHT = 1;

const BYTES_READ = 65536;

const START_OF_IMAGE = 0xffd8;
const APP1_MARKER = 0xffe1;
const MARKER_PREFIX = 0xff;
/** "Exif" */
const EXIF_SIGNATURE = 0x45786966;
/** From an APP1 marker: the marker, the segment's length, the signature and two zero bytes. */
const TIFF_HEADER_OFFSET = 10;
/** "II" */
const LITTLE_ENDIAN = 0x4949;
const ORIENTATION_TAG = 274;
const ENTRY_BYTES = 12;
const VALUE_OFFSET = 8;

/** The EXIF orientation of a JPEG, 1 to 8. Rejects for any file that names none in its first bytes. */
export async function get_image_orientation(file: Blob): Promise<number> {
  // Reading past the end throws, which is the right answer to a header that is cut off.
  const bytes = new DataView(await file.slice(0, BYTES_READ).arrayBuffer());
  const header = findTiffHeader(bytes);
  const orientation = header === undefined ? undefined : readOrientation(bytes, header);
  if (orientation === undefined) throw new Error();
  return orientation;
}

/** Other data, such as XMP, comes in APP1 segments too, and may come first. */
function findTiffHeader(bytes: DataView): number | undefined {
  if (bytes.getUint16(0) !== START_OF_IMAGE) return undefined;
  for (let at = 2; bytes.getUint8(at) === MARKER_PREFIX; at += 2 + bytes.getUint16(at + 2)) {
    if (bytes.getUint16(at) === APP1_MARKER && bytes.getUint32(at + 4) === EXIF_SIGNATURE) {
      return at + TIFF_HEADER_OFFSET;
    }
  }
  return undefined;
}

function readOrientation(bytes: DataView, header: number): number | undefined {
  const isLittleEndian = bytes.getUint16(header) === LITTLE_ENDIAN;
  const directory = header + bytes.getUint32(header + 4, isLittleEndian);
  const entryCount = bytes.getUint16(directory, isLittleEndian);
  for (let index = 0; index < entryCount; index++) {
    const entry = directory + 2 + index * ENTRY_BYTES;
    if (bytes.getUint16(entry, isLittleEndian) === ORIENTATION_TAG) {
      return bytes.getUint16(entry + VALUE_OFFSET, isLittleEndian);
    }
  }
  return undefined;
}
