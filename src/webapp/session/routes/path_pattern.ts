import { compile, type Key, pathToRegexp } from 'path-to-regexp';

export type RouteParams = Record<string, string | undefined>;

export interface RouteMatch {
  /** The pattern that matched, such as "/c/:conversationId?". */
  path: string;
  /** The beginning of the pathname that it matched. */
  url: string;
  isExact: boolean;
  /** Decoded. */
  params: RouteParams;
}

export interface RoutePattern {
  path: string;
  /** Otherwise the pathname may go on after a "/". */
  exact?: boolean;
}

export function matchPath(
  pathname: string,
  { path, exact = false }: RoutePattern,
): RouteMatch | undefined {
  const keys: Key[] = [];
  const found = pathToRegexp(path.replace(/\/$/, ''), keys, { end: exact }).exec(pathname);
  if (!found) return undefined;
  const [url, ...values] = found;
  const params = keys.map(({ name }, index) => {
    const value = values[index];
    return [name, value && decodeLeniently(value)];
  });
  return { path, url: url || '/', isExact: url === pathname, params: Object.fromEntries(params) };
}

/** Fills a pattern with values, which it encodes. */
export function generatePath(pattern: string, params: RouteParams = {}): string {
  return compile(pattern, { encode: encodeURIComponent })(params);
}

/** Makes an id safe to stand in a pattern, as a segment or as the expression of a parameter. */
export function escapeForPattern(id: string): string {
  return encodeURIComponent(id).replace(/\W/g, '\\$&');
}

/** A text that is no valid percent-encoding, such as "100%", stays as it is. */
export function decodeLeniently(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
