/** The library's pages lie under one path of the server. The rest of it is also the app's. */

const LIBRARY_PREFIX = '/pages/falvendo/activity_library';

export interface LibraryInfo {
  tabs: { objects: { id: string; page_path: string }[] };
  initial_tab_id: string;
}

const isInLibrary = (pathname: string) => `${pathname}/`.startsWith(`${LIBRARY_PREFIX}/`);

/** The page that the app's address names, else that of the first tab. */
export function frameAddressOf(info: LibraryInfo, libraryPath?: string, search = ''): string {
  const tab = info.tabs.objects.find(({ id }) => id === info.initial_tab_id);
  if (!tab) {
    throw new Error(
      'Library info did not contain an initial tab to load, or it did not map to one of the provided tabs',
    );
  }
  const { origin } = window.location;
  const named = Object.assign(new URL(origin), {
    pathname: `${LIBRARY_PREFIX}/${libraryPath}`,
    search,
  });
  // Anybody can send a link, and ".." in it would load any address of the origin.
  return libraryPath && isInLibrary(named.pathname) ? named.href : `${origin}/${tab.page_path}`;
}

export function appAddressOf({ pathname, search }: Pick<Location, 'pathname' | 'search'>): string {
  if (!isInLibrary(pathname)) throw new Error(`Unexpected library path: ${pathname}`);
  return `/activities${pathname.slice(LIBRARY_PREFIX.length)}${search}`;
}
