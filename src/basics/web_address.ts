/** A whole web address: scheme, host, port, then a path or query without blanks. */
export const URL_REGEXP =
  /^https?:\/\/(?:(?:[a-z0-9](?:[a-z0-9-]{0,61}[a-z0-9])?\.)+[a-z0-9-]{2,}\.?|localhost|\d{1,3}(?:\.\d{1,3}){3})(?::\d+)?(?:\/?|[/?]\S+)$/i;

/** The only kind of address from outside that may be opened. */
export const isWebAddress = (address: string) => /^https?:\/\//i.test(address);
