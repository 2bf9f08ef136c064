/** The constants in which the three pages differ. Each is fixed when its page is built. */

export type PageName = 'one_up' | 'creative_tool' | 'messaging';

interface PageConstants {
  /** What `Environment.platform` reports. The messaging page says "web" inside the phone app too. */
  platform: 'android' | 'web';
  /** Names the program in analytics events. */
  analyticsApp: 'Webapp' | 'messaging';
}

declare global {
  /**
   * Replaced by the page's name in a build; in development and tests it reads the page's own mark. Only where a
   * module is to stay out of a page is it named itself: the bundler doesn't look for that behind other constants.
   */
  const __PAGE__: PageName;
}

export const PAGE_NAME: PageName = __PAGE__;

export const PAGE: PageConstants =
  __PAGE__ === 'messaging'
    ? { platform: 'web', analyticsApp: 'messaging' }
    : { platform: 'android', analyticsApp: 'Webapp' };
