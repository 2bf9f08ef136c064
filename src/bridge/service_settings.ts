/**
 * Addresses and keys of services, given when the pages are built (environment variables that begin
 * with ORVANE_). The defaults are reserved names that lead nowhere.
 */
const given = import.meta.env;

export const ServiceSettings = {
  /** What REST paths are put behind. Empty: the page's own origin. */
  apiBase: given.ORVANE_API_BASE ?? '',
};
