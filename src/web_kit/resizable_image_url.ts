import { textOf } from '../basics/outside_values';

/** The address under which the server gives the picture in a size of its own. */
export function resizableImageUrl(
  width: number,
  height: number,
  url: string | null | undefined,
  noClip = false,
): string | undefined {
  const address = textOf(url);
  if (!address) return address;
  const separator = address.includes('?') ? '&' : '?';
  return `${address}${separator}w=${width}&h=${height}${noClip ? '' : '&mode=clip'}`;
}
