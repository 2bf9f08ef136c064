/** The address under which the server gives the picture in a size of its own. */
export function resizableImageUrl(
  width: number,
  height: number,
  url: string | undefined,
  noClip = false,
): string | undefined {
  if (!url) return url;
  const separator = url.includes('?') ? '&' : '?';
  return `${url}${separator}w=${width}&h=${height}${noClip ? '' : '&mode=clip'}`;
}
