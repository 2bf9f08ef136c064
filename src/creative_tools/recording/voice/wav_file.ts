const HEADER_BYTES = 44;
const BYTES_PER_SAMPLE = 2;
/** "RIFF", the file's length and "WAVE". */
const FIRST_CHUNK_OFFSET = 12;
/** A chunk's name and length. */
const CHUNK_HEADER_BYTES = 8;

/** A WAV file of one channel with 16 bits a sample. */
export function toWavFile(blocks: Int16Array<ArrayBuffer>[], sampleRate: number): Blob {
  const dataBytes = blocks.reduce((sum, block) => sum + block.byteLength, 0);
  const header = new DataView(new ArrayBuffer(HEADER_BYTES));
  const writeText = (offset: number, text: string) =>
    new Uint8Array(header.buffer).set(new TextEncoder().encode(text), offset);
  writeText(0, 'RIFF');
  header.setUint32(4, HEADER_BYTES - CHUNK_HEADER_BYTES + dataBytes, true);
  writeText(8, 'WAVEfmt ');
  header.setUint32(16, 16, true); // The length of the format chunk
  header.setUint16(20, 1, true); // PCM
  header.setUint16(22, 1, true); // Channels
  header.setUint32(24, sampleRate, true);
  header.setUint32(28, sampleRate * BYTES_PER_SAMPLE, true);
  header.setUint16(32, BYTES_PER_SAMPLE, true);
  header.setUint16(34, 8 * BYTES_PER_SAMPLE, true);
  writeText(36, 'data');
  header.setUint32(40, dataBytes, true);
  return new Blob([header, ...blocks], { type: 'audio/wav' });
}

/** The 16-bit samples of a WAV file, without its header. */
export function readWavSamples(file: ArrayBuffer): Int16Array {
  const view = new DataView(file);
  let offset = FIRST_CHUNK_OFFSET;
  while (offset + CHUNK_HEADER_BYTES <= file.byteLength) {
    const name = new TextDecoder().decode(new Uint8Array(file, offset, 4));
    const start = offset + CHUNK_HEADER_BYTES;
    const length = Math.min(view.getUint32(offset + 4, true), file.byteLength - start);
    if (name === 'data') return new Int16Array(file, start, Math.floor(length / BYTES_PER_SAMPLE));
    offset = start + length + (length % 2);
  }
  throw new Error('The recording is not a WAV file');
}
