import { readFile } from 'node:fs/promises';
import { type RestCall, requireParameter } from './rest_call.ts';

/** An address that holds one of these words is refused for that reason. */
const REFUSALS = { rude: 'bad_words_url', disabled: 'links_disabled', broken: 'bad_url' };

const PICTURE = new URL('../media/garden_3.jpg', import.meta.url);

export async function linkDetails(call: RestCall) {
  const url = requireParameter(call, 'url');
  const [, refusal] = Object.entries(REFUSALS).find(([word]) => url.includes(word)) ?? [];
  if (refusal || !URL.canParse(url)) return { url, url_status: refusal ?? 'bad_url' };
  const picture = call.query.send_data === 'true' && {
    encoded_image: await readFile(PICTURE, 'base64'),
    image_filetype: 'image/jpeg',
  };
  return { url, url_status: 'ok_url', title: `Welcome to ${new URL(url).hostname}`, ...picture };
}
