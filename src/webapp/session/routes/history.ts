/**
 * The page has one location store, the browser's own. Every history is a view of it, so that a
 * navigation through any of them is seen by all routers.
 */

export interface Location {
  /** As it stands in the address: percent-encoded. */
  pathname: string;
  /** With its "?", or empty. */
  search: string;
  /** With its "#", or empty. */
  hash: string;
  state?: unknown;
}

/** A path with its query and hash as one text, or in parts. Without a path the current one stays. */
export type NavigationTarget = string | Partial<Location>;

export interface History {
  /** The same object until the next navigation. */
  getLocation(): Location;
  createHref(target: NavigationTarget): string;
  push(target: NavigationTarget, state?: unknown): void;
  replace(target: NavigationTarget, state?: unknown): void;
  goBack(): void;
  /** False at the entry with which the page was opened. */
  canGoBack(): boolean;
  /** Returns the unsubscribe function. */
  listen(listener: () => void): () => void;
}

export interface HistoryOptions {
  /** The beginning of the path that the routes don't see. */
  basename?: string;
}

export type HistoryFactory = (options?: HistoryOptions) => History;

/** What is kept with an entry of the browser's history. It outlasts a reload. */
interface StoredEntry {
  /** How many of the page's own entries lie before it. */
  depth: number;
  state?: unknown;
}

const currentEntry = (): StoredEntry => ({ depth: 0, ...window.history.state });

const listeners = new Set<() => void>();
let navigationCount = 0;

function announceNavigation(): void {
  navigationCount++;
  for (const listener of [...listeners]) listener();
}

window.addEventListener('popstate', announceNavigation);

function listen(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

function toParts(target: NavigationTarget): Partial<Location> {
  if (typeof target !== 'string') return target;
  const [, pathname, search, hash] = /^([^?#]*)(\?[^#]*)?(#.*)?$/s.exec(target) ?? [];
  return { pathname, search, hash };
}

function withPrefix(prefix: string, text = ''): string {
  if (text === '' || text === prefix) return '';
  return text.startsWith(prefix) ? text : prefix + text;
}

export const createBrowserHistory: HistoryFactory = ({ basename = '' } = {}) => {
  const base = basename.replace(/\/+$/, '');
  let cached: { key: string; location: Location } | undefined;

  function getLocation(): Location {
    const { href, pathname, search, hash } = window.location;
    const key = `${navigationCount} ${href}`;
    if (cached?.key !== key) {
      const isBelowBase = `${pathname}/`.startsWith(`${base}/`);
      const ownPath = isBelowBase ? pathname.slice(base.length) || '/' : pathname;
      const { state } = currentEntry();
      cached = { key, location: { pathname: ownPath, search, hash, state } };
    }
    return cached.location;
  }

  function createHref(target: NavigationTarget): string {
    const { pathname, search, hash } = toParts(target);
    const path = pathname || getLocation().pathname;
    return (
      (path.startsWith('/') ? base : '') + path + withPrefix('?', search) + withPrefix('#', hash)
    );
  }

  const navigateBy =
    (method: 'pushState' | 'replaceState') => (target: NavigationTarget, state?: unknown) => {
      const entry: StoredEntry = {
        depth: currentEntry().depth + (method === 'pushState' ? 1 : 0),
        state: toParts(target).state ?? state,
      };
      window.history[method](entry, '', createHref(target));
      announceNavigation();
    };

  return {
    getLocation,
    createHref,
    push: navigateBy('pushState'),
    replace: navigateBy('replaceState'),
    goBack: () => window.history.back(),
    canGoBack: () => currentEntry().depth > 0,
    listen,
  };
};

/** The histories of the factory carry the named query parameters into every navigation. */
export function withPersistentQueryParams(factory: HistoryFactory, keys: string[]): HistoryFactory {
  return (options) => {
    const history = factory(options);

    function withKeptParams(target: NavigationTarget): Partial<Location> {
      const parts = toParts(target);
      const current = new URLSearchParams(history.getLocation().search);
      const query = new URLSearchParams();
      for (const key of keys) {
        const value = current.get(key);
        if (value) query.set(key, value);
      }
      for (const [key, value] of new URLSearchParams(parts.search)) query.set(key, value);
      return { ...parts, search: query.toString() };
    }

    return {
      ...history,
      createHref: (target) => history.createHref(withKeptParams(target)),
      push: (target, state) => history.push(withKeptParams(target), state),
      replace: (target, state) => history.replace(withKeptParams(target), state),
    };
  };
}
