import { textOf } from './outside_values';

/** A whole web address: scheme, host, port, then a path or query without blanks. */
export const URL_REGEXP =
  /^https?:\/\/(?:(?:[a-z0-9](?:[a-z0-9-]{0,61}[a-z0-9])?\.)+[a-z0-9-]{2,}\.?|localhost|\d{1,3}(?:\.\d{1,3}){3})(?::\d+)?(?:\/?|[/?]\S+)$/i;

/** What a digit follows is no scheme but a host with its port. */
const SCHEME = /^[a-z][a-z\d+.-]*:(?!\d)/i;

/** Read alike by every program. The rest is cleaned up first, or the phone might open another page. */
const PLAIN_ADDRESS = /^https?:\/\/[^/\\\s][^\\\s]*$/i;

/**
 * The address that opens for one that somebody else wrote, as a browser reads it. Only pages of the
 * web have one, by http or https; "bees.example/hive" gets the scheme that it lacks.
 */
export function webAddressOf(written: unknown): string | undefined {
  const text = (textOf(written) ?? '').trim();
  const hasScheme = SCHEME.test(text);
  const address = hasScheme ? text : `http://${text}`;
  try {
    const { protocol, hostname, href } = new URL(address);
    if (!['http:', 'https:'].includes(protocol)) return undefined;
    // A single word without a scheme is no address.
    if (!hasScheme && !hostname.includes('.')) return undefined;
    return PLAIN_ADDRESS.test(address) ? address : href;
  } catch {
    return undefined;
  }
}
