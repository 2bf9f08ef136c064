import type { Location } from './history';

type PathAndQuery = Pick<Location, 'pathname' | 'search'>;

/** Reads a query parameter of the page's address. An empty value counts as none. */
export function getQueryParam(key: string): string | undefined {
  return new URLSearchParams(window.location.search).get(key) || undefined;
}

export function setQueryParam({ pathname, search }: PathAndQuery, key: string, value: string) {
  const query = new URLSearchParams(search);
  query.set(key, value);
  return `${pathname}?${query}`;
}

export function removeQueryParam({ pathname, search }: PathAndQuery, key: string): string {
  const query = new URLSearchParams(search);
  query.delete(key);
  const remaining = query.toString();
  return remaining ? `${pathname}?${remaining}` : pathname;
}

export function joinPath(base: string, suffix: string): string {
  return `${base.replace(/\/+$/, '')}/${suffix}`;
}

/** A separator at the very beginning doesn't count. */
export function substringBeforeLast(text: string, separator: string): string {
  const index = text.lastIndexOf(separator);
  return index > 0 ? text.slice(0, index) : text;
}

/** A separator at the very beginning doesn't count. */
export function substringAfterLast(
  text: string,
  separator: string,
  includeSeparator = false,
): string | undefined {
  const index = text.lastIndexOf(separator);
  if (index <= 0) return undefined;
  return text.slice(includeSeparator ? index : index + separator.length);
}

/** Browsers read "//host" and "/\host" as other sites, also with tabs and line breaks in between. */
export function isOwnPath(target: string): boolean {
  return /^\/(?![/\\])/.test(target.replace(/[\t\n\r]/g, ''));
}
