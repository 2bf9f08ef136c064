/**
 * Addresses and keys of services, given when the pages are built (environment variables that begin
 * with ORVANE_). The defaults are reserved names that lead nowhere.
 */
const given = import.meta.env;

export const ServiceSettings = {
  /** What REST paths are put behind. Empty: the page's own origin. */
  apiBase: given.ORVANE_API_BASE ?? '',
  /** Where usage events are posted. Empty: none are sent. */
  analyticsAddress: given.ORVANE_ANALYTICS_ADDRESS ?? '',
  analyticsKey: given.ORVANE_ANALYTICS_KEY ?? '',
  /** Used by every environment but production. */
  analyticsTestKey: given.ORVANE_ANALYTICS_TEST_KEY ?? '',
  /** The hosted translation service. Empty: the built-in texts stay in use. */
  translationsAddress: given.ORVANE_TRANSLATIONS_ADDRESS ?? '',
  translationsProject: given.ORVANE_TRANSLATIONS_PROJECT ?? '',
};
