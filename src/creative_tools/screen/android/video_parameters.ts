import { readFileAsDataUrl } from '../../../basics/file_contents';
import { withJsonText } from '../../../bridge/json_text';

/** A multiple of three, so that the base64 of the chunks, joined, is that of the whole file. */
const CHUNK_BYTES = 3 * 2 ** 18;

/**
 * What the host is sent for a video, made with little memory: a phone that runs out of it ends the
 * page, and the recording with it. Read in one go and written by `JSON.stringify`, a video takes four
 * times its size.
 */
export async function toVideoParameters(video: Blob, thumbnailDataUrl: string | undefined) {
  let base64 = '';
  for (let start = 0; start < video.size; start += CHUNK_BYTES) {
    const chunk = await readFileAsDataUrl(video.slice(start, start + CHUNK_BYTES));
    base64 += chunk.slice(chunk.indexOf(',') + 1);
  }
  const prefix = `data:${video.type};base64,`;
  return withJsonText({ thumbnailDataUrl, videoDataUrl: prefix + base64 }, () => {
    // Base64 needs no escapes. It goes before the closing quote and brace.
    const text = JSON.stringify({ thumbnailDataUrl, videoDataUrl: prefix });
    return text.slice(0, -2) + base64 + text.slice(-2);
  });
}
