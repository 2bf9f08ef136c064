/*
 * Describes a link by its status and, if that is "ok_url", by a title made from its host name and
 * an optional fixed picture.
 */
import { readFile } from 'node:fs/promises';
import { linkStatusOf } from '../../link_status.ts';
import { type RestCall, requireParameter } from './rest_call.ts';

const PICTURE = new URL('../media/garden_3.jpg', import.meta.url);

export async function linkDetails(call: RestCall) {
  const url = requireParameter(call, 'url');
  const url_status = linkStatusOf(url);
  if (url_status !== 'ok_url') return { url, url_status };
  // Otherwise this is false, and spreading false adds no keys.
  const picture = call.query.send_data === 'true' && {
    encoded_image: await readFile(PICTURE, 'base64'),
    image_filetype: 'image/jpeg',
  };
  return { url, url_status, title: `Welcome to ${new URL(url).hostname}`, ...picture };
}
