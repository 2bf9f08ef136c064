/*
 * Makes up the details of a link: one whose status is not ok_url gets only that status and its
 * address, while others also get the host name as title and a picture drawn from it.
 */
import type { LinkDetails } from '../../../src/links/canvas_link_utils';
import { linkStatusOf } from '../../link_status';

const PREVIEW = { width: 800, height: 600 };

export function linkDetailsOf(url: string): LinkDetails {
  const url_status = linkStatusOf(url);
  if (url_status !== 'ok_url') return { url_status, url };
  const host = new URL(url).hostname;
  return {
    url_status,
    url,
    title: host,
    encoded_image: preview(host),
    image_filetype: 'image/png',
  };
}

/** A made-up screenshot: a banner with the site's name, in a colour of its own, over a picture and lines of text. */
function preview(host: string): string {
  const canvas = Object.assign(document.createElement('canvas'), PREVIEW);
  const context = canvas.getContext('2d') as CanvasRenderingContext2D;
  // The same host gives the same hue: "a.b" sums to 7 * (97 + 46 + 98) = 1687, which leaves 247.
  const hue = [...host].reduce((sum, letter) => sum + 7 * letter.charCodeAt(0), 0) % 360;
  const box = (lightness: number, ...place: [number, number, number, number]) => {
    context.fillStyle = `hsl(${hue}, 55%, ${lightness}%)`;
    context.fillRect(...place);
  };
  box(96, 0, 0, PREVIEW.width, PREVIEW.height);
  box(35, 0, 0, PREVIEW.width, 160);
  box(70, 50, 210, 280, 340);
  // The last line starts at 522 and ends at 550, level with the picture's lower edge.
  for (let line = 0; line < 7; line++) box(84, 370, 210 + 52 * line, line === 6 ? 220 : 380, 28);
  context.fillStyle = '#ffffff';
  context.font = 'bold 60px sans-serif';
  // The last argument squeezes a long name into 700 pixels.
  context.fillText(host, 50, 100, PREVIEW.width - 100);
  return canvas.toDataURL();
}
