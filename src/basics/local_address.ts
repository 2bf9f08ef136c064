/** Whether the address names a file that the Android host keeps. */
export function isAndroidLocalAsset(url: string | null | undefined): boolean {
  return Boolean(url?.startsWith('file://'));
}

export function isBlobURL(url: string | null | undefined): boolean {
  return Boolean(url?.startsWith('blob:'));
}
