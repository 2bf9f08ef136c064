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

export interface Navigation {
  pathname: string;
  /** False for a push, true for the browser's Back and Forward. */
  isTraversal: boolean;
  /** The address stays, but its person goes: by signing out, or back to the phone app. */
  isExit?: boolean;
}

/** Keeps a screen from being left without a question. */
export interface NavigationGuard {
  blocks(navigation: Navigation): boolean;
  /** Called with the location as it was. `proceed` navigates, or exits, after all. */
  ask(proceed: () => void, isExit?: boolean): void;
}

export interface History {
  /** The same object until the next navigation. */
  getLocation(): Location;
  createHref(target: NavigationTarget): string;
  push(target: NavigationTarget, state?: unknown): void;
  replace(target: NavigationTarget, state?: unknown): void;
  /** No guard is asked: the caller has done the asking. */
  goBack(): void;
  /** As the browser's own Back, which a guard may answer with a question. */
  askToGoBack(): void;
  /** Calls `exit`, which signs out or goes back to the phone app, unless a guard has a question first. */
  askToExit(exit: () => void): void;
  /** False at the entry with which the page was opened. */
  canGoBack(): boolean;
  /** Returns a function that goes back to the current entry from any later one. No guard is asked. */
  bookmark(): () => void;
  /** Returns the unsubscribe function. */
  listen(listener: () => void): () => void;
  /** Returns the function that removes the guard. */
  addGuard(guard: NavigationGuard): () => void;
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

/** Their paths are the browser's, with the basename. */
const guards = new Set<NavigationGuard>();

const readBrowser = () => ({ url: new URL(window.location.href), ...currentEntry() });

/** The entry that the routes were last told of. */
let announced = readBrowser();
/** A traversal can't be cancelled, only undone. Until it is, the routes see the announced entry. */
let blocked: { guard: NavigationGuard; depth: number } | undefined;
/** Of the entry that a traversal may reach unasked. */
let permittedDepth: number | undefined;
/** A step back takes a moment. A second press within it would lead on, even out of the page. */
let isSteppingBack = false;

const guardAgainst = (navigation: Navigation) =>
  [...guards].find((guard) => guard.blocks(navigation));

function announceNavigation(): void {
  navigationCount++;
  announced = readBrowser();
  blocked = undefined;
  permittedDepth = undefined;
  for (const listener of [...listeners]) listener();
}

function traverseTo(depth: number): void {
  permittedDepth = depth;
  window.history.go(depth - currentEntry().depth);
}

function stepBack(): void {
  if (isSteppingBack) return;
  isSteppingBack = true;
  window.history.back();
}

function handleTraversal(): void {
  isSteppingBack = false;
  // An entry that the browser has just made, as for a hash that was typed in.
  if (!window.history.state) {
    window.history.replaceState({ depth: announced.depth + 1 }, '');
    announceNavigation();
    return;
  }
  const { depth, url } = readBrowser();
  const steps = depth - announced.depth;
  if (!blocked && steps !== 0 && depth !== permittedDepth) {
    const guard = guardAgainst({ pathname: url.pathname, isTraversal: true });
    blocked = guard && { guard, depth };
  }
  if (!blocked) announceNavigation();
  else if (steps !== 0) window.history.go(-steps);
  else {
    const { guard, depth: wanted } = blocked;
    blocked = undefined;
    guard.ask(() => traverseTo(wanted));
  }
}

window.addEventListener('popstate', handleTraversal);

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

  const ownPathOf = (pathname: string) =>
    `${pathname}/`.startsWith(`${base}/`) ? pathname.slice(base.length) || '/' : pathname;

  function getLocation(): Location {
    const { href, pathname, search, hash } = blocked ? announced.url : window.location;
    const key = `${navigationCount} ${href}`;
    if (cached?.key !== key) {
      const { state } = blocked ? announced : currentEntry();
      cached = { key, location: { pathname: ownPathOf(pathname), search, hash, state } };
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

  function replace(target: NavigationTarget, state?: unknown): void {
    const entry: StoredEntry = { ...currentEntry(), state: toParts(target).state ?? state };
    window.history.replaceState(entry, '', createHref(target));
    announceNavigation();
  }

  function push(target: NavigationTarget, state?: unknown): void {
    const href = createHref(target);
    const proceed = () => {
      const left = currentEntry();
      const entry: StoredEntry = { depth: left.depth + 1, state: toParts(target).state ?? state };
      // The entry with which the page was opened has no depth yet, and would pass for a new one.
      if (!window.history.state) window.history.replaceState(left, '');
      window.history.pushState(entry, '', href);
      announceNavigation();
    };
    const { pathname } = new URL(href, window.location.href);
    const guard = guardAgainst({ pathname, isTraversal: false });
    if (guard) guard.ask(proceed);
    else proceed();
  }

  function addGuard({ blocks, ask }: NavigationGuard): () => void {
    const guard: NavigationGuard = {
      blocks: (navigation) => blocks({ ...navigation, pathname: ownPathOf(navigation.pathname) }),
      ask,
    };
    guards.add(guard);
    return () => guards.delete(guard);
  }

  return {
    getLocation,
    createHref,
    push,
    replace,
    goBack() {
      permittedDepth = currentEntry().depth - 1;
      stepBack();
    },
    askToGoBack: stepBack,
    askToExit(exit) {
      const { pathname } = window.location;
      const guard = guardAgainst({ pathname, isTraversal: false, isExit: true });
      if (guard) guard.ask(exit, true);
      else exit();
    },
    canGoBack: () => currentEntry().depth > 0,
    bookmark() {
      const { depth } = currentEntry();
      return () => {
        if (currentEntry().depth > depth) traverseTo(depth);
      };
    },
    listen,
    addGuard,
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
